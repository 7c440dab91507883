import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { ComposeManager } from '../board';
import { ChapterManager } from '../chapters';
import { subResUrls } from '../core/config_base';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { LevelManager } from '../items';
import { begin } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { GuideManager } from '.';

for (const level of ['log', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const opened = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
const runs = (): unknown => {
  const call = opened.mock.calls.findLast(([, panel]) => panel === 'GuidePanel');
  const [steps, setting] = (call?.[2]?.panelData ?? []) as [{ id: number }[], number];
  return call && [setting, steps[0]!.id, steps.at(-1)!.id];
};

/** Starts the game with these records. */
function start(records: Record<string, object> = {}): GuideManager {
  begin(records);
  const { ins } = GuideManager;
  clock.run(50);
  Object.assign(ins, { IsInGuide: false, curGuideSettingId: undefined });
  opened.mockClear();
  return ins;
}

const played = { hasFinishMainScrpiteID: ['1_1'] };

beforeEach(() => void start());

it('plays the opening scene for a new player, and then starts the lesson about the first task', () => {
  const guide = start();
  const story = vi.spyOn(ChapterManager.ins, 'playFirstStory').mockImplementation((done) => done?.());
  expect(guide.checkContinueGuide()).toBe(-1);
  guide.checkGuide('gameTimes');
  expect([story.mock.calls.length, runs(), guide.IsInGuide]).toEqual([1, [2, 6, 20], true]);
  story.mockRestore();
});

it('skips the lessons for players who have played before there were any', () => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 0 } });
  guide.checkGuide('gameTimes');
  expect([runs(), guide.guideIsComplete(2), guide.guideIsComplete(10), guide.record.curVersion]).toEqual([undefined, true, false, 1]);
});

it.each([
  [2, 5, [2, 6, 20]],
  [2, 12, [2, 12, 20]],
  [3, 21, [3, 21, 41]],
])('continues lesson %i at step %i', (curSettingId, curStepId, expected) => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 1, curSettingId, curStepId } });
  expect(guide.checkContinueGuide()).toBe(curSettingId);
  for (const [, , opening] of [...opened.mock.calls]) opening?.onOpenHandler?.();
  expect(runs()).toEqual(expected);
});

it('discards a saved step beyond the end of its lesson, and starts the lesson later', () => {
  const guide = start({ local_chapter: played, local_lv: { level: 3 }, local_guide: { curVersion: 1, curSettingId: 22, curStepId: 101 } });
  guide.checkContinueGuide();
  expect([runs(), guide.IsInGuide, guide.record.curSettingId, guide.guideIsComplete(22)]).toEqual([undefined, false, undefined, false]);
  guide.checkGuide('LvUp');
  expect(runs()).toEqual([22, 97, 100]);
});

it.each([
  ['starts the missed lesson about a task', { local_chapter: { ...played, mainChapterID: 1, chapterTaskIdArr: [1, 2] } }, [15, 42, 42]],
  ['starts the missed lesson about a level', { local_chapter: played, local_lv: { level: 3 } }, [22, 97, 100]],
  ['starts no lesson if none was missed', { local_chapter: { ...played, mainChapterID: 1, chapterTaskIdArr: [1, 2, 3] } }, undefined],
])('after a restart, %s', (_what, records, expected) => {
  const guide = start({ ...records, local_guide: { curVersion: 1, guideComplete: [2, 3] } });
  guide.checkGuide('gameTimes');
  expect(runs()).toEqual(expected);
});

it("unblocks the game if a lesson doesn't load, and keeps the lesson for the next start", () => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 1 } });
  guide.checkGuide('mainScript', '1_2');
  expect(guide.IsInGuide).toBe(true);
  clock.run(21_000);
  expect([guide.IsInGuide, guide.guideIsComplete(15), guide.record.curSettingId]).toEqual([false, false, 15]);
  // The network returns before the next start.
  opened.mock.lastCall?.[2]?.onOpenHandler?.();
  expect(guide.IsInGuide).toBe(true);
});

it('runs one lesson at a time, and keeps the first ones open until a chapter completes them', () => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 1 }, local_lv: { level: 3 } });
  expect(LevelManager.ins.level).toBe(3);
  guide.checkGuide('mainScript', '1_1');
  guide.checkGuide('LvUp');
  expect(runs()).toEqual([3, 21, 41]);
  guide.endSteps(3);
  expect([guide.IsInGuide, guide.curGuideSettingId, guide.guideIsComplete(3)]).toEqual([false, 3, false]);
  guide.completeCurGuide();
  guide.checkGuide('LvUp');
  expect([guide.guideIsComplete(3), runs()]).toEqual([true, [22, 97, 100]]);
  guide.endSteps(22);
  expect([guide.guideIsComplete(22), guide.record.curSettingId, guide.IsInGuide]).toEqual([true, undefined, false]);
});

it('restarts paused timers on the board if no lesson starts, and after the lesson', () => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 1 } });
  const [cell] = ComposeManager.inst.gridData!.flat();
  const pause = (): boolean | undefined => {
    clock.run(50);
    return cell!.pause;
  };
  cell!.pause = true;
  guide.checkGuide('mainScript', '1_1');
  guide.checkGuide('FirstBox');
  expect(pause()).toBe(false);
  guide.completeCurGuide();
  cell!.pause = true;
  guide.checkGuide('FirstBox');
  expect([runs(), pause()]).toEqual([[7, 56, 59], true]);
  guide.endSteps(7);
  expect(pause()).toBe(false);
});

it('shows no hints if the player has switched them off', () => {
  const guide = start({ local_chapter: played, local_guide: { curVersion: 1 } });
  guide.checkGuide('TaskBtnRed');
  expect(guide.checkWeakGuideDoing(11)).toBe(true);
  guide.completeWeakGuide(11, false);
  guide.changeWeakGuideOpen();
  guide.checkGuide('TaskBtnRed');
  expect([guide.checkWeakGuideDoing(11), guide.guideIsComplete(11)]).toEqual([false, false]);
});
