import { UI_SubsidiaryOrderItem2 } from '@views/Compose';
import { EnumSubsidiaryEvent } from '../core/enums';
import { EventManager, stopListening, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { formatMilliseconds16 } from '../core/format';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import type { Transition } from '../toolkit';
import { loopWhile } from '../ui/loop_while';
import { listPrizes } from './reward_cells';
import { SubsidiaryManager } from './subsidiary_manager';

const { challenge } = EnumSubsidiaryEvent;
/** Milliseconds before the end from which the time bar has its last colour. */
const lastMinutes = 300_000;

/** First card of the challenge's board, with the tickets, the remaining time and the rewards. */
export class SubsidiaryOrderItem2 extends UI_SubsidiaryOrderItem2 {
  override init(): void {
    this.m_mask.on('click', this, () => SubsidiaryManager.inst.openExplainPanel(challenge));
    void this.m_loader_icon.setUrl(Global.ins.getItemIcon(SubsidiaryManager.inst.m_royalIcon));
  }

  override setData(): void {
    const { inst: events } = SubsidiaryManager;
    this.m_lang_getReward.text = LangManager.ins.getTextById('lang_getReward');
    listPrizes(this.m_list_item, events.getRewardArr(challenge), { type: 2 });
    this.updateProgress();
    this.updateTime();
    EventManager.ins.addNotice(EventType.UPDATE_LIMIT_TASK_PROGRESS, this, this.updateProgress);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    events.checkTimeoutOffline(challenge);
  }

  override clearData(): void {
    stopListening(this);
  }

  private updateProgress(): void {
    const { inst: events } = SubsidiaryManager;
    this.m_txt_progress.text = `${events.getNowExp(challenge)}/${events.getMaxTKT(challenge)}`;
  }

  private updateTime(): void {
    const { inst: events } = SubsidiaryManager;
    const runs = events.eventId === challenge;
    const whole = events.getCfgDuration(challenge) * 1000;
    const left = runs ? events.getCountDown(challenge) : whole;
    const page = left <= lastMinutes ? 2 : left <= whole / 2 ? 1 : 0;
    const bar = [this.m_img1, this.m_img2, this.m_img3][page]!;
    loopWhile(runs && left > 0, this.m_comp_clock.getTransition('ts_rotation') as Transition | undefined);
    this.m_txt_deadline.text = formatMilliseconds16(left);
    this.m_cProgress.selectedIndex = page;
    bar.visible = left > 0;
    bar.fillAmount = left / whole;
  }
}
