import { UI_ClothMallStarComp, UI_clothmallNewRedComp } from '@views/ClothMall';
import { LangManager } from '../../core/lang_manager';
import { badge } from '../../ui/cells/comp_red';
import { showLanguage } from '../../ui/language_page';

/** Marks something as new or free. */
export class clothmallNewRedComp extends badge(UI_clothmallNewRedComp) {}

/** The stars that come with a purchase. */
export class ClothMallStarComp extends UI_ClothMallStarComp {
  setStarNum(stars: number): void {
    this.m_txt_star.text = `x${stars}`;
  }

  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_txt_tips.text = LangManager.ins.getTextById('lang_customizedTips1');
  }
}
