import { EnumSpecialItemType as Special } from '../core/enums';
import { features } from '../core/features';
import { ItemManager } from '../items';
import { type GridDataArgs, isFreeItem, LockType, UnlockState } from './grid_data';
import { managers } from './managers';
import { salePriceOf } from './selling';

type Cell = GridDataArgs;

/** What gives a full board room again: all that has its like to merge with, and what can be sold, the most dispensable first. */
export function findWaysToRoom(): { toMerge: Cell[]; toSell: Cell[] } {
  const { compose } = managers;
  const alike = new Map<number, Cell[]>();
  for (const cell of compose.cellsWhere(canMerge)) alike.set(cell.itemID!, [...(alike.get(cell.itemID!) ?? []), cell]);
  const wanted = new Set(features.orders?.getAllOrderItem());
  const finished = new Set(compose.cellsWhere((cell) => isFreeItem(cell) && isProducer(cell) && isBest(cell)).map(chainOf));
  const worth = (cell: Cell): number => {
    // Nothing can become of these parts, as there is the best of their kind already.
    if (finished.has(chainOf(cell)) && !isBest(cell)) return -1 / salePriceOf(cell)!;
    return salePriceOf(cell)! + (isProducer(cell) || wanted.has(cell.itemID!) ? 1e6 : 0);
  };
  return {
    toMerge: [...alike.values()].filter((cells) => cells.length > 1 && cells.some(isFreeItem)).flat(),
    toSell: compose.cellsWhere(salePriceOf).sort((a, b) => worth(a) - worth(b)),
  };
}

const isProducer = (cell: Readonly<Cell>): boolean => managers.compose.getBean(cell)?.only === 1;
const isBest = (cell: Readonly<Cell>): boolean => managers.compose.getBean(cell)?.full === 1;
const chainOf = (cell: Readonly<Cell>): number | undefined => managers.compose.getBean(cell)?.chain;

/** A charger that runs doesn't, and a box that is being opened would be closed again. */
function canMerge(cell: Readonly<Cell>): boolean {
  const { itemID, lockType, unlockExtraData: box } = cell;
  if (itemID === undefined || (lockType !== LockType.free && lockType !== LockType.cobweb)) return false;
  if (managers.specials.checkChargerOn(cell) || (box && box.unlockState !== UnlockState.locked)) return false;
  return ItemManager.inst.getItemByID(itemID)?.nextID !== undefined || managers.specials.getType(itemID) === Special.BonusFreeTime;
}
