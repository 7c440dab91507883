import { ComposeManager } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { ItemConfig } from '../core/tables/item_config';
import { cakeErrand } from '../core/tables/side_task_config';
import { TempData } from '../core/temp_data';
import { getOrder, getOrderById, type orderInfo } from './order_book';

/** Sort ranks, by the number of an order's goals and then by how many of them are on the board. Higher ranks come first in the list. */
const ranks: Readonly<Record<number, readonly number[]>> = { 1: [0, 100], 2: [0, 20, 100], 3: [0, 10, 30, 100] };
const complete = 100;

/** Goals of all orders, and goals of the orders that can be served. The board marks its cells with them. */
export const set_have = new Set<number>();
export const set_complete = new Set<number>();

export function getGoalArr({ orderId, sideTaskID }: orderInfo): number[] {
  const goals = sideTaskID === undefined ? getOrderById(orderId)?.goal : features.sideTasks?.getCurSideTaskBeanByBeanId(sideTaskID)?.target;
  return goals?.map(Number) ?? [];
}

export function sortOrderList(): void {
  let canServe = false;
  for (const order of getOrder().values()) {
    const goals = getGoalArr(order);
    const rank = ranks[goals.length]?.[ComposeManager.inst.checkOrderItemInBoard(goals).length] ?? 0;
    order.oldState = rank === complete ? 1 : 0;
    // The cake errand stays last in the list until it can be served.
    order.orderIndex = order.sideTaskID === cakeErrand && rank < complete ? -1 : rank;
    canServe ||= rank === complete;
  }
  if (canServe) EventManager.ins.emit(EventType.LIST_SCROLL_TO_BEGIN, true);
}

/** Updates the marks on the board, and the ranks of the orders if `sort` is true. Returns the shown orders. */
export function checkAllItemInBoard(sort = true): orderInfo[] {
  if (sort) sortOrderList();
  checkAllItemInBoardWithoutModify();
  return [...getOrder().values()];
}

export function checkAllItemInBoardWithoutModify(): void {
  set_have.clear();
  set_complete.clear();
  for (const order of getOrder().values()) {
    const goals = getGoalArr(order);
    for (const goal of goals) set_have.add(goal);
    if (areOnBoard(goals)) for (const goal of goals) set_complete.add(goal);
  }
  ComposeManager.inst.updateItemForOrderHave();
}

export function getOrderOldState(orderId: number): 0 | 1 {
  return getOrder().get(String(orderId))?.oldState ?? 0;
}

export function setOrderInfoOldState(orderId: number, state: 0 | 1): void {
  const order = getOrder().get(String(orderId));
  if (order) order.oldState = state;
}

/** Returns the shown orders without errands, in the order of the list. */
export function getSortMainOrder(): orderInfo[] {
  return inListOrder(checkAllItemInBoard(false)).filter(({ sideTaskID }) => sideTaskID === undefined);
}

/** Selects the order that a hint points at. */
export function checkMainOrderGuideHand(): void {
  const first = getSortMainOrder().find((order) => areOnBoard(getGoalArr(order)));
  if (first) TempData.ins.canCompleteOrderID = first.orderId;
}

/** Returns the goals of all shown orders. An item that two orders need is listed twice. */
export function getAllOrderItem(): number[] {
  return [...getOrder().values()].flatMap((order) => getGoalArr(order));
}

/** Returns all goals from the same chain as the item. Ignores errands. */
export function getOrderGoalsByItem(item: number): number[] {
  const chain = chainOf(item);
  if (chain === undefined) return [];
  const orders = [...getOrder().values()].filter(({ sideTaskID }) => sideTaskID === undefined);
  return orders.flatMap((order) => getGoalArr(order)).filter((goal) => chainOf(goal) === chain);
}

function areOnBoard(goals: readonly number[]): boolean {
  return goals.length > 0 && ComposeManager.inst.checkOrderItemInBoard(goals).length === goals.length;
}

/** Sorts by rank. Errands come before orders of the same rank, which otherwise keep the order in which they were opened. */
export function inListOrder(orders: readonly orderInfo[]): orderInfo[] {
  const isErrand = ({ sideTaskID }: orderInfo): number => (sideTaskID === undefined ? 0 : 1);
  return [...orders].sort((a, b) => b.orderIndex - a.orderIndex || isErrand(b) - isErrand(a));
}

function chainOf(item: number): number | undefined {
  return ItemConfig.ins.getPropCfgById(item)?.chain;
}
