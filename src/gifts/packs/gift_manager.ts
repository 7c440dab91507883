import { ComposeManager } from '../../board';
import { EnumNewTrigger } from '../../core/enums';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { rowsOf } from '../../core/tables/rows';
import { onRenewal } from '../../items/record_renewal';
import { PanelManager } from '../../ui/panel_manager';
import { isQuietMoment } from '../quiet_moment';
import { GiftEntries } from './gift_entries';
import { NewGiftManager } from './new_gift_manager';

/** The packs that the game puts in front of the player: for who runs short, for new players, and for orders. */
export class GiftManager extends GiftEntries {
  private static made: GiftManager | undefined;

  static get ins(): GiftManager {
    GiftManager.made ??= new GiftManager();
    return GiftManager.made;
  }

  private constructor() {
    super();
    this.resume();
    onRenewal('local_gift', this, this.forget, this.resume);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.comeUp);
  }

  /** An order has come to the main board for the first time (2), or was done on either board (1). */
  checkOrderPackTrigger(order: number, kind: 1 | 2): void {
    if (!Global.openPurchase()) return;
    this.checkNewbiepackTrigger(`${kind}_${order}`);
    if (!this.popNewbiepack) {
      this.beginOrderPack(`${kind}:${order}`);
      if (!this.orderPackPop) this.beginGift(order, kind);
    }
    this.comeUp();
  }

  /** The order list has settled: a pack that has just begun may come up. */
  checkOrderPackPop(): void {
    this.comeUp();
  }

  /** A pack was delivered without its screen: it counts as bought, and is no longer on offer. */
  notePackBought(goodsId: number): void {
    const isIt = ({ purchaseID }: { purchaseID: number | string }): boolean => Number(purchaseID) === goodsId;
    const shortage = rowsOf(this.respackCfg).find(isIt);
    const order = rowsOf(this.orderpack).find(isIt);
    if (shortage) this.noteRespackBought(shortage);
    else if (order) this.noteOrderPackBought(order.id);
    else if (this.newbiepack && isIt(this.newbiepack)) this.endNewbiepack();
  }

  private beginGift(order: number, kind: 1 | 2): void {
    NewGiftManager.ins.checkNewGiftTrigger(kind === 1 ? EnumNewTrigger.finishOrder : EnumNewTrigger.addOrder, order);
    NewGiftManager.ins.popNewGiftUIByGoodsID();
  }

  /** What waits for its screen gets it in the next quiet moment, one pack at a time. */
  private comeUp(): void {
    if (!(this.popNewbiepack || this.orderPackPop) || !isQuietMoment()) return;
    if (this.popNewbiepack) {
      this.popNewbiepack = false;
      if (this.checkNewbipackPop()) PanelManager.ins.openPanel('top', 'NewbipackPanel');
    } else if (ComposeManager.inst.inMainBoard() && !features.limitDiscount?._popStore) {
      this.orderPackPop = false;
      if (NewGiftManager.ins.checkHaveOrderPack()) PanelManager.ins.openPanel('top', 'OrderPackPanel');
    }
  }

  private forget(): void {
    this.popNewbiepack = false;
    this.orderPackPop = false;
  }

  private resume(): void {
    this.initOrderPackTimer();
    this.addNewbiepackTimer();
  }
}
