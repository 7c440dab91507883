import { boardReports, EnumSellRecord, PlacedFor } from '../../src/board';
import { chainOf, firstLevelItems } from './outputs';
import { usable } from './sight';

/** Numbers of a chain's items that were made, served and sold, counted in items of the first level. */
interface Flow {
  made: number;
  served: number;
  sold: number;
}

const firstGoods = 200000;
const { tap, drop, granted } = PlacedFor;
const made: readonly string[] = [tap, drop, granted];
const gone: Readonly<Record<number, keyof Flow>> = {
  [EnumSellRecord.destoryOrderItem]: 'served',
  [EnumSellRecord.sellItem]: 'sold',
};

/** Counts how many items of each chain are made, served and sold. Items that no order needs fill the board. */
export class Goods {
  private readonly flows = new Map<number, Flow>();

  constructor() {
    boardReports.on('placed', this, ({ itemID }, reason) => made.includes(reason) && this.note(itemID!, 'made'));
    boardReports.on('removed', this, (_cell, item, reason) => gone[reason] && this.note(item, gone[reason]));
  }

  /** Returns a row for each chain: how much was made, served and sold, and how much is on the board. */
  summary(): [chain: number, made: number, served: number, sold: number, there: number][] {
    const there = (chain: number): number =>
      usable(({ itemID }) => chainOf(itemID!) === chain).reduce((sum, { itemID }) => sum + firstLevelItems(itemID!), 0);
    return [...this.flows].sort(([a], [b]) => a - b).map(([chain, { made, served, sold }]) => [chain, made, served, sold, there(chain)]);
  }

  private note(item: number, what: keyof Flow): void {
    if (item < firstGoods) return;
    const chain = chainOf(item);
    const flow = this.flows.get(chain) ?? { made: 0, served: 0, sold: 0 };
    flow[what] += firstLevelItems(item);
    this.flows.set(chain, flow);
  }
}
