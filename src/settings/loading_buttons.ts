import { UI_btn_buy2, UI_CommonCloseBtn, UI_CommonSureBtn_4 } from '@views/Loading';
import { growing, growingFromRest } from '../ui/buttons/press';
import { showLanguage } from '../ui/language_page';

/* Buttons of the package `Loading`, which is loaded before all others. */

export class CommonCloseBtn extends growing(UI_CommonCloseBtn) {}

export class CommonSureBtn_4 extends growingFromRest(UI_CommonSureBtn_4) {
  updateLang(): void {
    showLanguage(this.m_cLang);
  }
}

export class btn_buy2 extends growingFromRest(UI_btn_buy2) {}
