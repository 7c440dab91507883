import { UI_SubsidiaryEventItem } from '@views/Subsidiary';
import { ComposeManager } from '../board';
import { EnumSubsidiaryEvent } from '../core/enums';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { cakeErrand, SideTaskConfig } from '../core/tables/side_task_config';
import { CommonManager, LevelManager } from '../items';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { openEventBoard } from './event_screens';
import { listPrizes, type Reward } from './reward_cells';
import { SubsidiaryManager } from './subsidiary_manager';

const { birthDay: party, challenge } = EnumSubsidiaryEvent;
const eventBoard = 2;
/** Pages of the event's state, and pages of its button. */
const [open, locked, soon] = [0, 1, 2];
const [noButton, canStart, anotherRuns] = [0, 1, 2];

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
const picture = (name: string): string => Global.ins.bgTextPathDir(name, '.png');

/** Card of an event, or a note that more events will follow. */
export class SubsidiaryEventItem extends UI_SubsidiaryEventItem {
  private event = 0;
  private leave: (() => void) | undefined;

  override init(): void {
    this.m_btn_start.on('click', this, this.onStart);
    this.m_btn_explain.on('click', this, () => SubsidiaryManager.inst.openExplainPanel(this.event));
  }

  /** `leave` closes the list of events. */
  override setData(event: number, source: string, leave: () => void): void {
    const { inst: events } = SubsidiaryManager;
    this.event = event;
    this.leave = leave;
    this.m_comp_bg.m_loader_bg.url = event === party ? picture('BG-2') : '';
    this.m_comp_bg.m_loader_bg2.url = event === party ? '' : picture('sub_bg');
    this.m_cType.selectedIndex = event;
    showLanguage(this.m_cLang, this.m_btn_start.m_cLang);
    this.m_lang_title.text = events.getName(event);
    this.m_lang_des.text = events.getDes(event);
    this.m_lang_deadline.text = `${text('lang_timeTitle')} ${this.duration}`;
    this.m_btn_start.enabled = source !== 'cube' || event !== challenge;
    this.showState();
    listPrizes(this.m_list_item, this.prizes, { type: 1, source });
  }

  setComingSoon(): void {
    this.m_ctrl_unlock.selectedIndex = soon;
    this.m_lang_comingSoon.text = text('lang_comingSoon');
    this.m_lang_des.text = '';
  }

  private get duration(): string {
    const { inst: events } = SubsidiaryManager;
    return this.event === challenge ? text('lang_xMin', events.getCfgDuration(challenge) / 60) : events.getFullTime(this.event);
  }

  private get prizes(): readonly Reward[] {
    if (this.event !== party) return SubsidiaryManager.inst.getRewardArr(this.event);
    return CommonManager.ins.strToArr(SideTaskConfig.ins.getAllSideTaskBeanById(cakeErrand)?.[0]?.reward ?? []).slice(0, 3);
  }

  private showState(): void {
    const { inst: events } = SubsidiaryManager;
    const level = events.getOpenLvl(this.event);
    const isLocked = LevelManager.ins.level < level;
    const running = events.eventId;
    this.m_ctrl_unlock.selectedIndex = isLocked ? locked : open;
    this.m_txt_lockTip.text = text('lang_unlockTips', level);
    if (isLocked) this.m_ctrl_start.selectedIndex = noButton;
    else this.m_ctrl_start.selectedIndex = running === -1 || running === this.event ? canStart : anotherRuns;
    const start = this.event === party ? 'lang_start1' : 'lang_challenge';
    this.m_btn_start.title = text(running === this.event ? 'lang_continue' : start);
  }

  private onStart(): void {
    const { inst: events } = SubsidiaryManager;
    const running = events.eventId;
    if (running !== -1 && running !== this.event) return;
    const goesOn = running === this.event && !events.anyEventComplete();
    if (!goesOn) events.prepareEventId = this.event;
    if (goesOn) openEventBoard();
    else if (this.event === party)
      PanelManager.ins.openPanel('top', 'SubsidiaryRewardPanel', { panelData: [party, events.isEventComplete(party) ? 3 : 1] });
    else ComposeManager.inst.openComposePanel(eventBoard);
    this.leave?.();
  }
}
