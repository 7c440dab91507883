import { UI_CommonChoseTipsComp, UI_CommonTips03Comp, UI_comp_clickBlack } from '@views/Common';
import { LangManager } from '../../core/lang_manager';

/** Hint that a tap outside a window closes it. */
export class comp_clickBlack extends UI_comp_clickBlack {
  setLang(): void {
    this.m_lang_clickBlack.text = LangManager.ins.getTextById('lang_clickBlack');
  }
}

/** Line on an offer that says how sure the shopkeeper is that the player will like it, in percent. */
export class CommonChoseTipsComp extends UI_CommonChoseTipsComp {
  setTips(value = 90): void {
    this.m_txt_tips.text = LangManager.ins.getTextById('lang_choseTips', value);
  }
}

/** Heading with three possible texts. The layout that contains it selects one of them. */
export class CommonTips03Comp extends UI_CommonTips03Comp {
  setLang(): void {
    this.m_lang_create.text = LangManager.ins.getTextById('lang_create');
    this.m_lang_source.text = LangManager.ins.getTextById('lang_source');
    this.m_lang_reward.text = LangManager.ins.getTextById('lang_reward');
  }
}
