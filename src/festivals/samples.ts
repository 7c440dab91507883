import type { Sample } from '../inspect/samples';
import { CoinManager } from './coin_manager';

export const samples: Readonly<Record<string, Sample>> = {
  CoinEventPanel: { data: someLevels },
  CoinEventInfoPanel: {},
};

/** Collects gold for several levels, and marks the first reward as claimed. */
function someLevels(): [] {
  CoinManager.inst.checkCoinEvent();
  CoinManager.inst.addGold(650);
  CoinManager.inst.setReceived(1);
  return [];
}
