import { UI_btn_cloth } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { ClothMallManager } from '../../collection';
import { LangManager } from '../../core/lang_manager';
import { growing } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';
import { WardrobeManager } from '../../wardrobe';

/** Button of the dressing room. */
export class btn_cloth extends growing(UI_btn_cloth) {
  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lang_cloth.text = LangManager.ins.getTextById('lang_cloth');
  }

  checkRed(): void {
    this.grayed = !ChapterManager.ins.isClothOpen();
    const waits = !this.grayed && (WardrobeManager.ins.checkClothRed() || ClothMallManager.ins.checkWardrobeClothMallRed());
    this.m_ctrl_red.selectedIndex = waits ? 1 : 0;
  }
}
