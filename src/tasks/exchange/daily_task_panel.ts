import { UI_DailyTaskPanel } from '@views/DailyTask';
import { getBeginningOfTheNextMoreDay } from '../../core/days';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds1 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { timers } from '../../engine/clock';
import { ItemManager } from '../../items';
import { AnimationManager } from '../../ui/animation_manager';
import { inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { ScreenBanner } from '../../ui/screen_banner';
import type { DailyTaskItem } from './daily_task_item';
import { DailyTaskManager } from './daily_task_manager';

/** Part of the bar that is filled at zero, so that its start is visible. */
const sliver = 0.01;

/** Lists the swaps of the day, and the reward for completing all of them. */
export class DailyTaskPanel extends inSafeArea(UI_DailyTaskPanel) {
  private readonly banner = new ScreenBanner('DailyTaskPanel');
  private tasks: readonly number[] = [];
  private midnight = 0;

  override init(): void {
    const { ins: exchange } = DailyTaskManager;
    const { m_comp_sum: sum } = this;
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_list_dailyItem.itemRenderer = (index: number, cell: DailyTaskItem) => cell.setData(this.tasks[index]!);
    sum.m_loader_sum.on('click', this, () =>
      PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [exchange.getEncourage()] }),
    );
    sum.m_btn_receive.on('click', this, () => {
      exchange.setSumReward();
      this.setButton();
    });
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_DAILY_PROGRESS, this, this.update);
  }

  override setData(): void {
    this.banner.begin();
  }

  override onOpen(): void {
    const { m_comp_sum: sum } = this;
    showLanguage(sum.m_ctrl_lang);
    this.m_lang_dailyTask.text = LangManager.ins.getTextById('lang_dailyTask');
    sum.m_lang_dailyTips.text = LangManager.ins.getTextById('lang_dailyTips');
    void sum.m_loader_sum.setUrl(ItemManager.inst.getItemByID(DailyTaskManager.ins.getEncourage())?.url ?? '');
    this.update();
    this.midnight = getBeginningOfTheNextMoreDay(serverTime(), 1);
    this.showTime();
    timers.loop(1000, this, this.showTime);
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    this.banner.end();
  }

  private update(): void {
    const { ins: exchange } = DailyTaskManager;
    const { m_comp_sum: sum } = this;
    const done = exchange.getProgress();
    sum.m_txt_progress.text = `${done}/${exchange.tasksOfADay}`;
    sum.m_img_bar.fillAmount = done / exchange.tasksOfADay || sliver;
    this.setButton();
    this.tasks = exchange.sortTask();
    this.m_list_dailyItem.numItems = this.tasks.length;
  }

  private setButton(): void {
    const { ins: exchange } = DailyTaskManager;
    const { m_btn_receive: button } = this.m_comp_sum;
    button.enabled = exchange.canGetSumReward();
    button.title = LangManager.ins.getTextById(exchange.getSumReward() ? 'lang_received' : 'lang_receive');
  }

  /** Shows the time until midnight. It stays at zero afterwards, because new swaps come only when the game starts again. */
  private showTime(): void {
    const [hours = '', minutes = '', seconds = ''] = formatMilliseconds1(Math.max(this.midnight - serverTime(), 0)).split(':');
    this.m_txt_hour.text = hours;
    this.m_txt_min.text = minutes;
    this.m_txt_sec.text = seconds;
  }
}
