import { UI_NoOrderItem } from '@views/Compose';
import { LangManager } from '../../core/lang_manager';

/** Card that is shown if there are no orders. */
export class NoOrderItem extends UI_NoOrderItem {
  override setData(): void {
    this.m_label_tips.text = LangManager.ins.getTextById('lang_tips2');
  }
}
