import { Global } from '../core/global';
import { isContainer } from '../core/watched';
import { HttpWWW } from '../platform/http_www';

/** An order that the store has taken money for, with the store's own word for the purchase. */
export interface PaidOrder {
  readonly order: string;
  readonly token?: string;
}

/** The game server's book of orders. */
export class NativePayServer {
  static readonly ins = new NativePayServer();

  /** The amount is in dollars, such as "4.99". Answers the order's serial, which begins with the id of the goods. */
  async createOrder(amount: string, productId: string): Promise<string | null> {
    const reply = await ask('createOrder', { amount, productId });
    return typeof reply?.order === 'string' && reply.order ? reply.order : null;
  }

  /** Orders that are paid, and of which nobody has said that the player has the goods. */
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
