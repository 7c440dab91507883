import { EnumSpecialItemType } from '../../core/enums';
import { features } from '../../core/features';
import type { PropRow } from '../../core/tables/item_config';
import { LevelManager } from '../../items';
import { boardTime } from '../board_time';
import { takesFillers } from '../extra_data';
import { type ExtraData, type GridDataArgs, LockType, type TimerData, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { checkNumber, resetEndTime, setCapacity, setLockType } from './cell_accessors';

/** 3 August 2054, in milliseconds. Later ends were stored with the current time added twice, which is then subtracted once. */
const latestEnd = 2_669_348_474_324;

/** Id of an item that no longer exists, and id of the item that replaces it. */
export const [retiredItem, itsSuccessor] = [201805, 201902];

/** Seconds in a new hourglass. */
const fullHourglass = 7200;

/** Range of the ids of gift boxes, which are always open. */
const giftBoxes = { from: 100701, to: 100704 };

/** Last player level at which a tutorial can stop timers. */
const lastTaughtLevel = 5;

/** Fields that held the ends of timers in older versions. */
const olderEnds = { recoverExtraData: 'recoverTime', autoExtraData: 'autoTime', unlockExtraData: 'unlockTime' } as const;

/** Updates a cell that an older version stored. Repeated calls change nothing more. */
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

/** Renames the ends of the timers of a cell or a bag entry from an older version. */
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
