import { describe, expect, test } from 'vitest';
import type { OutputTable, PropRow } from '../../src/core/tables/item_config';
import { chains, isFestivalLook } from '../items/chains';
import { boardTable } from './board';
import { propTable } from './board_items';
import { chapterTable } from './chapters';
import { levelTable } from './levels';
import { specialTable } from './special_items';

const rows = Object.values(propTable.rows);
const idsOf = (output: OutputTable | undefined): string[] => (typeof output === 'object' ? Object.keys(output) : []);
const faulty = (fault: (row: PropRow) => unknown): number[] => rows.filter(fault).map(({ id }) => id);

describe('rules for board items', () => {
  test.each<[string, (row: PropRow) => unknown]>([
    ['empty producers refill, disappear, or can be filled', (row) => row.capacity && !row.longcd && !row.vanish && !row.fill],
    ['items with a long cooldown have a reserve, and no others do', (row) => Boolean(row.longcd) !== Boolean(row.reserve)],
    ['producers that start with a cooldown have no shorter one', (row) => row.state === 2 && row.longcd && row.longcd !== row.cooldown],
    ['boxes with a timer have a cooldown and a price', (row) => row.state === 1 && !(row.cooldown && row.jewel)],
    ['items with a capacity have outputs', (row) => row.capacity && !row.create],
    ['outputs are board items', (row) => row.id > 100400 && idsOf(row.create).some((id) => !propTable.rows[id])],
    ['items that drop others without a tap have an interval and a stock', (row) => row.automatic && !(row.countdown && row.stock)],
    ['special items have an effect, and no others do', (row) => (row.state === 3) !== Boolean(specialTable.rows[row.id])],
    ['the bag and the flash sale have no price and no outputs', (row) => [1000, 1999].includes(row.chain) && (row.price || row.create)],
    [
      'the weights of several outputs are whole numbers',
      (row) => idsOf(row.create).length > 1 && Object.values(row.create!).some((weight) => !/^[1-9]\d*$/.test(weight)),
    ],
  ])('%s', (_rule, fault) => {
    expect(faulty(fault)).toEqual([]);
  });
});

test('gives the first toolbox the values that the tutorial expects', () => {
  expect(propTable.rows[200104]).toMatchObject({
    create: { 200201: '90', 200301: '10' },
    capacity: 8,
    cooldown: 600,
    longcd: 1800,
    reserve: 24,
    jewel: 2,
    video: 8,
    price: 6,
    only: 1,
  });
  expect(propTable.rows[200301]!.bubble).toBe(3);
});

test('lets players reach every chain of the main board from the opening board, level rewards and tasks', () => {
  const found = new Set<string>();
  const find = (id: string): void => {
    const row = propTable.rows[id];
    if (!row || found.has(id)) return;
    found.add(id);
    if (row.id >= 100400) for (const output of [row.create, row.automatic, row.generate]) idsOf(output).forEach(find);
    find(String(row.id + 1));
  };
  for (const line of Object.values(boardTable.rows))
    for (const cell of Object.values(line)) find(/^initial:(\d+)$/.exec(String(cell))?.[1] ?? '');
  for (const { rewards } of Object.values(levelTable.rows)) Object.keys(rewards).forEach(find);
  for (const { tasks } of Object.values(chapterTable.rows))
    for (const { rewards } of Object.values(tasks)) for (const reward of rewards) find(reward.split(':')[0]!);

  const candy = [2051, 2052];
  const missing = [...chains.values()].filter(
    ({ id, kind }) => id > 2000 && kind !== 'event' && !isFestivalLook(id) && !candy.includes(id) && !found.has(`${id}01`),
  );
  expect(missing.map(({ id }) => id)).toEqual([]);
});
