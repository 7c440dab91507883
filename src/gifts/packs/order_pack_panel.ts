import { UI_OrderPackPanel } from '@views/Gift';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../../ui/animation_manager';
import { onWholeStage } from '../../ui/full_screen';
import { run } from '../../ui/run';
import { NewGiftManager } from './new_gift_manager';
import type { OrderPackItemComp } from './order_pack_item_comp';

type Action = (() => void) | null | undefined;

/** Sells the packs for orders, with the latest first. */
export class OrderPackPanel extends onWholeStage(UI_OrderPackPanel) {
  /** Runs when the player closes the panel, or has seen the bought items and no packs are left. */
  private endHandler: Action;
  private hasBuy = false;

  override init(): void {
    this.m_btn_close.on('click', this, () => this.clickClose(true, true));
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_ORDERPACK_LIST, this, this.updateList);
    EventManager.ins.addNotice(EventType.ORDER_PACK_BUY_SUC, this, this.buySuc);
  }

  override setData(endHandler?: Action): void {
    this.endHandler = endHandler;
    this.hasBuy = false;
    this.updateList();
  }

  override onUpdateData(endHandler?: Action): void {
    this.setData(endHandler);
  }

  override onOpen(): void {
    this.m_lab_title.text = LangManager.ins.getTextById('lang_orderPackTitle');
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    const { endHandler, hasBuy } = this;
    this.endHandler = undefined;
    for (const card of this.m_list_pack.children) (card as OrderPackItemComp).clearData();
    this.m_list_pack.numItems = 0;
    // After a purchase, the bought items are shown first.
    if (!hasBuy) run(endHandler);
  }

  private updateList(): void {
    const { m_list_pack: list, endHandler } = this;
    const packs = NewGiftManager.ins.getAllOrderPackID(true);
    list.itemRenderer = (index, card: OrderPackItemComp) => card.setData(packs[index]!, endHandler);
    list.numItems = packs.length;
    if (list.scroller) list.scroller.enabled = packs.length > 1;
  }

  private buySuc(): void {
    this.hasBuy = true;
  }
}
