import { ChapterConfig, type ChapterTaskRow } from '../core/tables/chapter_config';
import type { ChapterRecord } from './chapter_record';

export const startTasks = (tasks: readonly ChapterTaskRow[]): number[] => tasks.filter((task) => task.isstart).map((task) => task.id);

/** Fills the missing fields of a saved progress, and removes chapters and tasks that don't exist. */
export function fillMissingFields(record: ChapterRecord): void {
  const last = ChapterConfig.ins.maxChpater;
  const isNew = record.mainChapterID === undefined;
  const chapter = Math.trunc(Number(record.mainChapterID)) || 1;
  record.mainChapterID = Math.min(Math.max(chapter, 1), last);
  if (chapter > last) finish(record);

  const tasks = ChapterConfig.ins.getAllChapterTaskById(record.mainChapterID)!;
  const done = known(record.chapterTaskIdArr, tasks);
  const open = isNew ? startTasks(tasks) : known(record.taskOpenIdArr, tasks);
  record.chapterTaskIdArr = done;
  record.taskOpenIdArr = open.filter((id) => !done.includes(id));
}

/** Marks the last chapter as completed, because the save is from a later chapter. */
function finish(record: ChapterRecord): void {
  record.chapterTaskIdArr = ChapterConfig.ins.getAllChapterTaskById(record.mainChapterID)!.map((task) => task.id);
  record.newChapterOpen = true;
  record.hasGetNowChapterReward = true;
}

/** Returns the ids of existing tasks, without duplicates. */
function known(ids: unknown, tasks: readonly ChapterTaskRow[]): number[] {
  if (!Array.isArray(ids)) return [];
  return [...new Set(ids.map(Number))].filter((id) => tasks.some((task) => task.id === id));
}
