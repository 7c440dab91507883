import type { OrderRow } from '../../src/core/tables/order_config';
import type { OrderSpaceRow } from '../../src/core/tables/order_space_config';
import { table } from '../../tools/content/table';
import { orderBalance } from './order_balance';
import { Progress } from './progress';
import { Village } from './village';

/** Returns whether an id is reserved for errands. */
const isErrand = (id: number) => id > 900 && id < 1100;

export const orderTable = table<OrderRow>('config/order', makeOrders());

export const orderSpaceTable = table<OrderSpaceRow>(
  'config/order_space',
  Object.fromEntries([1, 2, 2, 3, 4, 5].map((unlock, index) => [index + 1, { id: index + 1, unlock }])),
);

function makeOrders(): Record<number, OrderRow> {
  const orders: Record<number, OrderRow> = {};
  const progress = new Progress();
  const village = new Village();
  /** The player's progress before the first order, and after each one. */
  const past = [progress.standing];
  let storyEnd = Infinity;

  for (let id = 1; id <= orderBalance.lastOrder; id++) {
    if (isErrand(id)) continue;
    const order = village.nextOrder(id, past.at(-orderBalance.timeToBuild) ?? past[0]!, id > storyEnd + orderBalance.fullPayAfterStory);
    progress.earn(Number(order.reward[5]));
    if (progress.chapter === undefined) storyEnd = Math.min(storyEnd, id);
    past.push(progress.standing);
    orders[id] = order;
  }
  return orders;
}
