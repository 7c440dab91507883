import { boardTime } from '../board_time';
import { type GridDataArgs, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { completeAuto } from './auto_producers';
import { calculateChargingOffline, haveChargingBuff } from './charging';
import { completeRecover, completeUnlock } from './producers';
import { getItemTime } from './timer_times';

type Cell = GridDataArgs;

export function completeCdForBonusFreeTime(cell: Cell): void {
  if (managers.grid.checkZeroCapacity(cell.recoverExtraData)) {
    completeRecover(cell);
    return;
  }
  if (managers.grid.checkZeroCapacity(cell.autoExtraData)) completeAuto(cell);
  if (cell.unlockExtraData?.unlockState === UnlockState.unlocking) completeUnlock(cell);
}

/** Shortens the time that the player sees. Beside a charger, the real time is shortened by up to twice as much. */
export function reduceCdForBonusFreeTime(cell: Cell, seconds: number): void {
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  const timer = [recover, auto].find((store) => managers.grid.checkZeroCapacity(store)) ?? box;
  const saved = seconds * 1000;
  const shown = getItemTime(cell) - boardTime();
  const charged = haveChargingBuff(timer) ? timer.chargingBuffStopTs! - boardTime() : 0;
  calculateChargingOffline(timer);
  managers.grid.reduceEndTime(timer, saved + Math.min(shown, charged) - Math.min(shown - saved, charged));
  boardReports.tell('changed', cell);
}
