import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import type { OrderPackRow } from '../../core/tables/offer_rows';
import { type Rows, rowsOf } from '../../core/tables/rows';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { handOver, payFor } from '../../store/payment';
import { StoreConfig } from '../../store/store_config';
import type { GiftRecord } from './gift_record';

const minute = 60_000;
const timerOf = (id: number): string => TimeEventType.ORDERPACK_END + id;

/** Packs of items for an order. A pack is on sale for some minutes each time one of its orders triggers it, until it is bought. */
export class OrderPacks {
  /** Whether the sale of a pack has started, but the panel has not opened yet. */
  orderPackPop = false;

  constructor(private readonly saved: GiftRecord) {}

  get orderpack(): Rows<OrderPackRow> {
    return StoreConfig.ins.orderpack;
  }

  getOrderpackEndTimeById(id: number): number | undefined {
    return this.saved.orderpackEndTime[id];
  }

  getOrderPackLimitTimeByID(id: number): number {
    return (this.orderpack[id]?.limittime ?? 0) * minute;
  }

  /** Returns the ids of the packs on sale, in ascending order. With `sort`, the pack that started last comes first. */
  getAliveOrderPackIDArr(sort = false): number[] {
    if (!Global.openPurchase()) return [];
    const alive = rowsOf(this.orderpack).flatMap(({ id }) => (this.isBought(id) || !this.isRunning(id) ? [] : [id]));
    const beginOf = (id: number): number => this.getOrderpackEndTimeById(id)! - this.getOrderPackLimitTimeByID(id);
    return sort ? alive.sort((one, other) => beginOf(other) - beginOf(one)) : alive;
  }

  /** Buys a pack, and returns whether it was paid. */
  async buyOrderPackById(id: number): Promise<boolean> {
    const pack = this.orderpack[id];
    if (!Global.openPurchase() || !pack || this.isBought(id) || !(await payFor(pack.purchaseID, pack.price))) return false;
    this.noteOrderPackBought(id);
    handOver(pack.content, pack.purchaseID);
    return true;
  }

  /** Updates the order list and the list of offers. */
  setOrderPackOpenChangeEvent(): void {
    EventManager.ins.emit(EventType.UPDATE_EQUITY_CENTER);
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  }

  initOrderPackTimer(): void {
    for (const id of this.getAliveOrderPackIDArr()) this.addOrderPackTimerById(id);
  }

  addOrderPackTimerById(id: number): void {
    TimeManager.ins.addTimerHandler(timerOf(id), this.getOrderpackEndTimeById(id), () => {
      delete this.saved.orderpackEndTime[id];
      this.setOrderPackOpenChangeEvent();
    });
  }

  /** Starts the sale of at most one pack. `occasion` is the event of an order. For example, "2:30" means that order 30 appears. */
  beginOrderPack(occasion: string): void {
    const pack = rowsOf(this.orderpack).find(
      ({ id, condition }) =>
        condition.includes(occasion) && !this.isBought(id) && !((this.getOrderpackEndTimeById(id) ?? 0) >= serverTime()),
    );
    if (!pack) return;
    this.saved.orderpackEndTime[pack.id] = serverTime() + this.getOrderPackLimitTimeByID(pack.id);
    this.orderPackPop = true;
    this.addOrderPackTimerById(pack.id);
    EventManager.ins.emit(EventType.UPDATE_ORDERPACK_LIST);
  }

  noteOrderPackBought(id: number): void {
    if (!this.isBought(id)) this.saved.hasBuyOrderPackIDArr.push(id);
    TimeManager.ins.removeTimerHandler(timerOf(id));
    EventManager.ins.emit(EventType.ORDER_PACK_BUY_SUC);
  }

  private isBought(id: number): boolean {
    return this.saved.hasBuyOrderPackIDArr.includes(id);
  }

  private isRunning(id: number): boolean {
    return (this.getOrderpackEndTimeById(id) ?? 0) > serverTime();
  }
}
