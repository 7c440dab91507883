import '../../engine/node';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import './index';
import { ComposeManager } from '../../board';
import { subResUrls } from '../../core/config_base';
import { EnumItemId, EnumNewTrigger, EnumRespackType } from '../../core/enums';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import { rowsOf } from '../../core/tables/rows';
import { loader } from '../../engine/loader';
import { CommonManager, LevelManager } from '../../items';
import { begin, noon, play, setTime } from '../../items/fixture';
import { getRewardBuyGoodsID } from '../../store';
import type { PanelInfo } from '../../ui/panel_info';
import { PanelManager } from '../../ui/panel_manager';
import { AccruedVideoManager } from './accrued_video_manager';
import { GiftManager } from './gift_manager';
import { NewGiftManager } from './new_gift_manager';

for (const level of ['log', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const { ins: gifts } = GiftManager;
const { ins: newGifts } = NewGiftManager;

const openPanel = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
const passing = ['CommonTipsPanel', 'CommonLoadingPanel'];
const opened = (): string[] => openPanel.mock.calls.map(([, panel]) => panel).filter((panel) => !passing.includes(panel));
const { GemGift } = EnumRespackType;
const [newbieOrder, minute, hour] = [13, 60_000, 3_600_000];
const orderOf = (pack: number): number => Number(gifts.orderpack[pack]!.condition[0]!.split(':')[1]);
/** Pretends that only the board is open. */
const visit = (): void =>
  void vi.spyOn(PanelManager.ins, 'getShowing').mockReturnValue([{ id: 'ComposePanel', layer: 'stage' } as PanelInfo]);
const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);

beforeEach(() => {
  begin({ local_lv: { level: 100 }, local_gift: { newbiepackEndTime: 0 } });
  pretend({ panels: PanelManager.ins, shell: undefined });
  ComposeManager.inst.m_composePanelOpen = true;
  visit();
  openPanel.mockClear();
});

afterEach(() => {
  Global.webPurchase = true;
  LevelManager.ins.isLvUp = false;
});

describe('shortage packs', () => {
  it('are offered one after the other, each until it is bought', async () => {
    const ladder = gifts.respackCfgArrByType[GemGift]!.map(({ id }) => id);
    const offered = (): number | undefined => gifts.findCanPopRespackByType(GemGift)?.id;
    for (const [step, pack] of ladder.entries()) {
      const next = [offered(), await gifts.popRespackPanel(GemGift), offered()];
      setTime(noon + (step + 1) * 1000);
      expect([...next, offered(), await gifts.buyRespackById(pack)]).toEqual([pack, 1, undefined, pack, true]);
    }
    expect(await gifts.popRespackPanel(GemGift)).toBe(0);
  });

  it('are delivered once for several taps, and not at all if the payment fails', async () => {
    const before = gems();
    expect(await Promise.all([gifts.buyRespackById(6), gifts.buyRespackById(6)])).toEqual([true, false]);
    expect(gems() - before).toBe(200);
    pretend({ shell: { BuyGoods: async () => false } });
    expect([await gifts.buyRespackById(7), gems() - before, gifts.record.giftLifelongBuyTimes[7] ?? 0]).toEqual([false, 200, 0]);
  });

  it('are not offered during tutorials or on platforms without purchases', async () => {
    pretend({ guide: { IsInGuide: true } });
    expect(await gifts.popRespackPanel(GemGift)).toBe(0);
    features.guide = undefined;
    Global.webPurchase = false;
    expect([await gifts.popRespackPanel(GemGift), await gifts.buyRespackById(6), opened()]).toEqual([0, false, []]);
  });
});

describe('the pack for new players', () => {
  beforeEach(() => delete gifts.record.newbiepackEndTime);

  it('is on sale once, for three days after its order appears', async () => {
    gifts.checkOrderPackTrigger(newbieOrder, 1);
    expect(gifts.checkNewbipackIsAlive()).toBe(false);
    gifts.checkOrderPackTrigger(newbieOrder, 2);
    expect([opened(), gifts.getMenuGiftIDs(), gifts.getGiftEndTimeByEnumId('newbipack')]).toEqual([
      ['NewbipackPanel'],
      ['newbipack'],
      noon + 72 * hour,
    ]);
    expect([await gifts.buyNewbipackTotalReward(), await gifts.buyNewbipackTotalReward()]).toEqual([true, false]);
    gifts.checkOrderPackTrigger(newbieOrder, 2);
    expect([gems(), gifts.checkNewbipackIsAlive(), opened()]).toEqual([100, false, ['NewbipackPanel']]);
  });

  it('waits until a new level has been shown, and keeps other packs from starting', () => {
    LevelManager.ins.isLvUp = true;
    gifts.checkOrderPackTrigger(newbieOrder, 2);
    gifts.checkOrderPackTrigger(orderOf(1), 2);
    play(2);
    expect([opened(), gifts.getAliveOrderPackIDArr()]).toEqual([[], []]);
    LevelManager.ins.isLvUp = false;
    play(1);
    expect(opened()).toEqual(['NewbipackPanel']);
  });

  it('costs videos on platforms without purchases', async () => {
    Global.webPurchase = false;
    pretend({ sdk: { showVideo: (_owner: unknown, watched: () => void) => watched() } });
    const answers = [];
    for (let video = 0; video < 6; video++) answers.push(await gifts.buyNewbipackTotalReward());
    expect([answers, gems()]).toEqual([[false, false, false, false, true, false], 100]);
  });
});

describe('packs for orders', () => {
  it('are on sale for five minutes, and return until they are bought', async () => {
    const order = orderOf(1);
    gifts.checkOrderPackTrigger(order, 2);
    expect([gifts.getAliveOrderPackIDArr(), gifts.getLastEndTime(), opened()]).toEqual([[1], noon + 5 * minute, ['OrderPackPanel']]);
    play(300);
    expect([newGifts.checkHaveOrderPack(), gifts.record.orderpackEndTime]).toEqual([false, {}]);
    gifts.checkOrderPackTrigger(order, 2);
    expect([await gifts.buyOrderPackById(1), await gifts.buyOrderPackById(1)]).toEqual([true, false]);
    gifts.checkOrderPackTrigger(order, 2);
    expect(gifts.getAliveOrderPackIDArr()).toEqual([]);
  });

  it('are sorted by their start, the latest first', () => {
    gifts.checkOrderPackTrigger(orderOf(4), 2);
    play(60);
    gifts.checkOrderPackTrigger(orderOf(1), 2);
    expect([gifts.getAliveOrderPackIDArr(true), gifts.getLastEndTime()]).toEqual([[1, 4], noon + 6 * minute]);
  });

  it('open their panel only while the board is open', () => {
    ComposeManager.inst.m_composePanelOpen = false;
    gifts.checkOrderPackTrigger(orderOf(1), 2);
    play(5);
    expect(opened()).toEqual([]);
    ComposeManager.inst.m_composePanelOpen = true;
    play(1);
    expect(opened()).toEqual(['OrderPackPanel']);
  });
});

describe('triggered gifts', () => {
  const gemGift = 800003;

  it.each([
    [300, ['RespackPanel']],
    [500, ['fallback']],
  ])('are offered to a player who needs %i gems only if they contain enough', (needed, expected) => {
    newGifts.checkNewGiftTrigger(EnumNewTrigger.noCoin, EnumItemId.Diamond, needed);
    newGifts.popNewGiftUIByGoodsID(undefined, () => openPanel('top', 'fallback' as never));
    expect(opened()).toEqual(expected);
  });

  it('are sold among the packs for orders if an item triggers them, and return after a pause', async () => {
    const trigger = (): void => newGifts.checkNewGiftTrigger(EnumNewTrigger.addProp, 200302);
    trigger();
    newGifts.popNewGiftUIByGoodsID();
    play(1);
    expect([opened(), newGifts.getAllOrderPackID(), gifts.getMenuGiftIDs()]).toEqual([['OrderPackPanel'], [800002], ['orderpack']]);
    expect([await newGifts.buyNewGiftByGoodsID(800002), gems(), newGifts.checkHaveOrderPack()]).toEqual([true, 390, false]);
    play(7000);
    trigger();
    expect(newGifts.popGoodsID).toBeUndefined();
    play(200);
    trigger();
    expect(newGifts.popGoodsID).toBe(800002);
  });

  it('stay on sale after a restart until their time is over', () => {
    const restart = (time: number): void => begin({ local_newgift: { giftLimitTime: { 800001: noon + minute } } }, time);
    restart(noon);
    expect(newGifts.checkHaveOrderPack()).toBe(true);
    restart(noon + minute);
    expect([newGifts.checkHaveOrderPack(), newGifts.record.giftLimitTime]).toEqual([false, {}]);
  });

  it('are delivered without their panel', () => {
    getRewardBuyGoodsID(gemGift);
    expect(gems()).toBe(400);
  });
});

it('ends the offers of packs that are delivered after a restart', () => {
  begin({ local_gift: { newbiepackEndTime: noon + hour, orderpackEndTime: { 1: noon + minute } } });
  for (const goods of [200103, 300001, 200302]) getRewardBuyGoodsID(goods);
  expect([gifts.getMenuGiftIDs(), gifts.findCanPopRespackByType(GemGift)?.id]).toEqual([[], 7]);
});

describe('entries of offers', () => {
  it.each([
    [3, true, ['freegift']],
    [4, true, ['freegift', 'exclusive']],
    [5, true, ['freegift', 'exclusive', 'park']],
    [5, false, ['freegift', 'exclusive', 'park']],
  ])('appear on the main screen at level %i, with or without purchases (%s)', (level, sells, expected) => {
    begin({ local_lv: { level } });
    Global.webPurchase = sells;
    pretend({ freeGifts: { checkFreeGiftOpen: () => true }, bpass: undefined });
    expect(gifts.getMenuLeftBtnInfo()).toEqual(expected);
  });

  it('have a red dot until they are opened, and again on the next day', () => {
    const red = (): boolean => gifts.checkEquityItemRed('adCardPack');
    expect(red()).toBe(true);
    gifts.setEquityItemRed('adCardPack');
    expect(red()).toBe(false);
    setTime(noon + 24 * hour);
    expect(red()).toBe(true);
  });

  it('get a red dot again if other packs start later on the same day', () => {
    gifts.checkOrderPackTrigger(orderOf(1), 2);
    gifts.setEquityItemRed('orderpack');
    play(300);
    gifts.checkEquityPack();
    expect(gifts.m_ids).toEqual(['grow', 'adCardPack']);
    gifts.checkOrderPackTrigger(orderOf(4), 2);
    gifts.checkEquityPack();
    expect([gifts.m_ids, gifts.checkEquityItemRed('orderpack')]).toEqual([['grow', 'adCardPack', 'orderpack'], true]);
  });
});

it('delivers a pack of coupons only once for two taps', async () => {
  const coupons = rowsOf(gifts.adCardCfg)[1]!;
  await Promise.all([gifts.buyAdCardPack(2), gifts.buyAdCardPack(2)]);
  expect([CommonManager.ins.getCoinItemNumById(EnumItemId.AdTickets), opened()]).toEqual([coupons.nub, ['CommonReward1Panel']]);
});

it.each([
  [12, [7, 2, 2]],
  [4, [4]],
])('pays gems for every five of %i videos', (accruedVideoTimes, left) => {
  begin({ local_accruedVideo: { accruedVideoTimes } });
  const { ins: videos } = AccruedVideoManager;
  const claims = left.map(() => {
    videos.getReward();
    return videos.record.accruedVideoTimes;
  });
  expect([claims, gems()]).toEqual([left, 2 * (accruedVideoTimes - left.at(-1)!)]);
});
