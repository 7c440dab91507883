import { EnumParticularItem } from '../../core/enums';
import { features } from '../../core/features';
import { BoardType, type GridDataArgs, isFreeItem, LockType } from '../grid_data';
import { hourglass } from '../item_ids';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { boardReports } from '../reports';
import { recordSellInfo, sendUserItemEvent } from './board_logs';
import { getBean, isAvailable } from './cell_states';
import { firstCellWhere, getGridDataByRowAndVal } from './cells';
import { checkOnly } from './owned_items';
import { resetAllExtraData } from './placing';

type Cell = GridDataArgs;

/** Removes the item from a free cell. Returns null if there is no such item, or if it can't be sold. */
export function sellGridData(cell: Cell, reason: Left): Cell | null {
  const here = getGridDataByRowAndVal(cell.row, cell.val);
  if (here?.itemID === undefined || !isAvailable(here) || !resetOneGridData(here, reason)) return null;
  managers.grid.checkCharger();
  return here;
}

/** Empties a cell, whatever its lock type. Returns false if the cell is already empty or its item can't be sold. */
export function resetOneGridData(cell: Cell, reason: Left): boolean {
  const item = cell.itemID;
  if (item === undefined || (reason === Left.sellItem && !canSell(cell))) return false;
  if (reason !== Left.intoBag && item !== hourglass) sendUserItemEvent(cell, reason);
  recordSellInfo(cell, reason);
  resetAllExtraData(cell);
  delete cell.itemID;
  managers.grid.resetBirthDay(cell);
  if (!isAvailable(cell)) cell.lockType = LockType.empty;
  boardReports.tell('removed', cell, item, reason);
  return true;
}

/** Checks whether an item can be sold. The bag can't, nor the player's highest item of a producer chain unless there are two of it. */
export function canSell(cell: Readonly<Cell>): boolean {
  return cell.itemID !== EnumParticularItem.bag && (!getBean(cell)?.only || checkOnly(cell));
}

export function removetMainBordItemNumByID(item: number): boolean {
  const cell = firstCellWhere((other) => other.itemID === item, BoardType.main);
  if (cell) return resetOneGridData(cell, Left.destoryItemById);
  const inBag = features.bag?.getBagItem();
  const index = inBag?.findIndex((entry) => features.bag?.getItemID(entry) === item) ?? -1;
  return index >= 0 && inBag!.splice(index, 1).length === 1;
}

/** Removes an item that the player hands in for a daily task. */
export function deleteItemForDaily(item: number): Cell | undefined {
  const cell = firstCellWhere((other) => isFreeItem(other) && other.itemID === item);
  return (cell && sellGridData(cell, Left.destoryDailyItem)) ?? undefined;
}
