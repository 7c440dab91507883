import { DataProxy, data_bind } from '../core/records';
import type { Look } from './map_config';

/** Values by map and slot. */
type BySlot<Value> = Record<string, Record<string, Value>>;

/** The player's choices of furniture. Missing fields are added when the map starts. */
@data_bind('local_map')
export class MapRecord extends DataProxy {
  static readonly key = 'local_map';

  /** Styles that the player owns, as indexes of the slot's `itemIDArr`. */
  unlockUI: BySlot<number[]> = {};
  /** Index of the style that the slot shows. Without one, the slot shows its look before restoration. */
  changeUI: BySlot<number> = {};
  /** Styles that came with an item and that the player has not looked at yet. */
  newFurniture: Look[] = [];
}
