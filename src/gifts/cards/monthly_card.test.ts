process.env.TZ = 'Europe/Berlin';

import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { EnumItemId } from '../../core/enums';
import { pretend } from '../../core/features_fixture';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { begin, setTime } from '../../items/fixture';
import { HeadFrameManager } from '../../social/head_frames';
import { getRewardBuyGoodsID, PurchaseManager } from '../../store';
import { StoreManager } from '../../store/shop';
import '../../social';

vi.spyOn(console, 'log').mockImplementation(() => {});
await loader.load(subResUrls);

const day = 86_400_000;
const card = 108201;
const frame = 500001;
const store = StoreManager.ins;
const at = (text: string): number => new Date(text).getTime();
const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);

/** Plays this number of days. Claims the reward twice at five o'clock each day, and returns how often it was paid. */
function playDays(first: string, days: number): number {
  const before = gems();
  for (let date = 0; date < days; date++) {
    setTime(new Date(first).setHours(24 * date + 5));
    store.monthlyCardAcrossTheDay();
    store.getMonthlyCardDailyReward();
    store.getMonthlyCardDailyReward();
  }
  return (gems() - before) / 30;
}

beforeEach(() => {
  begin({}, at('2026-05-20T12:00'));
  pretend({ headFrames: HeadFrameManager.ins, purchases: PurchaseManager.ins });
});

it.each([
  ['over the end of a month', '2026-05-20T12:00', '2026-06-20T05:00', 30],
  ['before five in the morning', '2026-05-20T03:00', '2026-06-20T05:00', 31],
  ['over the end of summer time', '2026-10-01T22:00', '2026-11-01T05:00', 30],
])('pays at once and then once a day for a month: %s', async (_when, bought, end, later) => {
  setTime(at(bought));
  const before = gems();
  expect(await Promise.all([store.buyMonthlyCard(), store.buyMonthlyCard()])).toEqual([true, false]);
  store.getMonthlyCardDailyReward();
  expect([gems() - before, store.record.monthlyEndTime]).toEqual([330, at(end) - 1]);
  const tomorrow = new Date(at(bought) - 5 * 3_600_000 + day).setHours(0, 0, 0, 0);
  expect(playDays(new Date(tomorrow).toISOString(), 40)).toBe(later);
});

it('delivers an interrupted purchase, and takes the picture frame away when the card expires', () => {
  getRewardBuyGoodsID(card);
  const end = store.record.monthlyEndTime!;
  expect([HeadFrameManager.ins.CurFrameID, store.checkMonthlyCardDailyGet()]).toEqual([frame, true]);
  getRewardBuyGoodsID(card);
  expect(store.record.monthlyEndTime).toBe(end + 30 * day);
  setTime(end + 30 * day);
  expect([store.checkMonthlyCardHaveBuy(), store.checkMonthlyCardDailyGet()]).toEqual([false, false]);
  store.monthlyCardAcrossTheDay();
  expect(HeadFrameManager.ins.CurFrameID).toBe(HeadFrameManager.ins.defaultID);
});
