import { UI_SubsidiaryRewardPanel } from '@views/Subsidiary';
import { EnumSubsidiaryEvent } from '../core/enums';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { ItemManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { openEventBoard } from './event_screens';
import { listCandy, type Reward } from './reward_cells';
import { SubsidiaryManager } from './subsidiary_manager';

const { birthDay: party } = EnumSubsidiaryEvent;
/** Items whose pictures represent the party. */
const [candy, candyTower] = [205102, 205213];
const days = 3;

/** 1: before the party, 2: while it runs, 3: when it is over. */
type State = 1 | 2 | 3;

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** Panel of the party, with the player's progress, the rewards, and a button that opens the board. */
export class SubsidiaryRewardPanel extends UI_SubsidiaryRewardPanel {
  private state: State = 1;

  override init(): void {
    this.m_loader_bg.url = Global.ins.bgTextPathDir('BG-2', '.png');
    void this.m_loader1.setUrl(ItemManager.inst.getItemByID(candy)?.url ?? '');
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(candyTower)?.url ?? '');
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    for (const icon of [this.m_loader_icon, this.m_btn_info]) icon.on('click', this, this.showTower);
    this.m_btn_explain.on('click', this, () => SubsidiaryManager.inst.openExplainPanel(party));
    this.m_btn_start.on('click', this, this.onStart);
  }

  override addEvents(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    EventManager.ins.addNotice(EventType.UPDATE_SUBSIDIARY_PROGRESSBAR, this, this.updateProgress);
  }

  /** Ignores the event, because only the party has this panel. */
  override setData(_event: number, state: State = 1): void {
    const tower = ItemManager.inst.getNameById(candyTower);
    this.state = state;
    showLanguage(this.m_ctrl_lang, this.m_comp1.m_ctrl_lang, this.m_comp2.m_ctrl_lang);
    this.m_lang_title.text = text('lang_birthdayParty');
    this.m_lang_des.text = text('lang_subTips4');
    this.m_lang_des1.text = text('lang_subTips5', tower);
    this.m_lang_item205213.text = tower;
    this.m_lab_timeTips.text = text('lang_subTimeTips', days);
    this.updateProgress();
    this.updateTime();
    this.showRewards();
  }

  override onUpdateData(event: number, state?: State): void {
    this.setData(event, state);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  private get isOver(): boolean {
    return SubsidiaryManager.inst.isEventComplete(party);
  }

  private updateProgress(): void {
    const { inst: events } = SubsidiaryManager;
    this.m_pb1.max = events.getUpgradeExp();
    this.m_pb1.value = events.getNowExp(party);
    this.m_pb1.m_txt_lvl.text = String(events.getNowLvl(party));
  }

  /** Updates the remaining time, and shows the rewards if the party has just ended. */
  private updateTime(): void {
    const { inst: events } = SubsidiaryManager;
    // Before the start, the whole duration is shown.
    this.m_txt_deadline.text = events.isOpen(party) ? events.updateDeadline(party) : events.getFullTime(party);
    if (!this.isOver || this.state === 3) return;
    this.state = 3;
    this.showRewards();
  }

  private showRewards(): void {
    const { inst: events } = SubsidiaryManager;
    const { state, m_comp1: upper, m_comp2: lower } = this;
    const [next, all] = [events.getNextLvlReward(), events.getAllReward()];
    this.m_ctrl_state.selectedIndex = state === 2 ? 1 : 0;
    this.m_ctrl_showTips.selectedIndex = state === 1 ? 1 : 0;
    this.m_btn_start.m_ctrl_type.selectedIndex = this.isOver ? 1 : 0;
    this.m_btn_start.title = text(this.isOver ? 'lang_receive' : 'lang_start1');
    if (state === 2) show(upper, 'lang_subTips3', next);
    if (state === 1) show(lower, 'lang_subTips3', next);
    else show(lower, state === 2 ? 'lang_subTips2' : 'lang_subTips1', all);
  }

  private showTower(): void {
    PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [candyTower] });
  }

  private onStart(): void {
    const { inst: events } = SubsidiaryManager;
    if (this.isOver) events.receivePartyReward();
    else {
      events.openEvent(party);
      openEventBoard();
      features.server?.saveRewardData();
    }
    this.clickClose(false, true);
  }
}

function show(block: SubsidiaryRewardPanel['m_comp1'], title: string, rewards: readonly Reward[]): void {
  block.m_lang_tips.text = text(title);
  block.m_lang_noItemTips.text = text('lang_noItemTips');
  block.m_lang_noItemTips.visible = !rewards.length;
  listCandy(block.m_list_item, rewards);
}
