/*
 * Draws a single video task from what the manager knows about its type: icon, description, goal
 * and progress. The row keeps only the type, which the button needs later to open the right place.
 * The row does not listen for events, so progress appears when `setData` runs again.
 */
import { UI_VideoTaskComp, UI_VideoTaskIconComp } from '@views/DailyAndWeekTask';
import type { EnumFreeTaskType } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../../ui/language_page';
import { FreeGiftManager } from './free_gift_manager';

/** Row of a task, with the number of videos watched today and a button that opens the place that offers them. */
export class VideoTaskComp extends UI_VideoTaskComp {
  private type: EnumFreeTaskType | undefined;

  override init(): void {
    // Reads the type at the time of the tap, so one handler serves a row that is filled again with
    // another task. Before `setData` a tap does nothing.
    this.m_btn_go.on('click', this, () => this.type && FreeGiftManager.ins.jumpVideoUIByType(this.type));
  }

  override setData(type: EnumFreeTaskType): void {
    const { ins: gifts } = FreeGiftManager;
    this.type = type;
    showLanguage(this.m_ctrl_lang);
    this.m_btn_go.title = LangManager.ins.getTextById('lang_go');
    this.m_comp_icon.setData(gifts.getTaskTypeIconUrl(type));
    this.m_lab_des.text = gifts.getTaskTypeDes(type);
    this.m_pro_task.max = gifts.getTaskTypeAimNum(type);
    this.m_pro_task.value = gifts.getTaskPro(type);
    this.m_ctrl_type.selectedIndex = gifts.checkTaskFinishByType(type) ? 1 : 0;
  }
}

export class VideoTaskIconComp extends UI_VideoTaskIconComp {
  /**
   * Takes the promise of an address and hands it on without waiting, so the rest of the row is
   * drawn at once.
   */
  override setData(url: Promise<string>): void {
    void this.m_loader_icon.setUrl(url);
  }
}
