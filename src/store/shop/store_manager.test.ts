import '../../engine/node';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { BUY_TYPE, EnumNoticeType, EnumStoreGoods } from '../../core/enums';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { loader } from '../../engine/loader';
import { CoinManager } from '../../festivals';
import { CommonManager, ItemManager } from '../../items';
import { begin, noon, play, setTime } from '../../items/fixture';
import type { UIObject } from '../../toolkit';
import { TipsManager } from '../../ui/tips_manager';
import { StoreManager } from '.';
import { shopOf } from './main_shop';
import { buyGood, takeFreePack } from './purchases';

const { Daily, Market, Special, Free } = EnumStoreGoods;
const hour = 3_600_000;
await loader.load(subResUrls);
const store = StoreManager.ins;
const shop = shopOf(0);
const picture = { localToGlobal: () => ({ x: 0, y: 0 }) } as unknown as UIObject;
const later = async (): Promise<void> => {
  for (let turn = 0; turn < 10; turn++) await Promise.resolve();
};

async function buy(section: number, row: number): Promise<void> {
  const good = shop.goodsOf(section)[row]!;
  const item = ItemManager.inst.createItemDataByIdAndNum((good.prop ?? good.rewardid)!, good.number ?? 1)!;
  await buyGood(shop, section, good, item, picture);
}

beforeEach(() => {
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  vi.spyOn(TipsManager.ins, 'showItemFlyTips').mockImplementation(() => {});
  pretend({ panels: undefined, orders: { addExtraOrder: vi.fn(), extraOrder: [] }, sdk: { showVideo: (_owner, success) => success?.() } });
  begin();
});

afterEach(() => vi.restoreAllMocks());

describe('goods', () => {
  it('stay the same until 15 minutes after the first visit, and then change at fixed hours', () => {
    const first = shop.onOffer(Market);
    expect(first).toEqual([1, 3, 5, 15, 16, 90]);
    play(3600);
    expect(shop.onOffer(Market)).toEqual(first);
    store.initMarketStoreTimer();
    const end = shop.endOf(Market)!;
    expect(end - noon).toBe(1.25 * hour);
    setTime(end - 1000);
    play(1);
    expect(shop.endOf(Market)).toBe(noon + 4 * hour);
  });

  it('are renewed at midnight, even if the game was closed then', () => {
    store.record.specialGoodsNum = { 1: 0 };
    store.record.dailyGoodsNum[1] = 0;
    setTime(noon + 12 * hour - 1000);
    play(1);
    expect([Object.values(store.record.specialGoodsNum), store.getDailyGoodsNumById(1)]).toEqual([[5, 5, 5], 1]);
    const record = { ...JSON.parse(JSON.stringify(store.record)), dailyGoodsNum: { 1: 0, 999: 4 } };
    begin({ local_store: record }, noon + 40 * hour);
    expect(store.record.dailyGoodsNum).toEqual({ 1: 1, 2: 3 });
  });

  it('ignore end times that a wrong clock has saved', () => {
    store.record.limitStoreTimer = { [Daily]: noon + 9000 * hour, [Market]: noon + 9000 * hour };
    store.initMarketStoreTimer();
    expect([shop.endOf(Daily), shop.endOf(Market)]).toEqual([noon + 12 * hour, noon + 4 * hour]);
  });
});

describe('buying', () => {
  it('takes the price, and sells nothing if the player cannot pay', async () => {
    const { pricenum, pricetype } = shop.goodsOf(Market)[1]!;
    const currency = pricetype === BUY_TYPE.GOLD ? 1 : 2;
    const tips = vi.spyOn(CommonManager.ins, 'showNotEnoughTips').mockImplementation(() => {});
    CommonManager.ins.removeCoinItem(currency, CommonManager.ins.getCoinItemNumById(currency));
    await buy(Market, 1);
    expect([shop.left(Market, 1), tips.mock.calls.length]).toEqual([5, 1]);
    CommonManager.ins.addCoinItem(currency, pricenum * 3);
    await buy(Market, 1);
    expect([shop.left(Market, 1), CommonManager.ins.getCoinItemNumById(currency)]).toEqual([4, pricenum * 2]);
  });

  it('takes videos for special goods until three are left, then gems', async () => {
    store.record.specialGoodsNum = { 1: 5 };
    const pay = vi.spyOn(ItemManager.inst, 'BuyItemByTypeAndAmount').mockResolvedValue(true);
    for (let time = 0; time < 3; time++) await buy(Special, 1);
    expect(pay.mock.calls.map(([type, cost]) => [type, cost])).toEqual([
      [1, 0],
      [1, 0],
      [2, 8],
    ]);
  });

  it('delivers a good that was replaced during the payment', async () => {
    store.record.specialGoodsNum = { 1: 5 };
    const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
    vi.spyOn(ItemManager.inst, 'BuyItemByTypeAndAmount').mockImplementation(async () => {
      store.record.specialGoodsNum = { 2: 5 };
      return true;
    });
    await buy(Special, 1);
    expect([grant.mock.calls[0]![0], store.record.specialGoodsNum]).toEqual([[[109001, 1]], { 2: 5 }]);
  });
});

it('gives a free pack once a day for free and six times for a video', async () => {
  const gems = CommonManager.ins.diamond;
  const video = vi.spyOn(features.sdk!, 'showVideo');
  const tips = vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation(() => {});
  for (let claim = 0; claim < 8; claim++) {
    await takeFreePack(shop, 1, 2);
    await later();
  }
  expect([CommonManager.ins.diamond - gems, video.mock.calls.length, store.getFreePackTypeById(1)]).toEqual([35, 6, 2]);
  expect(tips).toHaveBeenLastCalledWith('lang_freepackClickTips');
  setTime(noon + 12 * hour - 1000);
  play(1);
  expect([store.checkFreePackFree(1), shop.left(Free, 1), store.getFreePackTypeById(1)]).toEqual([true, 6, 0]);
});

it('asks before it sells new goods for gems, and keeps the time of the next change', () => {
  store.initMarketStoreTimer();
  const end = shop.endOf(Market);
  const ask = vi.spyOn(TipsManager.ins, 'showTipsPanel').mockImplementation(() => {});
  CommonManager.ins.addCoinItem(2, 5);
  const gems = CommonManager.ins.diamond;
  store.manualRefresh(Market);
  expect([CommonManager.ins.diamond, ask.mock.calls[0]![7]]).toEqual([gems, [2, 5]]);
  ask.mock.calls[0]![5]!();
  expect([CommonManager.ins.diamond, shop.endOf(Market), shop.refreshPrice(Market)]).toEqual([gems - 5, end, 5]);
  expect(shop.onOffer(Market)).toHaveLength(6);
});

it('names the next season while there is nothing to announce', () => {
  const [closed, tell] = [vi.fn(), vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation(() => {})];
  store.openNoticeUI(closed, true);
  expect([tell.mock.calls, closed.mock.calls.length]).toEqual([[['lang_eventTips1', ['Bottom of the Sea']]], 1]);
});

it('announces a festival only while it is running', () => {
  begin({ local_lv: { level: 5 } });
  const announced = (time: string): boolean => {
    setTime(Date.parse(time));
    CoinManager.inst.checkCoinEvent();
    return store.getNoticeType().includes(EnumNoticeType.christmas);
  };
  expect(['2026-12-20T12:00', '2026-12-24T12:00', '2027-01-09T12:00'].map(announced)).toEqual([false, true, false]);
});
