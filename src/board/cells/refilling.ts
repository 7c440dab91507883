import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { GridDataArgs } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { setCapacity } from './cell_accessors';

/** Refills a producer for gems or a video. Its long cooldown continues. */
export function setItemCapacity(cell: GridDataArgs | undefined, value: number | undefined): void {
  const store = cell?.recoverExtraData;
  if (!store || !(value! >= 0)) return;
  setCapacity(store, value);
  managers.timers.resetChargingTime(store);
  boardReports.tell('changed', cell);
  EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
}
