import type { GridDataArgs } from '../grid_data';
import { refuse } from '../reports';
import { board } from './board_state';
import { type CellTest, eachPlain } from './plain_grid';

type Cell = GridDataArgs;

export function getGridDataByRowAndVal(row: number, val: number): Cell | undefined {
  return board.gridData?.[row]?.[val];
}

/** Returns the cells of a board that pass the test, row by row. The default is the current board. */
export function cellsWhere(test: CellTest, type = board.m_boardType): Cell[] {
  const grid = board.gridOf(type);
  const found: Cell[] = [];
  eachPlain(grid, (cell) => {
    if (test(cell)) found.push(grid![cell.row]![cell.val]!);
  });
  return found;
}

export function firstCellWhere(test: CellTest, type = board.m_boardType): Cell | undefined {
  const grid = board.gridOf(type);
  const found = eachPlain(grid, test);
  return found && grid![found.row]![found.val];
}

/** Returns the nearest empty cell, or the first one if no position is given. Tells the player if there is none, unless `noTips`. */
export function findEmptyGrid(row = -1, val = -1, noTips = false): Cell | undefined {
  const [atRow, atVal] = findEmptyRowVal(row, val, noTips);
  return atRow === undefined ? undefined : getGridDataByRowAndVal(atRow, atVal!);
}

export function findEmptyRowVal(row = -1, val = -1, noTips = false): [] | [row: number, val: number] {
  const anywhere = row < 0 || val < 0;
  let nearest: Readonly<Cell> | undefined;
  let least = Number.POSITIVE_INFINITY;
  eachPlain(board.gridData, (cell) => {
    if (cell.itemID !== undefined) return false;
    const distance = anywhere ? 0 : Math.abs(cell.row - row) + Math.abs(cell.val - val);
    if (distance < least) [nearest, least] = [cell, distance];
    return least === 0;
  });
  if (nearest) return [nearest.row, nearest.val];
  if (!noTips) refuse('lang_tips9');
  return [];
}
