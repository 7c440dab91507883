import { EnumParticularItem } from '../../core/enums';
import { ItemConfig, type PropRow } from '../../core/tables/item_config';
import { boardTime } from '../board_time';
import { takesFillers } from '../extra_data';
import type { BubbleExtraData, GridDataArgs, TimerData } from '../grid_data';

type Cell = GridDataArgs;

/** Lowest level at which the removal of the player's highest item of a chain is logged. */
const lowestLoggedLevel = 5;

/** Highest id of the currencies that exist as pieces on the board: gold, gems and energy. */
const lastCollected = 3;

type Column = number | null;

export function setLockType(cell: Cell, type: number): void {
  if (cell && checkNumber(type)) cell.lockType = Number(type);
}

export function getLockType(cell: Cell): number | undefined {
  return cell?.lockType;
}

export function checkLockType(cell: Cell, types: readonly number[]): boolean {
  return cell !== undefined && types.includes(cell.lockType);
}

/** Notes the origin and time of an item. `source` is 1 for a merged item and 2 for a placed one. */
export function setBirthDay(cell: GridDataArgs, source: 1 | 2): void {
  cell.birthDay = `${source}_${boardTime()}`;
}

export function resetBirthDay(cell: GridDataArgs): void {
  delete cell.birthDay;
}

export function setBubbleTime(bubble: BubbleExtraData | undefined, time: number): void {
  if (bubble && checkNumber(time)) bubble.bubbleTime = time;
}

export function setInRecover(cell: Cell, waits: boolean): void {
  if (cell?.recoverExtraData) cell.recoverExtraData.inRecoverCd = waits;
}

export function getInRecover(cell: Cell): boolean {
  return cell?.recoverExtraData?.inRecoverCd ?? false;
}

/** Sets the end of a timer. Ignores invalid times. */
export function setEndTime(timer: TimerData | undefined, time: number | undefined): void {
  if (timer && Number.isFinite(time) && time! > 0) timer.endTime = time!;
}

export function resetEndTime(timer: TimerData): void {
  timer.endTime = -1;
}

export function reduceEndTime(timer: TimerData | undefined, milliseconds: number): void {
  if (timer && checkNumber(milliseconds)) setEndTime(timer, timer.endTime! - milliseconds);
}

export function getEndTime(timer: TimerData | undefined): number | undefined {
  return timer?.endTime;
}

/** Sets the number of outputs in store. With `_ignoreLimit`, a store that already holds more is not reduced. */
export function setCapacity(store: TimerData | undefined, value: number | undefined, _ignoreLimit = false): void {
  if (!store || !Number.isFinite(value) || value! < 0) return;
  if (_ignoreLimit && store.capacity! > value!) return;
  store.capacity = value!;
}

export function reduceCapacity(store: TimerData | undefined, amount: number): void {
  if (store && checkNumber(amount)) setCapacity(store, store.capacity! - amount);
}

export function getCapacity(store: TimerData | undefined): number | undefined {
  return store?.capacity;
}

export function checkZeroCapacity(store: TimerData | undefined): boolean {
  return store?.capacity === 0;
}

export function isCharging(timer: TimerData | undefined): boolean {
  return timer !== undefined && timer.chargingBuffTimestamp !== -1;
}

export function getCapacityCfg(cell: Cell): number | undefined {
  const row = rowOf(cell);
  return row && (row.capacity || -1);
}

export function getAutoCapacityCfg(cell: Cell): number | undefined {
  const row = rowOf(cell);
  return row && (row.stock || -1);
}

export function getCfgState(cell: Cell): number | undefined {
  return rowOf(cell)?.state;
}

export function checkCfgState(cell: Cell, states: readonly number[]): boolean {
  const state = getCfgState(cell);
  return Boolean(state) && states.includes(state!);
}

/** Checks whether the item must be filled before it produces anything. */
export function isFillItem(cell: Cell): boolean {
  const row = rowOf(cell);
  return row !== undefined && takesFillers(row);
}

export function getRecovery(cell: Cell): Column {
  return rowOf(cell)?.recovery ?? null;
}

export function getAdvert(cell: Cell): Column {
  return rowOf(cell)?.advert ?? null;
}

export function getJewel(cell: Cell): Column {
  return rowOf(cell)?.jewel ?? null;
}

export function getVideo(cell: Cell): Column {
  return rowOf(cell)?.video ?? null;
}

export function getOnly(cell: Cell): Column {
  return rowOf(cell)?.only ?? null;
}

export function isImportant(item: number): boolean {
  return checkNumber(item) && ItemConfig.ins.getPropCfgById(item)?.important === 1;
}

/** Returns the level of an item, which is in the last two digits of its id. */
export function getItemIndex(item: number): number {
  return item % 100;
}

export function isGreater(item: number): boolean {
  return checkNumber(item) && getItemIndex(item) >= lowestLoggedLevel;
}

/** Checks whether a tap on a piece of this currency collects it. */
export function canClaim(currency: number): boolean {
  return checkNumber(currency) && currency <= lastCollected;
}

export function isBag(cell: Cell): boolean {
  return cell?.itemID === EnumParticularItem.bag;
}

export function isLimitStore(cell: Cell): boolean {
  return cell?.itemID === EnumParticularItem.limitStore;
}

/** Checks for a number or a text that can be read as one. */
export function checkNumber(value: unknown): boolean {
  return value !== undefined && value !== null && !Number.isNaN(Number(value));
}

export function checkNumbers(values: readonly unknown[]): boolean {
  return values.every((value) => checkNumber(value));
}

function rowOf(cell: Cell): PropRow | undefined {
  return cell?.itemID === undefined ? undefined : ItemConfig.ins.getPropCfgById(cell.itemID);
}
