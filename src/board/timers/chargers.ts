import { TimeManager } from '../../core/time_manager';
import { boardTime } from '../board_time';
import { type GridDataArgs, indexOf, type Place } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { clearChargingBuff } from './charging';
import { timerState } from './timer_state';

type Cell = GridDataArgs;

export function startCharging(charger: Cell): void {
  if (!charger.specialExtraData || managers.specials.checkChargerOn(charger)) return;
  const end = boardTime() + managers.specials.getSpecialPower(charger.itemID!) * 1000;
  const id = `${boardTime()}_${timerState.m_increaseNumber++}`;
  Object.assign(charger.specialExtraData, { chargerBuffId: id, chargerBuffTimestamp: end });
  TimeManager.ins.addTimerHandler(id, end, (key) => onChargeCdComplete(key));
}

export function isChargerOver(charger: Readonly<Cell>): boolean {
  return charger.specialExtraData!.chargerBuffTimestamp! < boardTime();
}

/** Ends a charger whose time is over. A charger on the other board ends when that board opens. */
export function onChargeCdComplete(buffId: string): void {
  const charger = managers.compose.firstCellWhere((cell) => cell.specialExtraData?.chargerBuffId === buffId);
  if (charger) completeCharger(charger);
}

export function completeCharger(charger: Cell): void {
  clearChargingBuff();
  managers.compose.sellGridData(charger, Left.destoryCharger);
}

/** Ends a charger whose time ran out while the board was closed. */
export function continueChargerCd(charger: Cell): void {
  const id = charger.specialExtraData?.chargerBuffId;
  if (id && TimeManager.ins.getEndTime(id) === undefined) onChargeCdComplete(id);
}

/** Checks whether the cell is beside a running charger, even if it has no timer to charge. */
export function checkItemInCharging(cell: Place): boolean {
  return timerState.m_chargingComps.has(indexOf(cell));
}
