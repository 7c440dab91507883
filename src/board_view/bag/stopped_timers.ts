import { ComposeManager, ComposeTimerManager, type GridDataArgs, GridItemManager } from '../../board';
import { boardTime } from '../../board/board_time';
import type { TimerData } from '../../board/grid_data';
import { copyOf } from '../../core/watched';
import type { BagEntry } from './bag_record';

/*
 * Timers stop in the bag: `endTime` then holds the remaining milliseconds, and becomes a point in time again on the board. Only producers
 * whose first cooldown is over (`state2Unlock`) keep their `endTime`, so their timers continue in the bag.
 */

/** Eleven days in milliseconds. A greater `endTime` is a point in time, for example from an older version. */
const longestRest = 1_000_000_000;

type Cell = GridDataArgs;

/** Returns the data that the bag keeps of a cell. */
export function entryOf(cell: Readonly<Cell>): BagEntry {
  const { autoExtraData: auto, birthDay, itemID, recoverExtraData: store, specialExtraData, unlockExtraData } = copyOf(cell) as Cell;
  return {
    itemID: itemID!,
    itemId: itemID!,
    ...(specialExtraData && { specialExtraData }),
    ...(unlockExtraData && { unlockExtraData }),
    ...(store && { recoverExtraData: store.state2Unlock ? store : stopped(store) }),
    ...(auto && { autoExtraData: stopped(auto) }),
    ...(birthDay && { birthDay }),
  };
}

/** Restores the data of an item that was put back on the board, and restarts its timers. */
export function restore(cell: Cell, entry: Readonly<BagEntry>): void {
  const { birthDay, specialExtraData, unlockExtraData } = entry;
  Object.assign(cell, birthDay && { birthDay }, specialExtraData && { specialExtraData }, unlockExtraData && { unlockExtraData });
  if (entry.recoverExtraData) {
    cell.recoverExtraData = entry.recoverExtraData;
    if (!cell.recoverExtraData.state2Unlock) goOn(cell.recoverExtraData);
    if (entry.pause !== undefined) cell.pause = entry.pause;
    if (entry.pause === false) GridItemManager.inst.setInRecover(cell, true);
  }
  if (entry.autoExtraData) {
    cell.autoExtraData = entry.autoExtraData;
    goOn(cell.autoExtraData);
  }
  ComposeManager.inst.readyCell(cell);
  if (!cell.autoExtraData) return;
  ComposeTimerManager.inst.checkAutoStockOffline(cell);
  ComposeTimerManager.inst.checkAutoItem(cell);
}

function stopped<Timer extends TimerData>(timer: Timer): Timer {
  const left = (timer.endTime ?? 0) - boardTime();
  return left > 0 ? { ...timer, endTime: left } : timer;
}

function goOn(timer: TimerData): void {
  if (timer.endTime !== undefined && timer.endTime < longestRest) timer.endTime += boardTime();
}
