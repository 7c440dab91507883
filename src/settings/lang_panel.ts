import { UI_LangPanel, UI_LanguagBtn } from '@views/Loading';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { languageCodes, languageNames } from '../core/language';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';

/** Lets the player choose the language. The choice applies immediately to all screens. */
export class LangPanel extends inSafeArea(UI_LangPanel) {
  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_list_lang.itemRenderer = (index: number, button: LanguagBtn) => {
      const code = languageCodes[index]!;
      button.setData(languageNames[code], code);
    };
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.update);
  }

  override onOpen(): void {
    this.update();
    AnimationManager.ins.showInScaleEffect(this);
  }

  private update(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_txt_title.text = LangManager.ins.getTextById('lang_langTitle');
    this.m_list_lang.numItems = languageCodes.length;
  }
}

export class LanguagBtn extends UI_LanguagBtn {
  private code = '';

  override init(): void {
    this.on('click', this, () => LangManager.ins.chooseLanguage(this.code));
  }

  override setData(name: string, code: string): void {
    this.code = code;
    this.m_txt_lang.text = name;
    this.m_ctrl_chose.selectedIndex = code === LangManager.ins.language ? 1 : 0;
  }
}
