/*
 * Offers packs of coupons and tells the caller on closing whether one was bought. `setData` takes
 * the two handlers, the success event only sets a flag, and `onClose` picks the handler by that
 * flag. Each item buys its own pack through the manager and does not know the panel.
 */
import { UI_AdTicketsItem, UI_AdTicketsPackPanel } from '@views/Gift';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { rowsOf } from '../../core/tables/rows';
import { AnimationManager } from '../../ui/animation_manager';
import { PanelManager } from '../../ui/panel_manager';
import { run } from '../../ui/run';
import { GiftManager } from './gift_manager';

/**
 * Either handler may be missing.
 */
type Action = (() => void) | null | undefined;

/** Percentage in Mike's line about how sure he is that the player will like the offer. */
const confidence = 90;
/** Number of pictures. All larger packs use the last one. */
const pictures = 4;

/** Sells coupons, each of which replaces a video. */
export class AdTicketsPackPanel extends UI_AdTicketsPackPanel {
  /** Handlers of the caller. One of them runs when the panel closes. */
  private answers: { bought: Action; declined: Action } = { bought: undefined, declined: undefined };
  /**
   * Set by the success event rather than by the tap, so a purchase that is not completed counts as
   * declined.
   */
  private hasBuy = false;

  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_list_item.itemRenderer = (index, cell: AdTicketsItem) => cell.setData(rowsOf(GiftManager.ins.adCardCfg)[index]!.id);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_ADTICKETS_BUY_SUCCESS, this, this.buySuccess);
  }

  override setData(bought?: Action, declined?: Action): void {
    this.answers = { bought, declined };
    // Resets the flag, so that a purchase from an earlier opening does not count for the new
    // caller.
    this.hasBuy = false;
    this.m_list_item.numItems = rowsOf(GiftManager.ins.adCardCfg).length;
  }

  override onOpen(): void {
    this.m_lang_adCardTitle.text = LangManager.ins.getTextById('lang_adCardTitle');
    this.m_comp_tips.setTips(confidence);
    this.m_comp_video.setData();
    // Announces that the display of coupons is wanted while the panel is open. `onClose` withdraws
    // this.
    EventManager.ins.emit(EventType.UPDATE_ADTICKETS_SHOW, true);
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    const { bought, declined } = this.answers;
    // The shop needs the display as well, so it stays on if the shop is still showing.
    if (!PanelManager.ins.isShowing('ShopPanel')) EventManager.ins.emit(EventType.UPDATE_ADTICKETS_SHOW, false);
    // Runs exactly one of the two answers, and only at closing, so several packs can be bought
    // before the caller goes on.
    run(this.hasBuy ? bought : declined);
  }

  private buySuccess(): void {
    this.hasBuy = true;
  }
}

/** A pack of coupons. */
export class AdTicketsItem extends UI_AdTicketsItem {
  private id = 0;

  override init(): void {
    this.m_btn_buy.on('click', this, () => void GiftManager.ins.buyAdCardPack(this.id));
  }

  override setData(id: number): void {
    const { nub, pricenum, purchaseID, discount } = GiftManager.ins.getAdCardCfgByID(id)!;
    this.id = id;
    // Pages start at 0 and ids at 1: pack 2 gets page 1, and pack 6 is limited to the fourth
    // picture, page 3.
    this.m_ctrl_type.selectedIndex = Math.min(id, pictures) - 1;
    this.m_lab_num.text = `x${nub}`;
    this.m_btn_buy.m_lab_get.text = LangManager.ins.getPriceStr(pricenum, purchaseID);
    this.m_ctrl_discount.selectedIndex = discount ? 1 : 0;
    this.m_comp_hot.initText();
    // A discount of 0 is passed on unchanged, while another value is added to 100, so 20 becomes
    // 120.
    this.m_comp_hot.setDiscount(discount && 100 + discount);
  }
}
