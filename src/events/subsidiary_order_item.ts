import { UI_SubsidiaryOrderItem } from '@views/Compose';
import { EnumSubsidiaryEvent } from '../core/enums';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { tweens } from '../engine/clock';
import { showParty } from './event_screens';
import { listCandy } from './reward_cells';
import { SubsidiaryManager } from './subsidiary_manager';

const { birthDay: party } = EnumSubsidiaryEvent;
const filling = 500;

/** First card of the party's board, with the level and the rewards of the next one. */
export class SubsidiaryOrderItem extends UI_SubsidiaryOrderItem {
  /** Level that is shown. The real level is higher while the experience is still flying. */
  private level = 0;

  override init(): void {
    this.m_mask.on('click', this, () => showParty(2));
    EventManager.ins.addNotice(EventType.UPDATE_SUBSIDIARY_PROGRESSBAR, this, this.showProgress);
    EventManager.ins.addNotice(EventType.ADD_SUBSIDIARY_PRO, this, this.fillBar);
  }

  override setData(): void {
    this.m_lang_getReward.text = LangManager.ins.getTextById('lang_lvupreward');
    this.showProgress();
    this.updateTime();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private updateTime(): void {
    this.m_txt_deadline.text = SubsidiaryManager.inst.updateDeadline(party);
  }

  private showProgress(): void {
    tweens.clear(this.m_pb1);
    this.showLevel();
    this.m_pb1.value = SubsidiaryManager.inst.getNowExp(party);
  }

  private showLevel(): void {
    const { inst: events } = SubsidiaryManager;
    this.level = events.getNowLvl(party);
    this.m_pb1.max = events.getUpgradeExp();
    this.m_pb1.m_txt_lvl.text = String(this.level);
    listCandy(this.m_list_item, events.getNextLvlReward());
  }

  /** Fills the bar when experience has landed here. Continues with the next level if one is complete. */
  private fillBar(): void {
    const { inst: events } = SubsidiaryManager;
    const { m_pb1: bar } = this;
    const isFull = this.level < events.getNowLvl(party);
    const next = (): void => {
      this.showLevel();
      bar.value = 0;
      this.fillBar();
    };
    tweens.clear(bar);
    bar.tweenValue(isFull ? bar.max : events.getNowExp(party), filling, isFull ? next : undefined);
  }
}
