import type { Sample } from '../inspect/samples';
import { ChapterManager } from './chapter_manager';

export const samples: Readonly<Record<string, Sample>> = {
  TaskPanel: { data: () => [false] },
  TaskDetailsPanel: { data: () => [ChapterManager.ins.getNowChapterTaskById(1)] },
  CommonFuncOpenPanel: { data: () => ['ui://Common/handbook', 'Collection', null, 2] },
};
