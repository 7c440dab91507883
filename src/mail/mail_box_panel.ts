import { UI_MailBoxPanel } from '@views/Mail';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { tweens } from '../engine/clock';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { ScreenBanner } from '../ui/screen_banner';
import type { MailData } from './mail_data';
import type { MailItem } from './mail_item';
import { MailManager } from './mail_manager';

/** List of all mails. */
export class MailBoxPanel extends inSafeArea(UI_MailBoxPanel) {
  private readonly banner = new ScreenBanner('MailBoxPanel');
  private mails: readonly MailData[] = [];

  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_list_mail.itemRenderer = (index: number, row: MailItem) => row.setData(this.mails[index]!);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.CHECK_EMAIL_RED, this, this.update);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.changeLanguage);
  }

  override onOpen(): void {
    this.initText();
    this.m_list_mail.alpha = 0;
    this.m_ctrl_empty.selectedIndex = 0;
    AnimationManager.ins.showInScaleEffect(this);
    void this.update().then(() => tweens.to(this.m_list_mail, { alpha: 1 }, 500));
    this.banner.begin();
  }

  override onClose(): void {
    this.banner.end();
  }

  private async update(): Promise<void> {
    this.mails = (await MailManager.ins.getMail()) ?? [];
    this.m_list_mail.numItems = this.mails.length;
    this.m_ctrl_empty.selectedIndex = this.mails.length ? 0 : 1;
  }

  private changeLanguage(): void {
    this.initText();
    void this.update();
  }

  private initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lang_mail.text = LangManager.ins.getTextById('lang_mail');
    this.m_lang_mailTips.text = LangManager.ins.getTextById('lang_mailTips');
    this.m_lang_noItemTips.text = LangManager.ins.getTextById('lang_noItemTips');
  }
}
