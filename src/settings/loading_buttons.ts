import { UI_btn_buy2, UI_CommonCloseBtn, UI_CommonSureBtn_4 } from '@views/Loading';
import { growFromRest, growWhileHeld } from '../ui/buttons/press';
import { showLanguage } from '../ui/language_page';

/* The buttons of the windows that are there before all others. */

export class CommonCloseBtn extends UI_CommonCloseBtn {
  override init(): void {
    growWhileHeld(this);
  }
}

export class CommonSureBtn_4 extends UI_CommonSureBtn_4 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }

  updateLang(): void {
    showLanguage(this.m_cLang);
  }
}

export class btn_buy2 extends UI_btn_buy2 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }
}
