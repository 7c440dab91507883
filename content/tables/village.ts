import type { OrderRow } from '../../src/core/tables/order_config';
import { type Chain, chainOf } from '../items/chains';
import { wells } from '../items/producers';
import { firstLevelItems, makerOf, tapOn } from './effort';
import { firstOrders } from './first_orders';
import { orderBalance } from './order_balance';
import type { Standing } from './progress';

/** Chains that each customer asks for. */
const customers: Record<string, readonly number[]> = {
  john: [2002, 2003, 2038, 2050],
  mary: [2008, 2014, 2015, 2016, 2035, 2036],
  lily: [2005, 2012, 2019, 2029, 2030, 2045, 2047],
  servant1: [2010, 2011, 2022, 2031],
  servant2: [2026, 2033, 2041, 2044],
  servant3: [2006, 2020, 2023, 2039, 2042, 2048],
};

/**
 * Chains that no tap gives directly: the chain that they come from, and the number of first-level items for each first-level item of that
 * chain. A teapot gives drinks. A bird hatches from eight eggs. The best bird takes sixteen birds and drops six items of chain 2020, for
 * which a third of all eggs is reserved.
 */
const indirectChains: Readonly<Record<number, { from: number; gives: number }>> = {
  2019: { from: 2018, gives: (2 / 3) * (1 / 8) },
  2020: { from: 2018, gives: (1 / 3) * (6 / (8 * 16)) },
  2026: { from: 2025, gives: 10 },
};
/**
 * Player levels from which on some chains are wanted. Players need time to get the hen house, the best bird, good teapots, the jewel box
 * and the study.
 */
const wantedFromLevel: Record<number, number> = { 2019: 10, 2020: 20, 2026: 8, 2035: 9, 2038: 17, 2039: 10 };

const hour = 3600;

interface Wish {
  id: number;
  customer: string;
  chain: Chain;
  /** Producer that gives the chain, directly or through other items. */
  maker: number;
  /** Level of the item that was wanted last. */
  size: number;
  /** Outputs that are reserved for an order of the last level, in first-level items. */
  saved: number;
}

interface Wanted {
  wish: Wish;
  item: number;
}

/**
 * Generates the orders. Customers ask for the items of which most are left over from the taps on a few producers. So items are wanted in
 * the proportion in which the producers give them, and nothing is left over for long.
 */
export class Village {
  private readonly wishes = Object.entries(customers).flatMap(([customer, wanted]) => wanted.map((chain) => wishFor(customer, chain)));
  private readonly lastSeen: Record<string, number> = {};
  /** Outputs that no order has asked for yet, in first-level items. */
  private readonly stock = new Map<Wish, number>();
  /** Producers that are in season, the latest last. For the others, the id of the order at which their last season ended. */
  private readonly season: number[] = [];
  private readonly lastSeason = new Map<number, number>();
  /** Taps whose outputs no order has asked for yet. */
  private unpaid = 0;
  private known: Wish[] = [];
  private standing!: Standing;

  nextOrder(id: number, standing: Standing, isAfterStory: boolean): OrderRow {
    this.standing = standing;
    this.known = this.wishes.filter((wish) => (wantedFromLevel[wish.id] ?? wish.chain.playerLevel) <= standing.level && this.yieldOf(wish));
    const order = this.firstOrder(id) ?? this.collectorsOrder(id) ?? this.makeOrder(id, isAfterStory);
    const bone = this.customerFor(order.bone, id);
    this.lastSeen[bone] = id;
    return { ...order, bone };
  }

  /**
   * Returns the customer who brings an order. If this customer also brought one of the last orders, returns the one who was away longest
   * instead, so that the customers take turns. Still, two of the open orders are often from the same one.
   */
  private customerFor(customer: string, id: number): string {
    const seen = (one: string): number => this.lastSeen[one] ?? Number.NEGATIVE_INFINITY;
    if (id - seen(customer) > orderBalance.othersBetween) return customer;
    return Object.keys(customers).sort((a, b) => seen(a) - seen(b))[0]!;
  }

  private firstOrder(id: number): OrderRow | undefined {
    const order = firstOrders[id - 1];
    if (!order) return undefined;
    const [level, customer, goal, stars] = order;
    return row(id, level, customer, goal, stars);
  }

  /** Returns an order for an item of the last level, if one is due. Without such orders, these items would be of no use. */
  private collectorsOrder(id: number): OrderRow | undefined {
    const { ordersBetween } = orderBalance.collectors;
    if (id % ordersBetween) return undefined;
    const [wish] = this.known.filter((one) => one.saved >= firstLevelItems(finished(one))).sort((a, b) => b.saved - a.saved);
    if (!wish) return undefined;
    wish.saved -= firstLevelItems(finished(wish));
    return row(id, this.standing.level, wish.customer, [finished(wish)], starsFor(this.worth({ wish, item: finished(wish) })));
  }

  /**
   * Returns an order for the outputs of some taps on a producer that is in season. It asks for the items of which most are left, until
   * their value covers the taps.
   */
  private makeOrder(id: number, isAfterStory: boolean): OrderRow {
    this.followSeason(id);
    const producer = this.season[id % this.season.length]!;
    const hardness = inTurn(orderBalance.rhythm, id);
    const wanted: Wanted[] = [];
    while (!wanted.length) {
      const taps = tapsFor(producer, id) * hardness;
      this.tap(producer, taps);
      this.unpaid += taps;
      while (this.unpaid > 0 && wanted.length <= hardness) {
        const next = this.mostOf(id, wanted);
        if (!next) break;
        wanted.push(next);
        this.add(next.wish, -firstLevelItems(next.item));
        this.unpaid -= this.worth(next);
        next.wish.size = next.item % 100;
      }
    }
    const worth = wanted.reduce((sum, next) => sum + this.worth(next), 0);
    const goal = wanted.map(({ item }) => item);
    const customer = wanted.map(({ wish }) => wish.customer).sort((a, b) => (this.lastSeen[a] ?? 0) - (this.lastSeen[b] ?? 0))[0]!;
    // After the story orders pay less, so that players can't save up the stars for chapters that don't exist yet.
    return row(id, this.standing.level, customer, goal, isAfterStory ? goal.length : starsFor(worth));
  }

  /** Returns the item of which most is left, without the chains in `wanted`, or undefined if there isn't enough of any. */
  private mostOf(id: number, wanted: readonly Wanted[]): Wanted | undefined {
    return this.known
      .filter((wish) => !wanted.some((other) => other.wish === wish))
      .map((wish) => ({ wish, item: this.next(id, wish) }))
      .filter(({ wish, item }) => firstLevelItems(item) <= this.there(wish))
      .sort((a, b) => this.urgency(b.wish) - this.urgency(a.wish))[0];
  }

  /**
   * Lets another producer come into season if it is time. Only a few are in season at once, so that the board doesn't have to hold items of
   * all rooms.
   */
  private followSeason(id: number): void {
    const { producers, ordersPerChange } = orderBalance.season;
    if (this.season.length >= producers && id % ordersPerChange) return;
    const last = (maker: number) => this.lastSeason.get(maker) ?? -1;
    const others = [...new Set(this.known.map(({ maker }) => maker))].filter((maker) => !this.season.includes(maker));
    const [next] = others.sort((a, b) => last(a) - last(b));
    if (next === undefined) return;
    this.season.push(next);
    if (this.season.length > producers) this.lastSeason.set(this.season.shift()!, id);
  }

  /**
   * Returns the item of a chain that is wanted next: one level higher each time, up to the end of the chain, and then from the beginning.
   * So items that players have merged further than necessary are soon wanted.
   */
  private next(id: number, wish: Wish): number {
    const amount = tapsFor(wish.maker, id) * this.yieldOf(wish) * (1 + this.siblings(wish));
    const sizeFor = (share: number) => Math.max(2, Math.min(wish.chain.levels, 1 + Math.floor(Math.log2(amount * share))));
    const [first, last] = [sizeFor(orderBalance.least), sizeFor(orderBalance.most)];
    return wish.id * 100 + (wish.size >= last ? first : Math.max(first, wish.size + 1));
  }

  /** Returns the number of taps whose outputs of this chain no order has asked for. */
  private urgency(wish: Wish): number {
    return this.there(wish) / this.yieldOf(wish);
  }

  /** Returns the value of an item in taps. The chains of a producer have equal shares in the value of a tap. */
  private worth({ wish, item }: Wanted): number {
    return firstLevelItems(item) / this.yieldOf(wish) / (1 + this.siblings(wish));
  }

  /** Returns the number of other chains that come from the same producer. */
  private siblings({ maker }: Wish): number {
    return this.known.filter((other) => other.maker === maker).length - 1;
  }

  private tap(producer: number, taps: number): void {
    for (const wish of this.known.filter(({ maker }) => maker === producer)) {
      const amount = taps * this.yieldOf(wish);
      this.add(wish, amount);
      wish.saved += amount * orderBalance.collectors.share;
    }
  }

  private add(wish: Wish, amount: number): void {
    this.stock.set(wish, Math.max(0, this.there(wish) + amount));
  }

  private there(wish: Wish): number {
    return this.stock.get(wish) ?? 0;
  }

  /** Returns the average number of first-level items that a tap gives. */
  private yieldOf({ id, maker }: Wish): number {
    const risen = this.standing.producers.get(maker);
    if (risen === undefined) return 0;
    const { from, gives } = indirectChains[id] ?? { from: id, gives: 1 };
    return (tapOn(maker, risen).get(from) ?? 0) * gives;
  }
}

function wishFor(customer: string, chain: number): Wish {
  return { id: chain, customer, chain: chainOf(chain), maker: makerOf(indirectChains[chain]?.from ?? chain)!, size: 0, saved: 0 };
}

function finished({ id, chain }: Wish): number {
  return id * 100 + chain.levels;
}

function row(id: number, level: number, customer: string, goal: readonly number[], stars: number): OrderRow {
  return { ID: id, goal: goal.map(String), bone: customer, ulock: level, reward: { 5: String(stars) }, only: 1 };
}

/** Returns the taps on a producer for an order. Producers that need hours to refill, such as trees, get only a few. */
function tapsFor(producer: number, id: number): number {
  const { firstTaps, moreTapsEachOrder, hardestFrom } = orderBalance;
  const { taps, wait } = wells.get(producer)!;
  return wait < hour ? firstTaps + moreTapsEachOrder * (Math.min(id, hardestFrom) - firstOrders.length) : taps;
}

function starsFor(taps: number): number {
  return Math.min(8, Math.max(1, Math.round(taps / orderBalance.tapsPerStar)));
}

function inTurn<Value>(values: readonly Value[], id: number): Value {
  return values[id % values.length]!;
}
