import { UI_MapTaskPopPanel } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { CommonManager } from '../../items';
import { PanelManager } from '../../ui/panel_manager';

/** Marks an open task on the map, or the place where the chapter starts or ends. A tap opens the task or the task screen. */
export class MapTaskPopPanel extends UI_MapTaskPopPanel {
  private chapter = 0;
  private task = 0;
  private cost = '';

  get taskId(): number {
    return this.task;
  }

  override init(): void {
    this.on('click', this, this.onTask);
    EventManager.ins.addNotice(EventType.UPDATE_MENU_TASK_POP_RED, this, this.updateRed);
    EventManager.ins.addNotice(EventType.GUIDE_STATE_CHANGE, this, this.updateGuideHandPlay);
    EventManager.ins.addNotice(EventType.HIDE_ALL_UI, this, this.hideUI);
  }

  /** Shows an open task with its price in stars. With `task` 0, the marker stands for the chapter. */
  override setData(chapter: number, task: number, cost: string): void {
    Object.assign(this, { chapter, task, cost });
    const isTask = ChapterManager.ins.checkTaskType() === 0;
    this.m_ctrl_type.selectedIndex = isTask ? (cost ? 0 : 2) : 1;
    if (isTask && cost) this.m_loader_icon.setScale(1.6);
    if (isTask) this.m_lab_num.text = cost && `X${cost}`;
    this.updateRed();
  }

  resetData(): void {
    Object.assign(this, { chapter: 0, task: 0, cost: '' });
  }

  /** Shows the red dot if the player has enough stars for the task. */
  updateRed(): void {
    if (!this.chapter || !this.task) return;
    const { ins: chapters } = ChapterManager;
    const isOpen = chapters.checkTaskType() === 0 && chapters.record.taskOpenIdArr.length > 0;
    this.m_comp_red.visible = !isOpen || this.canPay();
  }

  canPay(): boolean {
    return CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Star, Number(this.cost));
  }

  onTask(): void {
    const { guide } = features;
    SoundManager.ins.playSound('click');
    if (guide?.MenuWeakGuideTask) {
      guide.MenuWeakGuideTask = 0;
      EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
    }
    this.stopGuideHandPlay();
    const { ins: chapters } = ChapterManager;
    const task = chapters.record.taskOpenIdArr.length ? chapters.getNowChapterTaskById(this.task) : undefined;
    if (task) PanelManager.ins.openPanel('top', 'TaskDetailsPanel', { panelData: [task] });
    else chapters.openChpaterTaskPanel();
  }

  /** Shows a hand that points at the marker, if the player has hints switched on. */
  startGuideHandPlay(): void {
    if (!features.guide?.checkWeakGuideOpen()) return;
    const { m_comp_hand: hand } = this;
    hand.visible = true;
    hand.m_ctrl_type.selectedIndex = 0;
    if (!hand.m_t10.playing) hand.m_t10.play(-1);
  }

  stopGuideHandPlay(): void {
    this.m_comp_hand.visible = false;
    this.m_comp_hand.m_t10.stop();
  }

  updateGuideHandPlay(): void {
    if (!features.guide?.checkWeakGuideOpen()) this.stopGuideHandPlay();
  }

  hideUI(hidden: boolean): void {
    this.visible = !hidden;
  }
}
