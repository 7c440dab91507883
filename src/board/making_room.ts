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
  const wanted = new Set(features.orders?.getAllOrderItem?.());
  const isNeeded = (cell: Cell): boolean => wanted.has(cell.itemID!) || Boolean(compose.getBean(cell)?.only);
  const worth = (cell: Cell): number => salePriceOf(cell)! + (isNeeded(cell) ? 1e6 : 0);
  return {
    toMerge: [...alike.values()].filter((cells) => cells.length > 1 && cells.some(isFreeItem)).flat(),
    toSell: compose.cellsWhere(salePriceOf).sort((a, b) => worth(a) - worth(b)),
  };
}

/** A charger that runs doesn't, and a box that is being opened would be closed again. */
function canMerge(cell: Readonly<Cell>): boolean {
  const { itemID, lockType, unlockExtraData: box } = cell;
  if (itemID === undefined || (lockType !== LockType.free && lockType !== LockType.cobweb)) return false;
  if (managers.specials.checkChargerOn(cell) || (box && box.unlockState !== UnlockState.locked)) return false;
  return ItemManager.inst.getItemByID(itemID)?.nextID !== undefined || managers.specials.getType(itemID) === Special.BonusFreeTime;
}
