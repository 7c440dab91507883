import { treeOf } from '../../core/watched';
import { columns, type Grid, type GridDataArgs, rows } from '../grid_data';

/** Function that reads a cell and must not change it. */
export type CellTest = (cell: Readonly<GridDataArgs>) => unknown;

/** Returns the first cell for which `visit` returns a true value. Reads the plain board, which is much faster than the watched one. */
export function eachPlain(grid: Grid | undefined, visit: CellTest): Readonly<GridDataArgs> | undefined {
  if (!grid) return undefined;
  const lines = treeOf(grid) as unknown as Grid;
  for (let row = 0; row < rows; row++) {
    const line = lines[row];
    if (!line) continue;
    for (let val = 0; val < columns; val++) {
      const cell = line[val];
      if (cell && visit(cell)) return cell;
    }
  }
  return undefined;
}
