import { UI_SubsidiaryEventPanel } from '@views/Subsidiary';
import { LangManager } from '../core/lang_manager';
import { AnimationManager } from '../ui/animation_manager';
import { showLanguage } from '../ui/language_page';
import type { SubsidiaryEventItem } from './subsidiary_event_item';
import { SubsidiaryManager } from './subsidiary_manager';

/** List of the events. */
export class SubsidiaryEventPanel extends UI_SubsidiaryEventPanel {
  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  /** `source` says where the player comes from. "cube" stands for the details of an item. */
  override setData(source = ''): void {
    const events = SubsidiaryManager.inst.getAllEvent();
    showLanguage(this.m_ctrl_lang);
    this.m_lang_title.text = LangManager.ins.getTextById('lang_mavlenEvent');
    this.m_lang_des.text = LangManager.ins.getTextById('lang_subDes');
    this.m_list_items.itemRenderer = (index: number, card: SubsidiaryEventItem) => {
      const event = events[index];
      if (event) card.setData(event.id, source, () => this.clickClose(false, true));
      else card.setComingSoon();
    };
    this.m_list_items.numItems = events.length + 1;
    this.m_list_items.scroller?.scrollToTop();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }
}
