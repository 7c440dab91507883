import type { OrderRow } from '../../src/core/tables/order_config';
import type { OrderSpaceRow } from '../../src/core/tables/order_space_config';
import { table } from '../../tools/content/table';
import { type Chain, chainOf } from '../items/chains';
import { bestYield, firstLevels, starsFor } from './effort';
import { firstOrders } from './first_orders';
import { Progress } from './progress';

/** How hard the orders of the main board are. */
export const orderBalance = {
  lastOrder: 2700,
  /** Taps that an order costs on average: the first one made by formula, and how much each next one adds. */
  firstTaps: 18,
  moreTapsEachOrder: 0.018,
  /** Easy and hard orders take turns, as shares of the average. */
  rhythm: [0.5, 1, 0.7, 1.7, 0.8, 1.3],
  /** How many things are wanted at once, in turns. */
  goals: [1, 2, 1, 2, 1, 3],
  /** Orders between a new player level and the first wish for its goods, so that the producer can be built. */
  timeToBuild: 14,
  /** Orders in which the producers of a chain rise by a level. */
  ordersPerRise: 160,
  /** Whoever asked for something so many orders ago lets others go first. */
  politeFor: 3,
};

/** Errands use these numbers. */
const isErrand = (id: number) => id > 900 && id < 1100;

/** Who wants what. */
const customers: Record<string, readonly number[]> = {
  john: [2002, 2003, 2038, 2050],
  mary: [2008, 2014, 2015, 2016, 2035, 2036],
  lily: [2005, 2012, 2019, 2029, 2030, 2045, 2047],
  servant1: [2010, 2011, 2022, 2031],
  servant2: [2026, 2033, 2041, 2044],
  servant3: [2006, 2020, 2023, 2039, 2042, 2048],
};

/** A bird hatches from eight eggs, and the best bird drops six things that fly, of which about two are wanted. */
const eggs = 2018;
const eggsFor: Record<number, number> = { 2019: 8, 2020: (8 * 16) / 2 };
/** Taps for the first drink: a teapot gives it quickly, but is gone when it's empty, and the kitchen rarely has another one. */
const drinks = { chain: 2026, taps: 1.5 };
/** It takes a while until the hen house, the best bird, good teapots and the study are there. */
const wantedFromLevel: Record<number, number> = { 2019: 10, 2020: 20, 2026: 8, 2038: 17 };

interface Wish {
  id: number;
  customer: string;
  chain: Chain;
  /** The order at which it was wanted last, or could be first. */
  lastWanted: number;
  since: number;
}

export const orderTable = table<OrderRow>('config/order', makeOrders());

export const orderSpaceTable = table<OrderSpaceRow>(
  'config/order_space',
  Object.fromEntries([1, 2, 2, 3, 4, 5].map((unlock, index) => [index + 1, { id: index + 1, unlock }])),
);

function makeOrders(): Record<number, OrderRow> {
  const orders: Record<number, OrderRow> = {};
  const progress = new Progress();
  /** The player's level when an order is done. */
  const levels: number[] = [];
  const wishes: Wish[] = [];
  const lastSeen: Record<string, number> = {};

  for (let id = 1; id <= orderBalance.lastOrder; id++) {
    if (!isErrand(id)) {
      const level = levels[id - orderBalance.timeToBuild] ?? 1;
      for (const wish of newWishes(level, wishes)) wishes.push({ ...wish, lastWanted: id - 20, since: id });
      const order = firstOrder(id) ?? makeOrder(id, level, wishes, lastSeen);
      lastSeen[order.bone] = id;
      progress.earn(Number(order.reward[5]));
      orders[id] = order;
    }
    levels[id] = progress.level;
  }
  return orders;
}

function firstOrder(id: number): OrderRow | undefined {
  const order = firstOrders[id - 1];
  return order && row(id, order[0], order[1], order[2], order[3]);
}

function row(id: number, level: number, customer: string, goal: readonly number[], stars: number): OrderRow {
  return { ID: id, goal: goal.map(String), bone: customer, ulock: level, reward: { 5: String(stars) }, only: 1 };
}

function newWishes(level: number, known: readonly Wish[]): Pick<Wish, 'id' | 'customer' | 'chain'>[] {
  return Object.entries(customers).flatMap(([customer, wanted]) =>
    wanted
      .map((id) => ({ id, customer, chain: chainOf(id) }))
      .filter(({ id, chain }) => (wantedFromLevel[id] ?? chain.playerLevel) <= level && !known.some((wish) => wish.id === id)),
  );
}

function makeOrder(id: number, level: number, wishes: readonly Wish[], lastSeen: Readonly<Record<string, number>>): OrderRow {
  const { firstTaps, moreTapsEachOrder, rhythm, goals } = orderBalance;
  const budget = (firstTaps + moreTapsEachOrder * (id - firstOrders.length)) * inTurn(rhythm, id);
  const wanted = longestAgo(id, wishes, lastSeen).slice(0, inTurn(goals, id));

  let taps = 0;
  const goal = wanted.map((wish, index) => {
    const [item, cost] = bestItem(id, wish, (budget - taps) / (wanted.length - index));
    wish.lastWanted = id;
    taps += cost;
    return item;
  });
  const customer = wanted.map((wish) => wish.customer).sort((a, b) => (lastSeen[a] ?? 0) - (lastSeen[b] ?? 0))[0]!;
  return row(id, level, customer, goal, starsFor(taps));
}

function inTurn(values: readonly number[], id: number): number {
  return values[id % values.length]!;
}

/** What nobody has wanted for longest comes first, a little shuffled, and not from the same people again and again. */
function longestAgo(id: number, wishes: readonly Wish[], lastSeen: Readonly<Record<string, number>>): Wish[] {
  const wasHere = ({ customer }: Wish) => id - (lastSeen[customer] ?? -Infinity) <= orderBalance.politeFor;
  const patience = (wish: Wish) => id - wish.lastWanted + 8 * noise(id, wish.id) - (wasHere(wish) ? 12 : 0);
  return wishes.filter((wish) => firstLevelTaps(id, wish) < Infinity).sort((a, b) => patience(b) - patience(a));
}

/** The highest item of the chain that the taps pay for. */
function bestItem(id: number, wish: Wish, taps: number): [item: number, taps: number] {
  const first = firstLevelTaps(id, wish);
  const level = Math.min(wish.chain.levels, 1 + Math.round(Math.log2(Math.max(1, taps / first))));
  const item = wish.id * 100 + level;
  return [item, first * firstLevels(item)];
}

function firstLevelTaps(id: number, wish: Wish): number {
  if (wish.id === drinks.chain) return drinks.taps;
  const risen = Math.floor((id - wish.since) / orderBalance.ordersPerRise);
  const needed = eggsFor[wish.id];
  return needed ? needed / bestYield(eggs, risen) : 1 / bestYield(wish.id, risen);
}

/** The same number from 0 to 1 for the same two, at every build. */
function noise(a: number, b: number): number {
  const mixed = Math.imul(Math.imul(a, 0x9e3779b1) ^ b, 0x85ebca6b);
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
}
