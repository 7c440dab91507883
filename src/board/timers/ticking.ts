import { EnumParticularItem, EnumSpecialItemType as Special } from '../../core/enums';
import { features } from '../../core/features';
import { atTime, boardTime } from '../board_time';
import { checkFillItemComplete } from '../fill_items';
import { type GridDataArgs, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { completeAuto } from './auto_producers';
import { bubbleTimeout } from './bubbles';
import { completeCharger } from './chargers';
import { completeRecover, completeUnlock } from './producers';
import { timerState } from './timer_state';
import { getAutoTime, getRecoverTime, getUnlockTime, isLongCdComplete, isWaiting, rowOf } from './timer_times';

type Cell = GridDataArgs;

/** Displayed state of a timer: the milliseconds left, and the share of its time that has passed. */
export type TimerShown = [remaining: number, share: number];

/** Running timer of a cell: its length, its end, and the action at the end. */
interface Running {
  seconds: number;
  end: number | undefined;
  complete(cell: Cell): void;
}

const leastShare = 0.01;

/** Returns the displayed state of the cell's timer, or null if none is running. With `run`, also completes timers that are over. */
export function getCdAndAmount(cell: Cell | undefined, run = false): TimerShown | null | undefined {
  if (!cell) return null;
  if (cell.pause) return undefined;
  let shown: TimerShown | null = null;
  for (const { seconds, end, complete } of runningOf(cell)) {
    const remaining = (end ?? Number.NaN) - boardTime();
    shown = remaining > 0 ? [remaining, Math.max((seconds - remaining / 1000) / seconds, leastShare)] : null;
    if (remaining <= 0 && run) complete(cell);
  }
  return shown;
}

/** Returns the running timers of a cell. The last one is displayed. */
function runningOf(cell: Cell): Running[] {
  const row = rowOf(cell);
  const { autoExtraData: auto, recoverExtraData: recover, specialExtraData: special, unlockExtraData: box } = cell;
  const running: Running[] = [];
  const add = (seconds: number | undefined, end: number | undefined, complete: Running['complete']): void =>
    void running.push({ seconds: seconds ?? 0, end, complete });
  if (auto?.capacity === 0) add(row.countdown, getAutoTime(cell), completeAuto);
  if (recover?.capacity === 0) add(row.cooldown, getRecoverTime(cell), completeRecover);
  if (box?.unlockState === UnlockState.unlocking) add(row.cooldown, getUnlockTime(cell), completeUnlock);
  if (special && managers.specials.getType(row.id) === Special.Charger && managers.specials.checkChargerOn(cell)) {
    add(managers.specials.getSpecialPower(row.id), special.chargerBuffTimestamp, completeCharger);
  }
  return running;
}

/** Completes every timer that is over at this time. Called every second. */
export function tick(time = boardTime()): void {
  atTime(time, () => {
    managers.specials.checkInfinityPower();
    for (const cell of managers.compose.cellsWhere(({ itemID }) => itemID !== undefined)) if (cell.itemID !== undefined) tickCell(cell);
  });
}

function tickCell(cell: Cell): void {
  if (cell.bubbleExtraData) tickBubble(cell);
  else if (cell.itemID === EnumParticularItem.limitStore) tickFlashSale(cell);
  else if (cell.subExtraData) tickFillItem(cell);
  else {
    if (isWaiting(cell) || managers.specials.checkChargerOn(cell)) getCdAndAmount(cell, true);
    // The long cooldown can also end while the producer still has outputs, even if it waits for its next drop.
    const store = cell.recoverExtraData;
    if (store?.capacity && store.inRecoverCd && isLongCdComplete(cell)) completeRecover(cell);
  }
}

function tickBubble(cell: Cell): void {
  const held = cell.pause || managers.compose.checkSameItem(cell, timerState.m_inBubbleVideo);
  if (!held && !(cell.bubbleExtraData!.bubbleTime! >= boardTime())) bubbleTimeout(cell);
}

function tickFlashSale(cell: Cell): void {
  if (features.limitDiscount?.checkDuration() === false) managers.compose.sellGridData(cell, Left.destoryLimitDiscount);
}

/** Makes an item ready to produce at the first tick after its last filler. */
function tickFillItem(cell: Cell): void {
  const filled = cell.recoverExtraData?.capacity === 0 && checkFillItemComplete(cell);
  if (filled && managers.compose.isAvailable(cell)) completeRecover(cell);
}
