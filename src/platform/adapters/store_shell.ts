import { features } from '../../core/features';
import { Global } from '../../core/global';
import { TipsManager } from '../../ui/tips_manager';
import { NativeShell } from './native_shell';

/** What a store has taken money for. */
export interface StorePurchase {
  goodsId: string;
  /** The serial of the game server's order. */
  order: string;
  /** As the store has charged it. */
  price: number | string;
  currency: string;
}

/**
 * Buys in the device's store. The store keeps a purchase as undelivered until it is consumed, and that happens after the player has the
 * goods: a game that ends in between finds the purchase again.
 */
export abstract class StoreShell extends NativeShell {
  /** Runs the store's own window. Nothing when the player hasn't paid, or nobody answers. */
  protected abstract pay(goodsId: string, order: string): Promise<StorePurchase | undefined>;

  abstract consume(order: string): Promise<boolean>;

  async BuyGoods(goodsId: string, price: number): Promise<string | false> {
    const refuse = (words: string): false => {
      TipsManager.ins.showBuoyancyTips(words);
      return false;
    };
    if (!Global.foreignMarket()) return refuse('lang_1530');
    const order = await features.nativePay?.createOrder(String(price / 100), goodsId);
    if (!order) return refuse('Order error');
    const purchase = await this.pay(goodsId, order);
    if (!purchase) return false;
    features.business?.opPurchaseOver(purchase.price, purchase.goodsId, purchase.order, purchase.currency);
    features.purchases?.addDayPayTime();
    return purchase.order;
  }

  /** What the store wants to know with each purchase. */
  protected orderFields(goodsId: string, order: string): unknown[] {
    return [goodsId, order, this.catalogue, features.purchases?.goodsPrice ?? {}];
  }

  protected get catalogue(): string {
    return features.purchases?.goodsID ?? '';
  }

  /** Entries are a goods id, a mark, and the price in the store's words. An empty list changes nothing for the player. */
  protected takePrices(entries: readonly string[], mark: string): void {
    this.goodsPrice = {};
    for (const entry of entries) {
      const [goodsId, price] = entry.split(mark);
      if (goodsId && price) this.goodsPrice[goodsId] = price;
    }
    if (entries.length) this.getPriceSuc = true;
  }
}
