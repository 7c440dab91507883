import { pretend } from '../core/features_fixture';
import { begin } from '../items/fixture';
import './index';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { ChapterConfig } from '../core/tables/chapter_config';
import { TempData } from '../core/temp_data';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { CommonManager, ItemManager, LevelManager } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { ChapterManager } from './chapter_manager';
import type { TaskDetailsPanel } from './task_details_panel';

await loader.load(subResUrls);
const chapters = ChapterManager.ins;
const { record } = chapters;
const idsOf = (chapter: number) => ChapterConfig.ins.getAllChapterTaskById(chapter)!.map((task) => task.id);
const allBut = (...ids: number[]) => idsOf(1).filter((id) => !ids.includes(id));
const stars = () => CommonManager.ins.getCoinItemNumById(5);
const price = (task: number) => ChapterConfig.ins.getChapterTaskById(1, task)!.cost;
const have = (amount: number) => {
  if (stars()) ItemManager.inst.removeItem(5, stars());
  if (amount) ItemManager.inst.addItem(5, amount);
};
/** Pays for a task. The flight of the star ends immediately. */
const buy = (task: number) => {
  const pay = (_cost: number, done: () => void) => done();
  EventManager.ins.addNotice(EventType.MAIN_TASK_STAR_FLY, buy, pay);
  chapters.triggerTask(task);
  EventManager.ins.removeNotice(EventType.MAIN_TASK_STAR_FLY, buy, pay);
};
/** Runs frames, and lets promises resolve between them. */
const play = async (milliseconds: number) => {
  for (let time = 0; time < milliseconds; time += 50) {
    clock.run(50);
    await new Promise(setImmediate);
  }
};

beforeAll(async () => {
  await registerPanels();
  expect(await PanelManager.ins.getPanelInfoById('TaskPanel')!.pkg.load()).toBe(true);
});
/** Replaces the main screen by one on which all scenes end immediately. */
const homeTells = () => {
  const { openPanel } = PanelManager.prototype;
  vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(function (this: PanelManager, layer, panel, opening, ...rest) {
    if (panel === 'MenuPanel') (opening?.panelData?.[1] as (() => void) | undefined)?.();
    else openPanel.call(this, layer, panel, opening, ...rest);
  });
};
beforeEach(() => {
  begin();
  homeTells();
});
afterEach(() => void vi.restoreAllMocks());

describe('a task', () => {
  it('takes its stars, pays its rewards and opens the next', () => {
    expect(record.taskOpenIdArr).toEqual([1]);
    have(price(1) + 4);
    expect(chapters.canTriggerIdArr).toEqual([1]);
    buy(1);
    expect([stars(), LevelManager.ins.exp, record.chapterTaskIdArr, record.taskOpenIdArr]).toEqual([4, 10, [1], [2]]);
    expect(chapters.getChapterRole()).toEqual(['eileen', 'john']);
  });

  it("can't be bought with too few stars, nor twice", () => {
    have(price(1) - 1);
    buy(1);
    expect([stars(), record.chapterTaskIdArr]).toEqual([price(1) - 1, []]);
    have(price(1) * 3);
    buy(1);
    buy(1);
    expect([stars(), record.chapterTaskIdArr]).toEqual([price(1) * 2, [1]]);
  });

  it('stays open if its stars are gone when its scene ends', () => {
    const opened = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
    have(price(1));
    buy(1);
    const [, endScene] = opened.mock.calls.find(([, panel]) => panel === 'MenuPanel')![2]!.panelData as [unknown, () => void];
    have(0);
    endScene();
    expect([record.chapterTaskIdArr, record.taskOpenIdArr, LevelManager.ins.exp]).toEqual([[], [1], 0]);
    have(price(1));
    endScene();
    endScene();
    expect([record.chapterTaskIdArr, stars()]).toEqual([[1], 0]);
  });

  it.each([10, 11])('opens when all tasks that it needs are done, the last one being task %i', (last) => {
    begin({ local_chapter: { mainChapterID: 1, chapterTaskIdArr: allBut(10, 11, 12, 13, 14, 15, 16), taskOpenIdArr: [10, 11] } });
    have(100);
    buy(21 - last);
    expect(record.taskOpenIdArr).toEqual([last]);
    buy(last);
    expect([record.taskOpenIdArr, chapters.isClothOpen()]).toEqual([[12], false]);
    buy(12);
    expect(chapters.isClothOpen()).toBe(true);
  });
});

describe('a stored progress', () => {
  it.each([
    ['opens all remaining tasks if none is open', { chapterTaskIdArr: allBut(5, 9), taskOpenIdArr: [] }, allBut(5, 9), [5, 9]],
    ['drops unknown and repeated tasks', { chapterTaskIdArr: [1, '2', 77, 2], taskOpenIdArr: [2, 88, 3] }, [1, 2], [3]],
    ['replaces invalid lists', { chapterTaskIdArr: { 0: 1 }, taskOpenIdArr: ['?'] }, [], idsOf(1)],
  ])('%s', (_name, stored, done, open) => {
    begin({ local_chapter: { mainChapterID: 1, ...stored } });
    expect([record.chapterTaskIdArr, record.taskOpenIdArr]).toEqual([done, open]);
  });

  it("counts as completed if its chapter doesn't exist", () => {
    begin({ local_chapter: { mainChapterID: 99, chapterTaskIdArr: [1], taskOpenIdArr: [2] } });
    expect([record.mainChapterID, chapters.checkTaskType()]).toEqual([ChapterConfig.ins.maxChpater, 2]);
  });
});

it('checks by their keys whether tasks are done', () => {
  begin({ local_chapter: { mainChapterID: 2, chapterTaskIdArr: [1], taskOpenIdArr: [2] } });
  const done = ['1_16', '1_99', '2_1', '2_2', '2_99', '3_1', '1', '', 'x_y'].filter((key) => chapters.checkChpaterTaskHasFinishByStr(key));
  expect(done).toEqual(['1_16', '1_99', '2_1']);
});

describe('a chapter', () => {
  const screens = () => PanelManager.ins.getShowing().map(({ id }) => id);
  const tap = (panel: 'ChapterRewardPanel') => PanelManager.ins.getPanelById(panel)!.fire('click');

  it('pays its reward once, and then opens the next chapter', async () => {
    begin({ local_chapter: { mainChapterID: 1, chapterTaskIdArr: idsOf(1), taskOpenIdArr: [] } });
    chapters.getChapterReward();
    chapters.getChapterReward();
    expect([chapters.checkTaskType(), chapters.getChpaterTaskHasFinish(1, 99)]).toEqual([1, true]);
    expect(ItemManager.inst.hasItemByID(804003)).toBe(true);
    await play(300);
    tap('ChapterRewardPanel');
    await play(2000);
    expect(screens()).toContain('ChapterRewardPanel');
    tap('ChapterRewardPanel');
    await play(2500);
    expect(screens()).not.toContain('ChapterRewardPanel');

    void chapters.openNewChapter();
    await play(4000);
    expect([record.mainChapterID, record.chapterTaskIdArr, record.taskOpenIdArr, chapters.checkTaskType()]).toEqual([2, [], [1], 0]);
  });
});

it('shows each offer once, one after the other', () => {
  const told: string[] = [];
  const later: (() => void)[] = [];
  vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation((_layer, panel, opening) => {
    told.push(panel);
    later.push(opening!.onCloseHandler!);
  });
  const offer = (closed: () => void) => {
    told.push('offer');
    later.push(closed);
  };
  pretend({ grow: { growPop: true }, newGifts: { popGoodsID: 7, popNewGiftUIByGoodsID: offer } });
  chapters.checkBpassAndGiftPop(() => told.push('done'));
  while (later.length) later.shift()!();
  expect(told).toEqual(['GrowMainPanel', 'offer', 'done']);
  pretend({ grow: undefined, newGifts: undefined });
});

describe('the screen of a task', () => {
  afterAll(() => PanelManager.ins.closePanel('TaskDetailsPanel'));

  it('sells the task once if the button is tapped several times', async () => {
    have(price(1) * 2);
    PanelManager.ins.openPanel('top', 'TaskDetailsPanel', { panelData: [chapters.getNowChapterTaskById(1)] });
    await play(500);
    const details = PanelManager.ins.getPanelById<TaskDetailsPanel>('TaskDetailsPanel')!;
    for (let taps = 0; taps < 3; taps++) details.m_comp_node.m_btn_finish.fire('click');
    expect(details.touchable).toBe(false);
    await play(3000);
    expect([stars(), record.chapterTaskIdArr, PanelManager.ins.isShowing('TaskDetailsPanel')]).toEqual([price(1), [1], false]);
    expect(TempData.ins.commonRewardCloseHandler).toBeDefined();
  });
});
