import '../../engine/node';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { EnumItemId } from '../../core/enums';
import { Global } from '../../core/global';
import { loader } from '../../engine/loader';
import { CommonManager, LevelManager } from '../../items';
import { begin, play } from '../../items/fixture';
import '../../store';
import { settle, touch } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { PiggyBankManager } from './index';
import type { PiggyBankPanel } from './piggy_bank_panel';
import type { PiggyTipsPanel } from './piggy_tips_panel';

vi.spyOn(console, 'log').mockImplementation(() => {});
const { Star } = EnumItemId;
const { ins: panels } = PanelManager;
const stars = (): number => CommonManager.ins.getCoinItemNumById(Star);
await loader.load(subResUrls);
const piggy = PiggyBankManager.inst;
const hours = 3600;
/** Chapter 3 has begun and its first task is done. */
const unlocked = { mainChapterID: 3, chapterTaskIdArr: [1], taskOpenIdArr: [2] };

async function reach(level: number, record: object = {}): Promise<void> {
  begin({ local_lv: { level, exp: 0 }, local_chapter: unlocked, local_piggy: record });
  await settle();
}
const serve = (...orders: readonly number[]): void => {
  for (const paid of orders) piggy.recordPoint(Star, paid);
};

beforeAll(async () => {
  await registerPanels();
  await panels.getPanelInfoById('PiggyBankPanel')!.pkg.load();
}, 60_000);

beforeEach(() => {
  Global.webPurchase = true;
  for (const { id } of panels.getShowing()) panels.closePanel(id, false);
});

describe('the current bottle', () => {
  it.each([
    ['does not exist before the task that unlocks it', 30, { mainChapterID: 2, chapterTaskIdArr: [], taskOpenIdArr: [1] }, -1],
    ['is the best one for the level', 20, unlocked, 3],
    ['is the first one at a low level', 9, unlocked, 1],
  ])('%s', async (_what, level, chapter, id) => {
    begin({ local_lv: { level, exp: 0 }, local_chapter: chapter });
    await settle();
    expect([piggy.record.nowEvent, piggy.inEvent()]).toEqual([id, id > 0]);
  });

  it('is followed by the next one after a purchase at any level, until the last one is bought', async () => {
    await reach(45, { nowEvent: 4 });
    const before = stars();
    expect([await piggy.buyPiggy(), stars() - before, piggy.record.nowEvent]).toEqual([true, 114, 5]);
    await piggy.buyPiggy();
    expect([stars() - before, piggy.record.completeEvent, piggy.inEvent()]).toEqual([260, 5, false]);
  });

  it('is followed by the next one only from its level on, if the player gave it up', async () => {
    await reach(17, { nowEvent: 2, nowPoint: 60, deadline: 1 });
    piggy.onTimeout1();
    expect([piggy.inEvent(), piggy.record.nowPoint]).toEqual([false, 0]);
    LevelManager.ins.record.level = 20;
    piggy.triggerEventByLvl();
    expect([piggy.record.nowEvent, piggy.inTime()]).toEqual([3, false]);
  });
});

describe('an order', () => {
  it('adds a third of its stars to the bottle, up to the capacity', async () => {
    await reach(9);
    serve(3, 28, 4);
    expect(piggy.getProgress()).toBe('12/18');
    serve(9, 4);
    expect([piggy.getProgress(), piggy.inTime()]).toEqual(['17/18', false]);
    serve(4, 28);
    expect([piggy.getProgress(), piggy.getTimeStr(), piggy.checkRed()]).toEqual(['18/18', '03h00m', true]);
  });

  it('adds no stars on platforms without purchases', async () => {
    await reach(9);
    Global.webPurchase = false;
    serve(28);
    expect(piggy.record.nowPoint).toBe(0);
  });
});

it('buys a bottle only once for two taps', async () => {
  await reach(9, { nowEvent: 1, nowPoint: 12 });
  const before = stars();
  expect(await Promise.all([piggy.buyPiggy(), piggy.buyPiggy()])).toEqual([true, false]);
  expect([stars() - before, piggy.record.nowEvent, piggy.record.nowPoint]).toEqual([18, 2, 0]);
});

describe('a full bottle', () => {
  it('opens its panel in a quiet moment, and expires after three hours unless the panel is open', async () => {
    await reach(20, { nowEvent: 1, nowPoint: 17 });
    panels.openPanel('top', 'PiggyTipsPanel');
    await settle();
    serve(3);
    play(1);
    expect(panels.isShowing('PiggyBankPanel')).toBe(false);
    panels.closePanel('PiggyTipsPanel');
    play(1);
    expect(panels.isShowing('PiggyBankPanel')).toBe(true);
    play(3 * hours);
    expect([piggy.record.nowEvent, piggy.checkTimeout()]).toEqual([1, true]);
    panels.closePanel('PiggyBankPanel');

    await reach(20, { nowEvent: 1, nowPoint: 17 });
    serve(3);
    play(1);
    panels.closePanel('PiggyBankPanel');
    play(3 * hours);
    expect([piggy.record.nowEvent, piggy.record.completeEvent]).toEqual([2, 1]);
  });

  it('is given up after its time limit only if the player confirms', async () => {
    await reach(9, { nowEvent: 1, nowPoint: 18, deadline: 1 });
    const closed = vi.fn();
    piggy.openPiggyPanel(closed);
    await settle(1000);
    const panel = panels.getPanelById<PiggyBankPanel>('PiggyBankPanel')!;
    for (const answer of ['m_btn_cancel', 'm_btn_confirm'] as const) {
      touch(panel.m_btn_close);
      await settle(1000);
      expect([piggy.record.nowEvent, closed.mock.calls.length]).toEqual([1, 0]);
      touch(panels.getPanelById<PiggyTipsPanel>('PiggyTipsPanel')![answer]);
      await settle(1000);
    }
    expect([piggy.record.nowEvent, piggy.record.completeEvent, closed.mock.calls.length]).toEqual([-1, 1, 1]);
  });
});
