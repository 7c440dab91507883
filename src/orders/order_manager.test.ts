import '../engine/node';

import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { ComposeManager, LockType } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { CommonManager, LevelManager } from '../items';
import { play, useOrders } from './fixture';
import { OrderManager } from './index';
import { inListOrder } from './order_goals';
import type { ServedCard } from './order_service';

const star = 5;
const nowhere = { x: 0, y: 0 };
const card: ServedCard = { placeOfGoal: () => nowhere, placeOfReward: () => nowhere, getOrderPiggyItem: () => undefined };
const idsOf = (orders: Iterable<{ orderId: number }>) => [...orders].map(({ orderId }) => orderId);
const shown = () => idsOf(OrderManager.ins.getOrder().values());
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
const itemsOnBoard = () => ComposeManager.inst.getAllAvailableItems();
const stars = () => CommonManager.ins.getCoinItemNumById(star);

describe('the sequence of orders', () => {
  it.each([
    ['one order at level 1', 1, [], [1]],
    ['three orders at level 2', 2, upTo(4), [5, 6, 7]],
    ["no orders above the player's level", 1, upTo(8), []],
  ])('shows %s', (_, level, done, expected) => {
    const orders = play(level, done);
    expect(shown()).toEqual(expected);
    expect(expected.map((id) => orders.getOrderList()[id])).toEqual(expected.map(() => 1));
  });

  it('stops at a locked order, shows it only as a replacement until the next update, and never opens ids of errands', () => {
    const goal = ['200202'];
    useOrders({ 1: goal, 900: goal, 901: goal, 1099: goal, 1100: goal, 1101: goal }, { 1100: 50 });
    const orders = play(2, []);
    expect(shown()).toEqual([1, 900]);
    orders.setOrderDone(1);
    expect([orders.newId, shown()]).toEqual([1100, [900, 1100]]);
    orders.updateOrderArr();
    expect(shown()).toEqual([900]);
    LevelManager.ins.record.level = 50;
    orders.updateOrderArr();
    expect(shown()).toEqual([900, 1100, 1101]);
    for (const [id, next, left] of [
      [900, -1, [1100, 1101]],
      [1100, -1, [1101]],
      [1101, -1, []],
    ] as const) {
      orders.setOrderDone(id);
      expect([orders.newId, shown()]).toEqual([next, left]);
    }
  });

  it('skips orders with goals that no longer exist, even if they are already open', () => {
    useOrders({ 1: ['200202'], 2: ['299999'], 3: [], 4: ['200203'], 5: ['200203', '299999'], 6: ['200301'] });
    const orders = play(2, [], [], { orderMap: { 2: 1 } });
    expect(shown()).toEqual([1, 4, 6]);
    orders.setOrderDone(4);
    expect(orders.newId).toBe(-1);
  });
});

describe('sorting', () => {
  it.each([
    [['200303'], [], 0],
    [['200303'], [200303], 100],
    [['200303', '200303'], [200303], 20],
    [['200303', '200303'], [200303, 200303], 100],
    [['200303', '200301', '200302'], [200302], 10],
    [['200303', '200301', '200302'], [200302, 200303], 30],
  ])('ranks an order for %s with %s on the board at %i', (goal, items, expected) => {
    useOrders({ 1: goal });
    expect(play(1, [], items).checkAllItemInBoard()[0]!.orderIndex).toBe(expected);
  });

  it('counts only free items, each for every order that needs it, and marks the goals of orders that can be served', () => {
    useOrders({ 1: ['200303'], 2: ['200303'], 3: ['200202'] });
    const orders = play(2, [], [200303, 200202]);
    ComposeManager.inst.findGridDataById([200202])[0]!.lockType = LockType.cobweb;
    expect(orders.checkAllItemInBoard().map(({ oldState }) => oldState)).toEqual([1, 1, 0]);
    expect([[...orders.set_have], [...orders.set_complete]]).toEqual([[200303, 200202], [200303]]);
  });

  it('puts errands before orders of the same rank, and the cake errand last until it can be served', () => {
    const wants: Record<number, string> = { 991: '200303', 995: '200204' };
    pretend({
      sideTasks: {
        getAllSideTaskOrderId: () => Object.keys(wants),
        getActivatingSideTaskID: () => [995, 991],
        checkSideTaskComplete: () => false,
        getCurSideTaskBeanByBeanId: (id) => ({ id: 1, target: [wants[id]!], reward: [], dialogue: '' }),
      },
    });
    onTestFinished(() => void delete features.sideTasks);
    useOrders({ 1: ['200303'], 2: ['200202'] });
    const orders = play(2, [], [200303]);
    expect(idsOf(inListOrder(orders.checkAllItemInBoard()))).toEqual([991, 1, 2, 995]);
    ComposeManager.inst.addGridData(200204);
    expect(idsOf(inListOrder(orders.checkAllItemInBoard()))).toEqual([991, 995, 1, 2]);
    expect(idsOf(orders.getSortMainOrder())).toEqual([1, 2]);
  });
});

describe('serving', () => {
  it('takes one item for each goal, pays once, and opens the next order', () => {
    useOrders({ 1: ['200202', '200202'], 2: ['200203'] });
    const orders = play(1, [], [200202, 200203, 200202, 200202]);
    const before = stars();
    expect([orders.completeOrder(1, card), orders.completeOrder(1, card)]).toEqual([true, false]);
    expect([stars() - before, itemsOnBoard()]).toEqual([2, [200203, 200202]]);
    expect([orders.checkOrderHasFinish(1), orders.newId, orders.record.orderStarNum]).toEqual([true, 2, 2]);
  });

  it('neither pays nor takes items if a goal is missing or the order is not shown', () => {
    useOrders({ 1: ['200202', '200301'], 2: ['200202'] });
    const orders = play(1, [], [200202, 200301]);
    ComposeManager.inst.findGridDataById([200301])[0]!.lockType = LockType.cobweb;
    const before = stars();
    expect([orders.completeOrder(1, card), orders.completeOrder(2, card)]).toEqual([false, false]);
    expect([stars(), itemsOnBoard(), shown()]).toEqual([before, [200202], [1]]);
  });
});

it('returns granted items in the order of their arrival, bags first, and separately for each board', () => {
  const orders = play(1, []);
  for (const item of [200201, 100000, 200301, 100000]) orders.addExtraOrder(item);
  orders.addExtraOrder(200401, false, 2);
  expect(orders.extraOrder.length).toBe(4);
  expect([1, 2, 3, 4, 5].map(() => orders.reduceExtraOrder())).toEqual([100000, 100000, 200201, 200301, undefined]);
  ComposeManager.inst.setBoardType(2);
  expect(orders.extraOrder).toEqual([200401]);
  orders.resetSubBoardData();
  expect(orders.extraOrderSpace).toBe(0);
});

it('replaces a removed item and counts the stars in older saves', () => {
  const orders = play(1, [1, 2, 3], [], { extraOrderArr: [201805, 200201] });
  expect(orders.extraOrder).toEqual([201902, 200201]);
  expect(orders.record.orderStarNum).toBe([1, 2, 3].reduce((sum, id) => sum + orders.getStar(id), 0));
});

it('updates the list of the open board when an item is granted', () => {
  const orders = play(1, []);
  const heard = vi.fn();
  EventManager.ins.addNotice(EventType.UPDATE_ORDER_LIST, heard, heard);
  const { panels } = features;
  pretend({ panels: { isShowing: () => true } });
  orders.addExtraOrder(200201);
  orders.addExtraOrder(200201, false);
  features.panels = panels;
  expect(heard.mock.calls).toEqual([[true, 1]]);
});
