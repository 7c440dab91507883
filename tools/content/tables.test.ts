import { expect, test } from 'vitest';
import { table } from './table';
import { checkRows } from './tables';

test.each([
  ['another id', { 7: { id: 8 } }, 'content/tables/a.ts, config/a row 7: its id is 8'],
  [
    'a sum gone wrong',
    { 7: { id: 7, price: { 1: Number('x') } } },
    "content/tables/a.ts, config/a row 7, column price: NaN can't be written",
  ],
  ['a gap', { 7: { id: 7, goods: [1, undefined] } }, "content/tables/a.ts, config/a row 7, column goods: a gap in a list can't be written"],
])('a row with %s is told with its place', (_fault, rows, message) => {
  expect(() => checkRows('content/tables/a.ts', table('config/a', rows))).toThrow(message);
});
