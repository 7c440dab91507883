import { expect, it } from 'vitest';
import { boardItems, chainOf } from '../items/chains';
import { wells } from '../items/producers';
import { tapOn } from './effort';
import { orderSpaceTable, orderTable } from './orders';
import { partyLevelTable, partyOrderTable } from './party';
import { Progress } from './progress';

const orders = Object.values(orderTable.rows);

it('asks only for items that the producers of that time give', () => {
  const items = new Set(boardItems.map((item) => String(item.id)));
  const progress = new Progress();
  const impossible = orders.filter(({ goal, ulock, reward }) => {
    const { level, producers } = progress.standing;
    progress.earn(Number(reward[5]));
    const given = new Set([...producers].flatMap(([producer, risen]) => [...tapOn(producer, risen).keys()]));
    // Some items come from other items: birds hatch from eggs, and teapots give drinks.
    const comes = (chain: number): boolean =>
      given.has(chain) || (!wells.has(chain) && chainOf(chain).madeBy.some((maker) => maker > 200000 && comes(Math.floor(maker / 100))));
    const isThere = (chain: number) => chainOf(chain).playerLevel <= ulock && comes(chain);
    return ulock > level || goal.some((item) => !items.has(item) || !isThere(Math.floor(Number(item) / 100)));
  });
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
    // The last open order is completed first, which is the worst case for the orders that follow.
    const served = open.at(-1);
    if (!served) break;
    done.add(served.ID);
    progress.earn(Number(served.reward[5]));
  }
  expect(done.size).toBe(orders.length);
  expect(fewest).toBe(1);
  expect(progress.chapter).toBeUndefined();
});

it('pays exactly the experience that the levels of the party need', () => {
  const paid = Object.values(partyOrderTable.rows).reduce((sum, order) => sum + Number(order.reward[8]), 0);
  const needed = Object.values(partyLevelTable.rows).reduce((sum, level) => sum + (level.id < 25 ? (level.exp ?? 0) : 0), 0);
  expect(paid).toBe(needed);
});
