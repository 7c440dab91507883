/*
 * Tests the growth fund with the real tables: claiming, purchase, offer, the row at which the list
 * opens and the growth of the stem. `reach` starts a game with a given player level and fund
 * record, and the tests then call the shared manager and compare gems and states.
 */
import '../../engine/node';
import { beforeEach, describe, expect, it } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { begin, noon, setTime } from '../../items/fixture';
import { getRewardBuyGoodsID } from '../../store';
import { GrowManager } from './index';
import { growthOf } from './stem';

// The tables have to be loaded before the manager is created below, because its constructor reads
// the levels from them.
await loader.load(subResUrls);

const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);
const grow = GrowManager.ins;
const reach = (level: number, record: object = {}): void => begin({ local_lv: { level, exp: 0 }, local_grow: record });

beforeEach(() => {
  Global.webPurchase = true;
  reach(10);
});

it('pays each reached level once, even if the clock is set back', async () => {
  grow.getCurGrowRewardByID(3);
  // The array is evaluated in order. The claim before the purchase has paid nothing, the first
  // purchase succeeds, and the second finds the fund already owned and returns `undefined`.
  expect([gems(), await grow.buyCurGrow(), grow.buyCurGrow()]).toEqual([0, true, undefined]);
  const before = gems();
  // At level 10 only the first claim of level 3 pays, namely 50 gems. The repeat is already
  // claimed, and 11 and 17 are above the player's level.
  for (const level of [3, 3, 11, 17]) grow.getCurGrowRewardByID(level);
  // Moves the clock back by 40 days, which must not make the claimed level payable again.
  setTime(noon - 40 * 86_400_000);
  grow.getCurGrowRewardByID(3);
  expect([gems() - before, grow.checkGrowCanGet(), grow.checkGrowAllGet()]).toEqual([50, true, false]);
});

it('unlocks the fund once when an interrupted purchase is delivered', () => {
  // Delivers the same purchase twice. The fund must still be listed only once.
  getRewardBuyGoodsID(700001);
  getRewardBuyGoodsID(700001);
  expect([grow.record.hasBuyGrowID, grow.checkBundlesCardRed()]).toEqual([[1], true]);
});

it('is finished when all levels are paid, and continues if levels are added later', () => {
  const paid = Object.fromEntries(grow.levels.map((level) => [level, 1]));
  reach(50, { hasBuyGrowID: [1], growGetState: { 1: paid } });
  expect([grow.checkGrowAllGet(), grow.checkBundlesCardRed()]).toEqual([true, false]);
  // Removing the entry imitates a level added to the table later, since a missing state counts as
  // unclaimed.
  delete grow.record.growGetState[1]![39];
  expect([grow.checkGrowAllGet(), grow.checkBundlesCardRed(), grow.levels[grow.getGrowMinGetIndex()]]).toEqual([false, true, 39]);
});

it.each([
  ['offers the fund to players who can buy it', 4, true, {}, true],
  ['does not offer the fund to beginners', 3, true, {}, false],
  ['does not offer the fund to its owners', 9, true, { hasBuyGrowID: [1] }, false],
  ['does not offer the fund on platforms without purchases', 9, false, {}, false],
])('%s', (_who, level, isSold, record, comes) => {
  reach(level, record);
  // Stands for a platform with or without purchases.
  Global.webPurchase = isSold;
  features.grow!.checkGrowPop();
  expect(grow.growPop).toBe(comes);
});

describe('the list', () => {
  it.each([
    ['the lowest level that can be claimed', 10, [3, 5], 4],
    ['the current level if it was claimed', 10, [3, 4, 5, 6, 7, 8, 9, 10], 10],
    ['the last reached level of the fund if all of them were claimed', 17, [3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16], 16],
    ['the first level if none is reached', 2, [], 3],
  ])('starts with %s', (_what, level, paid, first) => {
    reach(level, { hasBuyGrowID: [1], growGetState: { 1: Object.fromEntries(paid.map((it) => [it, 1])) } });
    // With player level 17 and rewards claimed up to 16, the search stops at the next level, which
    // is not reached yet, and steps back one row to 16. At player level 2 it stops at row 0 and
    // cannot step back, so the list starts at 3.
    expect(grow.levels[grow.getGrowMinGetIndex()]).toBe(first);
  });

  it.each([
    [30, 28, 33, 30, 50],
    [30, 28, 33, 31, 83],
    [33, 30, 36, 31, 0],
    [33, 30, 36, 32, 16],
    [3, undefined, 4, 3, 0],
    [3, undefined, 4, 4, 100],
    [42, 39, undefined, 60, 80],
  ])('grows the stem at level %i, between %s and %s, for a player of level %i to %i percent', (level, before, next, reached, share) => {
    // For level 33 after 30, the lower half runs from 31.5 to 33, so a player of level 32 has a
    // third of 50, rounded down to 16. The last row at 42 gets 50 for its only half plus 30, which
    // makes 80.
    expect(growthOf(level, before, next, reached)).toBe(share);
  });
});
