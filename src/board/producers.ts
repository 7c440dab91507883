import { EnumSpecialItemType as Special } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { calculateWeight } from '../core/random';
import { SoundManager } from '../core/sound_manager';
import { GudingConfig } from '../core/tables/guding_config';
import type { OutputTable, PropRow } from '../core/tables/item_config';
import { CurrencyAddSource, ItemManager, UserManager } from '../items';
import { boardTime } from './board_time';
import { resetFillItem } from './fill_items';
import { takeFirstTime } from './first_times';
import { type GridDataArgs, LockType, UnlockState } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports } from './reports';
import { TimerTimes } from './timer_times';

type Cell = GridDataArgs;

/** What shows of a timer: milliseconds left, and how much of it has passed. */
export type TimerShown = [remaining: number, share: number];

/** A timer of a cell that shows: how long it is, when it ends, and what happens then. */
interface Running {
  seconds: number;
  end: number | undefined;
  complete(cell: Cell): void;
}

const leastShare = 0.01;

/** Producers that are tapped, boxes and bubbles: what they hold, their waits, and what ends them. */
export abstract class Producers extends TimerTimes {
  /** What a bubble becomes when its time is over: gold. */
  readonly m_GoldLvl2 = 100202;
  /** Gems for the timer last looked at: 0 nothing to pay, -1 not for gems. */
  m_speedCost = 0;
  /** The bubble for which a video plays: it doesn't burst meanwhile. */
  m_inBubbleVideo: Cell | undefined;

  abstract completeAuto(cell: Cell): void;
  abstract completeCharger(cell: Cell): void;

  /** A tap has given an item. */
  reduceCapacity(cell: Cell, row: PropRow): void {
    const { recoverExtraData: producer, unlockExtraData: box } = cell;
    const store = producer ?? box;
    if (store?.capacity === 0) return;
    if (producer) {
      this.beginLongWait(cell, row);
      managers.grid.reduceCapacity(producer, 1);
      resetFillItem(cell);
    } else if (box) managers.grid.reduceCapacity(box, 1);
    SoundManager.ins.playSound('create');
    if (store?.capacity === 0) this.afterLastOutput(cell, row);
    boardReports.tell('changed', cell);
  }

  /** An item that begins with a wait begins it. */
  reduceCapacity2(cell: Cell, row: PropRow): void {
    managers.grid.setInRecover(cell, true);
    managers.grid.setEndTime(cell.recoverExtraData, boardTime() + (row.cooldown ?? 0) * 1000);
  }

  /** Fills an empty producer; one that was left alone for the long wait holds more. */
  completeRecover(cell: Cell): void {
    const store = cell.recoverExtraData;
    if (!store) return;
    const row = this.rowOf(cell);
    const rested = this.isLongCdComplete(cell);
    managers.grid.setCapacity(store, (rested && row.reserve) || row.capacity, true);
    if (rested) {
      store.inRecoverCd = false;
      managers.grid.resetEndTime(store);
    }
    if (row.state === 2) store.state2Unlock = true;
    managers.timers.resetChargingTime(store);
    this.tellRefilled(cell);
  }

  continueRecoverCd(cell: Cell): void {
    managers.grid.setInRecover(cell, true);
    if (this.isLongCdComplete(cell)) this.completeRecover(cell);
    else if (!cell.pause) managers.timers.calculateChargingOffline(cell.recoverExtraData);
  }

  // Boxes

  unlockItem(cell: Cell): void {
    managers.grid.setEndTime(cell.unlockExtraData, boardTime() + (this.rowOf(cell).cooldown ?? 0) * 1000);
  }

  completeUnlock(cell: Cell): void {
    const box = cell.unlockExtraData;
    if (!box) return;
    managers.grid.resetEndTime(box);
    box.unlockState = UnlockState.open;
    managers.timers.resetChargingTime(box);
    this.tellRefilled(cell);
  }

  continueUnlockCd(cell: Cell): void {
    if (!cell.pause) managers.timers.calculateChargingOffline(cell.unlockExtraData);
  }

  // Bubbles

  /** The item is free, or gold is in its place. */
  completeBubble(cell: Cell, kept: boolean): void {
    if (!cell.bubbleExtraData || cell.itemID === undefined) return;
    const before = cell.itemID;
    if (!kept) cell.itemID = this.m_GoldLvl2;
    cell.lockType = LockType.free;
    managers.compose.initGridData(cell);
    managers.compose.readyCell(cell);
    if (!kept) boardReports.tell('turned', cell, before, 'bubbleBurst');
    ItemManager.inst.addUnlockItem(cell.itemID);
    managers.compose.sendUserItemEvent(cell, undefined, CurrencyAddSource.addItem);
    boardReports.tell('popped', cell, kept);
    managers.compose.settle();
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
    features.guide?.updateComposeWeakGuide?.();
  }

  bubbleUnlock(cell: Cell): void {
    this.completeBubble(cell, true);
  }

  bubbleTimeout(cell: Cell): void {
    this.completeBubble(cell, false);
  }

  /** The video wasn't watched: the bubble has as long as before. */
  continueBubbleCdAfterVideo(cell: Cell, remaining: number): void {
    if (cell.bubbleExtraData && !cell.pause) managers.grid.setBubbleTime(cell.bubbleExtraData, boardTime() + remaining);
  }

  // Each second

  /** What shows of the cell's timer. With `run` a timer whose time is over does its work, and nothing is left to show. */
  getCdAndAmount(cell: Cell | undefined, run = false): TimerShown | null | undefined {
    if (!cell) return null;
    if (cell.pause) return undefined;
    let shown: TimerShown | null = null;
    for (const { seconds, end, complete } of this.runningOf(cell)) {
      const remaining = (end ?? Number.NaN) - boardTime();
      shown = remaining > 0 ? [remaining, Math.max((seconds - remaining / 1000) / seconds, leastShare)] : null;
      if (remaining <= 0 && run) complete.call(this, cell);
    }
    return shown;
  }

  /** Finds and announces how many gems end the cell's timer at once. */
  updateItemTime(cell: Cell): void {
    if (!cell.recoverExtraData && !cell.autoExtraData && !cell.unlockExtraData && !cell.specialExtraData) return;
    this.m_speedCost = this.priceOf(cell);
    EventManager.ins.emit(EventType.UPDATE_COMPOSE_TIMER_COST, this.m_speedCost);
  }

  getSpeedCost(): number {
    return this.m_speedCost || 0;
  }

  // Hourglasses

  completeCdForBonusFreeTime(cell: Cell): void {
    if (managers.grid.checkZeroCapacity(cell.recoverExtraData)) {
      this.completeRecover(cell);
      return;
    }
    if (managers.grid.checkZeroCapacity(cell.autoExtraData)) this.completeAuto(cell);
    if (cell.unlockExtraData?.unlockState === UnlockState.unlocking) this.completeUnlock(cell);
  }

  reduceCdForBonusFreeTime(cell: Cell, seconds: number): void {
    const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
    const timer = [recover, auto].find((store) => managers.grid.checkZeroCapacity(store)) ?? box;
    managers.grid.reduceEndTime(timer, seconds * 1000);
    boardReports.tell('changed', cell);
  }

  // The end of an item

  /** A used-up item goes. What it leaves takes its place. */
  destoryItem(cell: Cell, source: Left): void {
    const item = cell.itemID;
    const row = managers.compose.getBean(cell);
    if (item === undefined || !row || !managers.compose.sellGridData(cell, source)) return;
    const remains = this.nextRemains(item) ?? (row.generate ? this.createItemData(row.generate) : row.after);
    if (remains === undefined) return;
    managers.compose.addGridData(remains, LockType.free, cell, null, true, PlacedFor.remains);
    managers.compose.settle();
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  }

  /** An item that has taken all its fillers, and given all for them, goes. */
  checkFillItemLimit(cell: Cell): void {
    if (!cell.subExtraData) return;
    const limit = features.subsidiary?.getFillLimit(cell.itemID!) ?? -1;
    if (limit !== -1 && (cell.subExtraData.fillCount ?? 0) >= limit) this.disappearFillItem(cell);
  }

  disappearFillItem(cell: Cell): void {
    this.destoryItem(cell, Left.destoryFillItem);
  }

  /** Draws an item. */
  createItemData(table: OutputTable): string | undefined {
    if (typeof table === 'number') return String(table);
    const ids = Object.keys(table).sort((a, b) => Number(a) - Number(b));
    return ids.length < 2 ? ids[0] : ids[calculateWeight(ids.map((id) => Number(table[id]) || 0)) ?? 0];
  }

  private beginLongWait(cell: Cell, row: PropRow): void {
    const store = cell.recoverExtraData!;
    const full = store.capacity === row.capacity;
    if (full && store.capacity !== row.reserve && takeFirstTime('fristMotherPropCD')) cell.pause = true;
    if (!row.longcd || !(full || store.capacity === row.reserve)) return;
    store.inRecoverCd = true;
    managers.grid.setEndTime(store, boardTime() + row.longcd * 1000);
  }

  private afterLastOutput(cell: Cell, row: PropRow): void {
    EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
    if (cell.pause) features.guide?.checkGuide('FristMotherPropCD');
    if (row.vanish) this.destoryItem(cell, Left.destoryClickItem);
    this.checkFillItemLimit(cell);
  }

  private tellRefilled(cell: Cell): void {
    EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
    boardReports.tell('changed', cell);
  }

  /** The last one is what shows. */
  private runningOf(cell: Cell): Running[] {
    const row = this.rowOf(cell);
    const { autoExtraData: auto, recoverExtraData: recover, specialExtraData: special, unlockExtraData: box } = cell;
    const running: Running[] = [];
    const add = (seconds: number | undefined, end: number | undefined, complete: Running['complete']): void =>
      void running.push({ seconds: seconds ?? 0, end, complete });
    if (auto?.capacity === 0) add(row.countdown, this.getAutoTime(cell), this.completeAuto);
    if (recover?.capacity === 0) add(row.cooldown, this.getRecoverTime(cell), this.completeRecover);
    if (box?.unlockState === UnlockState.unlocking) add(row.cooldown, this.getUnlockTime(cell), this.completeUnlock);
    if (special && managers.specials.getType(row.id) === Special.Charger && managers.specials.checkChargerOn(cell)) {
      add(managers.specials.getSpecialPower(row.id), special.chargerBuffTimestamp, this.completeCharger);
    }
    return running;
  }

  /** A charger makes a timer shorter, not cheaper. */
  private priceOf(cell: Cell): number {
    const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
    const row = this.rowOf(cell);
    const { excludeFreeMotherProp, record } = UserManager.ins;
    const share = (end: number | undefined, seconds = 0): number => ((end ?? Number.NaN) - boardTime()) / (seconds * 1000);
    if (box?.unlockState === UnlockState.unlocking) {
      if (!row.jewel) return -1;
      return record.boxFreeTimes ? 0 : gems(share(box.endTime, row.cooldown) * row.jewel);
    }
    if (recover?.capacity === 0) {
      if (record.motherPropAddSpeedFreeTimes && !excludeFreeMotherProp.includes(row.id)) return 0;
      return row.jewel ? gems(share(this.getRecoverTime(cell, true), row.cooldown) * row.jewel) : -1;
    }
    if (auto?.capacity === 0) return row.recovery ? gems(share(auto.endTime, row.countdown) * row.recovery) : -1;
    return 0;
  }

  /** What such an item leaves the next time, while that is fixed. */
  private nextRemains(item: number): string | undefined {
    const counts = managers.compose.new_disappear;
    const index = counts[item];
    if (index === undefined) return undefined;
    const remains = GudingConfig.ins.getMissileByIdForDisappear(item)?.[index];
    if (remains === undefined) delete counts[item];
    else counts[item] = index + 1;
    return remains;
  }
}

function gems(price: number): number {
  return Math.max(Math.ceil(price), 0) || 0;
}
