import { expect, test } from 'vitest';
import { table } from './table';
import { checkRows } from './tables';

test.each([
  [
    'an id that is not its key',
    { 7: { id: 8 } },
    'content/tables/a.ts, config/a row 7: the column id is 8, but must be 7, like the key of the row',
  ],
  [
    'a price that is no number',
    { 7: { id: 7, price: { 1: Number('x') } } },
    "content/tables/a.ts, config/a row 7, column price: has NaN, which JSON can't hold",
  ],
  [
    'a gap',
    { 7: { id: 7, goods: [1, undefined] } },
    "content/tables/a.ts, config/a row 7, column goods: has undefined in a list, which JSON can't hold",
  ],
])('reports the place of a row with %s', (_fault, rows, message) => {
  expect(() => checkRows('content/tables/a.ts', table('config/a', rows))).toThrow(message);
});
