import { ChapterConfig, type ChapterTaskRow } from '../core/tables/chapter_config';
import type { ChapterRecord } from './chapter_record';

export const startTasks = (tasks: readonly ChapterTaskRow[]): number[] => tasks.filter((task) => task.isstart).map((task) => task.id);

/** Fills what a stored progress lacks, and keeps of it what the chapters of today know. */
export function makeWhole(record: ChapterRecord): void {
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

/** The player was further than these chapters go: they are all done. */
function finish(record: ChapterRecord): void {
  record.chapterTaskIdArr = ChapterConfig.ins.getAllChapterTaskById(record.mainChapterID)!.map((task) => task.id);
  record.newChapterOpen = true;
  record.hasGetNowChapterReward = true;
}

/** Each known task once. */
function known(ids: unknown, tasks: readonly ChapterTaskRow[]): number[] {
  if (!Array.isArray(ids)) return [];
  return [...new Set(ids.map(Number))].filter((id) => tasks.some((task) => task.id === id));
}
