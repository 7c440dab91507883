import { DataProxy, data_bind } from '../core/records';

/** 1 found, 2 found and paid for by the collection book. */
export type FoundState = 1 | 2;
/** 2 new, 1 looked at. */
export type SceneryState = 1 | 2;

/** What the player has found and won, by item id. Clothes are kept by the wardrobe. */
@data_bind('local_item')
export class ItemRecord extends DataProxy {
  declare itemUnlock: Record<number, FoundState>;
  /** Styles of furniture, with how many of each. */
  declare itemMapList: Record<number, number>;
  declare bgList: Record<number, SceneryState>;
  declare effectList: Record<number, SceneryState>;
  declare clothExist: Record<number, never>;
}

/** Saves of older versions lack some of the fields. */
export function fillItemRecord(record: ItemRecord): void {
  record.clothExist ??= {};
  record.itemUnlock ??= {};
  record.itemMapList ??= {};
  record.bgList ??= {};
  record.effectList ??= {};
}
