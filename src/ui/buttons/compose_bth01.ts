import { UI_ComposeBth01 } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { growing } from './press';

/** Button for something that is free, costs a video or has a price. */
export class ComposeBth01 extends growing(UI_ComposeBth01) {
  /** `type` is 0 for free, 1 for a video, 2 for a price. Types 0 and 1 have a default text. */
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
