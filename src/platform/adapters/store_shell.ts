import { features } from '../../core/features';
import { Global } from '../../core/global';
import { TipsManager } from '../../ui/tips_manager';
import { NativeShell } from './native_shell';

/** A purchase that the player has paid in the store. */
export interface StorePurchase {
  goodsId: string;
  /** Serial number of the game server's order. */
  order: string;
  /** As the store has charged it. */
  price: number | string;
  currency: string;
}

/**
 * Buys goods in the device's store. The store keeps a purchase as undelivered until it is consumed, which happens after the player has got
 * the goods. If the game ends in between, it finds the purchase again.
 */
export abstract class StoreShell extends NativeShell {
  /** Opens the store's window. Returns nothing if the player hasn't paid or the store doesn't answer. */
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

  /** Arguments of each purchase in the store. */
  protected orderFields(goodsId: string, order: string): unknown[] {
    return [goodsId, order, this.catalogue, features.purchases?.goodsPrice ?? {}];
  }

  protected get catalogue(): string {
    return features.purchases?.goodsID ?? '';
  }

  /**
   * Takes over the store's prices. An entry is a goods id and the price as the store writes it, separated by `mark`. After an empty list
   * the game still shows its own prices.
   */
  protected takePrices(entries: readonly string[], mark: string): void {
    this.goodsPrice = {};
    for (const entry of entries) {
      const [goodsId, price] = entry.split(mark);
      if (goodsId && price) this.goodsPrice[goodsId] = price;
    }
    if (entries.length) this.getPriceSuc = true;
  }
}
