import { ComposeManager } from '../board';
import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import { OrderConfig, type OrderRow } from '../core/tables/order_config';
import { LevelManager } from '../items';
import type { OrderRecord, OrderStates } from './order_record';
import { canBeServed, checkSideId, getNowOrderSpace, getOrderConfig, getStar, onMainBoard } from './order_tables';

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

const mainOrders: ShownOrders = new Map();
const eventOrders: ShownOrders = new Map();
/** Orders chosen for the board being played, without errands. */
let chosen: number[] = [];
let errandsWereShown = false;

/** What took the place of the order that was done last; -1 when nothing did, or when its card shows it already. */
export let newId = -1;

export function resetNewId(): void {
  newId = -1;
}

const saved = (): OrderRecord => DataManager.inst.getDataRecorde<OrderRecord>('local_order');

export function getOrderById(orderId: number | string): OrderRow | undefined {
  return onMainBoard() ? OrderConfig.ins.getOrderCfgById(orderId) : features.subsidiary?.getOrderById(Number(orderId));
}

/** The orders on show, by id. */
export function getOrder(): ShownOrders {
  return onMainBoard() ? mainOrders : eventOrders;
}

/** Every order that was ever opened: 1 while it is open, -1 when it is done. */
export function getOrderList(): OrderStates {
  return onMainBoard() ? saved().orderMap : saved().orderMap2;
}

export function checkOrderIsUnlock(orderId: number): boolean {
  const row = getOrderById(orderId);
  return row !== undefined && row.ulock <= LevelManager.ins.level;
}

/** Chooses anew which orders are shown: the first ones that aren't done, as many as there is room for, up to one of a higher level. */
export function updateOrderArr(): void {
  const ids = orderIds();
  const locked = ids.findIndex((orderId) => !checkOrderIsUnlock(orderId));
  const unlocked = locked < 0 ? ids : ids.slice(0, locked);
  chosen = unlocked.filter(isAvailable).slice(0, Math.max(getNowOrderSpace(), 0));
  for (const orderId of chosen) checkNewOrder(orderId);
  updateOrderMap();
}

/** Another order takes its place. */
export function setOrderDone(orderId: number): void {
  getOrderList()[orderId] = done;
  chosen = chosen.filter((id) => id !== orderId);
  newId = findNewId();
  updateOrderMap();
}

/** The next order that is not shown yet, whatever level it is for; -1 when there is none. */
export function findNewId(): number {
  const next = orderIds().find((orderId) => isAvailable(orderId) && !chosen.includes(orderId));
  if (next === undefined) return -1;
  chosen.push(next);
  checkNewOrder(next);
  return next;
}

/** Notes an order that is seen for the first time. */
export function checkNewOrder(orderId: number): void {
  const states = getOrderList();
  if (states[orderId] !== undefined) return;
  states[orderId] = opened;
  newOrderDot(orderId);
}

export function newOrderDot(orderId: number): void {
  if (!onMainBoard()) {
    features.operation?.setSubOrderEvent(orderId, 0);
    return;
  }
  features.operation?.setMainOrderEvent(orderId, 0);
  features.gifts?.checkOrderPackTrigger(orderId, 2);
}

export function checkOrderHasFinish(orderId: number): boolean {
  const state = getOrderList()[orderId];
  if (state === undefined) MDebug.log('此订单不存在', orderId);
  return state === done;
}

/** The latest order that was ever opened, errands left out; 0 without one. */
export function getOrderListLastId(): number {
  return Number(Object.keys(getOrderList()).findLast((orderId) => !checkSideId(Number(orderId))) ?? 0);
}

/** Counts the stars of a lifetime. */
export function addOderStarNum(stars: number): void {
  saved().orderStarNum = (saved().orderStarNum ?? 0) + stars;
}

/** The event is over: its orders go, and so does what waited for its board. */
export function resetSubBoardData(): void {
  Object.assign(saved(), { extraOrderArr2: [], orderMap2: {} });
  eventOrders.clear();
}

function orderIds(): number[] {
  return Object.keys(getOrderConfig() ?? {})
    .map(Number)
    .filter((id) => !checkSideId(id));
}

function isAvailable(orderId: number): boolean {
  const row = getOrderById(orderId);
  return getOrderList()[orderId] !== done && row !== undefined && canBeServed(row);
}

function updateOrderMap(): void {
  const orders = getOrder();
  orders.clear();
  for (const orderId of chosen) orders.set(String(orderId), { orderId, orderIndex: 1, oldState: 0 });
  if (!ComposeManager.inst.inSubBoard()) checkSideTaskOrder(orders);
}

/** Errands that were taken on stand among the orders and need no room of their own. */
function checkSideTaskOrder(orders: ShownOrders): void {
  const { sideTasks } = features;
  if (!sideTasks) return;
  const active = sideTasks.getActivatingSideTaskID();
  for (const id of sideTasks.getAllSideTaskOrderId()) {
    const errand = Number(id);
    if (!active.includes(errand)) continue;
    const oldState = !errandsWereShown && sideTasks.checkSideTaskComplete(errand) ? 1 : 0;
    orders.set(id, { orderId: errand, sideTaskID: errand, orderIndex: 0, oldState });
  }
  errandsWereShown = true;
}

/** Makes the record whole. */
export function load(): void {
  const record = saved();
  record.orderStarNum ??= countStars();
  MDebug.log(`生涯获得星星总数: ${record.orderStarNum}`);
  mainOrders.clear();
  eventOrders.clear();
}

/** For saves that did not count them yet. */
function countStars(): number {
  const finished = Object.entries(saved().orderMap).filter(([, state]) => state === done);
  const earned = finished.reduce((sum, [orderId]) => sum + Math.max(getStar(orderId), 0), 0);
  return earned + (features.clothMall?.fixedStarNumRecord() ?? 0);
}
