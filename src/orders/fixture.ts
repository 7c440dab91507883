/** A board and orders for tests. */
import '../engine/node';

import { onTestFinished } from 'vitest';
import { ComposeManager, LockType } from '../board';
import { subResUrls } from '../core/config_base';
import { MDebug } from '../core/debug';
import { OrderConfig } from '../core/tables/order_config';
import { loader } from '../engine/loader';
import { begin } from '../items/fixture';
import { OrderManager } from './index';

await loader.load(subResUrls);
MDebug.log = () => {};

/** Starts a player at this level with these orders done. The board holds only `items`. `record` adds fields to the saved orders. */
export function play(level: number, done: readonly number[], items: readonly number[] = [], record: object = {}): OrderManager {
  const orderMap = Object.fromEntries(done.map((id) => [id, -1]));
  begin({ local_lv: { level, exp: 0 }, local_order: { orderMap, ...record } });
  const board = ComposeManager.inst;
  board.setBoardType(1);
  board.resetGridData(1);
  for (const line of board.gridData!) for (const cell of line) Object.assign(cell, { itemID: undefined, lockType: LockType.free });
  for (const item of items) board.addGridData(item);
  OrderManager.ins.updateOrderArr();
  return OrderManager.ins;
}

/** Replaces all orders until the test ends. `goals` and `locks` hold the goals and the required level of each order. All pay two stars. */
export function useOrders(goals: Readonly<Record<number, readonly string[]>>, locks: Readonly<Record<number, number>> = {}): void {
  const row = (id: string, goal: readonly string[]) => ({
    ID: Number(id),
    goal,
    bone: 'john',
    ulock: locks[Number(id)] ?? 1,
    reward: { 5: '2' },
  });
  const config = OrderConfig.ins as unknown as { _orderCfg: object };
  const usual = config._orderCfg;
  config._orderCfg = Object.fromEntries(Object.entries(goals).map(([id, goal]) => [id, row(id, goal)]));
  onTestFinished(() => {
    config._orderCfg = usual;
  });
}
