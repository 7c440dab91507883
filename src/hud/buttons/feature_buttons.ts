import { UI_ButtonDailyTask, UI_ButtonHandbook, UI_Buttonpostbox, UI_MenuSetBtn } from '@views/Common';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { CommonManager, LevelManager } from '../../items';
import { growingFromRest } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';

/* The small buttons on the right of the main screen. `MenuFuncPanel` handles their taps. */

export class Buttonpostbox extends growingFromRest(UI_Buttonpostbox) {
  initText(): void {
    this.title = LangManager.ins.getTextById('lang_mail');
  }
}

export class ButtonDailyTask extends growingFromRest(UI_ButtonDailyTask) {
  initText(): void {
    this.title = LangManager.ins.getTextById('lang_exchange');
  }
}

export class ButtonHandbook extends growingFromRest(UI_ButtonHandbook) {
  initText(): void {
    this.title = LangManager.ins.getTextById('lang_collect');
  }

  checkRed(): void {
    const isOpen = LevelManager.ins.level >= CommonManager.ins.bookLevel;
    this.grayed = !isOpen;
    const waits = isOpen && features.handbook?.checkRed() === true;
    this.m_ctrl_red.selectedIndex = waits ? 1 : 0;
  }
}

export class MenuSetBtn extends growingFromRest(UI_MenuSetBtn) {
  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lang_setting.text = LangManager.ins.getTextById('lang_setting');
  }

  /** Shows the red dot while the guest book has a reward to collect. */
  checkRed(): void {
    const { sign, levels } = features;
    const waits = sign?.checkCanGetReward() && (levels?.level ?? 1) >= sign.signLimitLv;
    this.m_ctrl_red.selectedIndex = waits ? 1 : 0;
  }
}
