import { UI_btn_parts, UI_btn_save, UI_comp_clothSelect } from '@views/Wardrobe';
import { LangManager } from '../../core/lang_manager';
import { growing } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';
import { WardrobeManager } from '../wardrobe_manager';
import type { Piece } from './racks';

/** Tab for one kind of clothes. */
export class btn_parts extends UI_btn_parts {
  setNew(show: boolean): void {
    this.m_ctrl_new.selectedIndex = Number(show);
  }
}

/** Piece that the player owns and can try on. */
export class comp_clothSelect extends UI_comp_clothSelect {
  override setData({ icon, name, quality_number }: Piece): void {
    this.icon = WardrobeManager.ins.getUrl(icon);
    this.title = LangManager.ins.getConfigById(name);
    this.m_title2.text = this.title;
    this.m_com_quality.m_ctrl_quality.selectedIndex = quality_number - 1;
    showLanguage(this.m_ctrl_lang);
  }

  setNew(show: boolean): void {
    this.m_ctrl_new.selectedIndex = Number(show);
  }
}

export class btn_save extends growing(UI_btn_save) {}
