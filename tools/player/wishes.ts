import { UnlockState } from '../../src/board';
import { OrderManager } from '../../src/orders';
import { chainOf, firstLevels, outputsOf } from './outputs';
import { type Cell, emptyCells, rowOf, usable } from './sight';

/** How much the order that is easiest to finish counts against each of the others. */
const favour = 4;
/** Orders after which one that still waits seems twice as urgent. */
const patience = 15;
/** With fewer empty cells than this a player thinks of one customer at a time. */
const tight = 8;
/** How much a producer counts that has to fill up first. */
const later = 0.1;
/** How much what leads to something wanted counts against the thing itself. */
const farAway = 0.5;

/** What the customers on show still need, as a player sees it who looks from the cards to the board. */
export class Wishes {
  /** Empty cells. */
  readonly room = emptyCells().length;
  /** Chains of which something is missing, and those of the producers that would give it. */
  private readonly chains = new Map<number, number>();
  private readonly there = new Map<number, number>();
  /** Items that wait on the board for an order, and how many of them. */
  private readonly kept = new Map<number, number>();
  private readonly missing = new Set<number>();
  /** What a tap on the best producer of a chain gives of it. */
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

  /** How much a tap on it would help. */
  worthOf(cell: Readonly<Cell>): number {
    let worth = 0;
    for (const [chain, share] of outputsOf(cell.itemID!)) worth += share * (this.chains.get(chain) ?? 0);
    return worth;
  }

  leadsTo(item: number): boolean {
    return this.chains.has(chainOf(item));
  }

  /** An order waits for it, and there is none on the board. */
  lacks(item: number): boolean {
    return this.missing.has(item);
  }

  /** How many there are beyond those that orders take. */
  spare(item: number): number {
    return (this.there.get(item) ?? 0) - (this.kept.get(item) ?? 0);
  }

  private readOrders(): void {
    const shown = [...OrderManager.ins.getOrder().values()];
    const newest = Math.max(...shown.map(({ orderId, sideTaskID }) => (sideTaskID ? 0 : orderId)));
    const orders = shown.map((order) => {
      const goals = OrderManager.ins.getGoalArr(order);
      // Errands can wait.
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

  /** Something can be tapped that helps. */
  private canWork(): boolean {
    return usable((cell) => cell.recoverExtraData?.capacity && this.worthOf(cell) > 0).length > 0;
  }

  private tapsFor(goals: readonly number[]): number {
    const missing = goals.filter((goal) => !this.there.get(goal));
    return missing.reduce((taps, goal) => taps + this.partsFor(goal) / this.yieldOf(chainOf(goal)), 0);
  }

  /** In items of the first level, beside what could be merged into it. */
  private partsFor(goal: number): number {
    let parts = firstLevels(goal);
    for (let item = chainOf(goal) * 100 + 1; item < goal; item++) parts -= firstLevels(item) * (this.there.get(item) ?? 0);
    return Math.max(parts, 1);
  }

  /** Items of the first level that a tap gives, from producers that may still have to be made. */
  private yieldOf(chain: number, asked: readonly number[] = []): number {
    const given = this.givers.get(chain);
    if (given) return given;
    if (asked.includes(chain)) return 0;
    const ways = sourcesOf(chain).map((source) => {
      const outputs = (outputsOf(source).get(chain) ?? 0) * (rowOf(source).capacity ?? 1);
      return (outputs * this.yieldOf(chainOf(source), [...asked, chain])) / firstLevels(source);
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

/** The first items of their chains that give something of this one. */
function sourcesOf(chain: number): number[] {
  return (rowOf(chain * 100 + 1).source ?? []).map(Number).filter((source) => source > 0);
}
