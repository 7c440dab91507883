import { UI_MailPanel } from '@views/Mail';
import { GetDate2 } from '../core/format';
import { LangManager } from '../core/lang_manager';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import type { MailData } from './mail_data';
import { MailManager } from './mail_manager';

/** Shows one mail. Closing it pays the reward. */
export class MailPanel extends inSafeArea(UI_MailPanel) {
  private mail!: MailData;

  override init(): void {
    this.m_graph_bg.on('click', this, this.confirm);
    this.m_btn_confirm.on('click', this, this.confirm);
  }

  override setData(mail: MailData): void {
    const { m_comp_des: body } = this;
    this.mail = mail;
    this.m_lang_title.text = mail.title;
    // Some servers send line breaks as a backslash and the letter n.
    body.m_lang_des.text = mail.msg.replaceAll('\\n', '\n');
    body.scroller?.scrollToTop();
    body.m_txt_time.text = GetDate2(mail.time);
    this.m_ct_showAppendix.selectedIndex = mail.reward.length ? 1 : 0;
    this.m_comp_appendix.m_ct_state.selectedIndex = mail.state;
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_btn_confirm.title = text('lang_confirm');
    this.m_comp_appendix.m_lang_appendix.text = text('lang_appendix');
    const language = this.m_btn_confirm.getController('ctrl_lang');
    if (language) showLanguage(language);
    AnimationManager.ins.showInScaleEffect(this, undefined, false);
  }

  private confirm(): void {
    const pays = MailManager.ins.confirm(this.mail);
    this.clickClose(true, !pays, false);
  }
}
