import { ComposeManager, type GridDataArgs, LockType } from '../../src/board';
import { ItemConfig } from '../../src/core/tables/item_config';
import { OrderManager } from '../../src/orders';
import { chainOf, firstLevels, outputsOf } from './outputs';

type Cell = Readonly<GridDataArgs>;

/** How much the order that is easiest to finish counts against each of the others. */
const favour = 4;
/** With fewer empty cells than this a player thinks of one customer at a time. */
const tight = 8;
/** Producers of producers help only a little. */
const farAway = 0.2;

/** What the customers on show still need, as a player sees it who looks from the cards to the board. */
export class Wishes {
  /** Items that wait on the board for an order, and how many of them. */
  readonly kept = new Map<number, number>();
  /** Chains of which something is missing, and of the producers that would give it where there is none yet. */
  readonly chains = new Map<number, number>();
  readonly room: number;
  private readonly there = new Map<number, number>();
  /** What a tap on the best producer of a chain gives of it. */
  private readonly givers = new Map<number, number>();

  constructor() {
    const compose = ComposeManager.inst;
    this.room = compose.cellsWhere((cell) => cell.itemID === undefined).length;
    for (const { itemID } of compose.cellsWhere((cell) => cell.itemID !== undefined && cell.lockType === LockType.free)) {
      this.there.set(itemID!, (this.there.get(itemID!) ?? 0) + 1);
      for (const [chain, share] of outputsOf(itemID!)) this.givers.set(chain, Math.max(share, this.givers.get(chain) ?? 0));
    }
    const orders = [...OrderManager.ins.getOrder().values()].map((order) => OrderManager.ins.getGoalArr(order));
    const [first, ...others] = orders.map((goals) => ({ goals, taps: this.tapsFor(goals) })).sort((a, b) => a.taps - b.taps);
    if (!first) return;
    this.add(first.goals, favour);
    if (this.room >= tight || first.taps === Number.POSITIVE_INFINITY) for (const { goals } of others) this.add(goals, 1);
  }

  /** How much a tap on it would help. */
  worthOf(cell: Cell): number {
    let worth = 0;
    for (const [chain, share] of outputsOf(cell.itemID ?? 0)) worth += share * (this.chains.get(chain) ?? 0);
    return worth;
  }

  private tapsFor(goals: readonly number[]): number {
    return goals.reduce((taps, goal) => taps + this.missingOf(goal) / (this.givers.get(chainOf(goal)) ?? 0), 0) || 0;
  }

  /** In items of the first level, beside what could be merged into it. */
  private missingOf(goal: number): number {
    if (this.there.get(goal)) return 0;
    let missing = firstLevels(goal);
    for (let item = chainOf(goal) * 100 + 1; item < goal; item++) missing -= firstLevels(item) * (this.there.get(item) ?? 0);
    return Math.max(missing, 1);
  }

  private add(goals: readonly number[], weight: number): void {
    for (const goal of goals) {
      const left = (this.there.get(goal) ?? 0) - (this.kept.get(goal) ?? 0);
      if (left > 0) this.kept.set(goal, (this.kept.get(goal) ?? 0) + 1);
      else this.want(chainOf(goal), weight);
    }
  }

  private want(chain: number, weight: number, asked: readonly number[] = []): void {
    if (asked.includes(chain)) return;
    this.chains.set(chain, (this.chains.get(chain) ?? 0) + weight);
    if (this.givers.has(chain)) return;
    const sources = ItemConfig.ins.getPropCfgById(chain * 100 + 1)?.source ?? [];
    for (const source of sources) this.want(chainOf(Number(source)), weight * farAway, [...asked, chain]);
  }
}
