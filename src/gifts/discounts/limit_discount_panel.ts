import { UI_LimitDiscountPanel } from '@views/Gift';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds3 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import type { LimitDiscountItem } from './limit_discount_item';
import { LimitDiscountManager } from './limit_discount_manager';

/** Panel of the flash sale. */
export class LimitDiscountPanel extends UI_LimitDiscountPanel {
  override init(): void {
    for (const way of [this.m_btn_close, this.m_graph_bg]) way.on('click', this, this.shrinkAway);
    this.m_list_item.itemRenderer = (index: number, cell: LimitDiscountItem) => cell.setData(LimitDiscountManager.ins.m_itemIds[index]!);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.SHOPPANEL_OPENED, this, this.close);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override setData(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lang_limitDiscount.text = LangManager.ins.getTextById('lang_limitDiscount');
    this.m_list_item.numItems = LimitDiscountManager.ins.m_itemIds.length;
    this.fitWindow();
    this.updateTime();
  }

  override onOpen(): void {
    this.touchable = true;
    AnimationManager.ins.showInScaleEffect(this);
  }

  /** Fits the height of the window to the number of goods. */
  private fitWindow(): void {
    const { height } = this.m_list_item;
    this.m_list_item.resizeToFit();
    // Add the difference to both heights: the picture is higher than the window, because it includes a shadow.
    for (const part of [this.m_img_window, this.m_graph_window]) part.height += this.m_list_item.height - height;
  }

  private updateTime(): void {
    const left = LimitDiscountManager.ins.getCd() ?? 0;
    this.m_lab_time.text = formatMilliseconds3(Math.ceil(left / 1000) * 1000);
  }

  /** Shrinks the panel into its item on the board, from which the player can open it again. */
  private shrinkAway(): void {
    if (!this.touchable) return;
    this.touchable = false;
    this.closeMusic();
    AnimationManager.ins.showOutScaleEffectLimit(this, () => this.close());
  }
}
