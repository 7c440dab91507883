import { ComposeManager, type GridDataArgs, LockType } from '../../src/board';
import { ItemConfig, type PropRow } from '../../src/core/tables/item_config';

export type Cell = GridDataArgs;
type Test = (cell: Readonly<Cell>) => unknown;

/** Returns the cells with items that the player can use. */
export function usable(test: Test = () => true): Cell[] {
  return ComposeManager.inst.cellsWhere((cell) => isUsable(cell) && test(cell));
}

export function firstUsable(test: Test): Cell | undefined {
  return ComposeManager.inst.firstCellWhere((cell) => isUsable(cell) && test(cell));
}

export function emptyCells(): Cell[] {
  return ComposeManager.inst.cellsWhere(({ itemID }) => itemID === undefined);
}

export function rowOf(item: number): PropRow {
  return ItemConfig.ins.getPropCfgById(item)!;
}

/** Returns the element that is worth most, or nothing if no element is worth more than 0. */
export function bestOf<Thing>(things: readonly Thing[], worthOf: (thing: Thing) => number): Thing | undefined {
  let best: Thing | undefined;
  let most = 0;
  for (const thing of things) {
    const worth = worthOf(thing);
    if (worth > most) [best, most] = [thing, worth];
  }
  return best;
}

function isUsable({ itemID, lockType }: Readonly<Cell>): boolean {
  return itemID !== undefined && lockType === LockType.free;
}
