import '../engine/node';
import { beforeEach, expect, test, vi } from 'vitest';
import { ChapterManager } from '../chapters';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { CommonManager, ItemManager } from '../items';
import { HandbookManager } from '.';
import { begin } from './fixture';

const [tools, flowers, pairs] = [2001, 2005, 2042];
const [gems, energy] = [2, 3];
const firstSuit = 1;
const secondSuit = 2;
const book = HandbookManager.ins;
const amount = (currency: number): number => CommonManager.ins.getCoinItemNumById(currency);

beforeEach(() => begin());

test('lists started series first, and counts only items that the book shows', () => {
  for (const id of [204_201, 204_202, 204_205]) ItemManager.inst.addUnlockItem(id);
  const series = book.getItemList();
  expect([series[0], series[1], new Set(series).size]).toEqual([pairs, tools, series.length]);
  expect(book.getChainUnlock(pairs)).toEqual([2, 5, 204_205]);
  expect(book.getChainUnlock(flowers)[2]).toBe(-1);
  expect(book.getChainUnlock(1)).toEqual([0, 0, -1]);
});

test('pays once for an item, and only after it was found', () => {
  const item = book.getItemsByChain(flowers)[0]!;
  const before = amount(gems);
  expect(book.claimItem(item)).toEqual([]);
  ItemManager.inst.addUnlockItem(item);
  expect([book.getChainReward(flowers), book.checkAllItemRed()]).toEqual([[item], true]);
  expect([book.claimItem(item), book.claimItem(item)]).toEqual([[[gems, 1]], []]);
  ItemManager.inst.addUnlockItem(item);
  expect([book.checkAllItemRed(), amount(gems)]).toEqual([false, before + 1]);
});

test('pays once for a character, and only after the player has met them', () => {
  const met = vi.spyOn(ChapterManager.ins, 'getChapterUnlockRole').mockReturnValue([]);
  CommonManager.ins.removeCoinItem(energy, 50);
  const before = amount(energy);
  expect([book.claimRole('john'), book.checkAllRoleRed()]).toEqual([false, false]);
  met.mockReturnValue(['john']);
  expect([book.checkAllRoleRed(), book.claimRole('john'), book.claimRole('john'), book.checkAllRoleRed()]).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(amount(energy)).toBe(before + 5);
  met.mockRestore();
});

test('pays once for a complete suit, and the first suit is complete from the start', () => {
  const looksAgain = vi.fn();
  EventManager.ins.addNotice(EventType.CHECK_HANDBOOK_SUIT_RED, looksAgain, looksAgain);
  const before = amount(gems);
  expect([book.checkSuitRed(firstSuit), book.checkSuitRed(secondSuit), book.claimSuit(secondSuit)]).toEqual([true, false, false]);
  expect([book.claimSuit(firstSuit), book.claimSuit(firstSuit), book.checkAllSuitRed()]).toEqual([true, false, false]);
  const [first, ...others] = book.getSuitArrayById(secondSuit).map(Number);
  for (const cloth of others) ItemManager.inst.addItem(cloth, 1);
  expect([book.getSuitItemUnlockProgress(secondSuit), book.claimSuit(secondSuit)]).toEqual([others.length, false]);
  ItemManager.inst.addItem(first!, 1);
  expect([book.checkMC(secondSuit), book.checkMC(secondSuit), book.claimSuit(secondSuit)]).toEqual([true, false, true]);
  expect([amount(gems), looksAgain.mock.calls.length]).toEqual([before + 10, 2]);
});
