import { DataProxy, data_bind } from '../core/records';

/** 1 found, 2 found and paid for by the collection book. */
export type FoundState = 1 | 2;
/** 2 new, 1 looked at. */
export type SceneryState = 1 | 2;

/** What the player has found and won, by item id. Clothes are kept by the wardrobe. */
@data_bind('local_item')
export class ItemRecord extends DataProxy {
  itemUnlock: Record<number, FoundState> = {};
  /** Styles of furniture, with how many of each. */
  itemMapList: Record<number, number> = {};
  bgList: Record<number, SceneryState> = {};
  effectList: Record<number, SceneryState> = {};
  clothExist: Record<number, never> = {};
}
