import './fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { pretend } from '../core/features_fixture';
import { at, begin, draw } from './fixture';
import { findWaysToRoom, tapItem } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
beforeEach(() => begin());

const itemsOf = (ways: ReturnType<typeof findWaysToRoom>): number[][] =>
  [ways.toMerge, ways.toSell].map((cells) => cells.map((cell) => cell.itemID!));

it.each<[what: string, board: string, toMerge: number[], toSell: number[]]>([
  ['two alike', '200201 200202 200201', [200201, 200201], [200201, 200201, 200202]],
  ['one under a cobweb', '200201 200201.web', [200201, 200201], [200201]],
  ['but not two of them, nor boxes and bubbles', '200201.web 200201.web 200202 200202.box 200202.bubble', [], [200202]],
  ['tops of chains are only sold', '200306 200306', [], [200306, 200306]],
  ['hourglasses add up', '109801 109801', [109801, 109801], []],
  ['the only toolbox and the bag stay', '200104 100000 200203', [], [200203]],
  ['parts of a toolbox go last', '200104 200101 200203', [], [200203, 200101]],
  ['but first when there is the best one', '200108 200104 200203 200101', [], [200101, 200104, 200203]],
])('finds what gives room: %s', (_what, board, toMerge, toSell) => {
  draw(board);
  expect(itemsOf(findWaysToRoom())).toEqual([toMerge, toSell]);
});

it('keeps what customers want, and parts of producers, until last, and lets chargers run', () => {
  draw('109701 109701 200101 200201 200102 200203');
  tapItem(at(0, 0));
  pretend({ orders: { getAllOrderItem: () => [200201] } });
  expect(itemsOf(findWaysToRoom())).toEqual([[], [200203, 200101, 200201]]);
  pretend({ orders: undefined });
});
