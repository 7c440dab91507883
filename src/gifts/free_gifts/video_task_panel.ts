/*
 * Shows the day's video tasks as a list, and above it a progress bar with three rewards. `init`
 * ties the rewards to their aims once, and `update` then refreshes the states, the counter and the
 * rows from the manager. It runs on opening and on each `UPDATE_VIDEO_TASK_UI` notice, so the
 * panel keeps no counts of its own.
 */
import { UI_VideoTaskPanel } from '@views/DailyAndWeekTask';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { FreeGiftManager } from './free_gift_manager';
import type { VideoTaskComp } from './video_task_comp';

/** Panel of the video tasks, with the rewards for all videos of the day. */
export class VideoTaskPanel extends UI_VideoTaskPanel {
  override init(): void {
    const { ins: gifts } = FreeGiftManager;
    this.m_pro_aim.max = gifts.mainAniMax;
    // Cells and aims are matched by position, so the order in the `aims` getter has to follow the
    // order of the manager's aims.
    this.aims.forEach((cell, index) => void cell.setData(gifts.aims[index]));
    this.m_list_task.itemRenderer = (index, cell: VideoTaskComp) => cell.setData(gifts.tasks[index]!.type);
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_VIDEO_TASK_UI, this, this.update);
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_lang_giftTitle.text = text('lang_giftTitle');
    this.m_lang_freeGiftTips.text = text('lang_freeGiftTips');
    this.m_lang_freeGiftTips1.text = text('lang_freeGiftTips1');
    this.m_comp_times.m_lang_videoTimesTips.text = text('lang_videoTimesTips');
    this.update();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    // Stops the reward animations, which `update` may have left looping.
    for (const cell of this.aims) cell.clearData();
  }

  private get aims() {
    return [this.m_com_aim1, this.m_com_aim2, this.m_com_aim3];
  }

  private update(): void {
    const { ins: gifts } = FreeGiftManager;
    const videos = gifts.getCurVideoTimes();
    for (const cell of this.aims) cell.update();
    this.m_pro_aim.value = videos;
    this.m_comp_times.m_txt_num.text = String(videos);
    // Assigning the count makes the list draw its rows again, which brings in the new progress
    // even if the number of tasks is the same.
    this.m_list_task.numItems = gifts.tasks.length;
  }
}
