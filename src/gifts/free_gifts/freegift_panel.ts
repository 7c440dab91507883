/*
 * Fills a list with the packs that the shop manager reports as free. The renderer set up in `init`
 * draws a cell when the list gets its count, so assigning `numItems` in `update` is what shows the
 * packs. That happens on opening and after each `REFRESH_FREE_PACK_UI` notice.
 */
import { UI_freegiftPanel } from '@views/Gift';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { StoreManager } from '../../store/shop';
import { AnimationManager } from '../../ui/animation_manager';
import type { freeGiftGemComp } from './free_gift_gem_comp';

/** Panel with the shop's packs of gems and gold that cost a video. */
export class freegiftPanel extends UI_freegiftPanel {
  override init(): void {
    const packs = StoreManager.ins.getShowFreePack();
    this.m_list_gift.itemRenderer = (index, cell: freeGiftGemComp) => cell.setData(packs[index]!);
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.REFRESH_FREE_PACK_UI, this, this.update);
  }

  override onOpen(): void {
    this.m_lang_freepackTitle.text = LangManager.ins.getTextById('lang_freepackTitle');
    this.update();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    // Clears the cells while they are still children of the list. With the count set to zero
    // first, the loop would have no cells left to reach.
    for (const cell of this.m_list_gift.children) (cell as freeGiftGemComp).clearData();
    this.m_list_gift.numItems = 0;
  }

  private update(): void {
    this.m_list_gift.numItems = StoreManager.ins.getShowFreePack().length;
  }
}
