import '../engine/node';

import { afterEach, describe, expect, it, vi } from 'vitest';
import { ComposeManager, LockType } from '../board';
import { subResUrls } from '../core/config_base';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { OrderConfig } from '../core/tables/order_config';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { CommonManager } from '../items';
import { begin } from '../items/fixture';
import { OrderManager } from './index';
import { inListOrder } from './order_goals';
import type { ServedCard } from './order_service';

vi.spyOn(console, 'log').mockImplementation(() => {});
vi.spyOn(console, 'error').mockImplementation(() => {});

await loader.load(subResUrls);

const star = 5;
const card: ServedCard = { placeOfGoal: () => ({ x: 0, y: 0 }), placeOfReward: () => ({ x: 0, y: 0 }), getOrderPiggyItem: () => undefined };

/** A player of this level with these orders done; the board has nothing on it but these items. */
function play(level: number, done: number[], items: number[] = [], orders: object = {}): OrderManager {
  const orderMap = Object.fromEntries(done.map((id) => [id, -1]));
  begin({ local_lv: { level, exp: 0 }, local_order: { orderMap, ...orders } });
  const board = ComposeManager.inst;
  board.setBoardType(1);
  board.resetGridData(1);
  for (const line of board.gridData!) for (const cell of line) Object.assign(cell, { itemID: undefined, lockType: LockType.free });
  for (const item of items) board.addGridData(item);
  OrderManager.ins.updateOrderArr();
  return OrderManager.ins;
}

const shown = () => [...OrderManager.ins.getOrder().values()].map(({ orderId }) => orderId);
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
const itemsOnBoard = () => ComposeManager.inst.getAllAvailableItems();

/** Another table for one test. */
function withOrders(goals: Record<number, string[]>, test: () => void, locks: Record<number, number> = {}): void {
  const rows = Object.fromEntries(
    Object.entries(goals).map(([id, goal]) => [
      id,
      { ID: Number(id), goal, bone: 'john', ulock: locks[Number(id)] ?? 1, reward: { 5: '2' }, only: 1 },
    ]),
  );
  const config = OrderConfig.ins as unknown as { _orderCfg: object };
  const before = config._orderCfg;
  config._orderCfg = rows;
  try {
    test();
  } finally {
    config._orderCfg = before;
  }
}

afterEach(() => {
  delete features.errands;
});

describe('the sequence of orders', () => {
  it.each([
    ['one for a beginner', 1, [], [1]],
    ['three on the second level', 2, upTo(4), [5, 6, 7]],
    ['none beyond the reached level', 1, upTo(8), []],
  ])('shows %s', (_, level, done, expected) => {
    const orders = play(level, done);
    expect(shown()).toEqual(expected);
    expect(expected.map((id) => orders.getOrderList()[id])).toEqual(expected.map(() => 1));
  });

  it('stops at a locked order, brings it in as a successor all the same, and never opens numbers of errands', () => {
    const goal = ['200202'];
    withOrders(
      { 1: goal, 900: goal, 901: goal, 1099: goal, 1100: goal, 1101: goal },
      () => {
        const orders = play(2, []);
        expect(shown()).toEqual([1, 900]);
        orders.setOrderDone(1);
        expect([orders.newId, shown()]).toEqual([1100, [900, 1100]]);
        orders.updateOrderArr();
        expect(shown()).toEqual([900]);
        orders.setOrderDone(900);
        expect([orders.newId, shown()]).toEqual([1100, [1100]]);
        orders.setOrderDone(1100);
        expect([orders.newId, shown()]).toEqual([1101, [1101]]);
        orders.setOrderDone(1101);
        expect([orders.newId, shown()]).toEqual([-1, []]);
      },
      { 1100: 50 },
    );
  });

  it('passes over orders for goods that there are no longer, those already open too', () => {
    withOrders({ 1: ['200202'], 2: ['299999'], 3: [], 4: ['200203'], 5: ['200203', '299999'], 6: ['200301'] }, () => {
      const orders = play(2, [], [], { orderMap: { 2: 1 } });
      expect(shown()).toEqual([1, 4, 6]);
      orders.setOrderDone(4);
      expect(orders.newId).toBe(-1);
    });
  });
});

describe('sorting', () => {
  const rank = (goal: string[], items: number[]): number => {
    let found = -2;
    withOrders({ 1: goal }, () => {
      found = play(1, [], items).checkAllItemInBoard()[0]!.orderIndex;
    });
    return found;
  };

  it.each([
    [['200303'], [], 0],
    [['200303'], [200303], 100],
    [['200303', '200303'], [200303], 20],
    [['200303', '200303'], [200303, 200303], 100],
    [['200303', '200301', '200302'], [200302], 10],
    [['200303', '200301', '200302'], [200302, 200303], 30],
  ])('an order for %s with %s on the board stands at %i', (goal, items, expected) => {
    expect(rank(goal, items)).toBe(expected);
  });

  it('counts free items only, each for every order that wants it, and marks what can be served', () => {
    withOrders({ 1: ['200303'], 2: ['200303'], 3: ['200202'] }, () => {
      const orders = play(2, [], [200303, 200202]);
      ComposeManager.inst.findGridDataById([200202])[0]!.lockType = LockType.cobweb;
      orders.checkAllItemInBoard();
      expect([...orders.getOrder().values()].map(({ orderIndex, oldState }) => [orderIndex, oldState])).toEqual([
        [100, 1],
        [100, 1],
        [0, 0],
      ]);
      expect([[...orders.set_have], [...orders.set_complete]]).toEqual([[200303, 200202], [200303]]);
    });
  });

  it('puts an errand before orders of its rank, and the patient one behind all until it can be served', () => {
    const wants: Record<number, string> = { 991: '200303', 995: '200204' };
    features.errands = {
      getAllSideTaskOrderId: () => Object.keys(wants),
      getActivatingSideTaskID: () => [995, 991],
      getCurSideTaskBeanByBeanId: (id: number) => ({ target: [wants[id]!] }),
    } as unknown as NonNullable<typeof features.errands>;
    withOrders({ 1: ['200303'], 2: ['200202'] }, () => {
      const orders = play(2, [], [200303]);
      const order = () => inListOrder(orders.checkAllItemInBoard()).map(({ orderId }) => orderId);
      expect(order()).toEqual([991, 1, 2, 995]);
      ComposeManager.inst.addGridData(200204);
      expect(order()).toEqual([991, 995, 1, 2]);
      expect(orders.getSortMainOrder().map(({ orderId }) => orderId)).toEqual([1, 2]);
    });
  });
});

describe('serving', () => {
  it('takes one item for each goal, pays once, and lets the next customer in', () => {
    withOrders({ 1: ['200202', '200202'], 2: ['200203'] }, () => {
      const orders = play(1, [], [200202, 200203, 200202, 200202]);
      const stars = CommonManager.ins.getCoinItemNumById(star);
      expect([orders.serveOrder(1, card), orders.serveOrder(1, card)]).toEqual([true, false]);
      expect(CommonManager.ins.getCoinItemNumById(star) - stars).toBe(2);
      expect(itemsOnBoard()).toEqual([200203, 200202]);
      expect([orders.checkOrderHasFinish(1), orders.newId, orders.record.orderStarNum]).toEqual([true, 2, 2]);
    });
  });

  it('neither pays nor takes anything while a good is missing, in the bag or under a cobweb', () => {
    withOrders({ 1: ['200202', '200301'], 2: ['200202'] }, () => {
      const orders = play(1, [], [200202, 200301]);
      ComposeManager.inst.findGridDataById([200301])[0]!.lockType = LockType.cobweb;
      const stars = CommonManager.ins.getCoinItemNumById(star);
      expect([orders.serveOrder(1, card), orders.serveOrder(2, card)]).toEqual([false, false]);
      expect([CommonManager.ins.getCoinItemNumById(star), itemsOnBoard(), shown()]).toEqual([stars, [200202], [1]]);
    });
  });

  it('lets the cards rest for three seconds', () => {
    withOrders({ 1: ['200202'] }, () => {
      const orders = play(1, [], [200202]);
      orders.serveOrder(1, card);
      clock.run(2900);
      expect(orders.OrderIsMoving).toBe(true);
      clock.run(200);
      expect(orders.OrderIsMoving).toBe(false);
    });
  });
});

describe('granted items', () => {
  it('come out as they were granted, bags first, and wait apart for each board', () => {
    const orders = play(1, []);
    for (const item of [200201, 100000, 200301, 100000]) orders.addExtraOrder(item);
    orders.addExtraOrder(200401, false, 2);
    expect(orders.extraOrder.length).toBe(4);
    expect([1, 2, 3, 4, 5].map(() => orders.reduceExtraOrder())).toEqual([100000, 100000, 200201, 200301, undefined]);
    ComposeManager.inst.setBoardType(2);
    expect(orders.extraOrder).toEqual([200401]);
    orders.resetSubBoardData();
    expect(orders.extraOrderSpace).toBe(0);
    ComposeManager.inst.setBoardType(1);
  });
});

it('brings older saves up to date', () => {
  const orders = play(1, [1, 2, 3], [], { extraOrderArr: [201805, 200201] });
  expect(orders.extraOrder).toEqual([201902, 200201]);
  const earned = [1, 2, 3].reduce((sum, id) => sum + orders.getStar(id), 0);
  expect(orders.record.orderStarNum).toBe(earned);
});

it('asks the open board for a new list when something is granted', () => {
  const orders = play(1, []);
  const heard = vi.fn();
  EventManager.ins.addNotice(EventType.UPDATE_ORDER_LIST, heard, heard);
  const { panels } = features;
  features.panels = { isShowing: () => true } as unknown as NonNullable<typeof features.panels>;
  orders.addExtraOrder(200201);
  orders.addExtraOrder(200201, false);
  features.panels = panels;
  expect(heard.mock.calls).toEqual([[true, 1]]);
});
