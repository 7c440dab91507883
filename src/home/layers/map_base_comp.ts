import { UI_MapBaseComp } from '@views/Home';

/** Ground, furniture, obstacles and touch areas of the house, one above the other. */
export class MapBaseComp extends UI_MapBaseComp {
  override init(): void {
    // The map moves as one picture.
    this.layered = true;
    this.setPivot(0, 0, true);
  }

  /** The parts of the map that are in view at first. */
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
