import { UI_MapHitComp } from '@views/Home';
import { MapManager } from '../map_manager';

/** Where nobody can walk, and what people stand in front of. It is never seen. */
export class MapHitComp extends UI_MapHitComp {
  override init(): void {
    this.updateHitArea();
  }

  /** Whoever takes shapes away calls this afterwards. */
  updateHitArea(): void {
    const { inst: map } = MapManager;
    map.updateHitArea(map.curMapID, this.children);
  }
}
