import { chainOf } from '../items/chains';
import { firstLevelItems } from './effort';

export interface EventOrder {
  id: number;
  goal: string[];
  customer: string;
  /**
   * Number of first-level items that the order takes. Orders ask for everything that the event's producer gives, so none of it is wasted.
   */
  pieces: number;
}

interface Plan {
  count: number;
  /** Chains that the orders ask for in turn. */
  chains: readonly number[];
  /** Average number of first-level items that the first and the last order take. */
  firstPieces: number;
  lastPieces: number;
  /** Items that certain orders ask for instead, by the id of the order. */
  dishes: Readonly<Record<number, number>>;
}

const guests = ['john', 'lily', 'servant1', 'mary', 'servant2', 'servant3'];
/** Factors for the size of the orders, in turn, so that easy and hard ones alternate. */
const rhythm = [0.6, 1, 0.8, 1.6];

/** Returns the orders of an event that has its own board. Each asks for one or two items. They become harder over time. */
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
    return { id, goal: goal.map(String), customer, pieces: goal.reduce((sum, item) => sum + firstLevelItems(item), 0) };
  });
}

/** Returns the item of a chain that takes about as many first-level items as `pieces`, but never one of the first level. */
function affordable(chain: number, pieces: number): number {
  const level = 1 + Math.max(1, Math.round(Math.log2(pieces)));
  return chain * 100 + Math.min(level, chainOf(chain).levels);
}
