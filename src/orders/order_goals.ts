import { ComposeManager } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { ItemConfig } from '../core/tables/item_config';
import { TempData } from '../core/temp_data';
import { OrderBook, type orderInfo } from './order_book';

/** Places in the list: by how many goals an order has, then by how many of them lie on the board. */
const ranks: Readonly<Record<number, readonly number[]>> = { 1: [0, 100], 2: [0, 20, 100], 3: [0, 10, 30, 100] };
const complete = 100;
/** Stands behind everybody until it can be served. */
const patientErrand = 995;

/** What the orders on show want, and how much of it lies on the board. */
export abstract class OrderGoals extends OrderBook {
  /** All that is wanted, and the goals of orders that can be served. The board marks its cells by them. */
  readonly set_have = new Set<number>();
  readonly set_complete = new Set<number>();

  getGoalArr({ orderId, sideTaskID }: orderInfo): number[] {
    const goals =
      sideTaskID === undefined ? this.getOrderById(orderId)?.goal : features.sideTasks?.getCurSideTaskBeanByBeanId(sideTaskID)?.target;
    return goals?.map(Number) ?? [];
  }

  sortOrderList(): void {
    let canServe = false;
    for (const order of this.getOrder().values()) {
      const goals = this.getGoalArr(order);
      const rank = ranks[goals.length]?.[ComposeManager.inst.checkOrderItemInBoard(goals).length] ?? 0;
      order.oldState = rank === complete ? 1 : 0;
      order.orderIndex = order.sideTaskID === patientErrand && rank < complete ? -1 : rank;
      canServe ||= rank === complete;
    }
    if (canServe) EventManager.ins.emit(EventType.LIST_SCROLL_TO_BEGIN, true);
  }

  /** Brings the marks on the board up to date, and before that the order of the list. Answers the orders on show. */
  checkAllItemInBoard(sort = true): orderInfo[] {
    if (sort) this.sortOrderList();
    this.checkAllItemInBoardWithoutModify();
    return [...this.getOrder().values()];
  }

  checkAllItemInBoardWithoutModify(): void {
    this.set_have.clear();
    this.set_complete.clear();
    for (const order of this.getOrder().values()) ComposeManager.inst.checkOrderItemInBoard(this.getGoalArr(order));
    ComposeManager.inst.updateItemForOrderHave();
  }

  getOrderOldState(orderId: number): 0 | 1 {
    return this.getOrder().get(String(orderId))?.oldState ?? 0;
  }

  setOrderInfoOldState(orderId: number, state: 0 | 1): void {
    const order = this.getOrder().get(String(orderId));
    if (order) order.oldState = state;
  }

  initOrderInfoState(order: orderInfo): 0 | 1 {
    return this.isComplete(order) ? 1 : 0;
  }

  /** As the list shows them, errands left out. */
  getSortMainOrder(): orderInfo[] {
    return inListOrder(this.checkAllItemInBoard(false)).filter(({ sideTaskID }) => sideTaskID === undefined);
  }

  /** Chooses the order at which a hint points. */
  checkMainOrderGuideHand(): void {
    const first = this.getSortMainOrder().find((order) => this.isComplete(order));
    if (first) TempData.ins.canCompleteOrderID = first.orderId;
  }

  /** One that is wanted twice stands here twice. */
  getAllOrderItem(): number[] {
    return [...this.getOrder().values()].flatMap((order) => this.getGoalArr(order));
  }

  /** All goals that belong to the item's chain, errands left out. */
  getOrderGoalsByItem(item: number): number[] {
    const chain = chainOf(item);
    if (chain === undefined) return [];
    const orders = [...this.getOrder().values()].filter(({ sideTaskID }) => sideTaskID === undefined);
    return orders.flatMap((order) => this.getGoalArr(order)).filter((goal) => chainOf(goal) === chain);
  }

  private isComplete(order: orderInfo): boolean {
    const goals = this.getGoalArr(order);
    return goals.length > 0 && ComposeManager.inst.checkOrderItemInBoard(goals).length === goals.length;
  }
}

/** Those that can be served first; of equal ones errands first, and then as they were opened. */
export function inListOrder(orders: readonly orderInfo[]): orderInfo[] {
  const isErrand = ({ sideTaskID }: orderInfo): number => (sideTaskID === undefined ? 0 : 1);
  return [...orders].sort((a, b) => b.orderIndex - a.orderIndex || isErrand(b) - isErrand(a));
}

function chainOf(item: number): number | undefined {
  return ItemConfig.ins.getPropCfgById(item)?.chain;
}
