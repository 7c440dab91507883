import { features } from '../core/features';
import { CentConfig } from '../core/tables/cent_config';
import { deliveryOf } from './delivery';
import { NativePayServer, type PaidOrder } from './native_pay_server';
import { claimOrder, closeOrder, isDelivered } from './paid_orders';
import { PurchaseManager } from './purchase_manager';
import { StoreConfig } from './store_config';

/**
 * Returns paid orders from earlier starts of the game whose goods are missing. Orders that can't be delivered stay open in the store, which
 * refunds them.
 */
export async function checkOrder(): Promise<PaidOrder[]> {
  if (!features.shell) return [];
  const orders = await NativePayServer.ins.paidOrders();
  for (const paid of orders) if (isDelivered(paid.order)) void closeOrder(paid);
  return orders.filter(({ order }) => !isDelivered(order) && deliveryOf(goodsOf(order)));
}

/** Delivers orders one after another. Each one waits until the player has seen the goods of the previous one. */
export function deliverOrders([first, ...others]: readonly PaidOrder[], done: () => void): void {
  if (!first) {
    done();
    return;
  }
  const next = (): void => deliverOrders(others, done);
  const goodsId = goodsOf(first.order);
  if (!deliveryOf(goodsId) || !claimOrder(first.order)) {
    next();
    return;
  }
  features.operation?.setPurchaseEvent(goodsId, 1, StoreConfig.ins._goodsPrice[goodsId]!);
  getRewardBuyGoodsID(goodsId, next);
  void closeOrder(first);
}

/** Delivers paid goods without the screen that sells them. The handler runs when the player has seen the goods. */
export function getRewardBuyGoodsID(goodsId: number, handler?: (() => void) | null): void {
  const seen = (): void => handler?.();
  const deliver = deliveryOf(goodsId);
  const price = CentConfig.ins.getPriceByDollar(StoreConfig.ins._goodsPrice[goodsId] ?? '', 'zh_CN');
  if (price) PurchaseManager.ins.addPurchase(Number.parseFloat(price.slice(1)) * 100);
  if (deliver) deliver(seen);
  else seen();
}

/** Returns the goods id at the start of a serial number. Ids of suits and battle passes have seven digits, all others six. */
export function goodsOf(order: string): number {
  return Number.parseInt(order.slice(0, /^(21|19)/.test(order) ? 7 : 6), 10);
}
