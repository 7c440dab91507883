import { boardTime } from '../board_time';
import type { GridDataArgs, TimerData } from '../grid_data';
import { managers } from '../managers';
import { getRecoverTime } from './timer_times';

// Chargers make the timers of the cells around them run at double speed. A timer that is linked to a charger keeps its real end, and gets
// an earlier, charged end that is shown to the player. When the link ends, its duration is subtracted from the real end.

type Cell = GridDataArgs;

/** Links the timers of a neighbouring cell to a charger. */
export function setChargingBuffTime(charger: Cell, neighbour: Cell): void {
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = neighbour;
  if (recover) setChargingBuffTime2(charger, recover, getRecoverTime(neighbour, true));
  if (auto) setChargingBuffTime2(charger, auto, auto.endTime);
  if (box) setChargingBuffTime2(charger, box, box.endTime);
}

/**
 * Links a timer to a charger. This saves half of the timer's remaining time, but at most the charger's remaining time. If the timer is
 * already linked to another charger, the earlier end counts.
 */
export function setChargingBuffTime2(charger: Cell, timer: TimerData, shownEnd: number | undefined): void {
  const chargerEnd = charger.specialExtraData?.chargerBuffTimestamp ?? Number.NaN;
  const [ofCharger, ofTimer] = [chargerEnd - boardTime(), (shownEnd ?? Number.NaN) - boardTime()];
  if (!(ofTimer > 0)) return;
  const chargedEnd = Math.floor(timer.endTime! - Math.min(ofTimer / 2, ofCharger));
  if (managers.grid.isCharging(timer) && chargedEnd >= timer.chargingBuffTimestamp!) return;
  setChargingTime(timer, chargedEnd, chargerEnd);
}

export function setChargingTime(timer: TimerData, chargedEnd: number, chargerEnd: number): void {
  if (!Number.isFinite(chargedEnd) || !Number.isFinite(chargerEnd)) return;
  Object.assign(timer, { chargingBuffInit: boardTime(), chargingBuffStopTs: chargerEnd, chargingBuffTimestamp: chargedEnd });
}

export function resetChargingTime(timer: TimerData | undefined): void {
  if (timer) Object.assign(timer, { chargingBuffInit: -1, chargingBuffStopTs: -1, chargingBuffTimestamp: -1 });
}

/** Ends the links between the cell's timers and chargers. */
export function continueCdForCharger(cell: Cell): void {
  for (const timer of [cell.recoverExtraData, cell.autoExtraData, cell.unlockExtraData]) calculateChargingOffline(timer);
}

/** Ends the link of a timer, and subtracts the link's duration from the timer's real end. */
export function calculateChargingOffline(timer: TimerData | undefined): void {
  if (!haveChargingBuff(timer)) return;
  const { chargingBuffInit: begin = -1, chargingBuffStopTs: stop = -1 } = timer;
  const until = stop === -1 ? boardTime() : Math.min(boardTime(), stop);
  if (begin > 0) managers.grid.reduceEndTime(timer, Math.max(until - begin, 0));
  resetChargingTime(timer);
}

/** Checks whether one of the cell's timers is linked to a charger. */
function isLinked({ autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box }: Readonly<Cell>): boolean {
  return haveChargingBuff(recover) || haveChargingBuff(auto) || haveChargingBuff(box);
}

/** Ends all links. The next `checkCharger` creates new ones for the running chargers. */
export function clearChargingBuff(): void {
  for (const cell of managers.compose.cellsWhere((other) => isLinked(other))) continueCdForCharger(cell);
}

/** Checks whether a timer is linked to a charger. */
export function haveChargingBuff(timer: TimerData | undefined): timer is TimerData {
  return (timer?.chargingBuffTimestamp ?? -1) > 0;
}
