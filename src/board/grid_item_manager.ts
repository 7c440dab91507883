import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { BoxOpenings } from './box_openings';
import type { GridDataArgs } from './grid_data';
import { managers } from './managers';
import { boardReports } from './reports';

/** The way to the cells of the board: what they hold, in what state they are, and what a change of one means for the others. */
export class GridItemManager extends BoxOpenings {
  private static made: GridItemManager | undefined;

  static get inst(): GridItemManager {
    if (!GridItemManager.made) {
      GridItemManager.made = new GridItemManager();
      GridItemManager.made.init();
    }
    return GridItemManager.made;
  }

  private init(): void {
    EventManager.ins.addNotice(EventType.CHECK_CHARGE, this, this.checkCharge);
  }

  /** Fills a producer for gems or a video. Its long wait goes on. */
  setItemCapacity(cell: GridDataArgs | undefined, value: number | undefined): void {
    const store = cell?.recoverExtraData;
    if (!store || !(value! >= 0)) return;
    this.setCapacity(store, value);
    managers.timers.resetChargingTime(store);
    boardReports.tell('changed', cell);
    EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
  }

  /** Whether it needs charging may have changed. */
  private checkCharge(cell: GridDataArgs): void {
    if (managers.timers.checkItemInCharging(cell)) this.checkCharger();
  }
}
