import { UI_AdTicketsHotComp } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../language_page';

/** Praises an offer: how much more it gives than its price. */
export class AdTicketsHotComp extends UI_AdTicketsHotComp {
  /** 100 and what is saved, in percent; without it the words stand alone. */
  setDiscount(value?: number): void {
    const { m_lab_discount: percent, m_lab_tips: words } = this;
    percent.text = value === undefined ? '' : `${value}%`;
    words.y = value === undefined ? (this.height - words.height) / 2 : percent.y + percent.height;
  }

  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lab_tips.text = LangManager.ins.getTextById('lang_adHotTips');
  }
}
