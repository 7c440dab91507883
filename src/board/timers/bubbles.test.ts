import '../fixture';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { CommonManager, UserManager } from '../../items';
import { at, begin, draw, drawing, noon, setTime, tickAt } from '../fixture';
import { dropItem, openBubble } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const draws = vi.spyOn(Math, 'random');

beforeEach(() => {
  begin({ local_lv: { level: 5, exp: 0 } });
  UserManager.ins.record.bubbleFreeTimes = 0;
  pretend({ orders: { getOrderGoalsByItem: () => [1], getAllOrderItem: () => [] } });
  draws.mockReturnValue(0);
});
afterEach(() => {
  features.guide = undefined;
  features.orders = undefined;
});

describe('a bubble after a merge', () => {
  const bubbleAfter = (board: string): string => {
    const [source, target] = draw(board);
    dropItem(source!, target!);
    return drawing(1, 1);
  };

  it('holds the merged item, but comes neither too early nor twice with the same item', () => {
    expect(bubbleAfter('200201 200201')).toBe('200202.bubble');
    expect(bubbleAfter('200201 200201')).toBe('-');
    setTime(noon + 40_000);
    expect(bubbleAfter('200201 200201 200202.bubble')).toBe('-');
    expect(bubbleAfter('200201 200201')).toBe('200202.bubble');
  });

  it.each([
    ['holds a special item now and then', 6, 0.9, '109801.bubble'],
    ['holds the merged item below the player level for special items', 2, 0.9, '200202.bubble'],
    ['never comes below player level 2', 1, 0, '-'],
  ])('%s', (_what, level, chance, bubble) => {
    begin({ local_lv: { level, exp: 0 } });
    draws.mockReturnValueOnce(0).mockReturnValueOnce(0).mockReturnValue(chance);
    expect(bubbleAfter('200201 200201')).toBe(bubble);
  });

  it('first holds the item that the tutorial explains, if there is a tutorial', () => {
    pretend({ guide: { checkGuide: () => {}, updateComposeWeakGuide: () => {} } });
    expect(bubbleAfter('200201 200201')).toBe('-');
    expect(bubbleAfter('200301 200301')).toBe('200302.bubble');
    tickAt(600);
    expect(at(0, 0)).toMatchObject({ itemID: 200302, lockType: 2, pause: true });
    expect(bubbleAfter('200201 200201')).toBe('200202.bubble');
  });
});

it('turns a bubble into gold after a minute, unless a video plays for it', () => {
  const [bubble, watched] = draw('200301.bubble 200302.bubble');
  managers.timers.m_inBubbleVideo = watched;
  tickAt(60);
  expect(drawing(1, 2)).toBe('200301.bubble 200302.bubble');
  tickAt(61);
  expect(drawing(1, 2)).toBe('100202 200302.bubble');
  managers.timers.continueBubbleCdAfterVideo(watched!, 20_000);
  managers.timers.m_inBubbleVideo = undefined;
  tickAt(80);
  expect(drawing(1, 2)).toBe('100202 200302.bubble');
  expect(bubble!.bubbleExtraData).toBeUndefined();
});

it('frees the item in a bubble for gems, with a full store', () => {
  const [bubble] = draw('200104.bubble');
  expect([openBubble(bubble!), bubble!.lockType]).toEqual([false, 2]);
  CommonManager.ins.addCoinItem(2, 100);
  const price = managers.compose.getBean(bubble!)!.bubble!;
  expect([openBubble(bubble!), CommonManager.ins.diamond]).toEqual([true, 100 - price]);
  expect(bubble).toMatchObject({ lockType: 1, recoverExtraData: { capacity: 8 } });
  expect(openBubble(bubble!)).toBe(false);
});
