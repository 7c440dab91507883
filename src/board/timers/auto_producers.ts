import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { boardTime } from '../board_time';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left, PlacedFor } from '../reasons';
import { boardReports } from '../reports';
import { timerState } from './timer_state';
import { rowOf } from './timer_times';
import { createItemData, destoryItem } from './used_up_items';

type Cell = GridDataArgs;

/** Offsets to the cells for dropped items, in the order of preference: below, above, beside. */
const around: readonly (readonly [down: number, right: number])[] = [
  [1, 0],
  [1, 1],
  [1, -1],
  [-1, 0],
  [-1, 1],
  [-1, -1],
  [0, 1],
  [0, -1],
];

export function getAllAutoItem(): Cell[] {
  timerState.arr_aotuItem = managers.compose.cellsWhere((cell) => managers.compose.getBean(cell)?.automatic);
  return timerState.arr_aotuItem;
}

export function checkAuto(): void {
  for (const cell of getAllAutoItem()) checkAutoItem(cell);
}

/** Drops the items in store while there is room, and starts the timer for the next one. */
export function checkAutoItem(cell: Cell): void {
  if (checkAutoStock(cell) > 0) checkAutoAround(cell);
  else EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
}

/** Starts the timer if the store isn't full. Returns the number of items in store, or -1 if the item drops nothing. */
export function checkAutoStock(cell: Cell): number {
  const store = cell.autoExtraData;
  if (!store) return -1;
  if ((store.capacity ?? 0) < (rowOf(cell).stock ?? 0)) onAutoTimer(cell);
  return store.capacity ?? 0;
}

/** Starts the timer for the next item, unless it is already running. */
export function onAutoTimer(cell: Cell): void {
  const store = cell.autoExtraData;
  if (store && !(store.endTime! > 0)) managers.grid.setEndTime(store, boardTime() + getAutoCd(cell));
}

export function getAutoCd(cell: Cell): number {
  const { countdown } = rowOf(cell);
  return countdown ? countdown * 1000 : -1;
}

export function checkAutoAround(cell: Cell): boolean {
  if (!managers.compose.isAvailable(cell)) return false;
  for (const [down, right] of around) {
    const beside = managers.compose.getGridDataByRowAndVal(cell.row + down, cell.val + right);
    if (!beside || beside.itemID !== undefined) continue;
    startAutoCreate(cell, beside);
    return true;
  }
  return false;
}

/** Drops one item on `target` or the first empty cell, and continues while there are items in store and room beside the producer. */
export function startAutoCreate(producer: Cell, target?: Cell): void {
  const row = rowOf(producer);
  const item = row.automatic && createItemData(row.automatic);
  const placed = item && managers.compose.addGridData(item, LockType.free, target, null, true, PlacedFor.drop, producer);
  if (!placed) return;
  SoundManager.ins.playSound('create');
  managers.compose.reduceAutoStock(producer, 1);
  EventManager.ins.emit(EventType.UPDATE_ITEM_FOR_AUTO, [placed, producer]);
  boardReports.tell('changed', producer);
  const store = producer.autoExtraData;
  if (!store) return;
  store.autoCount = (store.autoCount ?? 0) + 1;
  if (row.disappear && store.autoCount >= (row.stock ?? 0)) destoryItem(producer, Left.destoryAutoItem);
  else checkAutoItem(producer);
}

/** Adds one item to the store when the timer ends, and drops it if there is room. */
export function completeAuto(cell: Cell): void {
  const store = cell.autoExtraData;
  if (!store) return;
  managers.grid.resetEndTime(store);
  managers.compose.addAutoStock(cell, 1);
  managers.timers.resetChargingTime(store);
  EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
  boardReports.tell('changed', cell);
  checkAutoItem(cell);
}

/** Adds the items for the time while the board was closed. The timer for the next one continues as if the board had been open. */
export function checkAutoStockOffline(cell: Cell): void {
  const store = cell.autoExtraData;
  if (!store) return;
  managers.timers.calculateChargingOffline(store);
  const passed = boardTime() - (store.endTime ?? Number.NaN);
  const period = getAutoCd(cell);
  if (!(passed > 0) || period <= 0) return;
  managers.compose.addAutoStock(cell, Math.floor((passed + period) / period));
  if ((store.capacity ?? 0) < (rowOf(cell).stock ?? 0)) managers.grid.setEndTime(store, boardTime() + period - (passed % period));
  else managers.grid.resetEndTime(store);
}
