/** Registers the tables of this folder first, because the fixtures below load all tables. */
import '../engine/node';
import './index';
import { ComposeManager, LockType } from '../board';
import '../orders/fixture';

export { begin, noon, setTime } from '../items/fixture';

/** Clears the main board, and puts these items on it. */
export function layOut(items: readonly number[] = []): void {
  const board = ComposeManager.inst;
  board.setBoardType(1);
  board.resetGridData(1);
  for (const cell of board.gridData!.flat()) Object.assign(cell, { itemID: undefined, lockType: LockType.free });
  for (const item of items) board.addGridData(item);
}
