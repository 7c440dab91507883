import '../../engine/node';
import { beforeEach, expect, test, vi } from 'vitest';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import type { ClothTimeRow } from '../../core/tables/cloth_mall_rows';
import { CommonManager, ItemManager } from '../../items';
import { PurchaseManager } from '../../store';
import { WardrobeManager } from '../../wardrobe';
import { ClothMallManager } from '..';
import { begin } from '../fixture';
import { comingSoon } from './cloth_mall_goods';
import { windowAt } from './sale_window';

const [gold, stars] = [1, 5];
const freeHat = 802_010;
const goldenDress = 804_043;
const mall = ClothMallManager.ins;
const amount = (currency: number): number => CommonManager.ins.getCoinItemNumById(currency);
const owns = (cloth: number): boolean => WardrobeManager.ins.checkClothUnlock(cloth);

beforeEach(() => begin());

test('lists the newest suits first and bought ones last, and announces another suit when only one is left to buy', () => {
  expect(mall.getAliveCustomizeID()).toEqual([14, 15, 13, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]);
  mall.record.hasBuyCustomizedID = [1, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14, 15];
  expect(mall.getAliveCustomizeID().slice(0, 4)).toEqual([7, comingSoon, 1, 2]);
});

test('lists missing pieces first, starting with free ones', () => {
  expect(mall.getClothMallIDsByMutex(2)[0]).toBe(freeHat);
  void mall.buyClothMall(freeHat);
  expect(mall.getClothMallIDsByMutex(2).at(-1)).toBe(freeHat);
  expect([owns(freeHat), amount(stars)]).toEqual([true, 2]);
});

test('charges once for two taps, and nothing if the player has too little gold', async () => {
  CommonManager.ins.addCoinItem(gold, 4739 - amount(gold));
  await mall.buyClothMall(goldenDress);
  expect([owns(goldenDress), amount(gold)]).toEqual([false, 4739]);
  CommonManager.ins.addCoinItem(gold, 4740);
  await Promise.all([mall.buyClothMall(goldenDress), mall.buyClothMall(goldenDress)]);
  await mall.buyClothMall(goldenDress);
  expect([owns(goldenDress), amount(gold), amount(stars)]).toEqual([true, 4739, 3]);
});

test('charges once for a suit, even if its sale ends during the payment and a piece is already owned', async () => {
  const pay: ((order: string) => void)[] = [];
  const BuyGoods = vi.fn(() => new Promise<string>((resolve) => pay.push(resolve)));
  pretend({ shell: { BuyGoods, consume: async () => true }, purchases: PurchaseManager.ins });
  const [first, ...others] = mall.getCustomizeModelClothIDs(3);
  ItemManager.inst.addItem(first!, 1);
  const bought = [mall.buyCustomize(3), mall.buyCustomize(3)];
  vi.spyOn(mall, 'checkCustomizedOutdated').mockReturnValue(true);
  pay[0]!('2100003a');
  await Promise.all(bought);
  await mall.buyCustomize(3);
  expect([BuyGoods.mock.calls.length, others.every(owns), amount(stars)]).toEqual([1, true, 20]);
  expect([mall.record.hasBuyCustomizedID, mall.record.customizNew[3]]).toEqual([[3], 0]);
  vi.restoreAllMocks();
});

test('stays closed where nothing is sold, but runs the close handler', () => {
  const closed = vi.fn();
  Global.webPurchase = false;
  mall.openClothmallUI(0, undefined, closed);
  expect([closed.mock.calls.length, mall.checkWardrobeClothMallRed()]).toEqual([1, false]);
  Global.webPurchase = true;
  expect(mall.checkWardrobeClothMallRed()).toBe(true);
});

test('marks a piece as new until the player leaves its tab', () => {
  expect(mall.record.newClothMallRed[4]).toContain(goldenDress);
  mall.newAllMutexClothmallChangeOld(4);
  mall.initAllClothNew();
  expect([mall.record.newClothMallRed[4], mall.record.clothMallOld[4]!.includes(goldenDress)]).toEqual([[], true]);
});

const date = (text: string): number => new Date(text).getTime();

test.each<[string, string, ClothTimeRow, string, string]>([
  ['is running', '2026/5/3', { startdate: '5-1 00:00:00', enddate: '5-9 00:00:00' }, '2026/5/1', '2026/5/9'],
  ['lasts some hours', '2026/1/1', { startdate: '1-1 00:00:00', hour: 48 }, '2026/1/1', '2026/1/3'],
  ['continues in the next year', '2026/12/30', { startdate: '12-20 00:00:00', enddate: '1-5 00:00:00' }, '2026/12/20', '2027/1/5'],
  ['began in the last year', '2027/1/2', { startdate: '12-20 00:00:00', enddate: '1-5 00:00:00' }, '2026/12/20', '2027/1/5'],
])('finds the period of a sale that %s', (_what, now, row, start, end) => {
  expect(windowAt(date(now), row)).toEqual({ start: date(start), end: date(end) });
});
