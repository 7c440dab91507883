import { timers } from '../engine/clock';
import { type MapClickComp, MapManager } from '../home';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

/** People who live in the house, among all that are on the map. */
const residents = 1;

/** Takes everything around the house off the main screen while something happens in it, and brings it back. */
export class Curtain {
  /** Buttons and bars are away. */
  isDown = false;

  constructor(private readonly menu: MenuPanel) {}

  /** Nothing but the house, which the player can still move. */
  drop(): void {
    timers.clear(this, this.lift);
    this.clickLayer.delTaskPop();
    MapManager.inst.setModelVisible(residents, false);
    if (!this.isDown) this.menu.m_hideBtn.play();
    this.isDown = true;
  }

  /** Something is told in the house: the player only watches. */
  dropForTask(): void {
    this.drop();
    this.menu.m_comp_map.removeMoveAddScale();
    this.clickLayer.setTask(true);
    MapManager.inst.destroyRole(-1);
    PanelManager.ins.closeCurrency();
  }

  lift(withMarkers = true): void {
    timers.clear(this, this.lift);
    PanelManager.ins.openCurrency();
    this.menu.m_comp_map.addMoveAddScale();
    MapManager.inst.setModelVisible(residents, true);
    this.clickLayer.setTask(false);
    if (withMarkers) this.clickLayer.updateTaskPop();
    if (this.isDown) this.menu.m_showBtn.play();
    this.isDown = false;
  }

  /** Unless something else begins before. */
  liftLater(milliseconds: number, withMarkers: boolean): void {
    timers.once(milliseconds, this, this.lift, [withMarkers]);
  }

  /** Whoever needs the buttons now doesn't wait for them. */
  liftIfDue(): void {
    if (timers.isArmed(this, this.lift)) this.lift();
  }

  private get clickLayer(): MapClickComp {
    return this.menu.m_comp_map.m_comp_map.m_comp_map_click;
  }
}
