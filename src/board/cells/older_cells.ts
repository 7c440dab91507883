import { EnumSpecialItemType } from '../../core/enums';
import { features } from '../../core/features';
import type { PropRow } from '../../core/tables/item_config';
import { LevelManager } from '../../items';
import { boardTime } from '../board_time';
import { takesFillers } from '../extra_data';
import { type ExtraData, type GridDataArgs, LockType, type TimerData, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { checkNumber, resetEndTime, setCapacity, setLockType } from './cell_accessors';

/** 3 August 2054: no timer ends later. Some were stored with the time counted twice. */
const latestEnd = 2_669_348_474_324;

/** An item that is no more, and what took its place. */
export const [retiredItem, itsSuccessor] = [201805, 201902];

/** Seconds in a new hourglass. */
const fullHourglass = 7200;

/** Gift boxes are always open. */
const giftBoxes = { from: 100701, to: 100704 };

/** From here on no tutorial holds a timer any more. */
const lastTaughtLevel = 5;

/** Ends of timers under the names that they once had. */
const olderEnds = { recoverExtraData: 'recoverTime', autoExtraData: 'autoTime', unlockExtraData: 'unlockTime' } as const;

/** Doing it again changes nothing more. */
export function compatibleDataForInit(cell: GridDataArgs, row: PropRow): void {
  renameEnds(cell);
  renewRecover(cell.recoverExtraData, row);
  renewAuto(cell.autoExtraData, row);
  renewUnlock(cell);
  renewSpecial(cell);
  renewFill(cell, row);
  if (cell.pause && LevelManager.ins.level > lastTaughtLevel) cell.pause = false;
  if (cell.bubbleExtraData && cell.lockType !== LockType.bubble) setLockType(cell, LockType.bubble);
}

function renewRecover(timer: TimerData | undefined, row: PropRow): void {
  if (!timer) return;
  uncharge(timer);
  if (timer.capacity === undefined) setCapacity(timer, row.capacity);
  if (timer.capacity === 0 && timer.endTime === undefined) resetEndTime(timer);
  takeTimeOff(timer);
}

function renewAuto(timer: TimerData | undefined, row: PropRow): void {
  if (!timer) return;
  uncharge(timer);
  takeTimeOff(timer);
  if (row.automatic && !checkNumber(timer.capacity)) setCapacity(timer, 0);
}

function renewUnlock({ itemID, unlockExtraData: box }: GridDataArgs): void {
  if (!box) return;
  uncharge(box);
  const always = itemID! >= giftBoxes.from && itemID! <= giftBoxes.to;
  if (always && box.unlockState !== UnlockState.open) box.unlockState = UnlockState.open;
}

function renewSpecial({ itemID, specialExtraData: special }: GridDataArgs): void {
  if (!special) return;
  const retired = special.wishes?.indexOf(retiredItem) ?? -1;
  if (retired >= 0) special.wishes![retired] = itsSuccessor;
  const hourglass = managers.specials.getType(itemID!) === EnumSpecialItemType.BonusFreeTime;
  if (hourglass && !checkNumber(special.bonusFreeTime)) special.bonusFreeTime = fullHourglass;
}

function renewFill(cell: GridDataArgs, row: PropRow): void {
  if (!cell.subExtraData) return;
  if (!takesFillers(row)) delete cell.subExtraData;
  else if (features.subsidiary?.getSubType(row.id) === 1) cell.subExtraData.fillCount ??= 0;
}

/** Of a cell, or of what the bag keeps of one. */
export function renameEnds(holder: ExtraData | undefined): void {
  for (const [field, older] of Object.entries(olderEnds) as [keyof typeof olderEnds, string][]) {
    const timer = holder?.[field] as Record<string, number | null> | undefined;
    if (!timer?.[older]) continue;
    timer.endTime = timer[older];
    delete timer[older];
  }
}

function uncharge(timer: TimerData): void {
  timer.chargingBuffInit ||= -1;
  timer.chargingBuffTimestamp ||= -1;
}

function takeTimeOff(timer: TimerData): void {
  if (timer.endTime! > latestEnd) timer.endTime! -= boardTime();
}
