import { UI_Component5 } from '@views/Compose';
import { ComposeTimerManager, type GridDataArgs } from '../board';
import { boardTime } from '../board/board_time';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { formatMilliseconds16 } from '../core/format';

/** Countdown for the cell that the details bar shows. */
export class Component5 extends UI_Component5 {
  private cell: GridDataArgs | undefined;

  setTime(cell: GridDataArgs): void {
    this.cell = cell;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  clearTime(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  updateTime(): void {
    const end = this.cell && ComposeTimerManager.inst.getPropItemCDTimer(this.cell);
    const runs = end !== undefined && end > 0;
    this.m_lab_time.text = runs ? formatMilliseconds16(Math.max(end - boardTime(), 0)) : '00min00s';
    if (!runs) this.clearTime();
  }
}
