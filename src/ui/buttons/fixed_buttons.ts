import {
  UI_CommonCancelBtn,
  UI_CommonCloseBtn,
  UI_CommonComposeBtn,
  UI_CommonSureBtn_2,
  UI_CommonSureBtn_2_1,
  UI_CommonSureBtn_3,
  UI_EButton,
} from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../language_page';
import { growing } from './press';

/* Buttons that are always shown at a scale of 1. Their panels set the texts and handle the taps. */

export class EButton extends growing(UI_EButton) {}

export class CommonCloseBtn extends growing(UI_CommonCloseBtn) {
  override closesWindow = true;
}

export class CommonCancelBtn extends growing(UI_CommonCancelBtn) {
  override init(): void {
    super.init();
    this.sound = 'close';
  }
}

/** Leads to the board. */
export class CommonComposeBtn extends growing(UI_CommonComposeBtn) {
  override init(): void {
    super.init();
    this.sound = 'work';
  }

  initText(): void {
    this.m_lang_start.text = LangManager.ins.getTextById('lang_start');
    showLanguage(this.m_ctrl_lang);
  }
}

export class CommonSureBtn_2 extends growing(UI_CommonSureBtn_2) {}

export class CommonSureBtn_2_1 extends growing(UI_CommonSureBtn_2_1) {}

export class CommonSureBtn_3 extends growing(UI_CommonSureBtn_3) {}
