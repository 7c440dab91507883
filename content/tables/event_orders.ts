import { chainOf } from '../items/chains';
import { firstLevels } from './effort';

export interface EventOrder {
  id: number;
  goal: string[];
  customer: string;
  /** First-level items that it takes. Everything that the one producer gives is wanted by somebody. */
  pieces: number;
}

interface Plan {
  count: number;
  /** Wanted in turns. */
  chains: readonly number[];
  /** First-level items that the first and the last order take on average. */
  firstPieces: number;
  lastPieces: number;
  /** Single things wanted by certain orders instead. */
  dishes: Readonly<Record<number, number>>;
}

const guests = ['john', 'lily', 'servant1', 'mary', 'servant2', 'servant3'];
/** Easy and hard ones take turns. */
const rhythm = [0.6, 1, 0.8, 1.6];

/** The orders of an event's own board: one thing or two, dearer from order to order. */
export function eventOrders(plan: Plan): EventOrder[] {
  return Array.from({ length: plan.count }, (_, index) => {
    const id = index + 1;
    const customer = guests[index % guests.length]!;
    const average = plan.firstPieces + ((plan.lastPieces - plan.firstPieces) * index) / (plan.count - 1);
    const budget = average * rhythm[index % rhythm.length]!;
    const dish = plan.dishes[id];
    if (dish) return { id, goal: [String(dish)], customer, pieces: budget };

    const wishes = index % 3 === 2 ? 2 : 1;
    const turn = index + Math.floor(index / plan.chains.length);
    const goal = Array.from({ length: wishes }, (_, wish) => affordable(plan.chains[(turn + wish) % plan.chains.length]!, budget / wishes));
    return { id, goal: goal.map(String), customer, pieces: goal.reduce((sum, item) => sum + firstLevels(item), 0) };
  });
}

/** The highest item of the chain for so many pieces, but never one of the first level. */
function affordable(chain: number, pieces: number): number {
  const level = 1 + Math.max(1, Math.round(Math.log2(pieces)));
  return chain * 100 + Math.min(level, chainOf(chain).levels);
}
