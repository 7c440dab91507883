import type { OrderRow } from '../core/tables/order_config';

/** Whoever orders something. */
const people = ['john', 'mary', 'lily', 'servant1', 'servant2', 'servant3'];

/** Who stands for which order: the one of the table, or somebody else while that one waits for another order already. */
export class Counter {
  private readonly standing = new Map<number, string>();
  /** Doesn't come back at once. */
  private servedLast = '';

  /** `isShown` tells whether an order is still on show. */
  customerOf({ ID, bone }: OrderRow, isShown: (order: number) => boolean): string {
    for (const [order, who] of this.standing) {
      if (isShown(order)) continue;
      this.standing.delete(order);
      this.servedLast = who;
    }
    const here = [...this.standing.values()];
    const free = [bone, ...people].filter((who) => !here.includes(who));
    const customer = this.standing.get(ID) ?? free.find((who) => who !== this.servedLast) ?? free[0] ?? bone;
    this.standing.set(ID, customer);
    return customer;
  }
}
