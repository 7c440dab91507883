import { UI_MapBaseComp } from '@views/Home';

/** Ground, furniture, obstacles and touch areas of the house, one above the other. */
export class MapBaseComp extends UI_MapBaseComp {
  override init(): void {
    // Lets the renderer move the map as a whole instead of each of its parts.
    this.layered = true;
    this.setPivot(0, 0, true);
  }

  /** `showArea` has the keys of the cells that are in view at first. */
  override setData(showArea: readonly string[]): void {
    this.m_comp_map_click.setData();
    this.m_comp_map_hit.touchable = false;
    this.updateShowArea(showArea);
  }

  updateShowArea(showArea: readonly string[]): void {
    this.m_comp_map_building.updateShowArea(showArea);
    this.m_comp_map_subgrade.updateShowArea(showArea);
  }
}
