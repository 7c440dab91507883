import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { UserManager } from '../../items';
import { boardTime } from '../board_time';
import { type GridDataArgs, UnlockState } from '../grid_data';
import { timerState } from './timer_state';
import { getRecoverTime, rowOf } from './timer_times';

type Cell = GridDataArgs;

/** Calculates the price in gems for ending the cell's timer at once, and emits it. */
export function updateItemTime(cell: Cell): void {
  if (!cell.recoverExtraData && !cell.autoExtraData && !cell.unlockExtraData && !cell.specialExtraData) return;
  timerState.m_speedCost = priceOf(cell);
  EventManager.ins.emit(EventType.UPDATE_COMPOSE_TIMER_COST, timerState.m_speedCost);
}

export function getSpeedCost(): number {
  return timerState.m_speedCost || 0;
}

/** Returns the price in gems, or -1 if the timer can't be ended for gems. Chargers don't reduce the price. */
function priceOf(cell: Cell): number {
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  const row = rowOf(cell);
  const { excludeFreeMotherProp, record } = UserManager.ins;
  const share = (end: number | undefined, seconds = 0): number => ((end ?? Number.NaN) - boardTime()) / (seconds * 1000);
  if (box?.unlockState === UnlockState.unlocking) {
    if (!row.jewel) return -1;
    return record.boxFreeTimes ? 0 : gems(share(box.endTime, row.cooldown) * row.jewel);
  }
  if (recover?.capacity === 0) {
    if (record.motherPropAddSpeedFreeTimes && !excludeFreeMotherProp.includes(row.id)) return 0;
    return row.jewel ? gems(share(getRecoverTime(cell, true), row.cooldown) * row.jewel) : -1;
  }
  if (auto?.capacity === 0) return row.recovery ? gems(share(auto.endTime, row.countdown) * row.recovery) : -1;
  return 0;
}

function gems(price: number): number {
  return Math.max(Math.ceil(price), 0) || 0;
}
