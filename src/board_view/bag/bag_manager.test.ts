import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { ComposeManager, dropItem, type GridDataArgs } from '../../board';
import { at, begin, draw, drawing, noon, setTime, tickAt } from '../../board/fixture';
import { subResUrls } from '../../core/config_base';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { BagManager } from './bag_manager';

const bag = BagManager.inst;
const [minute, hour, day] = [60_000, 3_600_000, 86_400_000];
const ids = (): unknown[] => bag.getBagItem().map(bag.getItemID);
const put = (...cells: GridDataArgs[]): boolean[] => cells.map((cell) => Boolean(dropItem(cell, bagCell())));
const bagCell = (): GridDataArgs => ComposeManager.inst.firstCellWhere((cell) => cell.itemID === 100000)!;

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);

beforeEach(() => {
  begin();
  pretend({ guide: undefined, purchases: undefined });
});

it('takes items until it is full, sorts them by id, and puts one back on a free cell', () => {
  const items = draw('100000 200103 200101 200103 200105 200102 200104');
  expect(put(...items.slice(1))).toEqual([true, true, true, true, true, false]);
  expect([ids(), drawing(1, 7)]).toEqual([[200101, 200102, 200103, 200103, 200105], '100000 - - - - - 200104']);
  expect([bag.deleteBagItem(false, 4), bag.deleteBagItem(false, 4), ids().length]).toEqual([true, false, 4]);
  expect(drawing(1, 3)).toBe('100000 200105 -');
});

it('keeps an item when the board is full', () => {
  const row = Array(7).fill('200101').join(' ');
  const [first] = draw(`100000${row.slice(6)}\n${Array(8).fill(row).join('\n')}`);
  bag.getBagItem().push({ itemID: 200302 });
  expect([bag.deleteBagItem(false, 0), ids(), first!.itemID]).toEqual([false, [200302], 100000]);
});

it('stops the timers of the items in it', () => {
  const [, tapped, auto, rested] = draw('100000 200104 201905 200105');
  Object.assign(tapped!.recoverExtraData!, { capacity: 0, endTime: noon + 90_000 });
  Object.assign(auto!.autoExtraData!, { capacity: 0, endTime: noon + 40_000 });
  const stores = [tapped!, rested!].map((cell) => cell.recoverExtraData!.capacity);
  expect(put(tapped!, auto!, rested!)).toEqual([true, true, true]);
  setTime(noon + 3 * day);
  for (let left = 3; left; left--) bag.deleteBagItem(false, 0);
  const out = [200104, 200105, 201905].map((id) => ComposeManager.inst.firstCellWhere((cell) => cell.itemID === id)!);
  expect(out.map((cell) => cell.recoverExtraData?.capacity)).toEqual([...stores, undefined]);
  const ends = [out[0]!.recoverExtraData!, out[2]!.autoExtraData!].map((timer) => timer.endTime! - noon - 3 * day);
  expect(ends).toEqual([90_000, 40_000]);
  tickAt(3 * 86_400 + 91);
  expect(out[0]!.recoverExtraData!.capacity).toBeGreaterThan(0);
});

it("keeps the items in a card's slots when the card ends", () => {
  const items = draw('100000 200101 200102 200103 200104 200105 200106 200107');
  bag.addVipTime(hour);
  expect(put(...items.slice(1, 3))).toEqual([true, true]);
  expect([ids(), bag.getVipBagItemNum(), bag.getVipFreeSpace()]).toEqual([[], 2, 3]);
  setTime(noon + hour);
  expect([bag.getVipBagItemNum(), bag.deleteBagItem(true, 2), bag.getVipFreeSpace()]).toEqual([2, true, -1]);
  expect([bag.getVipBagItemNum(), ids(), drawing(1, 3)]).toEqual([1, [], '100000 200102 -']);
});

it('reads bags from older and newer versions', () => {
  const timer = { capacity: 0, recoverTime: 90_000 };
  const stored = [{ itemId: 200104, recoverExtraData: timer }, {}, { itemID: 299901, itemId: 299901 }, { itemID: 0, itemId: 200101 }];
  begin({ local_bag: { bagData: stored, m_bagSpace: 7 } });
  draw('100000');
  expect([ids(), bag.getBagSpace(), bag.getVipBagItemNum()]).toEqual([[200104, 299901, 200101], 7, 0]);
  // This id is unknown. The item stays in the bag until a version of the game knows it.
  expect([bag.deleteBagItem(false, 1), ids()]).toEqual([false, [200104, 299901, 200101]]);
  bag.deleteBagItem(false, 0);
  expect(at(0, 1)).toMatchObject({ itemID: 200104, pause: false, recoverExtraData: { capacity: 0, endTime: noon + 90_000 } });
});

it('sells cards only if payments are possible, and gives each daily reward once', async () => {
  const gems = (): number => CommonManager.ins.getCoinItemNumById(2);
  const before = gems();
  expect([await bag.BuyVipSlot(1), bag.inWeekly(), gems()]).toEqual([false, false, before]);
  vi.spyOn(Global, 'openPurchase').mockReturnValue(true);
  begin({ local_lv: { level: 4 } });
  expect(bag.checkWeekCardOpen()).toBe(false);
  pretend({ purchases: { checkAndBuy: async () => true, getUserPurchaseTotal: () => 0 } });
  expect([await bag.BuyVipSlot(1), gems()]).toEqual([true, before + 120]);
  const end = new Date(2026, 4, 28, 4, 59, 59, 999).getTime();
  expect([bag.getVipWeeklyCd(), bag.getVipCd(), bag.getWeeklyRemainDay()]).toEqual([end - noon, end - noon, 7]);
  bag.receiveDailyReward();
  bag.receiveDailyReward();
  expect([gems(), bag.getWeeklyCardDailyReward()]).toEqual([before + 170, false]);
  await bag.BuyVipSlot(1);
  expect(bag.getVipWeeklyCd()).toBe(end - noon + 7 * day);
  bag.weeklyAcrossTheDay();
  expect(bag.getWeeklyCardDailyReward()).toBe(true);
  setTime(end + 7 * day + minute);
  expect([bag.getWeeklyCardDailyReward(), bag.isVip()]).toEqual([false, false]);
});
