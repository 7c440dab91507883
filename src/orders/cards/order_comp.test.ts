import '../../engine/node';

import { expect, it, onTestFinished, vi } from 'vitest';
import { CommonBinder } from '../../../generated/views/binders/Common';
import { ComposeBinder } from '../../../generated/views/binders/Compose';
import { ComposeManager } from '../../board';
import type { MComponent } from '../../core/component';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { seeded } from '../../core/seeded';
import { clock } from '../../engine/clock';
import { CommonManager } from '../../items';
import { packages, root, type UIObject } from '../../toolkit';
import { play, useOrders } from '../fixture';
import type { OrderManager } from '../index';
import { ExtraItem } from './extra_item';
import type { OrderComp } from './order_comp';
import { OrderItem } from './order_item';

await packages.load('ui/Common');
await packages.load('ui/Compose');
CommonBinder.bindAll();
ComposeBinder.bindAll();

const star = 5;
const stars = () => CommonManager.ins.getCoinItemNumById(star);
const list = packages.create<OrderComp>('Compose', 'OrderComp')!;
root.addChild(list);

const cards = () => list.m_list_task.children.filter((card): card is OrderItem => card instanceof OrderItem);
const cardOf = (order: number) => cards().find((card) => card.orderID === order)!;

/** Pretends that an errand is offered if `waits` is true. */
const errands = (waits: boolean) => ({
  checkHasNoActivateOpenSideTask: () => waits,
  getNoActivateOpenSideTaskID: () => [],
  getActivatingSideTaskID: () => [],
  getAllSideTaskOrderId: () => [],
});

/** Opens the list on the main board, with these items on the board. */
function open(level: number, items: readonly number[]): OrderManager {
  const orders = play(level, [], items);
  ComposeManager.inst.m_composePanelOpen = true;
  clock.run(4000);
  orders.updateOrderList();
  return orders;
}

it('replaces a served customer with the next one, pays once for several taps, and then serves no other customer for a while', () => {
  useOrders({ 1: ['200202'], 2: ['200203'], 3: ['200204'], 4: ['200301'] });
  open(2, [200202, 200203]);
  const [before, card] = [stars(), cardOf(1)];
  for (let tap = 0; tap < 3; tap++) card.m_btn_complete.fire('click');
  cardOf(2).m_btn_complete.fire('click');
  expect([stars() - before, ComposeManager.inst.getAllAvailableItems()]).toEqual([2, [200203]]);
  clock.run(1500);
  expect([cardOf(4), card.scaleX, card.alpha]).toEqual([card, 1, 1]);
  clock.run(2000);
  expect(stars() - before).toBe(2);
  cardOf(2).m_btn_complete.fire('click');
  expect(stars() - before).toBe(4);
});

it('keeps each customer on the same card when the order of the list changes', () => {
  useOrders({ 1: ['200202'], 2: ['200203'], 3: ['200204'] });
  const orders = open(2, []);
  const before = cards();
  ComposeManager.inst.addGridData(200204);
  orders.addExtraOrder(200201, false);
  orders.updateOrderList();
  expect(cards()).toEqual([before[2], before[0], before[1]]);
  expect(list.m_list_task.numItems).toBe(4);
});

it('ticks only as many equal goals as there are items on the board', () => {
  useOrders({ 1: ['200202', '200301', '200202'] });
  open(1, [200202, 200301]);
  const cells = cardOf(1).m_list_task.children as (UIObject & { m_ctrl_state: { selectedIndex: number } })[];
  expect(cells.map((cell) => cell.m_ctrl_state.selectedIndex)).toEqual([1, 1, 0]);
});

it('places granted items one by one, and keeps them while the board is full', () => {
  useOrders({ 1: ['200202'] });
  const orders = open(1, Array<number>(62).fill(200203));
  for (const item of [200201, 200301]) orders.addExtraOrder(item, false);
  orders.updateOrderList();
  const card = list.m_list_task.getItem<ExtraItem>(0)!;
  for (let tap = 0; tap < 3; tap++) card.m_loader_click.fire('click');
  expect([ComposeManager.inst.gridData![8]![6]!.itemID, orders.extraOrder, card.m_txt_count.text]).toEqual([200201, [200301], '1']);
  ComposeManager.inst.gridData![0]![0]!.itemID = undefined as never;
  card.m_loader_click.fire('click');
  clock.run(1000);
  expect([ComposeManager.inst.gridData![0]![0]!.itemID, list.m_list_task.getItem(0)]).toEqual([200301, cardOf(1)]);
});

it('opens the battle pass from its card while a reward can be claimed', () => {
  useOrders({ 1: ['200202'] });
  const { bpass } = features;
  onTestFinished(() => pretend({ bpass }));
  const openBpassMain = vi.fn();
  pretend({ bpass: { checkBpassEnterShow: () => true, openBpassMain } });
  open(2, []);
  list.m_list_task.getItem<MComponent>(0)!.getChild('btn_bpass')!.fire('click');
  expect(openBpassMain).toHaveBeenCalledOnce();
});

it('shows offers first, then granted items, then customers, and keeps the customers in view when an offer appears', () => {
  useOrders({ 1: ['200202', '200203', '200204'], 2: ['200202', '200203', '200204'], 3: ['200204'] });
  const { bpass, sideTasks } = features;
  onTestFinished(() => pretend({ bpass, sideTasks }));
  pretend({ sideTasks: errands(true) });
  const orders = open(20, []);
  orders.addExtraOrder(200201, false);
  orders.updateOrderList();
  list.setView();
  clock.run(1000);
  pretend({ bpass: { checkBpassEnterShow: () => true, BpassMove: true } });
  orders.updateOrderList();
  clock.run(3000);
  const { m_list_task: row } = list;
  const kinds = [...row.children].sort((a, b) => a.x - b.x || a.y - b.y).map((card) => card.constructor.name);
  expect(kinds).toEqual(['OrderBpassBtn', 'ExtraItem3', 'ExtraItem', 'OrderItem', 'OrderItem', 'OrderItem']);
  expect(cardOf(2).x + cardOf(2).width).toBeLessThan(row.scrollX + row.width);
});

it('opens with two complete customers in view and no card cut off beside the header, with any combination of other cards', () => {
  useOrders({ 1: ['200202', '200203', '200204'], 2: ['200202', '200203', '200204'], 3: ['200204'] });
  const { bpass, newGifts, coinEvent, sideTasks } = features;
  onTestFinished(() => pretend({ bpass, newGifts, coinEvent, sideTasks }));
  const { m_list_task: row, m_list_head: head } = list;
  const placeOf = (card: UIObject) => card.x - row.scrollX + row.x;
  for (let kinds = 0; kinds < 32; kinds++) {
    const [season, pack, festival, errand, granted] = [1, 2, 4, 8, 16].map((kind) => (kinds & kind) > 0);
    pretend({
      bpass: { checkBpassEnterShow: () => season! },
      newGifts: { checkHaveOrderPack: () => pack! },
      coinEvent: {
        ...{ inCoinEvent: () => festival!, getEventTag: () => 'moon', getNowGold: () => [0, 1], getOldGold: () => 0 },
        ...{ getNextReward: () => undefined, updateTime: () => '', checkRed: () => false },
      },
      sideTasks: errands(errand!),
    });
    const orders = open(20, []);
    if (granted) orders.addExtraOrder(200201, false);
    orders.updateOrderList();
    list.setView();
    clock.run(100);
    const headEnd = head.x + head.width;
    for (const order of [1, 2]) {
      expect(placeOf(cardOf(order))).toBeGreaterThan(headEnd);
      expect(placeOf(cardOf(order)) + cardOf(order).width).toBeLessThan(list.width);
    }
    expect(Math.min(...row.children.map(placeOf).filter((x) => x > headEnd))).toBeCloseTo(headEnd + 6);
    if (granted) expect(placeOf(row.children.find((card) => card instanceof ExtraItem)!)).toBeGreaterThan(headEnd);
  }
});

it("keeps granted items in view beside the wide header of an event's board", () => {
  const { subsidiary, subsidiaryConfig } = features;
  const board = ComposeManager.inst;
  onTestFinished(() => {
    board.setBoardType(1);
    pretend({ subsidiary, subsidiaryConfig });
  });
  const orders = open(20, []);
  const wish = (ID: number) => ({ ID, goal: ['205502', '205702'], bone: 'john', ulock: 1, reward: { 8: '15' }, only: 1 });
  const wishes = { 1: wish(1), 2: wish(2), 3: wish(3) };
  pretend({
    subsidiary: { eventId: 1, getIntoSubType: () => 1, getOrderCount: () => 3, getOrderById: wish, checkPrepare: () => false },
    subsidiaryConfig: { getBoardCfgById: () => ({}) as never, getOrder1Cfg: () => wishes },
  });
  board.setBoardType(2);
  orders.addExtraOrder(109501, false);
  orders.updateOrderArr();
  orders.updateOrderList();
  clock.run(1000);
  const { m_list_task: row } = list;
  expect(cards().length).toBe(3);
  expect(row.children.find((card) => card instanceof ExtraItem)!.x).toBeGreaterThanOrEqual(row.scrollX);
});

it('never lets cards overlap or lose their rewards, whatever cards appear or disappear while a customer leaves', () => {
  useOrders(
    Object.fromEntries(Array.from({ length: 60 }, (_, index) => [index + 1, [['200202'], ['200203', '200204'], ['200301']][index % 3]!])),
  );
  const { bpass, sideTasks } = features;
  onTestFinished(() => pretend({ bpass, sideTasks }));
  const orders = open(20, []);
  const random = seeded(7);
  const row = list.m_list_task;
  for (let round = 0; round < 60; round++) {
    for (const item of [200202, 200203, 200204, 200301]) if (random() < 0.5) ComposeManager.inst.addGridData(item);
    cards()[Math.floor(random() * 3)]?.m_btn_complete.fire('click');
    if (random() < 0.3) orders.addExtraOrder(200201, false);
    if (random() < 0.3) row.children.find((card) => card instanceof ExtraItem)?.m_loader_click.fire('click');
    const [season, errand] = [random() < 0.5, random() < 0.5];
    pretend({ bpass: { checkBpassEnterShow: () => season, BpassMove: season }, sideTasks: errands(errand) });
    clock.run(random() * 900);
    if (random() < 0.2) row.scroller!.scrollTo(random() * 500, 0, true);
    if (random() < 0.1) list.clearData();
    orders.updateOrderList();
    if (random() < 0.6) continue;
    clock.run(5000);
    expect(row.children.every(({ scaleX, alpha }) => scaleX === 1 && alpha === 1)).toBe(true);
    expect(cards().every(({ m_img_star: reward, m_lab_num: amount }) => reward.visible && amount.text)).toBe(true);
    let end = row.margin[0];
    for (const x of [...new Set(row.children.map((card) => card.x))].sort((a, b) => a - b)) {
      expect(x).toBeCloseTo(end);
      const [upper, lower] = row.children.filter((card) => card.x === x).sort((a, b) => a.y - b.y);
      if (lower) expect(lower.y).toBeCloseTo(upper!.y + upper!.height + 6);
      end = x + upper!.width + 6;
    }
  }
});

it('hides cards outside the view until they are scrolled into it', () => {
  useOrders(Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((order) => [order, ['200204']])));
  open(20, []);
  clock.run(100);
  const { scroller } = list.m_list_task;
  const [first, last] = [cards()[0]!, cards().at(-1)!];
  const drawn = () => [first.node.renderable, last.node.renderable];
  scroller!.scrollTo(0, 0);
  clock.run(100);
  expect(drawn()).toEqual([true, false]);
  scroller!.scrollTo(scroller!.maxX, 0);
  clock.run(100);
  expect(drawn()).toEqual([false, true]);
});
