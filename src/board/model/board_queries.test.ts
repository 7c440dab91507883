import '../fixture';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { TempData } from '../../core/temp_data';
import { at, begin, draw } from '../fixture';
import { EnumSellRecord, type GridDataArgs } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const places = (cells: readonly GridDataArgs[] | undefined): number[] | undefined => cells?.map(({ val }) => val);

beforeEach(() => {
  begin();
  features.orders = undefined;
});

it('needs a separate free item for each goal of an order', () => {
  pretend({ orders: { getAllOrderItem: () => [] } });
  draw('200201 200202 200201.web 200202.bubble');
  const { compose } = managers;
  expect(compose.checkOrderItemInBoard([200201, 200201])).toEqual([200201]);
  expect(compose.checkOrderItemInBoard([200202, 200201])).toEqual([200202, 200201]);
  expect(compose.haveItems([200201, 200201])).toBe(true);
  expect(compose.haveItem(200201, 2)).toBe(false);
  draw('200201 200201 200201');
  expect(places(compose.findGridDataById(['200201', '200201'], true))).toEqual([0, 1]);
  expect(places(compose.findGridDataById(['200201']))).toEqual([0, 1, 2]);
});

describe('the hint about two items to merge', () => {
  it.each<[what: string, board: string, pair: number[] | undefined]>([
    ['prefers the lowest items', '200202 200301 200202 200301 200201 200201', [4, 5]],
    ['prefers parts of producers to other items', '200201 200201 200701 200701', [2, 3]],
    ['accepts one item under a cobweb', '200201.web 200201', [0, 1]],
    ['ignores two items under cobwebs', '200201.web 200201.web', undefined],
    ['finds a pair among two items under cobwebs and a free one', '200201.web 200201.web 200201', [1, 2]],
    ['ignores boxes, special items and tops of chains', '100501 100501 109001 109001 200306 200306', undefined],
    ["ignores items that can't be merged", '100401 100401', undefined],
    ['ignores producers that still have outputs', '200104 200104', undefined],
  ])('%s', (_what, board, pair) => {
    draw(board);
    expect(places(managers.compose.mergeTips())).toEqual(pair);
  });
});

it('points the hint at the best ready producer for an item that an order lacks', () => {
  const { compose } = managers;
  const getOrderById = (order: unknown) => ({ goal: order === 7 ? ['200201'] : ['200802', '200801'] });
  pretend({ orders: { getOrderById, getAllOrderItem: () => [] } });
  const [, , better] = draw('200201 200704 200705 200706');
  draw('200201 200704 200705 200706').at(-1)!.recoverExtraData!.capacity = 0;
  Object.assign(TempData.ins, { GuideOrderID: undefined, GridMotherPropID: undefined });
  compose.checkComposeWeakGuide([{ orderId: 7 }, { orderId: 8 }]);
  expect(TempData.ins).toMatchObject({ GuideOrderID: 8, GridMotherPropID: better!.itemID });
  expect([compose.checkMotherPropCreateThisID(200704, 200805), compose.checkMotherPropCreateThisID(200704, 200201)]).toEqual([true, false]);
});

it('ignores producers that give the missing item only through a rare parcel', () => {
  const { compose } = managers;
  pretend({ orders: { getOrderById: () => ({ goal: ['203001'] }), getAllOrderItem: () => [] } });
  const [tree] = draw('202801 200105 200405 200705');
  const hinted = () => {
    Object.assign(TempData.ins, { GuideOrderID: undefined, GridMotherPropID: undefined });
    compose.checkComposeWeakGuide([{ orderId: 8 }]);
    return TempData.ins.GridMotherPropID;
  };
  tree!.recoverExtraData!.capacity = 0;
  expect(hinted()).toBeUndefined();
  tree!.recoverExtraData!.capacity = 6;
  expect(hinted()).toBe(202801);
});

it('returns the first of several equally near empty cells', () => {
  draw(Array<string>(9).fill('200201 200201 200201 200201 200201 200201 200201').join('\n'));
  for (const cell of [at(4, 5), at(2, 3), at(7, 3)]) managers.compose.sellGridData(cell, EnumSellRecord.destoryOrderItem);
  expect(managers.compose.findEmptyRowVal(4, 3)).toEqual([2, 3]);
  expect(managers.compose.findEmptyRowVal(8, 3)).toEqual([7, 3]);
  expect(managers.compose.findEmptyRowVal()).toEqual([2, 3]);
});
