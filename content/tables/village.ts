import type { OrderRow } from '../../src/core/tables/order_config';
import { type Chain, chainOf } from '../items/chains';
import { bestTap, bestYield, firstLevels, starsFor } from './effort';
import { firstOrders } from './first_orders';
import { orderBalance } from './order_balance';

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
/**
 * Taps for the first drink: a teapot gives it quickly, but is gone when it's empty, and the kitchen rarely has another one. A teapot that
 * comes along with other things is good for so many drinks, once it is merged.
 */
const drinks = { chain: 2026, taps: 2.5, teapot: 2025, inTeapot: 4 };
/** It takes a while until the hen house, the best bird, good teapots, the jewel box and the study are there. */
const wantedFromLevel: Record<number, number> = { 2019: 10, 2020: 20, 2026: 8, 2035: 9, 2038: 17, 2039: 10 };

/** What takes long is wanted so many orders later than all else: things that fly, and magic. */
const seldom: Record<number, number> = { 2020: 20, 2039: 10 };

interface Wish {
  id: number;
  customer: string;
  chain: Chain;
  /** The order at which it was wanted last, or could be first. */
  lastWanted: number;
  since: number;
}

/** Who has wanted what, and when. */
export class Village {
  private readonly wishes: Wish[] = [];
  private readonly lastSeen: Record<string, number> = {};
  /** What has come along while something else was made: chains, in items of their first level. */
  private readonly aside = new Map<number, number>();

  nextOrder(id: number, level: number, isAfterStory: boolean): OrderRow {
    this.wishes.push(...newWishes(id, level, this.wishes));
    const order = firstOrder(id) ?? this.makeOrder(id, level, isAfterStory);
    this.lastSeen[order.bone] = id;
    return order;
  }

  private makeOrder(id: number, level: number, isAfterStory: boolean): OrderRow {
    const wanted = this.longestAgo(id).slice(0, inTurn(orderBalance.goals, id));
    const masterpiece = wanted.length === 1 ? this.takeMasterpiece(wanted[0]!) : undefined;
    const goal = masterpiece ? [masterpiece] : this.goodsFor(id, wanted);
    const taps = wanted.reduce((sum, wish, index) => sum + firstLevelTaps(id, wish) * firstLevels(goal[index]!), 0);
    for (const wish of wanted) wish.lastWanted = id;
    const customer = wanted.map((wish) => wish.customer).sort((a, b) => (this.lastSeen[a] ?? 0) - (this.lastSeen[b] ?? 0))[0]!;
    // A next chapter is not paid for before it is there.
    return row(id, level, customer, goal, isAfterStory ? goal.length : starsFor(taps));
  }

  /** As good as the order's taps allow. */
  private goodsFor(id: number, wanted: readonly Wish[]): number[] {
    let left = budgetOf(id);
    return wanted.map((wish, index) => {
      const item = bestItem(id, wish, left / (wanted.length - index));
      const taps = firstLevelTaps(id, wish) * firstLevels(item);
      this.putAside(id, wish, taps);
      left -= taps;
      return item;
    });
  }

  /** What nobody has wanted for longest comes first, a little shuffled, and not from the same people again and again. */
  private longestAgo(id: number): Wish[] {
    const wasHere = ({ customer }: Wish) => id - (this.lastSeen[customer] ?? -Infinity) <= orderBalance.politeFor;
    const patience = (wish: Wish) => id - wish.lastWanted - (seldom[wish.id] ?? 0) + 8 * noise(id, wish.id) - (wasHere(wish) ? 12 : 0);
    return this.wishes.filter((wish) => firstLevelTaps(id, wish) < Infinity).sort((a, b) => patience(b) - patience(a));
  }

  /**
   * The best of a short chain, once enough for it has come along: it can't be merged any more, and would lie there forever. Who has sold it
   * soon makes another one, as it comes from the first producers.
   */
  private takeMasterpiece({ id, chain }: Wish): number | undefined {
    const { playerLevel, levels, timesAsMuch } = orderBalance.masterpieces;
    const best = id * 100 + chain.levels;
    const there = this.aside.get(id) ?? 0;
    if (chain.playerLevel > playerLevel || chain.levels > levels || there < timesAsMuch * firstLevels(best)) return undefined;
    this.aside.set(id, there - firstLevels(best));
    return best;
  }

  private putAside(id: number, wish: Wish, taps: number): void {
    for (const [other, amount] of bestTap(wish.id, risenAt(id, wish))) {
      if (other === wish.id) continue;
      const [chain, goods] = other === drinks.teapot ? [drinks.chain, amount * drinks.inTeapot] : [other, amount];
      this.aside.set(chain, (this.aside.get(chain) ?? 0) + taps * goods * orderBalance.keptAside);
    }
  }
}

function firstOrder(id: number): OrderRow | undefined {
  const order = firstOrders[id - 1];
  return order && row(id, order[0], order[1], order[2], order[3]);
}

function row(id: number, level: number, customer: string, goal: readonly number[], stars: number): OrderRow {
  return { ID: id, goal: goal.map(String), bone: customer, ulock: level, reward: { 5: String(stars) }, only: 1 };
}

function newWishes(id: number, level: number, known: readonly Wish[]): Wish[] {
  return Object.entries(customers).flatMap(([customer, wanted]) =>
    wanted
      .map((chain) => ({ id: chain, customer, chain: chainOf(chain), lastWanted: id - 20, since: id }))
      .filter((wish) => (wantedFromLevel[wish.id] ?? wish.chain.playerLevel) <= level && !known.some((other) => other.id === wish.id)),
  );
}

function budgetOf(id: number): number {
  const { firstTaps, moreTapsEachOrder, hardestFrom, rhythm } = orderBalance;
  const average = firstTaps + moreTapsEachOrder * (Math.min(id, hardestFrom) - firstOrders.length);
  return average * inTurn(rhythm, id);
}

function inTurn(values: readonly number[], id: number): number {
  return values[id % values.length]!;
}

/** The highest item of the chain that the taps pay for. */
function bestItem(id: number, wish: Wish, taps: number): number {
  const affordable = Math.max(1, taps / firstLevelTaps(id, wish));
  return wish.id * 100 + Math.min(wish.chain.levels, 1 + Math.round(Math.log2(affordable)));
}

function firstLevelTaps(id: number, wish: Wish): number {
  const risen = risenAt(id, wish);
  if (wish.id === drinks.chain) return drinks.taps;
  const needed = eggsFor[wish.id];
  return needed ? needed / bestYield(eggs, risen) : 1 / bestYield(wish.id, risen);
}

function risenAt(id: number, { since }: Wish): number {
  return Math.floor((id - since) / orderBalance.ordersPerRise);
}

/** The same number from 0 to 1 for the same two, at every build. */
function noise(a: number, b: number): number {
  const mixed = Math.imul(Math.imul(a, 0x9e3779b1) ^ b, 0x85ebca6b);
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32;
}
