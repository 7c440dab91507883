import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import type { PropRow } from '../../core/tables/item_config';
import { boardTime } from '../board_time';
import { resetFillItem } from '../fill_items';
import { takeFirstTime } from '../first_times';
import { type GridDataArgs, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { boardReports } from '../reports';
import { isLongCdComplete, rowOf } from './timer_times';
import { checkFillItemLimit, destoryItem } from './used_up_items';

type Cell = GridDataArgs;

/** Takes one output out of the store after a tap. */
export function reduceCapacity(cell: Cell, row: PropRow): void {
  const { recoverExtraData: producer, unlockExtraData: box } = cell;
  const store = producer ?? box;
  if (store?.capacity === 0) return;
  if (producer) {
    beginLongWait(cell, row);
    managers.grid.reduceCapacity(producer, 1);
    resetFillItem(cell);
  } else if (box) managers.grid.reduceCapacity(box, 1);
  SoundManager.ins.playSound('create');
  if (store?.capacity === 0) afterLastOutput(cell, row);
  boardReports.tell('changed', cell);
}

/** Starts the cooldown with which some producers begin. */
export function reduceCapacity2(cell: Cell, row: PropRow): void {
  managers.grid.setInRecover(cell, true);
  managers.grid.setEndTime(cell.recoverExtraData, boardTime() + (row.cooldown ?? 0) * 1000);
}

/** Refills a producer. After the long cooldown it holds more outputs. */
export function completeRecover(cell: Cell): void {
  const store = cell.recoverExtraData;
  if (!store) return;
  const row = rowOf(cell);
  const rested = isLongCdComplete(cell);
  managers.grid.setCapacity(store, (rested && row.reserve) || row.capacity, true);
  if (rested) {
    store.inRecoverCd = false;
    managers.grid.resetEndTime(store);
  }
  if (row.state === 2) store.state2Unlock = true;
  managers.timers.resetChargingTime(store);
  reportRefill(cell);
}

export function continueRecoverCd(cell: Cell): void {
  managers.grid.setInRecover(cell, true);
  if (isLongCdComplete(cell)) completeRecover(cell);
  else if (!cell.pause) managers.timers.calculateChargingOffline(cell.recoverExtraData);
}

// Boxes

export function unlockItem(cell: Cell): void {
  managers.grid.setEndTime(cell.unlockExtraData, boardTime() + (rowOf(cell).cooldown ?? 0) * 1000);
}

export function completeUnlock(cell: Cell): void {
  const box = cell.unlockExtraData;
  if (!box) return;
  managers.grid.resetEndTime(box);
  box.unlockState = UnlockState.open;
  managers.timers.resetChargingTime(box);
  reportRefill(cell);
}

export function continueUnlockCd(cell: Cell): void {
  if (!cell.pause) managers.timers.calculateChargingOffline(cell.unlockExtraData);
}

function beginLongWait(cell: Cell, row: PropRow): void {
  const store = cell.recoverExtraData!;
  const full = store.capacity === row.capacity;
  if (full && store.capacity !== row.reserve && takeFirstTime('fristMotherPropCD')) cell.pause = true;
  if (!row.longcd || !(full || store.capacity === row.reserve)) return;
  store.inRecoverCd = true;
  managers.grid.setEndTime(store, boardTime() + row.longcd * 1000);
}

function afterLastOutput(cell: Cell, row: PropRow): void {
  EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
  if (cell.pause) features.guide?.checkGuide('FristMotherPropCD');
  if (row.vanish) destoryItem(cell, Left.destoryClickItem);
  checkFillItemLimit(cell);
}

function reportRefill(cell: Cell): void {
  EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
  boardReports.tell('changed', cell);
}
