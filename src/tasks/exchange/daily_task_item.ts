import { UI_DailyTaskItem, UI_RefreshButton } from '@views/DailyTask';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import { growing } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { DailyTaskManager } from './daily_task_manager';

const [waits, ready, done] = [0, 1, 2];

export class RefreshButton extends growing(UI_RefreshButton) {}

/** Shows a swap: the item that the village wants, and its reward. */
export class DailyTaskItem extends UI_DailyTaskItem {
  private task = 0;

  override init(): void {
    const { ins: exchange } = DailyTaskManager;
    this.m_btn_info.on('click', this, () => showDetails(exchange.getDemand(this.task)));
    this.m_loader_reward.on('click', this, () => showDetails(exchange.getReward(this.task)));
    this.m_btn_complete.on('click', this, () => exchange.completeTask(this.task));
    this.m_btn_change.on('click', this, this.onChange);
  }

  override setData(task: number): void {
    const { ins: exchange } = DailyTaskManager;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const state = exchange.getTaskComplete(task) ? done : exchange.checkRed(task) ? ready : waits;
    this.task = task;
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_state.selectedIndex = state;
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(exchange.getDemand(task))?.url ?? '');
    void this.m_loader_reward.setUrl(ItemManager.inst.getItemByID(exchange.getReward(task))?.url ?? '');
    this.m_txt_rewardNum.text = 'x1';
    this.m_lang_reward0.text = text('lang_dailyNeedTitle');
    this.m_lang_reward.text = text('lang_reward');
    this.m_lang_completed.text = text('lang_completed');
    this.m_btn_complete.title = text(state === waits ? 'lang_notAchieved' : 'lang_exchange');
    this.m_btn_complete.enabled = state === ready;
    this.m_btn_complete.m_ctrl_red.selectedIndex = state === ready ? 1 : 0;
    this.m_btn_change.m_lab_cost.text = `x${exchange.changeCost}`;
    this.m_btn_change.m_lang_refresh.text = text('lang_refresh');
  }

  /** Replaces the swap for gems. The cell shows the new one, unless the list was sorted again during the payment. */
  private async onChange(): Promise<void> {
    const { task } = this;
    const other = await DailyTaskManager.ins.buyOtherTask(task);
    if (other !== undefined && this.task === task) this.setData(other);
  }
}

function showDetails(item: number): void {
  PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item] });
}
