import { MDebug } from '../core/debug';
import { EnumPlatformType } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { serverTime } from '../core/server_time';
import { PanelManager } from '../ui/panel_manager';
import { deliveryOf } from './delivery';
import { claimOrder, closeOrder } from './paid_orders';
import type { PuechaseRecord } from './purchase_record';
import { StoreConfig } from './store_config';

/** Mode of `LoginAccountPanel` that links a guest's progress to an account. */
const linking = 2;

/** Handles all payments with real money, and records what the player has paid. */
export class PurchaseManager {
  private static made: PurchaseManager | undefined;

  static get ins(): PurchaseManager {
    PurchaseManager.made ??= new PurchaseManager();
    return PurchaseManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<PuechaseRecord>('local_pruchase');
  /** Goods that are being paid. Further taps don't buy them again. */
  private readonly paying = new Set<number>();

  // Buying

  /**
   * Takes a price in US cents. Returns the serial number of the order, true on platforms without orders, or false without a payment. The
   * caller must grant the goods immediately: they are saved a moment later, and the store then finishes the purchase.
   */
  async checkAndBuy(goodsId: number, price: number): Promise<string | boolean> {
    if (this.paying.has(goodsId)) return false;
    this.paying.add(goodsId);
    return this.buy(goodsId, price).finally(() => this.paying.delete(goodsId));
  }

  private async buy(goodsId: number, price: number): Promise<string | boolean> {
    const { operation } = features;
    PanelManager.inst.showLoading();
    operation?.setPurchaseEvent(goodsId, 0, price);
    const paid = await pay(goodsId, price);
    PanelManager.inst.hideLoading();
    // The answer can come so late that the order was already delivered, or can't be delivered any more. In the second case, the store
    // refunds it.
    if (!paid || (typeof paid === 'string' && !(deliveryOf(goodsId) && claimOrder(paid)))) {
      operation?.setPurchaseEvent(goodsId, 2, price);
      return false;
    }
    this.addPurchase(price);
    this.addPurchaseID(goodsId);
    if (typeof paid === 'string') {
      operation?.setPurchaseEvent(goodsId, 1, price);
      void features.server?.LogPurchase(price);
      if (!Global.ins.isBind()) this.checkBind();
      setTimeout(() => void closeOrder({ order: paid }), 0);
    } else operation?.setPurchaseEvent(goodsId, 1, price);
    return paid;
  }

  /** Reminds a guest that the progress could get lost. */
  checkBind(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const link = (): void => {
      if (Global.ins.isAndroid() || Global.ins.isIOS())
        PanelManager.ins.openPanel('tipView', 'LoginAccountPanel', { panelData: [linking] });
    };
    const words = ['lang_saveProgress', 'lang_close', 'lang_acWarning', 'lang_acSave', 'lang_prompting'].map(text);
    PanelManager.ins.openPanel('alert', 'CommonpointPanel', { panelData: [link, null, 1, ...words] });
  }

  get goodsID(): string {
    return StoreConfig.ins.goodsID;
  }

  get goodsPrice(): Readonly<Record<string, number>> {
    return StoreConfig.ins._goodsPrice;
  }

  // Payments so far

  addPurchase(price: number): void {
    const { record } = this;
    record.day_purchase = true;
    record.last_time = serverTime();
    record.first_time ??= record.last_time;
    record.purchase_total = Math.floor((record.purchase_total + price) * 100) / 100;
  }

  addPurchaseID(goodsId: number): void {
    this.record.recharge_list.push(goodsId);
  }

  addDayPayTime(): void {
    this.record.day_pay_time = (this.record.day_pay_time ?? 0) + 1;
  }

  /** Returns 1 if the player has ever paid, otherwise 0. */
  get getUserPurchaseType(): 0 | 1 {
    return this.record.purchase_total > 0 ? 1 : 0;
  }

  getUserPurchaseTotal(): number {
    return this.record.purchase_total;
  }

  // Today

  acrossTheDay(): void {
    Object.assign(this.record, { day_first_protect: false, day_video: false, day_purchase: false, day_pay_time: 0 });
  }

  /** Returns 1 without a payment or video today, 2 after a video, 3 after a payment, and 4 after both. */
  getUserType(): 1 | 2 | 3 | 4 {
    const { day_purchase, day_video } = this.record;
    if (day_purchase) return day_video ? 4 : 3;
    return day_video ? 2 : 1;
  }

  // Videos

  addWatchVideoTimes(times = 1): void {
    this.record.watch_video_times = this.getWatchVideoTimes() + times;
  }

  getWatchVideoTimes(): number {
    return this.record.watch_video_times ?? 0;
  }
}

/** Pays in the device's store, which returns an order. On a web page, everything counts as paid. Mini-game hosts sell nothing. */
async function pay(goodsId: number, price: number): Promise<string | boolean> {
  if (!features.shell) return Global.ins.platformType === EnumPlatformType.Web;
  try {
    return (await features.shell.BuyGoods?.(String(goodsId), price)) ?? false;
  } catch (error) {
    MDebug.error('the purchase failed', error);
    return false;
  }
}
