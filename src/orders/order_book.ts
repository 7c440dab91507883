import { ComposeManager } from '../board';
import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import { OrderConfig, type OrderRow } from '../core/tables/order_config';
import { LevelManager } from '../items';
import type { OrderRecord, OrderStates } from './order_record';
import { canBeServed, checkSideId, getNowOrderSpace, getOrderConfig, getStar, onMainBoard } from './order_tables';

/** An order in the list above the board, or an errand that is shown among the orders. */
export interface orderInfo {
  readonly orderId: number;
  /** Only set for an errand, and then equal to `orderId`. */
  readonly sideTaskID?: number;
  /** Sort rank. Higher ranks come first in the list. */
  orderIndex: number;
  /** 1 if all goals were on the board at the last check. */
  oldState: 0 | 1;
}

type ShownOrders = Map<string, orderInfo>;

const opened = 1;
const done = -1;

const mainOrders: ShownOrders = new Map();
const eventOrders: ShownOrders = new Map();
/** Ids of the shown orders of the current board, without errands. */
let chosen: number[] = [];
let errandsWereShown = false;

/** Id of the order that replaced the last completed one. It is -1 if there is none, or if its card already shows it. */
export let newId = -1;

export function resetNewId(): void {
  newId = -1;
}

const saved = (): OrderRecord => DataManager.inst.getDataRecorde<OrderRecord>('local_order');

export function getOrderById(orderId: number | string): OrderRow | undefined {
  return onMainBoard() ? OrderConfig.ins.getOrderCfgById(orderId) : features.subsidiary?.getOrderById(Number(orderId));
}

/** Returns the shown orders by id. */
export function getOrder(): ShownOrders {
  return onMainBoard() ? mainOrders : eventOrders;
}

/** Returns the states of all orders that were ever opened: 1 for an open order, -1 for a completed one. */
export function getOrderList(): OrderStates {
  return onMainBoard() ? saved().orderMap : saved().orderMap2;
}

export function checkOrderIsUnlock(orderId: number): boolean {
  const row = getOrderById(orderId);
  return row !== undefined && row.ulock <= LevelManager.ins.level;
}

/** Selects the shown orders: the first ones that aren't done, as many as there are places, and only those before the first locked order. */
export function updateOrderArr(): void {
  const ids = orderIds();
  const locked = ids.findIndex((orderId) => !checkOrderIsUnlock(orderId));
  const unlocked = locked < 0 ? ids : ids.slice(0, locked);
  chosen = unlocked.filter(isAvailable).slice(0, Math.max(getNowOrderSpace(), 0));
  for (const orderId of chosen) checkNewOrder(orderId);
  updateOrderMap();
}

/** Marks an order as done and shows the next one instead. */
export function setOrderDone(orderId: number): void {
  getOrderList()[orderId] = done;
  chosen = chosen.filter((id) => id !== orderId);
  newId = findNewId();
  updateOrderMap();
}

/** Adds the next order that is not shown yet, even if its level is not reached, and returns its id. Returns -1 if there is none. */
export function findNewId(): number {
  const next = orderIds().find((orderId) => isAvailable(orderId) && !chosen.includes(orderId));
  if (next === undefined) return -1;
  chosen.push(next);
  checkNewOrder(next);
  return next;
}

/** Saves and reports an order that is shown for the first time. */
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

/** Returns the highest id of all opened orders, without errands, or 0 if there are none. */
export function getOrderListLastId(): number {
  return Number(Object.keys(getOrderList()).findLast((orderId) => !checkSideId(Number(orderId))) ?? 0);
}

/** Adds to the number of all stars that the player has ever received. */
export function addOderStarNum(stars: number): void {
  saved().orderStarNum = (saved().orderStarNum ?? 0) + stars;
}

/** Removes the orders of a finished event, and the granted items for its board. */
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

/** Adds the accepted errands to the shown orders. They don't take up places of orders. */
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

/** Counts the stars of older saves, and clears the shown orders. */
export function load(): void {
  const record = saved();
  record.orderStarNum ??= countStars();
  MDebug.log(`生涯获得星星总数: ${record.orderStarNum}`);
  mainOrders.clear();
  eventOrders.clear();
}

/** Returns the number of stars that a save without this number must have received. */
function countStars(): number {
  const finished = Object.entries(saved().orderMap).filter(([, state]) => state === done);
  const earned = finished.reduce((sum, [orderId]) => sum + Math.max(getStar(orderId), 0), 0);
  return earned + (features.clothMall?.fixedStarNumRecord() ?? 0);
}
