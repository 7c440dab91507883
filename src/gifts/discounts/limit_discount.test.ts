import '../../engine/node';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { ComposeManager } from '../../board';
import { subResUrls } from '../../core/config_base';
import { EnumItemId, EnumParticularItem } from '../../core/enums';
import { pretend } from '../../core/features_fixture';
import { TimeManager } from '../../core/time_manager';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { play as pass } from '../../items/fixture';
import { OrderManager } from '../../orders';
import { play, useOrders } from '../../orders/fixture';
import { chooseGoods } from './discount_goods';
import { LimitDiscountManager } from './index';

await loader.load(subResUrls);
const { limitStore } = EnumParticularItem;
/** Two items that the shop sells, and one that it doesn't. */
const [sold, other, kept] = ['200204', '200303', '200301'];

const shop = LimitDiscountManager.ins;
const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);
const onBoard = (): boolean => ComposeManager.inst.haveItem(limitStore);
const goods = (): string[] => chooseGoods().map(({ itemID }) => String(itemID));
/** Triggers the shop as after an order, with `drawn` as the random percentage. Returns whether its item is on the board. */
const serve = (drawn = 0): boolean => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(drawn / 100);
  shop.triggerStore();
  vi.restoreAllMocks();
  return onBoard();
};

beforeEach(() => {
  pretend({ gifts: undefined, subsidiary: undefined });
  Object.assign(shop, { m_loginTime: 0, m_durationTime: 0, m_cooldownTime: 0 });
  shop.getCd();
  useOrders({ 1: [sold, kept], 2: [other], 3: [kept], 4: [sold] });
  play(5, []);
  CommonManager.ins.addCoinItem(EnumItemId.Diamond, 5000);
});

describe('the goods', () => {
  it('are the goals of the current orders, followed by those of the next orders', () => {
    useOrders({ 1: [kept, other], 2: [sold, sold], 3: [other] }, { 2: 9 });
    play(5, []);
    expect(goods()).toEqual([other, sold, sold, other]);
  });

  it('include the goals of the next orders while an errand is open', () => {
    useOrders({ 1: [sold], 2: [other], 3: [sold] }, { 2: 9 });
    play(5, [], [], { orderMap: { 1: 1, 905: 1 } });
    expect(goods()).toEqual([sold, other, sold]);
  });

  it('are limited to nine', () => {
    useOrders({ 1: Array<string>(6).fill(sold), 2: Array<string>(6).fill(other) });
    play(5, []);
    expect(goods()).toEqual([...Array<string>(6).fill(sold), ...Array<string>(3).fill(other)]);
  });

  it.each([0, 0.999])('are cheaper and show the saving, for a random value of %f', (drawn) => {
    vi.spyOn(Math, 'random').mockReturnValue(drawn);
    for (const { originalCost, discountCost, showDiscount } of chooseGoods()) {
      expect(discountCost).toBe(Math.floor((originalCost * (drawn ? 70 : 60)) / 100));
      expect(originalCost * (1 - showDiscount / 100)).toBeGreaterThanOrEqual(discountCost);
    }
    vi.restoreAllMocks();
  });
});

describe('the shop', () => {
  it.each([
    ['opens with a low random value', 5, 8, 0, true],
    ['stays closed with a high random value', 5, 9, 0, false],
    ['stays closed for beginners', 4, 0, 0, false],
    ['stays closed soon after a login', 5, 0, 1, false],
  ])('%s after an order', (_when, level, drawn, wait, opens) => {
    play(level, []);
    shop.m_loginTime = wait && TimeManager.serverTime! + wait;
    expect(serve(drawn)).toBe(opens);
  });

  it('closes after five minutes, and can open again after ten', () => {
    expect(serve()).toBe(true);
    pass(299);
    expect([shop.getCd(), onBoard(), serve()]).toEqual([1000, true, true]);
    pass(1);
    expect([shop.getCd(), onBoard(), serve()]).toEqual([undefined, false, false]);
    pass(300);
    expect(serve()).toBe(true);
  });

  it('sells each good only once for quick taps, and closes when all are sold', async () => {
    serve();
    const before = gems();
    const [first, ...others] = [...shop.map_ids.values()];
    expect(await Promise.all([shop.buy(0), shop.buy(0)])).toEqual([true, false]);
    expect(before - gems()).toBe(first!.discountCost);
    expect(onBoard()).toBe(true);
    for (const [index] of others.entries()) await shop.buy(index + 1);
    expect([onBoard(), shop.getCd(), serve()]).toEqual([false, undefined, false]);
  });

  it('keeps a good on sale if the player cannot pay for it', async () => {
    serve();
    CommonManager.ins.removeCoinItem(EnumItemId.Diamond, gems());
    expect([await shop.buy(0), shop.getItemState(0)]).toEqual([false, false]);
  });

  it("opens on the challenge's board with goods for its orders, and delivers them to that board", async () => {
    const orders: Record<number, object> = { 1: { goal: [other], ulock: 1 }, 2: { goal: [sold], ulock: 1 } };
    pretend({
      subsidiary: { eventId: 2, getIntoSubType: () => 2, getOrderCount: () => 1, getOrderById: (id: number) => orders[id] as never },
      subsidiaryConfig: { getOrder2Cfg: () => orders as never, getBoardCfgById: () => ({}) },
    });
    onTestFinished(() => pretend({ subsidiaryConfig: undefined }));
    const { inst: board } = ComposeManager;
    board.setBoardType(2);
    board.m_composePanelOpen = true;
    onTestFinished(() => {
      board.setBoardType(1);
      board.m_composePanelOpen = false;
    });
    OrderManager.ins.updateOrderArr();
    expect(serve()).toBe(true);
    expect([...shop.map_ids.values()].map(({ itemID }) => String(itemID))).toEqual([other, sold]);
    expect([await shop.buy(0), OrderManager.ins.extraOrder]).toEqual([true, [Number(other)]]);
  });
});
