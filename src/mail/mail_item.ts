import { UI_MailItem } from '@views/Mail';
import { GetDate2 } from '../core/format';
import { ItemManager } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { itemOf, type MailData } from './mail_data';

const [plain, gift, emptied] = [0, 1, 2];

/** A mail in the list. */
export class MailItem extends UI_MailItem {
  private mail: MailData | undefined;

  override init(): void {
    this.on('click', this, () => PanelManager.ins.openPanel('top', 'MailPanel', { panelData: [this.mail] }));
  }

  override setData(mail: MailData): void {
    this.mail = mail;
    const item = itemOf(mail);
    this.m_lang_title.text = mail.title;
    this.m_txt_time.text = GetDate2(mail.time);
    void this.m_loader_icon.setUrl(item === undefined ? mail.icon : (ItemManager.inst.getItemByID(item)?.url ?? ''));
    this.m_ctrl_state.selectedIndex = !mail.reward.length ? plain : mail.state ? emptied : gift;
    this.m_ctrl_showRed.selectedIndex = mail.state ? 0 : 1;
  }
}
