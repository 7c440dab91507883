import './fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { CommonManager, ItemManager } from '../items';
import { at, begin, draw, drawing } from './fixture';
import { dropItem, type GridDataArgs, sellItem, sellTagged, undoSale } from './index';
import { managers } from './managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const gold = (): number => CommonManager.ins.gold;
let before: number;

beforeEach(() => {
  begin();
  ItemManager.inst.m_deletedItem = undefined;
  before = gold();
});

it('pays gold for a sold item, and restores the item with its data', () => {
  const [box] = draw('200104 200104');
  Object.assign(box!.recoverExtraData!, { capacity: 3, inRecoverCd: true });
  expect([sellItem(box!), gold() - before]).toEqual([6, 6]);
  expect(undoSale()).toBe(box);
  expect(gold()).toBe(before);
  expect(box).toMatchObject({ itemID: 200104, recoverExtraData: { capacity: 3, inRecoverCd: true } });
  expect([undoSale(), gold()]).toEqual([undefined, before]);
});

it.each([
  ['the last producer of its kind', '200104 200103'],
  ['the bag', '100000 100000'],
  ['an item in a bubble', '200202.bubble 200202'],
  ['an item without a price', '100501 100501'],
])('never sells %s', (_what, board) => {
  const [item] = draw(board);
  expect([sellItem(item!), gold() - before, drawing(1, 2)]).toEqual([undefined, 0, board]);
});

it('refuses to restore an item if its gold has been spent', () => {
  const [item] = draw('200204');
  sellItem(item!);
  CommonManager.ins.removeCoinItem(1, gold());
  expect([undoSale(), item!.itemID]).toEqual([undefined, undefined]);
  CommonManager.ins.addCoinItem(1, 100);
  expect(undoSale()).toBe(item);
});

it('restores an item on another cell if its own is taken, and not at all on a full board', () => {
  const [item] = draw('200204');
  sellItem(item!);
  managers.compose.addGridData(200101);
  undoSale();
  expect(drawing(1, 2)).toBe('200101 200204');
  sellItem(at(0, 1));
  while (managers.compose.findEmptyGrid(-1, -1, true)) managers.compose.addGridData(200101);
  expect([undoSale(), gold() - before]).toEqual([undefined, managers.compose.getBean({ itemID: 200204 })!.price]);
});

it('multiplies the price with a price tag, and removes both items', () => {
  const [tag, item, single] = draw('109602 200205 200104');
  const price = managers.compose.getBean(item!)!.price!;
  expect(dropItem(tag!, item!)).toBeNull();
  expect(sellTagged(tag!, single!)).toBeUndefined();
  expect([sellTagged(tag!, item!), gold() - before, drawing(1, 3)]).toEqual([10 * price, 10 * price, '- - 200104']);
  expect(managers.compose.userRecord.useDoubleCoinRecord.at(-1)).toContain(`109602_200205_${10 * price}_`);
});

it.each<[what: string, board: string, take: (item: GridDataArgs, other: GridDataArgs) => unknown]>([
  ['is sold', '200205', sellItem],
  ['is sold with a price tag', '200205 109602', (item, tag) => sellTagged(tag, item)],
  ['goes into a pot', '205301 206101', dropItem],
])('updates the orders when an item that a customer wants %s', (_what, board, take) => {
  const [item, other] = draw(board);
  const wanted = item!.itemID!;
  pretend({ orders: { getAllOrderItem: () => [wanted] } });
  const updated = vi.fn();
  EventManager.ins.addNotice(EventType.UPDATE_ORDER_LIST, updated, updated);
  take(item!, other!);
  expect([drawing(1, 1), updated.mock.calls.length]).toEqual(['-', 1]);
});
