import { expect, it } from 'vitest';
import { boardItems, chainOf } from '../items/chains';
import { orderSpaceTable, orderTable } from './orders';
import { partyLevelTable, partyOrderTable } from './party';
import { Progress } from './progress';

const orders = Object.values(orderTable.rows);

/** Parcels and crates come with new levels, the first toolbox from the opening board. */
const given = [1005, 1006, 2001];

/** Whether a player of this level can own a producer that gives the chain. */
function isWithinReach(chain: number, level: number, asked: readonly number[] = []): boolean {
  if (chainOf(chain).playerLevel > level || asked.includes(chain)) return false;
  return given.includes(chain) || chainOf(chain).madeBy.some((maker) => isWithinReach(Math.floor(maker / 100), level, [...asked, chain]));
}

it('only wants what producers of the order’s player level give', () => {
  const items = new Set(boardItems.map((item) => String(item.id)));
  const impossible = orders.filter(({ goal, ulock }) =>
    goal.some((item) => !items.has(item) || !isWithinReach(Math.floor(Number(item) / 100), ulock)),
  );
  expect(impossible).toEqual([]);
});

it('never runs out of open orders for a player who spends the stars on the house', () => {
  const progress = new Progress();
  const done = new Set<number>();
  let fewest = Infinity;
  while (done.size < orders.length) {
    const slots = Object.values(orderSpaceTable.rows).findLast((row) => row.unlock <= progress.level)!.id;
    const left = orders.filter((order) => !done.has(order.ID)).slice(0, slots);
    const locked = left.findIndex((order) => order.ulock > progress.level);
    const open = locked < 0 ? left : left.slice(0, locked);
    if (left.length === slots) fewest = Math.min(fewest, open.length / slots);
    // The latest first, which is the worst for those that follow.
    const served = open.at(-1);
    if (!served) break;
    done.add(served.ID);
    progress.earn(Number(served.reward[5]));
  }
  expect(done.size).toBe(orders.length);
  expect(fewest).toBe(1);
  expect(progress.chapter).toBeUndefined();
});

it('lets the party’s orders reach exactly its last level', () => {
  const paid = Object.values(partyOrderTable.rows).reduce((sum, order) => sum + Number(order.reward[8]), 0);
  const needed = Object.values(partyLevelTable.rows).reduce((sum, level) => sum + (level.id < 25 ? (level.exp ?? 0) : 0), 0);
  expect(paid).toBe(needed);
});
