/*
 * Holds the working part of the fund's panel: the texts, the buy button and the list of levels.
 * The panel around it calls its methods, since this component does not register its own events.
 * `setData` fills the list and `onOpen` sets the texts and scrolls. A purchase or an
 * `UPDATE_GROW_LIST` notice redraws the rows.
 */
import { UI_GrowMainNodeComp } from '@views/Grow';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { showLanguage } from '../../ui/language_page';
import { TipsManager } from '../../ui/tips_manager';
import type { GrowListItemComp } from './grow_list_item_comp';
import { GrowManager } from './grow_manager';

const buyScale = 1.6;

/** Content of the fund's panel, with the list of levels. */
export class GrowMainNodeComp extends UI_GrowMainNodeComp {
  override init(): void {
    this.m_btn_buy.setFirstScale(buyScale);
    this.m_btn_buy.on('click', this, () => void this.buy());
    this.m_list_level.itemRenderer = (index: number, row: GrowListItemComp) => row.setData(GrowManager.ins.levels[index]!);
  }

  addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_GROW_LIST, this, this.updateList);
  }

  removeEvents(): void {
    // Target and method must be the same as in `addEvents` for the notice to be found.
    EventManager.ins.removeNotice(EventType.UPDATE_GROW_LIST, this, this.updateList);
  }

  override setData(): void {
    this.m_list_level.numItems = GrowManager.ins.levels.length;
    this.updateList();
  }

  onOpen(): void {
    this.initText();
    this.showOffer();
    // Opens the list at the row chosen by the manager, usually the lowest reward that can be
    // claimed.
    this.m_list_level.scrollToItem(GrowManager.ins.getGrowMinGetIndex(), false, true);
  }

  private initText(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    // Without a current fund the price falls back to 0, and the texts can still be set.
    const { purchaseID = '', price = 0 } = GrowManager.ins.curGrowCfg ?? {};
    showLanguage(this.m_ctrl_lang);
    this.m_lang_growTitle.text = text('lang_growTitle');
    this.m_lang_growTips.text = text('lang_growTips');
    this.m_btn_buy.title = LangManager.ins.getPriceStr(price, purchaseID);
    this.m_comp_chose.setTips();
    this.m_comp_hot.initText();
    this.m_comp_hot.setDiscount();
  }

  private showOffer(): void {
    // Page 1 belongs to owners of the fund.
    this.m_ctrl_showBtn.selectedIndex = GrowManager.ins.checkCurGrowHasBuy() ? 1 : 0;
  }

  private updateList(): void {
    this.m_list_level.refresh();
  }

  private async buy(): Promise<void> {
    // Stops both on `false`, when the payment failed, and on `undefined`, when the fund is not for
    // sale or already owned.
    if (!(await GrowManager.ins.buyCurGrow())) return;
    TipsManager.ins.showBuoyancyTips('lang_growTips2');
    this.showOffer();
    this.updateList();
    // The manager emits no event for a purchase made here, so the red dots are told now that
    // reached levels have become claimable.
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }
}
