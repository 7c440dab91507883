import { EnumParticularItem } from '../core/enums';
import { ItemConfig, type PropRow } from '../core/tables/item_config';
import { boardTime } from './board_time';
import { takesFillers } from './extra_data';
import type { BubbleExtraData, GridDataArgs, TimerData } from './grid_data';

/** Levels of a chain from here on are worth a note when they go. */
const greatLevel = 5;
/** Gold, gems and energy. */
const lastCollected = 3;

type Cell = GridDataArgs | undefined;
type Column = number | null;

/** Reads and writes cells so that no time is lost and no store gets below 0. */
export class CellAccessors {
  setLockType(cell: Cell, type: number): void {
    if (cell && this.checkNumber(type)) cell.lockType = Number(type);
  }

  getLockType(cell: Cell): number | undefined {
    return cell?.lockType;
  }

  checkLockType(cell: Cell, types: readonly number[]): boolean {
    return cell !== undefined && types.includes(cell.lockType);
  }

  /** 1 merged, 2 placed. */
  setBirthDay(cell: GridDataArgs, source: 1 | 2): void {
    cell.birthDay = `${source}_${boardTime()}`;
  }

  resetBirthDay(cell: GridDataArgs): void {
    delete cell.birthDay;
  }

  setBubbleTime(bubble: BubbleExtraData | undefined, time: number): void {
    if (bubble && this.checkNumber(time)) bubble.bubbleTime = time;
  }

  setInRecover(cell: Cell, waits: boolean): void {
    if (cell?.recoverExtraData) cell.recoverExtraData.inRecoverCd = waits;
  }

  getInRecover(cell: Cell): boolean {
    return cell?.recoverExtraData?.inRecoverCd ?? false;
  }

  /** A time that is none leaves the old one. */
  setEndTime(timer: TimerData | undefined, time: number | undefined): void {
    if (timer && Number.isFinite(time) && time! > 0) timer.endTime = time!;
  }

  resetEndTime(timer: TimerData): void {
    timer.endTime = -1;
  }

  reduceEndTime(timer: TimerData | undefined, milliseconds: number): void {
    if (timer && this.checkNumber(milliseconds)) this.setEndTime(timer, timer.endTime! - milliseconds);
  }

  getEndTime(timer: TimerData | undefined): number | undefined {
    return timer?.endTime;
  }

  /** With `_ignoreLimit` a larger store stays. */
  setCapacity(store: TimerData | undefined, value: number | undefined, _ignoreLimit = false): void {
    if (!store || !Number.isFinite(value) || value! < 0) return;
    if (_ignoreLimit && store.capacity! > value!) return;
    store.capacity = value!;
  }

  reduceCapacity(store: TimerData | undefined, amount: number): void {
    if (store && this.checkNumber(amount)) this.setCapacity(store, store.capacity! - amount);
  }

  getCapacity(store: TimerData | undefined): number | undefined {
    return store?.capacity;
  }

  checkZeroCapacity(store: TimerData | undefined): boolean {
    return store?.capacity === 0;
  }

  isCharging(timer: TimerData | undefined): boolean {
    return timer !== undefined && timer.chargingBuffTimestamp !== -1;
  }

  // The item's row

  getCapacityCfg(cell: Cell): number | undefined {
    const row = rowOf(cell);
    return row && (row.capacity || -1);
  }

  getAutoCapacityCfg(cell: Cell): number | undefined {
    const row = rowOf(cell);
    return row && (row.stock || -1);
  }

  getCfgState(cell: Cell): number | undefined {
    return rowOf(cell)?.state;
  }

  checkCfgState(cell: Cell, states: readonly number[]): boolean {
    const state = this.getCfgState(cell);
    return Boolean(state) && states.includes(state!);
  }

  /** It takes fillers before it gives something. */
  isFillItem(cell: Cell): boolean {
    const row = rowOf(cell);
    return row !== undefined && takesFillers(row);
  }

  getRecovery(cell: Cell): Column {
    return rowOf(cell)?.recovery ?? null;
  }

  getAdvert(cell: Cell): Column {
    return rowOf(cell)?.advert ?? null;
  }

  getJewel(cell: Cell): Column {
    return rowOf(cell)?.jewel ?? null;
  }

  getVideo(cell: Cell): Column {
    return rowOf(cell)?.video ?? null;
  }

  getOnly(cell: Cell): Column {
    return rowOf(cell)?.only ?? null;
  }

  isImportant(item: number): boolean {
    return this.checkNumber(item) && ItemConfig.ins.getPropCfgById(item)?.important === 1;
  }

  /** The item's level, as its id tells it. */
  getItemIndex(item: number): number {
    return item % 100;
  }

  isGreater(item: number): boolean {
    return this.checkNumber(item) && this.getItemIndex(item) >= greatLevel;
  }

  /** Whether a tap on a piece of this currency collects it. */
  canClaim(currency: number): boolean {
    return this.checkNumber(currency) && currency <= lastCollected;
  }

  isBag(cell: Cell): boolean {
    return cell?.itemID === EnumParticularItem.bag;
  }

  isLimitStore(cell: Cell): boolean {
    return cell?.itemID === EnumParticularItem.limitStore;
  }

  /** Texts of digits are numbers too. */
  checkNumber(value: unknown): boolean {
    return value !== undefined && value !== null && !Number.isNaN(Number(value));
  }

  checkNumbers(values: readonly unknown[]): boolean {
    return values.every((value) => this.checkNumber(value));
  }
}

function rowOf(cell: Cell): PropRow | undefined {
  return cell?.itemID === undefined ? undefined : ItemConfig.ins.getPropCfgById(cell.itemID);
}
