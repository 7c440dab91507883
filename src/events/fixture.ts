/** The first fixture loads all tables, so the events must be imported before it. */
import '../engine/node';
import './index';
import { ComposeManager, LockType } from '../board';
import { OrderManager } from '../orders';
import '../orders/fixture';

export { begin, noon, play, setTime } from '../items/fixture';

const corner = () => ({ x: 0, y: 0 });
const card = { placeOfGoal: corner, placeOfReward: corner, getOrderPiggyItem: () => undefined };

/** Opens a board without its panel. */
export function openBoard(type: 1 | 2): void {
  const board = ComposeManager.inst;
  board.m_composePanelOpen = true;
  board.setBoardType(type);
  OrderManager.ins.updateOrderArr();
}

export function closeBoard(): void {
  ComposeManager.inst.setBoardType(1);
  ComposeManager.inst.m_composePanelOpen = false;
}

/** Puts the goals of the first order on the board, and completes the order. Returns how many orders are shown afterwards. */
export function serveFirstOrder(): number {
  const orders = OrderManager.ins;
  const order = [...orders.getOrder().keys()].map(Number)[0]!;
  layOutFor(order);
  if (!orders.completeOrder(order, card)) throw new Error(`order ${order} can't be served`);
  return orders.getOrder().size;
}

export function layOutFor(order: number): void {
  for (const item of OrderManager.ins.getOrderById(order)!.goal) {
    const cell = ComposeManager.inst.gridData!.flat().find(({ lockType, itemID }) => lockType !== LockType.free || itemID === undefined)!;
    Object.assign(cell, { itemID: undefined, lockType: LockType.free });
    ComposeManager.inst.addGridData(item, LockType.free, cell);
  }
}
