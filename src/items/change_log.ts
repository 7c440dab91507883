import { features } from '../core/features';
import { type COMMON_ITEM, CurrencyAddSource } from './change_sources';

/** Logs a gain for the server. Gains without a specific source are not logged. */
export function logGain(what: COMMON_ITEM, amount: number, source: number | undefined, itemID?: number): void {
  if (source === undefined || source === CurrencyAddSource.common) return;
  features.userEvents?.addEvent({ currency: what, type: 1, source, num: amount, itemID });
}
