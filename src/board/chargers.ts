import { TimeManager } from '../core/time_manager';
import { AutoProducers } from './auto_producers';
import { boardTime } from './board_time';
import { type GridDataArgs, indexOf, type Place, type TimerData } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';

type Cell = GridDataArgs;

/**
 * Chargers make the timers of the cells around them run at double speed. That is worked out only where it shows: a timer that is linked
 * to a charger has a charged end, and when the link ends, the time that it lasted is taken off the real end.
 */
export abstract class Chargers extends AutoProducers {
  /** Cells that the running chargers looked at, by `indexOf`. */
  readonly m_chargingComps = new Set<number>();
  /** Counts the chargers started in this run. */
  m_increaseNumber = 1;

  startCharging(charger: Cell): void {
    if (!charger.specialExtraData || managers.specials.checkChargerOn(charger)) return;
    const end = boardTime() + managers.specials.getSpecialPower(charger.itemID!) * 1000;
    const id = `${boardTime()}_${this.m_increaseNumber++}`;
    Object.assign(charger.specialExtraData, { chargerBuffId: id, chargerBuffTimestamp: end });
    TimeManager.ins.addTimerHandler(id, end, (key) => this.onChargeCdComplete(key));
  }

  /** Links the timers of a neighbour. */
  setChargingBuffTime(charger: Cell, neighbour: Cell): void {
    const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = neighbour;
    if (recover) this.setChargingBuffTime2(charger, recover, this.getRecoverTime(neighbour, true));
    if (auto) this.setChargingBuffTime2(charger, auto, auto.endTime);
    if (box) this.setChargingBuffTime2(charger, box, box.endTime);
  }

  /** The timer ends in half of its time, or earlier by the time that is left to the charger. The earliest end holds. */
  setChargingBuffTime2(charger: Cell, timer: TimerData, shownEnd: number | undefined): void {
    const chargerEnd = charger.specialExtraData?.chargerBuffTimestamp ?? Number.NaN;
    const [ofCharger, ofTimer] = [chargerEnd - boardTime(), (shownEnd ?? Number.NaN) - boardTime()];
    if (!(ofTimer > 0)) return;
    const chargedEnd = Math.floor(timer.endTime! - Math.min(ofTimer / 2, ofCharger));
    if (managers.grid.isCharging(timer) && chargedEnd >= timer.chargingBuffTimestamp!) return;
    this.setChargingTime(timer, chargedEnd, chargerEnd);
  }

  setChargingTime(timer: TimerData, chargedEnd: number, chargerEnd: number): void {
    if (!Number.isFinite(chargedEnd) || !Number.isFinite(chargerEnd)) return;
    Object.assign(timer, { chargingBuffInit: boardTime(), chargingBuffStopTs: chargerEnd, chargingBuffTimestamp: chargedEnd });
  }

  resetChargingTime(timer: TimerData | undefined): void {
    if (timer) Object.assign(timer, { chargingBuffInit: -1, chargingBuffStopTs: -1, chargingBuffTimestamp: -1 });
  }

  /** The cell's links end. */
  continueCdForCharger(cell: Cell): void {
    for (const timer of [cell.recoverExtraData, cell.autoExtraData, cell.unlockExtraData]) this.calculateChargingOffline(timer);
  }

  /** Takes the time that a link lasted off the timer's real end. */
  calculateChargingOffline(timer: TimerData | undefined): void {
    if (!haveChargingBuff(timer)) return;
    const { chargingBuffInit: begin = -1, chargingBuffStopTs: stop = -1 } = timer;
    const until = stop === -1 ? boardTime() : Math.min(boardTime(), stop);
    if (begin > 0) managers.grid.reduceEndTime(timer, Math.max(until - begin, 0));
    this.resetChargingTime(timer);
  }

  /** A link of one of its timers lasts. */
  isLinked({ autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box }: Readonly<Cell>): boolean {
    return haveChargingBuff(recover) || haveChargingBuff(auto) || haveChargingBuff(box);
  }

  isChargerOver(charger: Readonly<Cell>): boolean {
    return charger.specialExtraData!.chargerBuffTimestamp! < boardTime();
  }

  /** A charger's time is over. One on the other board ends when that is opened. */
  onChargeCdComplete(buffId: string): void {
    const charger = managers.compose.firstCellWhere((cell) => cell.specialExtraData?.chargerBuffId === buffId);
    if (charger) this.completeCharger(charger);
  }

  completeCharger(charger: Cell): void {
    this.clearChargingBuff();
    managers.compose.sellGridData(charger, Left.destoryCharger);
  }

  /** Ends all links; those of chargers that still run are made anew with the next look at the board. */
  clearChargingBuff(): void {
    for (const cell of managers.compose.cellsWhere((other) => this.isLinked(other))) this.continueCdForCharger(cell);
  }

  /** Its end may have passed while the board was closed. */
  continueChargerCd(charger: Cell): void {
    const id = charger.specialExtraData?.chargerBuffId;
    if (id && TimeManager.ins.getEndTime(id) === undefined) this.onChargeCdComplete(id);
  }

  /** A running charger has looked at it, whether there was something to charge or not. */
  checkItemInCharging(cell: Place): boolean {
    return this.m_chargingComps.has(indexOf(cell));
  }
}

/** Whether a link lasts. */
export function haveChargingBuff(timer: TimerData | undefined): timer is TimerData {
  return (timer?.chargingBuffTimestamp ?? -1) > 0;
}
