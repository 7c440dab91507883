import { DataProxy, data_bind } from '../core/records';
import type { Look } from './map_config';

/** By map and slot. */
type BySlot<Value> = Record<string, Record<string, Value>>;

/** How the player has furnished the house. What has no value here is filled when the map begins. */
@data_bind('local_map')
export class MapRecord extends DataProxy {
  static readonly key = 'local_map';

  /** Styles that the player owns, by their place among those of the slot. */
  unlockUI: BySlot<number[]> = {};
  /** The style that stands there. Without one, the slot shows what was found there. */
  changeUI: BySlot<number> = {};
  /** Styles that came with an item and that the player has not looked at yet. */
  newFurniture: Look[] = [];
}
