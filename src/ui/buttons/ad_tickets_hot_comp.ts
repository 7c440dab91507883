import { UI_AdTicketsHotComp } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../language_page';

/** Label that advertises an offer. */
export class AdTicketsHotComp extends UI_AdTicketsHotComp {
  /** `value` is 100 plus the saved percentage. Without it, the label only shows its words. */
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
