import { UI_NoCardItem } from '@views/Gift';
import { LangManager } from '../../core/lang_manager';

/** Card that announces coming offers. Fills a short list. */
export class NoCardItem extends UI_NoCardItem {
  override setData(): void {
    this.m_lang_title.text = LangManager.ins.getTextById('lang_comingSoon');
  }
}
