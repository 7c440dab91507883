import { ComposeManager } from '../board';
import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import type { OrderRow } from '../core/tables/order_config';
import { onRenewal } from '../items/record_renewal';
import { ExtraOrders } from './extra_orders';
import type { OrderRecord, OrderStates } from './order_record';
import { canBeServed, OrderTables, onMainBoard } from './order_tables';

/** An order on show, or an errand that stands among them. */
export interface orderInfo {
  readonly orderId: number;
  /** Only for an errand; then it is the order's id too. */
  readonly sideTaskID?: number;
  /** The higher, the nearer to the beginning of the list. */
  orderIndex: number;
  /** 1: all its goals were on the board when it was last looked at. */
  oldState: 0 | 1;
}

type ShownOrders = Map<string, orderInfo>;

const opened = 1;
const done = -1;

/** Which orders are open, which are done, and which are shown, on each of the two boards. */
export abstract class OrderBook extends OrderTables {
  readonly record: OrderRecord = DataManager.inst.getDataRecorde<OrderRecord>('local_order');
  protected readonly queue = ExtraOrders.ins;
  private readonly mainOrders: ShownOrders = new Map();
  private readonly eventOrders: ShownOrders = new Map();
  /** Orders chosen for the board being played, without errands. */
  private m_orderIndexArr: number[] = [];
  private m_newId = -1;
  private errandsWereShown = false;

  protected init(): void {
    this.load();
    onRenewal('local_order', this, this.load);
  }

  /** What took the place of the order that was done last; -1 when nothing did, or when its card shows it already. */
  get newId(): number {
    return this.m_newId;
  }

  resetNewId(): void {
    this.m_newId = -1;
  }

  /** Whoever waits still wants what was asked for first. */
  override getOrderById(orderId: number | string): OrderRow | undefined {
    return (onMainBoard() ? this.record.wishes[orderId] : undefined) ?? super.getOrderById(orderId);
  }

  /** The orders on show, by id. */
  getOrder(): ShownOrders {
    return onMainBoard() ? this.mainOrders : this.eventOrders;
  }

  /** Every order that was ever opened: 1 while it is open, -1 when it is done. */
  getOrderList(): OrderStates {
    return onMainBoard() ? this.record.orderMap : this.record.orderMap2;
  }

  /** Chooses anew which orders are shown. Whoever waits stays; others come while there is room, up to the first one of a higher level. */
  updateOrderArr(): void {
    const states = this.getOrderList();
    const available = this.orderIds().filter((orderId) => this.isAvailable(orderId));
    const waiting = available.filter((orderId) => states[orderId] !== undefined);
    for (const orderId of waiting) this.keepWish(orderId);
    const others = available.filter((orderId) => states[orderId] === undefined);
    const locked = others.findIndex((orderId) => !this.checkOrderIsUnlock(orderId));
    const room = Math.max(this.getNowOrderSpace() - waiting.length, 0);
    const coming = others.slice(0, locked < 0 ? room : Math.min(locked, room));
    for (const orderId of coming) this.checkNewOrder(orderId);
    this.m_orderIndexArr = [...waiting, ...coming].sort((a, b) => a - b);
    this.updateOrderMap();
  }

  /** A new level may have made room for more customers. Answers whether somebody has come. */
  letOthersIn(): boolean {
    const before = this.m_orderIndexArr.length;
    this.updateOrderArr();
    return this.m_orderIndexArr.length > before;
  }

  /** Another order takes its place. */
  setOrderDone(orderId: number): void {
    this.getOrderList()[orderId] = done;
    if (onMainBoard()) delete this.record.wishes[orderId];
    this.m_orderIndexArr = this.m_orderIndexArr.filter((id) => id !== orderId);
    this.m_newId = this.findNewId();
    this.updateOrderMap();
  }

  /** The next order that is not shown yet, whatever level it is for; -1 when there is none. */
  findNewId(): number {
    const next = this.orderIds().find((orderId) => this.isAvailable(orderId) && !this.m_orderIndexArr.includes(orderId));
    if (next === undefined) return -1;
    this.m_orderIndexArr.push(next);
    this.checkNewOrder(next);
    return next;
  }

  /** Notes an order that is seen for the first time. */
  checkNewOrder(orderId: number): void {
    const states = this.getOrderList();
    if (states[orderId] !== undefined) return;
    states[orderId] = opened;
    this.keepWish(orderId);
    this.newOrderDot(orderId);
  }

  private keepWish(orderId: number): void {
    const row = this.getOrderById(orderId);
    if (!onMainBoard() || !row) return;
    this.record.wishes[orderId] ??= { ...row, goal: [...row.goal], reward: { ...row.reward } };
  }

  newOrderDot(orderId: number): void {
    if (!onMainBoard()) {
      features.operation?.setSubOrderEvent(orderId, 0);
      return;
    }
    features.operation?.setMainOrderEvent(orderId, 0);
    features.gifts?.checkOrderPackTrigger(orderId, 2);
  }

  checkOrderHasFinish(orderId: number): boolean {
    const state = this.getOrderList()[orderId];
    if (state === undefined) MDebug.log('此订单不存在', orderId);
    return state === done;
  }

  /** The latest order that was ever opened, errands on show left out; 0 without one. */
  getOrderListLastId(): number {
    const shown = this.getOrder();
    const last = Object.keys(this.getOrderList()).findLast((orderId) => shown.get(orderId)?.sideTaskID === undefined);
    return Number(last ?? 0);
  }

  /** Counts the stars of a lifetime. */
  addOderStarNum(stars: number): void {
    this.record.orderStarNum = (this.record.orderStarNum ?? 0) + stars;
  }

  /** The event is over: its orders go, and so does what waited for its board. */
  resetSubBoardData(): void {
    this.record.extraOrderArr2 = [];
    this.record.orderMap2 = {};
    this.eventOrders.clear();
  }

  /** Whether all that an errand asks for lies on the board. */
  protected abstract initOrderInfoState(order: orderInfo): 0 | 1;

  private orderIds(): number[] {
    return Object.keys(this.getOrderConfig() ?? {})
      .map(Number)
      .filter((id) => !this.checkSideId(id));
  }

  private isAvailable(orderId: number): boolean {
    const row = this.getOrderById(orderId);
    return this.getOrderList()[orderId] !== done && row !== undefined && canBeServed(row);
  }

  private updateOrderMap(): void {
    const orders = this.getOrder();
    orders.clear();
    for (const orderId of this.m_orderIndexArr) orders.set(String(orderId), { orderId, orderIndex: 1, oldState: 0 });
    if (!ComposeManager.inst.inSubBoard()) this.checkSideTaskOrder(orders);
  }

  /** Errands that were taken on stand among the orders and need no room of their own. */
  private checkSideTaskOrder(orders: ShownOrders): void {
    const { sideTasks } = features;
    if (!sideTasks) return;
    const active = sideTasks.getActivatingSideTaskID();
    for (const id of sideTasks.getAllSideTaskOrderId()) {
      const errand = Number(id);
      if (!active.includes(errand)) continue;
      const order: orderInfo = { orderId: errand, sideTaskID: errand, orderIndex: 0, oldState: 0 };
      if (!this.errandsWereShown) order.oldState = this.initOrderInfoState(order);
      orders.set(id, order);
    }
    this.errandsWereShown = true;
  }

  private load(): void {
    const { record } = this;
    record.orderMap ??= {};
    record.orderMap2 ??= {};
    // Nobody can wait for goods that there are no longer.
    for (const [orderId, row] of Object.entries(record.wishes)) if (!canBeServed(row)) delete record.wishes[orderId];
    record.orderStarNum ??= this.countStars();
    MDebug.log(`生涯获得星星总数: ${record.orderStarNum}`);
    this.mainOrders.clear();
    this.eventOrders.clear();
  }

  /** For saves that did not count them yet. */
  private countStars(): number {
    const finished = Object.entries(this.record.orderMap).filter(([, state]) => state === done);
    const earned = finished.reduce((sum, [orderId]) => sum + Math.max(this.getStar(orderId), 0), 0);
    return earned + (features.clothMall?.fixedStarNumRecord() ?? 0);
  }
}
