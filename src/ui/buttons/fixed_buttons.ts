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
import { growWhileHeld } from './press';

/* Buttons that are always placed in their own size. Who holds them writes their texts and hears their taps. */

export class EButton extends UI_EButton {
  override init(): void {
    growWhileHeld(this);
  }
}

export class CommonCloseBtn extends UI_CommonCloseBtn {
  override init(): void {
    growWhileHeld(this);
  }
}

export class CommonCancelBtn extends UI_CommonCancelBtn {
  override init(): void {
    growWhileHeld(this);
    this.sound = 'close';
  }
}

/** To the board. */
export class CommonComposeBtn extends UI_CommonComposeBtn {
  override init(): void {
    growWhileHeld(this);
    this.sound = 'work';
  }

  initText(): void {
    this.m_lang_start.text = LangManager.ins.getTextById('lang_start');
    showLanguage(this.m_ctrl_lang);
  }
}

export class CommonSureBtn_2 extends UI_CommonSureBtn_2 {
  override init(): void {
    growWhileHeld(this);
  }
}

export class CommonSureBtn_2_1 extends UI_CommonSureBtn_2_1 {
  override init(): void {
    growWhileHeld(this);
  }
}

export class CommonSureBtn_3 extends UI_CommonSureBtn_3 {
  override init(): void {
    growWhileHeld(this);
  }
}
