import { DataProxy, data_bind } from '../core/records';

/** 1 found, 2 found and its reward in the collection book claimed. */
export type FoundState = 1 | 2;
/** 1 seen, 2 new. */
export type SceneryState = 1 | 2;

/** Items that the player has found or won, by id. The wardrobe has its own record of the clothes. */
@data_bind('local_item')
export class ItemRecord extends DataProxy {
  itemUnlock: Record<number, FoundState> = {};
  /** Number of each furniture style. */
  itemMapList: Record<number, number> = {};
  bgList: Record<number, SceneryState> = {};
  effectList: Record<number, SceneryState> = {};
  clothExist: Record<number, never> = {};
}
