import { UI_ClothMallBtn, UI_ClothMallPartBtn } from '@views/ClothMall';
import { EnumRedTip } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../../ui/language_page';

const tabs = [
  ['lang_customizedBtn', EnumRedTip.TotalCustomize],
  ['lang_clothmallBtn', EnumRedTip.TotalClothmall],
] as const;

/** Tab for suits (0) or for single pieces (1). */
export class ClothMallBtn extends UI_ClothMallBtn {
  override setData(type: 0 | 1): void {
    const [name, dot] = tabs[type];
    this.title = LangManager.ins.getTextById(name);
    this.m_txt_title1.text = this.title;
    showLanguage(this.m_ctrl_lang);
    this.m_comp_red.setData([dot]);
  }

  override clearData(): void {
    this.m_comp_red.clearData();
  }

  choose(chosen: boolean): void {
    this.m_ctrl_chose.selectedIndex = chosen ? 0 : 1;
  }
}

/** Button that lists the pieces for a part of the body. */
export class ClothMallPartBtn extends UI_ClothMallPartBtn {
  private part = 0;

  override setData(part: number): void {
    this.part = part;
    this.m_comp_red.setData([EnumRedTip.clothmallMutex + part]);
    this.m_comp_red1.setData([EnumRedTip.clothmallFree + part]);
  }

  override clearData(): void {
    this.m_comp_red.clearData();
    this.m_comp_red1.clearData();
  }

  setChoseType(shown: number): void {
    this.m_ctrl_chose.selectedIndex = Number(shown === this.part);
  }
}
