import type { BagData } from '../../board';
import { renameEnds } from '../../board/cells/older_cells';
import { DataProxy, data_bind } from '../../core/records';

/** An item in the bag, with the data of its former cell. */
export interface BagEntry extends BagData {
  /** Copy of `itemID`. Older versions stored only this field. */
  itemId?: number;
}

export const VipBagSize = 10;
/** Item id in the entries of a card's empty slots. */
const noItem = -1;

@data_bind('local_bag')
export class BagRecord extends DataProxy {
  /** Items in the normal slots, sorted by id. */
  bagData: BagEntry[] = [];
  /** Number of the player's slots, without those from privileges. */
  m_bagSpace = 5;
  /** Entries of the card's slots, by slot number from "1" to "10". */
  VipBagData: Record<string, BagEntry> = {};
  /** Times at which the extra slots, the trial card and the weekly card end. */
  VipSlotDeadline = -1;
  VipTrialDeadline = -1;
  VipWeeklyDeadline = -1;
  WeeklyCardDailyReward = false;
  /** Whether the player has already had the trial card, which is sold only once. */
  trialed = false;
  /** For support: items taken out lately, deleted entries without an item, and the contents when the record was first filled. */
  record_deleteInfo: string[] = [];
  record_deleteInfo2: string[] = [];
  declare temp_recordBag: string;
}

/** Returns the item id of an entry, or undefined for an empty slot. */
export function itemOf(entry: Readonly<BagEntry> | undefined): number | undefined {
  const id = entry?.itemID || entry?.itemId;
  return id && id !== noItem ? id : undefined;
}

export const emptySlot = (): BagEntry => ({ itemID: noItem });

/** Adds missing values to a record, and updates one from an older version. */
export function fillBagRecord(record: BagRecord): void {
  record.temp_recordBag ??= JSON.stringify(record.bagData);
  for (let slot = 1; slot <= VipBagSize; slot++) record.VipBagData[slot] ??= emptySlot();
  for (const entry of record.bagData) renameEnds(entry);
  const lost = record.bagData.filter((entry) => itemOf(entry) === undefined);
  if (!lost.length) return;
  record.record_deleteInfo2.push(...lost.map((entry) => [entry?.itemID, entry?.itemId].join('_')));
  record.bagData = record.bagData.filter((entry) => itemOf(entry) !== undefined);
}
