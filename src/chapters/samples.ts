import { LangManager } from '../core/lang_manager';
import type { Sample } from '../inspect/samples';
import { ChapterManager } from './chapter_manager';

const handbookButton = 2;

export const samples: Readonly<Record<string, Sample>> = {
  TaskDetailsPanel: { data: () => [ChapterManager.ins.getNowChapterTaskById(1)] },
  CommonFuncOpenPanel: { data: () => ['ui://Common/handbook', LangManager.ins.getTextById('lang_collect'), null, handbookButton] },
};
