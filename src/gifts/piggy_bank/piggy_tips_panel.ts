import { UI_PiggyTipsPanel } from '@views/PiggyBank';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../../ui/language_page';
import type { Action } from '../../ui/run';

/** Asks before a full bottle is given up. */
export class PiggyTipsPanel extends UI_PiggyTipsPanel {
  private confirmHandler: Action | undefined;

  override init(): void {
    this.m_btn_confirm.on('click', this, () => this.answer(this.confirmHandler));
    this.m_btn_cancel.on('click', this, () => this.clickClose(false));
  }

  override setData(confirmHandler?: Action): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.confirmHandler = confirmHandler;
    showLanguage(this.m_cLang);
    this.m_lang_prompting.text = text('lang_prompting');
    this.m_lang_piggyTips2.text = text('lang_piggyTips2');
    this.m_btn_confirm.title = text('lang_confirm');
    this.m_btn_cancel.title = text('lang_cancel');
  }
}
