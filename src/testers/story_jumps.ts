import { ChapterManager, type TaskAction } from '../chapters';
import { playAtHome } from '../chapters/home_scenes';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { timers } from '../engine/clock';
import { TipsManager } from '../ui/tips_manager';

/** Milliseconds between two steps of a play-back. */
const pause = 500;

/** Starts a chapter without finished tasks, and opens this task. Returns whether the chapter exists. */
export function jumpToTask(chapter: number, task: number): boolean {
  const { ins } = ChapterManager;
  if (!ins.getAllChapterTaskById(chapter)) {
    TipsManager.ins.showBuoyancyTips('lang_tips4');
    return false;
  }
  ins.updateChapter(chapter);
  ins.record.taskOpenIdArr = [task];
  tell();
  return true;
}

/** Finishes all tasks of the chapter, so that only its reward is left. */
export function finishChapter(): void {
  const { record, tasksCfg } = ChapterManager.ins;
  Object.assign(record, {
    chapterTaskIdArr: tasksCfg.map(({ id }) => id),
    taskOpenIdArr: [],
    newChapterOpen: false,
    hasGetNowChapterReward: false,
  });
  tell();
}

function tell(): void {
  ChapterManager.ins.updateCanTriggerIdArr();
  for (const event of [EventType.CHANGE_CHAPTER_PRO, EventType.UPDATE_TASK_TYPE, EventType.UPDATE_CHAPTER_TASK, EventType.TASK_UPDATE])
    EventManager.ins.emit(event);
}

/** Starts a chapter and plays all its scenes one after another. At the end, only the reward of the chapter is left. */
export async function playScenes(chapter: number): Promise<void> {
  if (!jumpToTask(chapter, 1)) return;
  const { chapterCfg, tasksCfg } = ChapterManager.ins;
  const see = async (story: number | undefined, task?: ChapterTaskRow): Promise<void> => {
    if (!story) return;
    await play({ type: 2, id1: chapter, id2: story }, task);
    ChapterManager.ins.recordMainScpritFinish(chapter, story);
  };
  await see(chapterCfg.startstory);
  for (const task of tasksCfg) await see(task.story, task);
  await see(chapterCfg.endstory);
  finishChapter();
  TipsManager.ins.showBuoyancyTips('自动剧情结束');
}

/** Starts a chapter and plays the furniture changes of all its tasks one after another. */
export async function playFurniture(chapter: number): Promise<void> {
  if (!jumpToTask(chapter, 1)) return;
  for (const task of ChapterManager.ins.tasksCfg) {
    if (task.decorate) await play({ type: 1, id1: task.decorate, id2: task.decoratetype === 2 ? 2 : 0 }, task);
  }
  TipsManager.ins.showBuoyancyTips('自动装修结束');
}

/** Plays an action, then finishes its task. Resolves after a short pause. */
async function play(action: TaskAction, task?: ChapterTaskRow): Promise<void> {
  const { ins } = ChapterManager;
  await new Promise<void>((seen) => playAtHome([action], seen));
  if (task) ins.record.chapterTaskIdArr.push(task.id);
  for (const role of task?.addrole ?? []) ins.addChapterRole(role);
  for (const role of task?.deleterole ?? []) ins.delChapterRole(role);
  await new Promise<void>((resolve) => timers.once(pause, {}, resolve));
}
