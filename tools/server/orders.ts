import { randomBytes } from 'node:crypto';
import type { Player } from './players';

/** What a player has ordered. The store says when it is paid, the game when the player has it. */
export interface Order {
  state: 'open' | 'paid' | 'delivered';
  /** The store's word for the purchase. */
  token?: string;
}

/** A serial begins with the id of its goods. */
export function openOrder(player: Player, goodsId: string): string {
  const order = `${goodsId}${randomBytes(8).toString('hex')}`;
  player.orders ??= {};
  player.orders[order] = { state: 'open' };
  return order;
}

/** The store may tell of a payment again, also when everything is long delivered. */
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
