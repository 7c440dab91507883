import { UI_HandbookDetailItem } from '@views/Handbook';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';
import { HandbookManager } from '../handbook_manager';

const [found, reward, unknown] = [0, 1, 2];

/** Item of a series, with the reward for finding it. */
export class HandbookDetailItem extends UI_HandbookDetailItem {
  id = 0;

  override setData(id: number): void {
    this.id = id;
    const state = ItemManager.inst.getItemStateById(id);
    const [currency] = HandbookManager.ins.getItemReward(id)[0] ?? [];
    void this.m_loader_icon.setUrl(state ? (ItemManager.inst.getItemByID(id)?.url ?? '') : '');
    this.m_ctrl_type.selectedIndex = state === 1 ? reward : state ? found : unknown;
    if (currency) this.m_ctrl_coin.selectedPage = String(currency);
    this.m_btn_receive.m_lang_receive.text = LangManager.ins.getTextById('lang_receive');
    showLanguage(this.m_btn_receive.m_ctrl_lang);
  }

  /** Shows or hides the arrow to the next item in the row. */
  setArrow(show: boolean): void {
    this.m_ctrl_arrow.selectedIndex = Number(show);
  }
}
