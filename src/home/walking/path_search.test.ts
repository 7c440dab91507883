import { expect, it } from 'vitest';
import type { Point } from '../../core/geometry';
import { searchPath } from './path_search';

const at = (x: number, y: number): Point => ({ x, y });
const free = (): boolean => true;

it.each([
  ['straight on', at(1100, 1000), [at(1025, 1000), at(1050, 1000), at(1075, 1000), at(1100, 1000)]],
  ['along the diagonal', at(1100, 1100), [at(1025, 1025), at(1050, 1050), at(1075, 1075), at(1100, 1100)]],
  [
    'first along the diagonal, then straight on',
    at(1200, 1075),
    [at(1025, 1025), at(1050, 1050), at(1075, 1075), at(1100, 1075), at(1125, 1075), at(1150, 1075), at(1175, 1075), at(1200, 1075)],
  ],
  ['one step aside and back to where it began', at(1000, 1000), [at(975, 1000), at(1000, 1000)]],
])('goes %s', (_, end, way) => {
  expect(searchPath(at(1000, 1000), end, free)).toEqual(way);
});

it('walks around obstacles, returns an empty path if there is none, and gives up at the limit', () => {
  const wall = ({ x, y }: Point): boolean => x === 1100 && y > 900;
  const way = searchPath(at(1000, 1000), at(1200, 1000), (_, to) => !wall(to))!;
  expect(way.at(-1)).toEqual(at(1200, 1000));
  expect(way.some(wall)).toBe(false);

  const island = ({ x, y }: Point): boolean => Math.abs(x - 1000) < 75 && Math.abs(y - 1000) < 75;
  expect(searchPath(at(1000, 1000), at(1200, 1000), (_, to) => island(to))).toEqual([]);
  expect(searchPath(at(0, 0), at(5000, 5000), (_, to) => to.x < 2000, 100)).toBeUndefined();
});
