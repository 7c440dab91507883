import { UI_CommonComposeBtnSub } from '@views/Common';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { growing } from '../ui/buttons/press';
import { showLanguage } from '../ui/language_page';
import { SubsidiaryManager } from './subsidiary_manager';

const [runs, ended] = [0, 1];

/** Button that opens the events, with the remaining time of the running one. */
export class CommonComposeBtnSub extends growing(UI_CommonComposeBtnSub) {
  override init(): void {
    super.init();
    EventManager.ins.addNotice(EventType.UPDATE_SUBSIDIARY_BTN_STATE, this, this.updateState);
  }

  override setData(): void {
    this.m_title.text = LangManager.ins.getTextById('lang_story');
    showLanguage(this.m_ctrl_lang);
    this.updateState();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private updateState(): void {
    this.m_ctrl_showTime.selectedIndex = SubsidiaryManager.inst.eventId === -1 ? 0 : 1;
    this.updateTime();
  }

  private updateTime(): void {
    const { inst: events } = SubsidiaryManager;
    if (events.eventId === -1) return;
    const isOver = events.getCountDown(events.eventId) === 0;
    this.m_ctrl_gift.selectedIndex = isOver ? ended : runs;
    this.m_txt_deadline.text = isOver ? '' : events.updateDeadline(events.eventId);
    this.m_txt_end.text = isOver ? LangManager.ins.getTextById('lang_eventClose') : '';
  }
}
