import { enterFeature } from '../core/features';
import { MapManager } from './map_manager';

export { changeTime } from './furniture/change_time';
export { memberLook } from './furniture/furniture_changes';
export { MapBuildingComp } from './layers/map_building_comp';
export { MapClickComp } from './layers/map_click_comp';
export { MapConfig, type SlotRow } from './map_config';
export { type ScriptAction, ScriptMainConfig } from './script_config';
export { MapType } from './view/map_camera';
export { MenuMapComp } from './view/menu_map_comp';
export { MapManager };

declare module '../core/features' {
  interface Features {
    map?: MapManager;
  }
}

enterFeature('map', () => MapManager.inst);
