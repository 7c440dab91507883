import { boardTime } from '../board_time';
import { type GridDataArgs, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { getSpecialPower } from './special_items';

type Cell = GridDataArgs;

/** Shortens every running timer on the board. */
export function startTimeTunnel(item: number): void {
  const saved = getSpecialPower(item) * 1000;
  managers.timers.clearChargingBuff();
  for (const cell of managers.compose.getAllAvailableItems2()) if (cell.itemID !== undefined && !cell.subExtraData) hurry(cell, saved);
}

export function startTimeTunnelAnimation(): void {
  for (const cell of managers.compose.getAllAvailableItems2()) boardReports.tell('hurried', cell);
}

/** Shortens the timers for which the cell waits by `saved` milliseconds, and completes those that are then over. */
function hurry(cell: Cell, saved: number): void {
  const { grid, timers } = managers;
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  if (grid.checkZeroCapacity(recover)) {
    if (timers.getRecoverTime(cell, true)! <= boardTime() + saved) timers.completeRecover(cell);
    else {
      grid.setInRecover(cell, true);
      grid.reduceEndTime(recover, saved);
    }
  }
  if (grid.checkZeroCapacity(auto)) {
    grid.reduceEndTime(auto, saved);
    if (timers.checkAutoTimeOver(cell)) timers.completeAuto(cell);
  }
  if (box?.unlockState === UnlockState.unlocking) {
    grid.reduceEndTime(box, saved);
    if (timers.checkUnlockTimeOver(cell)) timers.completeUnlock(cell);
  }
  boardReports.tell('changed', cell);
}
