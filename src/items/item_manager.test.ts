import '../engine/node';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { BUY_TYPE } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { LocalStorage } from '../core/local_storage';
import { dice } from '../core/seeded';
import { ItemConfig } from '../core/tables/item_config';
import { TempData } from '../core/temp_data';
import { clock } from '../engine/clock';
import type { UserEvent } from '../platform/user_event_manager';
import '../battle_pass/privileges';
import '../orders';
import '../social/head_frames';
import { WardrobeManager } from '../wardrobe';
import { begin } from './fixture';
import { CommonManager, CurrencyAddSource, CurrencyUseSource, ItemManager, LevelManager, UserManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
const items = ItemManager.inst;
const common = CommonManager.ins;
const wardrobe = WardrobeManager.ins;
let log: UserEvent[];

beforeEach(() => {
  begin();
  errors.mockClear();
  log = [];
  pretend({
    userEvents: {
      addEvent: (change) => void log.push(change),
      sendUseEvent: (currency, num, source) => void log.push({ currency, num, source, type: -1 } as UserEvent),
    },
  });
  features.sdk = undefined;
  features.purchases = undefined;
});

/** Returns a copy of all records. */
const save = () => {
  clock.step();
  return JSON.parse(JSON.stringify(LocalStorage.cache));
};

describe('a grant', () => {
  it.each<[string, id: number, count: number, record: string, content: object]>([
    ['gold', 1, 7, 'local_common', { _coinItemNumById: { 1: 107 } }],
    ['energy above its limit', 3, 50, 'local_common', { _coinItemNumById: { 3: 150 } }],
    ['experience', 4, 10, 'local_lv', { level: 1, exp: 10 }],
    ['coupons', 6, 2, 'local_common', { _coinItemNumById: { 6: 2 } }],
    ['board items one by one', 200101, 3, 'local_order', { extraOrderArr: [200101, 200101, 200101] }],
    ['a cloth once, whatever the count', 802001, 5, 'local_wardrobe', { ownCloth: { 802001: 1 } }],
    ['furniture', 700004, 2, 'local_item', { itemMapList: { 700004: 2 } }],
    ['a background', 1000002, 1, 'local_item', { bgList: { 1000002: 2 } }],
    ['an effect', 1100003, 1, 'local_item', { effectList: { 1100003: 2 } }],
    ['a head frame', 500001, 1, 'local_frame', { ownFrameID: [500000, 500001], curFrameID: 500001 }],
    ['a privilege', 600002, 2, 'local_passport', { privilegeItem: { 600002: 2 } }],
  ])('adds %s', (_what, id, count, record, content) => {
    items.addItem(id, count);
    expect(save()[record]).toMatchObject(content);
    expect(log).toEqual([]);
  });

  it('is logged once if it has a source, and only if the player gained something', () => {
    const source = CurrencyAddSource.gift;
    items.addItemArr(
      [
        [2, 5],
        [802001, 1],
        [802001, 1],
        [2, 0],
        [77, 5],
      ],
      true,
      true,
      true,
      true,
      source,
    );
    expect(log).toEqual([
      { currency: 2, type: 1, source, num: 5, itemID: undefined },
      { currency: 11, type: 1, source, num: 1, itemID: 802001 },
    ]);
  });

  it.each([
    ['an unknown item', () => items.addItem(123456, 1)],
    ['a negative count', () => items.addItemArr([[1, -5]])],
    ['a count that is not a number', () => items.addItem(2, Number.NaN)],
    ['a fraction of an item', () => items.addItem(200101, 1.5)],
    ['a text as the count', () => items.addItem(1, '5' as unknown as number)],
    ['an empty list', () => items.addItemArr([])],
    ['taking an unknown item', () => items.removeItem(99, 1)],
    ['taking a negative count', () => items.removeItem(1, -5)],
    ['taking experience', () => items.removeItem(4, 5)],
  ])('refuses %s and logs an error', (_what, grant) => {
    const before = save();
    grant();
    expect(save()).toEqual(before);
    expect(errors).toHaveBeenCalled();
  });

  it("waits for the main board while the event's board is played", () => {
    pretend({ compose: { getBoardType: () => 2 } });
    items.addItem(200101, 1, true, true, true, true);
    items.addItem(200102, 1);
    items.addItem(100000, 1);
    items.addItem(200103, 1);
    const { orders } = features;
    expect(orders?.extraOrder).toEqual([200103, 200102, 100000]);
    expect([0, 0, 0, 0].map(() => orders?.reduceExtraOrder())).toEqual([100000, 200102, 200103, undefined]);
    features.compose = undefined;
    expect(orders?.reduceExtraOrder()).toBe(200101);
  });
});

describe('a box of clothes', () => {
  const box = ItemConfig.ins.getClothBoxCfgById(900003)!;
  const inside = box.cloth.map(Number);
  const owned = () => Object.keys(save().local_wardrobe.ownCloth).length;

  it('gives only new clothes until all are found, each once, even without a source', () => {
    const before = owned();
    items.addItem(box.id, Math.ceil(inside.length / box.number));
    expect(inside.filter((id) => !wardrobe.checkClothUnlock(id))).toEqual([]);
    expect([...TempData.ins.commonRewardClothID[box.id]!].sort()).toEqual([...inside].sort());
    items.addItem(box.id, 1);
    expect(owned()).toBe(before + inside.length);
    expect(new Set(TempData.ins.commonRewardClothID[box.id]).size).toBe(box.number);
  });
});

describe('a payment', () => {
  it.each<[string, type: BUY_TYPE, price: number, paid: boolean, left: number]>([
    ['spends all gems', BUY_TYPE.DIAMOND, 30, true, 0],
    ['refuses a price above the balance', BUY_TYPE.DIAMOND, 31, false, 30],
    ['accepts a price of 0', BUY_TYPE.DIAMOND, 0, true, 30],
    ['refuses a negative price', BUY_TYPE.DIAMOND, -5, false, 30],
    ['refuses a price that is not a number', BUY_TYPE.DIAMOND, Number.NaN, false, 30],
    ['fails if no host can show the video', BUY_TYPE.VIODE, 0, false, 30],
    ['fails if no shop can take real money', BUY_TYPE.CASH, 499, false, 30],
    ['refuses an unknown way to pay', 9 as BUY_TYPE, 1, false, 30],
  ])('%s', async (_what, type, price, paid, left) => {
    items.addItem(2, 30);
    expect(await items.BuyItemByTypeAndAmount(type, price, null, 100106, null, '', CurrencyUseSource.cd)).toBe(paid);
    expect(common.diamond).toBe(left);
    expect(log.map((change) => change.num)).toEqual(paid ? [price] : []);
  });

  it.each([
    [true, 648],
    [false, 0],
  ])('raises the status only if real money was paid (%s)', async (made, status) => {
    pretend({ purchases: { checkAndBuy: async () => made, getUserPurchaseTotal: () => 0 } });
    expect(await items.BuyItemByTypeAndAmount(BUY_TYPE.CASH, 9999, null, 100106)).toBe(made);
    expect(UserManager.ins.statusValue).toBe(status);
  });
});

it('keeps every amount correct through random gains and payments', async () => {
  const draw = dice(7);
  const ways = { 1: BUY_TYPE.GOLD, 2: BUY_TYPE.DIAMOND } as const;
  const sums: Record<number, number> = { 1: 100, 2: 0, 5: 0, 7: 0, 9: 0 };
  for (let step = 0; step < 3000; step++) {
    const id = [1, 2, 5, 7, 9][draw(5)]!;
    const amount = [draw(50), draw(5000), -draw(9) - 1, 0.5, Number.NaN][draw(20) < 16 ? draw(2) : draw(5)]!;
    const valid = Number.isInteger(amount) && amount >= 0;
    const flag = draw(2) === 1;
    if (draw(2)) {
      items.addItem(id, amount, flag, flag, flag);
      if (valid) sums[id]! += amount;
    } else if (id === 1 || id === 2) {
      const paid = await items.BuyItemByTypeAndAmount(ways[id], amount);
      expect(paid).toBe(valid && amount <= sums[id]!);
      if (paid) sums[id]! -= amount;
    } else {
      items.removeItem(id, amount, flag);
      if (valid) sums[id] = Math.max(sums[id]! - amount, 0);
    }
    expect(common.getCoinItemNumById(id)).toBe(sums[id]);
  }
});

it('sends events for a gain, and stores the amount from which the counters start', () => {
  const heard = vi.fn();
  for (const event of [`${EventType.UPDATE_CURRENCY}1`, `${EventType.UPDATE_CURRENCY}5`, EventType.UPDATE_CHAPTER_TASK]) {
    EventManager.ins.addNotice(event, heard, () => heard(event));
  }
  items.addItemArr(
    [
      [1, 5],
      [5, 3],
    ],
    false,
  );
  expect(heard).not.toHaveBeenCalled();
  items.addItem(1, 5);
  items.addItem(5, 1);
  expect(heard.mock.calls.flat()).toEqual(['UPDATE_CURRENCY_1', 'UPDATE_CURRENCY_5', EventType.UPDATE_CHAPTER_TASK]);
  expect([common.getBeforeTranNum(1), common.gold]).toEqual([105, 110]);
  items.removeItem(1, 10);
  expect(common.getBeforeTranNum(1)).toBe(100);
  expect(LevelManager.ins.level).toBe(1);
});
