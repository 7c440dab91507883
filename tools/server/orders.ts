import { randomBytes } from 'node:crypto';
import type { Player } from './players';

/** An order of a player. The store reports its payment, and the game its delivery. */
export interface Order {
  state: 'open' | 'paid' | 'delivered';
  /** The store's token for the purchase. */
  token?: string;
}

/** Opens an order and returns its serial, which begins with the id of the goods. */
export function openOrder(player: Player, goodsId: string): string {
  const order = `${goodsId}${randomBytes(8).toString('hex')}`;
  player.orders ??= {};
  player.orders[order] = { state: 'open' };
  return order;
}

/** Marks an order as paid. The store may report a payment again, even after the delivery. Returns false for unknown orders. */
export function payOrder(players: Iterable<Player>, serial: string, token: string): boolean {
  for (const { orders } of players) {
    const order = orders?.[serial];
    if (!order) continue;
    if (order.state === 'open') Object.assign(order, { state: 'paid', token });
    return true;
  }
  return false;
}

export function finishOrder(player: Player, serial: string): boolean {
  const order = player.orders?.[serial];
  if (order) order.state = 'delivered';
  return order !== undefined;
}

export function undelivered(player: Player): { order: string; token: string | undefined }[] {
  const orders = Object.entries(player.orders ?? {});
  return orders.filter(([, { state }]) => state === 'paid').map(([order, { token }]) => ({ order, token }));
}
