import { UI_AdTicketsHotComp } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../language_page';

/** Praises an offer: how much more it gives than its price. */
export class AdTicketsHotComp extends UI_AdTicketsHotComp {
  /** 100 and what is saved, in percent. */
  setDiscount(value?: number): void {
    this.m_lab_discount.text = value === undefined ? '' : `${value}%`;
  }

  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lab_tips.text = LangManager.ins.getTextById('lang_adHotTips');
  }
}
