import { UI_MapHitComp } from '@views/Home';
import { MapManager } from '../map_manager';

/** Invisible shapes of the obstacles. They block paths and determine what people are drawn in front of. */
export class MapHitComp extends UI_MapHitComp {
  override init(): void {
    this.updateHitArea();
  }

  /** Must be called after shapes were removed. */
  updateHitArea(): void {
    const { inst: map } = MapManager;
    map.updateHitArea(map.curMapID, this.children);
  }
}
