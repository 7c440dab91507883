import { wells } from '../../content/items/producers';
import { OrderManager } from '../../src/orders';
import { chainOf, outputsOf } from './outputs';
import { emptyCells, rowOf, usable } from './sight';

const firstGoods = 200000;

/** State of the board after a visit. */
export interface Evening {
  /** Days since the start of the game. */
  days: number;
  free: number;
  /** Number of producers and of parts for them. */
  producers: number;
  /**
   * Finished pieces, each with the position of the next customer who wants it or something that it gives: 1 is the next one to come, 0 is a
   * customer who is already waiting.
   */
  finished: readonly (readonly [item: number, customers: number])[];
}

export function lookAtBoard(days: number): Evening {
  const things = usable().map(({ itemID }) => itemID!);
  const finished = things.filter((item) => item > firstGoods && rowOf(item).full && !isProducer(item));
  return {
    days,
    free: emptyCells().length,
    producers: things.filter(isProducer).length,
    finished: [...new Set(finished)].map((item) => [item, customersUntil(item)]),
  };
}

function isProducer(item: number): boolean {
  return wells.has(chainOf(item));
}

function customersUntil(item: number): number {
  const given = [...outputsOf(item).keys()];
  const isWanted = (goal: number): boolean => goal === item || given.includes(chainOf(goal));
  const orders = OrderManager.ins;
  if ([...orders.getOrder().values()].some((order) => orders.getGoalArr(order).some(isWanted))) return 0;
  const later = Object.values(orders.getOrderConfig() ?? {}).filter(({ ID }) => orders.getOrderList()[ID] === undefined);
  const next = later.findIndex(({ goal }) => goal.map(Number).some(isWanted));
  return next < 0 ? Number.POSITIVE_INFINITY : next + 1;
}
