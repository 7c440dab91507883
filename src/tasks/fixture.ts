/** Tables load with the first fixture, so that those of the tasks have to be known before. */
import '../engine/node';
import './index';
import { ComposeManager, LockType } from '../board';
import '../orders/fixture';

export { begin, noon, setTime } from '../items/fixture';

/** The main board has nothing on it but these items. */
export function layOut(items: readonly number[] = []): void {
  const board = ComposeManager.inst;
  board.setBoardType(1);
  board.resetGridData(1);
  for (const cell of board.gridData!.flat()) Object.assign(cell, { itemID: undefined, lockType: LockType.free });
  for (const item of items) board.addGridData(item);
}
