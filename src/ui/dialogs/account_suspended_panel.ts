import { UI_AccountSuspendedPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';

/** Tells the player that an account is blocked. The panel has no close button, so the game can't continue. */
export class AccountSuspendedPanel extends UI_AccountSuspendedPanel {
  private uid = '';

  override setData(uid = this.uid): void {
    this.uid = uid;
    const text = (id: string): string => LangManager.ins.getTextById(id, uid);
    this.m_lang_loginerrornotice.text = text('lang_loginerrornotice');
    this.m_lang_exception1.text = text('lang_exception1');
    this.m_lang_exception2.text = text('lang_exception2');
    this.m_lang_exception3.text = text('lang_exception3');
    this.m_lang_exception4.text = text('lang_exception4');
  }
}
