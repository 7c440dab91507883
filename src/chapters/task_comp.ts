import { UI_TaskComp, UI_TaskShowTaskComp } from '@views/Task';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { ChapterManager } from './chapter_manager';
import { goToTask } from './home_scenes';
import { showTaskPicture } from './task_picture';

const mostWithoutScrolling = 3;
const scrollingHeight = 402;

/** Lists the open tasks, in the order in which they opened. */
export class TaskShowTaskComp extends UI_TaskShowTaskComp {
  private readonly _itemHeight = 150;
  private readonly _itemInterval = 18;
  private _openTask: readonly number[] = [];

  override init(): void {
    this.m_list_task.itemRenderer = (index: number, row: TaskComp) => {
      const task = ChapterManager.ins.getNowChapterTaskById(this._openTask[index]!);
      if (task) row.setData(task);
    };
  }

  override setData(): void {
    EventManager.ins.addNotice(EventType.UPDATE_CHAPTER_TASK, this, this.updateList);
    this.updateList();
  }

  override clearData(): void {
    EventManager.ins.removeNotice(EventType.UPDATE_CHAPTER_TASK, this, this.updateList);
  }

  private updateList(): void {
    this._openTask = [...ChapterManager.ins.record.taskOpenIdArr];
    const count = this._openTask.length;
    const scrolls = count > mostWithoutScrolling;
    const height = scrolls ? scrollingHeight : Math.max(count * (this._itemHeight + this._itemInterval) - this._itemInterval, 0);
    if (this.m_list_task.scroller) this.m_list_task.scroller.enabled = scrolls;
    this.m_list_task.height = height;
    this.m_list_task.numItems = count;
    this.height = height;
  }
}

/** Row of an open task. Its button leads to the task's marker, or to the board if the player has too few stars. */
export class TaskComp extends UI_TaskComp {
  private task!: ChapterTaskRow;

  override init(): void {
    this.m_btn_buy.on('click', this, this.onBuy);
    this.m_btn_go.on('click', this, this.onGo);
  }

  override setData(task: ChapterTaskRow): void {
    this.task = task;
    showTaskPicture(this.m_comp_item, task);
    showLanguage(this.m_ctrl_lang);
    this.m_lang_taskName.text = LangManager.ins.getConfigById(task.name);
    this.m_label_cost.text = `x${task.cost}`;
    this.m_btn_buy.title = LangManager.ins.getTextById('lang_go');
    this.m_btn_go.title = LangManager.ins.getTextById('lang_goGetIt');
    this.m_ctrl_enough.selectedIndex = ChapterManager.ins.canPay(task) ? 0 : 1;
  }

  private onBuy(): void {
    PanelManager.ins.closePanel('TaskPanel');
    goToTask(this.task);
  }

  private onGo(): void {
    PanelManager.ins.closePanel('TaskPanel');
    features.handbook?.putAway();
    if (!PanelManager.ins.isShowing('ComposePanel')) PanelManager.ins.openPanel('stage', 'ComposePanel');
  }
}
