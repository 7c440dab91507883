import { treeOf } from '../../core/watched';
import { columns, type Grid, type GridDataArgs, rows } from '../grid_data';

/** Reads a cell and changes nothing. */
export type CellTest = (cell: Readonly<GridDataArgs>) => unknown;

/** Walks the plain board, which is much quicker to read, until the visit answers yes. */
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
