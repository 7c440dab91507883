import { UnlockState } from '../../src/board';
import { OrderManager } from '../../src/orders';
import { chainOf, firstLevelItems, outputsOf } from './outputs';
import { type Cell, emptyCells, rowOf, usable } from './sight';

/** Weight of the order that is easiest to complete. The others have a weight of 1. */
const favour = 4;
/** Number of newer orders after which a waiting order counts as twice as urgent. */
const patience = 15;
/** With fewer empty cells than this, the player works for one customer at a time. */
const tight = 8;
/** Factor for a producer that must fill up or be opened first. */
const later = 0.1;
/** Factor for a chain that only gives the producer of a wanted item. */
const farAway = 0.5;

/** The items that the shown orders still need, compared with the items on the board. */
export class Wishes {
  /** Number of empty cells. */
  readonly room = emptyCells().length;
  /** Weights of the chains of missing items, and of the chains of producers that would give them. */
  private readonly chains = new Map<number, number>();
  private readonly there = new Map<number, number>();
  /** How many items of each kind on the board are reserved for orders. */
  private readonly kept = new Map<number, number>();
  private readonly missing = new Set<number>();
  /** How much a tap on the best producer of each chain gives, in items of the first level. */
  private readonly givers = new Map<number, number>();

  constructor() {
    for (const { itemID, recoverExtraData: store, unlockExtraData: box } of usable()) {
      this.there.set(itemID!, (this.there.get(itemID!) ?? 0) + 1);
      if (!rowOf(itemID!).capacity) continue;
      const waits = store?.capacity === 0 || (box && box.unlockState !== UnlockState.open);
      for (const [chain, share] of outputsOf(itemID!))
        this.givers.set(chain, Math.max(share * (waits ? later : 1), this.givers.get(chain) ?? 0));
    }
    this.readOrders();
  }

  /** Returns how much a tap on the cell would help the orders. */
  worthOf(cell: Readonly<Cell>): number {
    let worth = 0;
    for (const [chain, share] of outputsOf(cell.itemID!)) worth += share * (this.chains.get(chain) ?? 0);
    return worth;
  }

  leadsTo(item: number): boolean {
    return this.chains.has(chainOf(item));
  }

  /** Checks if an order needs the item and the board has none left for it. */
  lacks(item: number): boolean {
    return this.missing.has(item);
  }

  /** Returns how many of these items are on the board beyond those reserved for orders. */
  spare(item: number): number {
    return (this.there.get(item) ?? 0) - (this.kept.get(item) ?? 0);
  }

  private readOrders(): void {
    const shown = [...OrderManager.ins.getOrder().values()];
    const newest = Math.max(...shown.map(({ orderId, sideTaskID }) => (sideTaskID ? 0 : orderId)));
    const orders = shown.map((order) => {
      const goals = OrderManager.ins.getGoalArr(order);
      // Errands never become urgent.
      const age = order.sideTaskID ? 0 : newest - order.orderId;
      return { goals, effort: this.tapsFor(goals) / (1 + age / patience) };
    });
    let weight = favour;
    for (const { goals } of orders.sort((a, b) => a.effort - b.effort)) {
      this.add(goals, weight);
      weight = 1;
      if (this.room < tight && this.canWork()) return;
    }
  }

  /** Checks if a producer can be tapped that helps the orders. */
  private canWork(): boolean {
    return usable((cell) => cell.recoverExtraData?.capacity && this.worthOf(cell) > 0).length > 0;
  }

  private tapsFor(goals: readonly number[]): number {
    const missing = goals.filter((goal) => !this.there.get(goal));
    return missing.reduce((taps, goal) => taps + this.partsFor(goal) / this.yieldOf(chainOf(goal)), 0);
  }

  /** Returns how many items of the first level are missing for an item, besides those on the board that can be merged into it. */
  private partsFor(goal: number): number {
    let parts = firstLevelItems(goal);
    for (let item = chainOf(goal) * 100 + 1; item < goal; item++) parts -= firstLevelItems(item) * (this.there.get(item) ?? 0);
    return Math.max(parts, 1);
  }

  /** Returns how many items of the first level a tap gives, including taps on producers that must be made first. */
  private yieldOf(chain: number, asked: readonly number[] = []): number {
    const given = this.givers.get(chain);
    if (given) return given;
    if (asked.includes(chain)) return 0;
    const ways = sourcesOf(chain).map((source) => {
      const outputs = (outputsOf(source).get(chain) ?? 0) * (rowOf(source).capacity ?? 1);
      return (outputs * this.yieldOf(chainOf(source), [...asked, chain])) / firstLevelItems(source);
    });
    return Math.max(0, ...ways);
  }

  private add(goals: readonly number[], weight: number): void {
    for (const goal of goals) {
      if (this.spare(goal) > 0) this.kept.set(goal, (this.kept.get(goal) ?? 0) + 1);
      else {
        this.missing.add(goal);
        this.want(chainOf(goal), weight);
      }
    }
  }

  private want(chain: number, weight: number, asked: readonly number[] = []): void {
    if (asked.includes(chain)) return;
    this.chains.set(chain, (this.chains.get(chain) ?? 0) + weight);
    if (this.givers.has(chain)) return;
    for (const source of sourcesOf(chain)) this.want(chainOf(source), weight * farAway, [...asked, chain]);
  }
}

/** Returns the items that give this chain, each the first of its own chain that does. */
function sourcesOf(chain: number): number[] {
  return (rowOf(chain * 100 + 1).source ?? []).map(Number).filter((source) => source > 0);
}
