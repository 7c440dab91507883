import type { UI_TaskIconComp } from '@views/Task';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { ChapterManager } from './chapter_manager';

const mending = 'ui://TASK/mending';

/** Shows the picture of a task, or the furniture that the task brings. */
export function showTaskPicture({ m_loader_item: holder }: UI_TaskIconComp, task: ChapterTaskRow): void {
  const icon = ChapterManager.ins.getCurChapterTaskIcon(task.id);
  holder.setPivot(0.5, 0.5);
  holder.setScale(task.picture ? 0.8 : 1);
  void holder.setUrl(icon.then(([url]) => url || mending));
}
