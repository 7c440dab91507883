import { UI_BackTipsPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../language_page';
import type { Action } from '../run';

/** Asks for confirmation before the player loses something. Both texts are given as ids. */
export class BackTipsPanel extends UI_BackTipsPanel {
  private confirmHandler: Action | null = null;
  private title = '';
  private des = '';

  override init(): void {
    this.m_btn_cancel.on('click', this, () => this.close());
    this.m_btn_confirm.on('click', this, () => this.answer(this.confirmHandler));
  }

  override setData(confirmHandler: Action | null = null, title = '', des = ''): void {
    Object.assign(this, { confirmHandler, title, des });
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_cLang);
    this.m_lang_title.text = text(this.title);
    this.m_lang_des.text = text(this.des);
    this.m_btn_confirm.title = text('lang_confirm');
    this.m_btn_cancel.title = text('lang_cancel');
  }
}
