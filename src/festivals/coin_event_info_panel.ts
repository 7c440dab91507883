import { UI_CoinEventInfoPanel } from '@views/Common';
import { LangManager } from '../core/lang_manager';
import { showLanguage } from '../ui/language_page';
import { CoinManager } from './coin_manager';

/** Explains how a festival works. */
export class CoinEventInfoPanel extends UI_CoinEventInfoPanel {
  override init(): void {
    for (const way of [this.m_btn_close, this.m_graph_bg]) way.on('click', this, () => this.clickClose());
  }

  override onOpen(): void {
    showLanguage(this.m_cLang);
    this.m_lab_title.text = LangManager.ins.getTextById('lang_explain');
    this.m_lang_des.text = LangManager.ins.getTextById(`lang_${CoinManager.inst.getEventTag()}Des`);
  }
}
