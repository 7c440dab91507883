import type { BagData } from '../../board';
import { renameEnds } from '../../board/cells/older_cells';
import { DataProxy, data_bind } from '../../core/records';

/** An item in the bag, with what its cell kept about it. */
export interface BagEntry extends BagData {
  /** The same id once more; older versions wrote only this one. */
  itemId?: number;
}

export const VipBagSize = 10;
/** In the slots of a card, which are never without an entry. */
const noItem = -1;

@data_bind('local_bag')
export class BagRecord extends DataProxy {
  /** The normal slots, by item id. */
  bagData: BagEntry[] = [];
  /** Slots that the player has, those of privileges aside. */
  m_bagSpace = 5;
  /** The slots of the cards, "1" to "10". */
  VipBagData: Record<string, BagEntry> = {};
  /** Until when those take items, and until when each card runs. */
  VipSlotDeadline = -1;
  VipTrialDeadline = -1;
  VipWeeklyDeadline = -1;
  WeeklyCardDailyReward = false;
  /** The card for a day can be had only once. */
  trialed = false;
  /** For support: what was taken out lately, what was no item, and how the bag looked at first. */
  record_deleteInfo: string[] = [];
  record_deleteInfo2: string[] = [];
  declare temp_recordBag: string;
}

/** Nothing for an empty slot. */
export function itemOf(entry: Readonly<BagEntry> | undefined): number | undefined {
  const id = entry?.itemID || entry?.itemId;
  return id && id !== noItem ? id : undefined;
}

export const emptySlot = (): BagEntry => ({ itemID: noItem });

/** Gives a new record what it lacks, and brings an older one up to date. */
export function fillBagRecord(record: BagRecord): void {
  record.temp_recordBag ??= JSON.stringify(record.bagData);
  for (let slot = 1; slot <= VipBagSize; slot++) record.VipBagData[slot] ??= emptySlot();
  for (const entry of record.bagData) renameEnds(entry);
  const lost = record.bagData.filter((entry) => itemOf(entry) === undefined);
  if (!lost.length) return;
  record.record_deleteInfo2.push(...lost.map((entry) => [entry?.itemID, entry?.itemId].join('_')));
  record.bagData = record.bagData.filter((entry) => itemOf(entry) !== undefined);
}
