import { ChapterManager, type TaskAction } from '../chapters';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';

/** Goes to a task: all before it is done, and it alone is open. */
export function jumpToTask(chapter: number, task: number): void {
  const tasks = ChapterManager.ins.getAllChapterTaskById(chapter);
  if (!tasks) TipsManager.ins.showBuoyancyTips('lang_tips4');
  else
    enter(
      chapter,
      tasks.filter(({ id }) => id < task).map(({ id }) => id),
      [task],
    );
}

/** Only the reward of the chapter is left. */
export function finishChapter(): void {
  const { record, tasksCfg } = ChapterManager.ins;
  enter(
    record.mainChapterID,
    tasksCfg.map(({ id }) => id),
    [],
  );
}

function enter(chapter: number, done: number[], open: number[]): void {
  const { ins } = ChapterManager;
  Object.assign(ins.record, {
    mainChapterID: chapter,
    chapterTaskIdArr: done,
    taskOpenIdArr: open,
    newChapterOpen: false,
    hasGetNowChapterReward: false,
  });
  if (!ins.checkMainScpirtFinish('1_1')) ins.record.hasFinishMainScrpiteID.push('1_1');
  ins.init();
  for (const event of [EventType.CHANGE_CHAPTER_PRO, EventType.TASK_UPDATE, EventType.UPDATE_TASK_TYPE]) EventManager.ins.emit(event);
}

/** All scenes of a chapter, or all its furniture, one after the other. */
export function playChapter(chapter: number, what: 'scenes' | 'furniture'): void {
  const actions = (ChapterManager.ins.getAllChapterTaskById(chapter) ?? []).flatMap(({ story, decorate }): TaskAction[] => {
    if (what === 'scenes') return story ? [{ type: 2, id1: chapter, id2: story }] : [];
    return decorate ? [{ type: 1, id1: decorate, id2: 2 }] : [];
  });
  if (actions.length) PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [actions] });
}
