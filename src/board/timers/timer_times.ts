import { EnumSpecialItemType as Special } from '../../core/enums';
import type { PropRow } from '../../core/tables/item_config';
import { boardTime } from '../board_time';
import { bubbleSeconds } from '../extra_data';
import { type GridDataArgs, type TimerData, UnlockState } from '../grid_data';
import { managers } from '../managers';

type Cell = GridDataArgs;

type Time = number | undefined;

/** Returns the end that the player sees, which is earlier beside a charger. With `real`, ignores chargers. */
export function getTime(timer: TimerData | undefined, real = false): Time {
  return !real && managers.grid.isCharging(timer) ? timer!.chargingBuffTimestamp : timer?.endTime;
}

export function haveShortCd(cell: Cell): boolean {
  return Boolean(managers.compose.getBean(cell)?.reserve);
}

/** Returns the end of the short cooldown, which starts together with the long one. */
export function getShortCd(cell: Cell, longEnd: number): number {
  const { cooldown = 0, longcd = 0 } = managers.compose.getBean(cell) ?? {};
  return longEnd - (longcd - cooldown) * 1000;
}

/** Returns the time at which an empty producer is refilled. */
export function getRecoverTime(cell: Cell, real = false): Time {
  const end = getTime(cell.recoverExtraData, real);
  return end !== undefined && haveShortCd(cell) ? getShortCd(cell, end) : end;
}

export function getLongTime(cell: Cell): Time {
  return cell.recoverExtraData?.endTime;
}

export function getAutoTime(cell: Cell): Time {
  return getTime(cell.autoExtraData);
}

export function getUnlockTime(cell: Cell): Time {
  return getTime(cell.unlockExtraData);
}

/** Returns the end of the timer for which the cell waits, or -1. */
export function getItemTime(cell: Cell): number {
  if (cell.unlockExtraData?.unlockState === UnlockState.unlocking) return getUnlockTime(cell) ?? -1;
  if (cell.recoverExtraData?.capacity === 0) return getRecoverTime(cell) ?? -1;
  return cell.autoExtraData?.capacity === 0 ? (getAutoTime(cell) ?? -1) : -1;
}

/** Returns the end that the details bar shows for a cell. */
export function getPropItemCDTimer(cell: Cell): Time {
  if (cell.pause) return undefined;
  if (cell.bubbleExtraData) return cell.bubbleExtraData.bubbleTime;
  if (cell.specialExtraData && managers.specials.getType(cell.itemID!) === Special.Charger) {
    return cell.specialExtraData.chargerBuffTimestamp;
  }
  return managers.compose.getBean(cell) && getItemTime(cell);
}

export function checkRecoverOn(cell: Cell): boolean {
  return (cell.recoverExtraData?.endTime ?? -1) > boardTime();
}

export function checkRecoverTimeOver(cell: Cell): boolean {
  return isOver(cell.recoverExtraData);
}

export function checkAutoTimeOver(cell: Cell): boolean {
  return isOver(cell.autoExtraData);
}

export function checkUnlockTimeOver(cell: Cell): boolean {
  return isOver(cell.unlockExtraData);
}

export function isLongCdComplete(cell: Cell): boolean {
  return isOver(cell.recoverExtraData);
}

/** Checks whether the cell shows a clock: its free item is empty or is a box that is being opened, and needs no fillers. */
export function isWaiting(cell: Cell): boolean {
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  const waits = auto?.capacity === 0 || recover?.capacity === 0 || box?.unlockState === UnlockState.unlocking;
  return waits && managers.compose.isAvailable(cell) && !cell.subExtraData;
}

/** Limits the cell's timers to their full length, in case the clock was set back or the save is wrong. */
export function limitEnds({ autoExtraData, bubbleExtraData: bubble, recoverExtraData, unlockExtraData }: GridDataArgs, row: PropRow): void {
  const { cooldown = 0, countdown, longcd = 0 } = row;
  const latest = (seconds = 0): number => boardTime() + seconds * 1000;
  limit(recoverExtraData, latest(Math.max(longcd, cooldown)));
  limit(autoExtraData, latest(countdown));
  limit(unlockExtraData, latest(cooldown));
  if (bubble && bubble.bubbleTime! > latest(bubbleSeconds)) bubble.bubbleTime = latest(bubbleSeconds);
}

export function rowOf(cell: Cell): PropRow {
  return managers.compose.getBean(cell)!;
}

function limit(timer: TimerData | undefined, latest: number): void {
  if (!timer || !(timer.endTime! > latest)) return;
  timer.endTime = latest;
  managers.timers.resetChargingTime(timer);
}

function isOver(timer: TimerData | undefined): boolean {
  return timer?.endTime !== undefined && timer.endTime <= boardTime();
}
