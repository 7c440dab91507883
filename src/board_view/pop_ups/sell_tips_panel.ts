import { UI_SellTipsPanel } from '@views/Compose';
import type { GridDataArgs } from '../../board';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';

/** Asks before an important item is sold. */
export class SellTipsPanel extends UI_SellTipsPanel {
  private m_closeFun: ((sure: boolean) => void) | undefined;

  override init(): void {
    this.m_btn_cancel.on('click', this, () => this.close());
    this.m_btn_sure.on('click', this, () => {
      this.m_closeFun?.(true);
      this.close();
    });
  }

  override setData(cell: GridDataArgs, closeFun: (sure: boolean) => void): void {
    this.m_closeFun = closeFun;
    this.m_comp_icon.setData(ItemManager.inst.getItemByID(cell.itemID ?? 0));
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_cLang);
    this.m_lang_title.text = text('lang_prompting');
    this.m_lang_des.text = text('lang_importantItem');
    this.m_btn_sure.title = text('lang_yes');
    this.m_btn_cancel.title = text('lang_cancel');
  }
}
