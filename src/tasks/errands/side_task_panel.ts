import { UI_SideTaskPanel, type UI_SideTaskRewardNodeComp } from '@views/SideTask';
import { ComposeManager } from '../../board';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { CommonManager, ItemManager } from '../../items';
import type { List } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import { fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { StandingFigure } from '../../wardrobe';
import { SideTaskManager } from './side_task_manager';
import type { SideTaskRewardComp } from './side_task_reward_comp';

const [goButton, claimButton] = [0, 2];

/** Shows what a character asks for, and the rewards. */
export class SideTaskPanel extends UI_SideTaskPanel {
  private errand = 0;
  private asker!: StandingFigure;

  override init(): void {
    this.asker = new StandingFigure(this.m_comp_model.m_loader_icon);
    const close = (): void => this.clickClose();
    this.m_graph_bg.on('click', this, close);
    this.m_btn_close.on('click', this, close);
    this.m_btn_get.on('click', this, this.onGet);
  }

  override onResize(): void {
    fillSafeArea(this);
    const { m_comp_chose: wheel } = this;
    this.m_mc_up.setValue('rest', wheel.x, this.height);
    this.m_mc_up.setValue('up', wheel.x, this.height - wheel.height);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_SIDETASK_PANEL, this, this.updateSideTask);
  }

  /** Turns the wheel to the errand. The wheel then tells this panel which errand to show. */
  override setData(errand: number): void {
    this.m_comp_chose.setData(SideTaskManager.ins.getActivatingSideTaskID(), errand);
  }

  override onUpdateData(errand: number): void {
    this.setData(errand);
  }

  override onOpen(): void {
    const { body } = this;
    body.m_lab_title_4.text = LangManager.ins.getTextById('lang_condition');
    body.m_lab_title_5.text = LangManager.ins.getTextById('lang_reward');
    showLanguage(body.m_ctrl_lang, this.m_btn_get.m_ctrl_lang);
    AnimationManager.ins.showInScaleEffect(this, () => this.m_mc_up.play());
  }

  override clearData(): void {
    const { body, m_comp_chose: wheel } = this;
    this.m_mc_up.stop();
    body.m_list_items.numItems = 0;
    body.m_list_reward.numItems = 0;
    this.asker.remove();
    wheel.clearData();
    wheel.y = this.height;
    wheel.alpha = 0;
  }

  private get body(): UI_SideTaskRewardNodeComp {
    return this.m_list_node.getItem(0) as UI_SideTaskRewardNodeComp;
  }

  private updateSideTask(errand: number): void {
    const tasks = SideTaskManager.ins;
    const row = tasks.getSideTaskTotalBeanById(errand);
    const task = tasks.getCurSideTaskBeanByBeanId(errand);
    if (!row || !task) return;
    const { body } = this;
    this.errand = errand;
    void this.asker.show(row.characte);
    body.m_lab_title_3.text = LangManager.ins.getScriptById(row.name);
    this.m_lab_title_7.text = task.dialogue ? LangManager.ins.getScriptById(task.dialogue) : '';
    const rewards = CommonManager.ins.strToArr(task.reward);
    body.m_list_reward.height = 130 * Math.round(rewards.length / 3) + 30;
    this.fill(body.m_list_reward, rewards);
    this.fill(
      body.m_list_items,
      task.target.map((item) => [Number(item), 1]),
    );
    this.setButton(tasks.checkSideTaskComplete(errand));
  }

  private fill(list: List, items: readonly (readonly [id: number, count: number])[]): void {
    list.itemRenderer = (index: number, cell: SideTaskRewardComp) => {
      const [id, count] = items[index]!;
      const item = ItemManager.inst.getItemByID(id);
      cell.setType(0);
      cell.setBeanId(this.errand);
      cell.setDetails(id);
      cell.setNum(count);
      cell.setIcon(item?.url ?? '');
      cell.setName(item && LangManager.ins.getConfigById(item.name));
      cell.setHasType(ComposeManager.inst.haveItem(id));
    };
    list.numItems = items.length;
  }

  private setButton(isComplete: boolean): void {
    const { m_btn_get: button } = this;
    button.m_ctrl_type.selectedIndex = isComplete ? claimButton : goButton;
    if (isComplete) button.m_lang_receive.text = LangManager.ins.getTextById('lang_complete');
    else button.m_lang_cancel.text = LangManager.ins.getTextById('lang_goGetIt');
  }

  private onGet(): void {
    const tasks = SideTaskManager.ins;
    if (tasks.checkSideTaskComplete(this.errand)) {
      tasks.getSideTaskReward(this.errand);
      return;
    }
    this.close();
    ComposeManager.inst.openComposePanel(1);
  }
}
