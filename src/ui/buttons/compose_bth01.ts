import { UI_ComposeBth01 } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { growing } from './press';

/** Free, for a video, or for a price. */
export class ComposeBth01 extends growing(UI_ComposeBth01) {
  /** 0 free, 1 a video, 2 a price. Without a text the first two have one of their own. */
  override setData(type: number, text?: string): void {
    this.m_ctrl_type.selectedIndex = type;
    const { ins } = LangManager;
    if (type === 0) this.m_lab_freeTips.text = text || ins.getTextById('lang_freeReceive');
    else if (type === 1) this.m_lab_videoTips.text = text || ins.getTextById('lang_videoReceive');
    else if (type === 2) this.title = text ?? '';
  }

  setIcon(address: string): void {
    this.icon = address;
  }
}
