import { Global } from '../core/global';
import { isContainer } from '../core/watched';
import { HttpWWW } from '../platform/http_www';

/** An order that was paid in the device's store. `token` is the store's own id of the purchase. */
export interface PaidOrder {
  readonly order: string;
  readonly token?: string;
}

/** Manages orders on the game server. */
export class NativePayServer {
  static readonly ins = new NativePayServer();

  /** Creates an order, and returns its serial number, which starts with the goods id. The amount is in dollars, such as "4.99". */
  async createOrder(amount: string, productId: string): Promise<string | null> {
    const reply = await ask('createOrder', { amount, productId });
    return typeof reply?.order === 'string' && reply.order ? reply.order : null;
  }

  /** Returns the orders that are paid, but not reported as delivered. */
  async paidOrders(): Promise<PaidOrder[]> {
    const reply = await ask('checkOrder', {});
    return Array.isArray(reply?.list) ? reply.list.filter(isPaidOrder) : [];
  }

  async finishOrder(order: string): Promise<void> {
    await ask('finishOrder', { order });
  }
}

function isPaidOrder(entry: unknown): entry is PaidOrder {
  return isContainer(entry) && typeof (entry as Partial<PaidOrder>).order === 'string';
}

async function ask(name: string, fields: Record<string, string>): Promise<Record<string, unknown> | null> {
  const { gameServer, hwUserId } = Global.ins;
  const { data } = await HttpWWW.Send(`${gameServer}/${name}`, { ...fields, userId: hwUserId }, 'POST');
  return isContainer(data) ? (data as Record<string, unknown>) : null;
}
