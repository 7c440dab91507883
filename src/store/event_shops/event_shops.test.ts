import '../../engine/node';
import '../../events';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BUY_TYPE, EnumStore2Goodskey, EnumStoreGoods } from '../../core/enums';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import { CommonManager, ItemManager } from '../../items';
import { begin, noon, play, setTime } from '../../items/fixture';
import type { UIObject } from '../../toolkit';
import { TipsManager } from '../../ui/tips_manager';
import { StoreManager } from '../shop';
import { shopOf } from '../shop/main_shop';
import { buyGood } from '../shop/purchases';
import { NewStoreManager } from '.';

const [party, challenge] = [2, 3];
const { market, specialstore, pay } = EnumStore2Goodskey;
const minute = 60_000;
const picture = { localToGlobal: () => ({ x: 0, y: 0 }) } as unknown as UIObject;

/** Returns the goods of a section, with the number that is left of each. */
const stock = (shop: number, section: number) =>
  Object.fromEntries(
    shopOf(shop)
      .onOffer(section)
      .map((row) => [row, shopOf(shop).left(section, row)]),
  );

beforeEach(() => {
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  vi.spyOn(TipsManager.ins, 'showItemFlyTips').mockImplementation(() => {});
  pretend({ panels: undefined, sdk: { showVideo: (_owner, success) => success?.() } });
  void NewStoreManager.ins;
  begin();
});

afterEach(() => vi.restoreAllMocks());

describe('goods of the events', () => {
  it('start with the first goods of the market, and with random charms', () => {
    expect(stock(party, market)).toEqual({ 1: 5, 2: 5, 11: 5, 28: 5, 39: 5, 40: 5 });
    expect(stock(challenge, market)).toEqual({ 1: 1, 2: 1, 3: 1, 4: 1, 5: 1, 6: 1 });
    expect(stock(party, pay)).toEqual({ 1: 1, 2: 1, 3: 1 });
    expect([party, challenge].map((shop) => Object.values(stock(shop, specialstore)))).toEqual([
      [5, 5, 5],
      [3, 3, 3],
    ]);
  });

  it('change 15 minutes after the first visit and then every eight hours, and start again with the next event', () => {
    const shop = shopOf(challenge);
    expect(shop.endOf(market)).toBeUndefined();
    shop.visit();
    expect(shop.endOf(market)).toBe(noon + 15 * minute);
    setTime(noon + 15 * minute - 1000);
    play(1);
    expect(shop.endOf(market)).toBe(noon + 4 * 60 * minute);

    NewStoreManager.ins.resetAllSubStore(challenge);
    expect([shop.onOffer(market), shop.endOf(market)]).toEqual([[], undefined]);
    shop.visit();
    expect(stock(challenge, market)).toEqual({ 1: 1, 2: 1, 3: 1, 4: 1, 5: 1, 6: 1 });
    expect(shop.endOf(market)).toBe(noon + 30 * minute);
  });
});

it('sells goods for gems, and counts a paid good that was delivered later', async () => {
  const shop = shopOf(challenge);
  const good = shop.goodsOf(market)[1]!;
  const item = ItemManager.inst.createItemDataByIdAndNum(good.prop!, 1)!;
  const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
  CommonManager.ins.addCoinItem(2, 100);
  const gems = CommonManager.ins.diamond;
  await buyGood(shop, market, good, item, picture);
  expect([good.pricetype, gems - CommonManager.ins.diamond, shop.left(market, 1)]).toEqual([BUY_TYPE.DIAMOND, good.pricenum, 0]);
  expect(grant.mock.calls.map(([items]) => items)).toEqual([[[good.prop, 1]]]);

  StoreManager.ins.notePaidGoodBought(2);
  expect(stock(party, pay)).toEqual({ 1: 1, 2: 0, 3: 1 });
});

it('shows sections with prices in money only on platforms with purchases', () => {
  const like = (shop: number) => shopOf(shop).sections.map(({ id }) => shopOf(shop).kindOf(id));
  const { Daily, Market, Special, Diamond, Gold, Free } = EnumStoreGoods;
  const sells = Global.openPurchase();
  expect(like(party)).toEqual(sells ? [Daily, Market, Special, Diamond, Gold] : [Market, Special, Free]);
  expect(like(challenge)).toEqual(sells ? [Market, Special, Diamond, Gold] : [Market, Special, Free]);
});
