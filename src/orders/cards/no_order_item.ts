import { UI_NoOrderItem } from '@views/Compose';
import { LangManager } from '../../core/lang_manager';

/** Stands in the list when nobody waits. */
export class NoOrderItem extends UI_NoOrderItem {
  override setData(): void {
    this.m_label_tips.text = LangManager.ins.getTextById('lang_tips2');
  }
}
