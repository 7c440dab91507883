import { ComposeManager } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { ItemConfig } from '../core/tables/item_config';
import { cakeErrand } from '../core/tables/side_task_config';
import { TempData } from '../core/temp_data';
import { getOrder, getOrderById, type orderInfo } from './order_book';

/** Places in the list: by how many goals an order has, then by how many of them lie on the board. */
const ranks: Readonly<Record<number, readonly number[]>> = { 1: [0, 100], 2: [0, 20, 100], 3: [0, 10, 30, 100] };
const complete = 100;

/** All that is wanted, and the goals of orders that can be served. The board marks its cells by them. */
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
    // Stands behind everybody until it can be served.
    order.orderIndex = order.sideTaskID === cakeErrand && rank < complete ? -1 : rank;
    canServe ||= rank === complete;
  }
  if (canServe) EventManager.ins.emit(EventType.LIST_SCROLL_TO_BEGIN, true);
}

/** Brings the marks on the board up to date, and before that the order of the list. Answers the orders on show. */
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

/** As the list shows them, errands left out. */
export function getSortMainOrder(): orderInfo[] {
  return inListOrder(checkAllItemInBoard(false)).filter(({ sideTaskID }) => sideTaskID === undefined);
}

/** Chooses the order at which a hint points. */
export function checkMainOrderGuideHand(): void {
  const first = getSortMainOrder().find((order) => areOnBoard(getGoalArr(order)));
  if (first) TempData.ins.canCompleteOrderID = first.orderId;
}

/** One that is wanted twice stands here twice. */
export function getAllOrderItem(): number[] {
  return [...getOrder().values()].flatMap((order) => getGoalArr(order));
}

/** All goals that belong to the item's chain, errands left out. */
export function getOrderGoalsByItem(item: number): number[] {
  const chain = chainOf(item);
  if (chain === undefined) return [];
  const orders = [...getOrder().values()].filter(({ sideTaskID }) => sideTaskID === undefined);
  return orders.flatMap((order) => getGoalArr(order)).filter((goal) => chainOf(goal) === chain);
}

function areOnBoard(goals: readonly number[]): boolean {
  return goals.length > 0 && ComposeManager.inst.checkOrderItemInBoard(goals).length === goals.length;
}

/** Those that can be served first; of equal ones errands first, and then as they were opened. */
export function inListOrder(orders: readonly orderInfo[]): orderInfo[] {
  const isErrand = ({ sideTaskID }: orderInfo): number => (sideTaskID === undefined ? 0 : 1);
  return [...orders].sort((a, b) => b.orderIndex - a.orderIndex || isErrand(b) - isErrand(a));
}

function chainOf(item: number): number | undefined {
  return ItemConfig.ins.getPropCfgById(item)?.chain;
}
