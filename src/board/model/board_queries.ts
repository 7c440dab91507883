import { EnumParticularItem } from '../../core/enums';
import { features } from '../../core/features';
import type { PropRow } from '../../core/tables/item_config';
import { producerKind } from '../extra_data';
import { type GridDataArgs, isFreeItem } from '../grid_data';
import { boardReports } from '../reports';
import { board } from './board_state';
import { isBubble } from './cell_states';
import { cellsWhere, firstCellWhere } from './cells';
import { eachPlain } from './plain_grid';

type Cell = GridDataArgs;

/** Returns the goals of an order that are on the board. Each goal needs a separate item. */
export function checkOrderItemInBoard(goals: readonly number[]): number[] {
  const left = countItems();
  return goals.filter((goal) => {
    const count = left.get(goal) ?? 0;
    left.set(goal, count - 1);
    return count > 0;
  });
}

export function checkOrderItemInBoard2(item: number | string): boolean {
  return haveItem(item);
}

/** Reports the cells with items that orders need, while the board is open. */
export function updateItemForOrderHave(): void {
  if (!board.m_composePanelOpen) return;
  const { set_complete: complete, set_have: have } = features.orders ?? {};
  const wanted = cellsWhere((cell) => isFreeItem(cell) && have?.has(cell.itemID!));
  const served = wanted.filter((cell) => complete?.has(cell.itemID!));
  boardReports.tell('wanted', wanted, served);
}

/** Returns the cells with these free items. With `findOnlyOne`, returns at most one cell for each entry of the list. */
export function findGridDataById(ids: readonly (string | number)[], findOnlyOne = false): Cell[] {
  const wanted = new Map<number, number>();
  for (const id of ids) wanted.set(Number(id), (wanted.get(Number(id)) ?? 0) + 1);
  return cellsWhere((cell) => {
    const count = isFreeItem(cell) ? (wanted.get(cell.itemID!) ?? 0) : 0;
    if (findOnlyOne && count) wanted.set(cell.itemID!, count - 1);
    return count > 0;
  });
}

export function getAllAvailableItems(): number[] {
  return getAllAvailableItems2().map((cell) => cell.itemID!);
}

export function getAllAvailableItems2(): Cell[] {
  return cellsWhere(isFreeItem);
}

/** Returns the ids of the items in bubbles. */
export function getBubbles(): number[] {
  return cellsWhere((cell) => cell.bubbleExtraData).map((cell) => cell.itemID!);
}

export function findBubbleGridDataById(item: number | string): Cell | undefined {
  return firstCellWhere((cell) => isBubble(cell) && cell.itemID === Number(item));
}

/** Returns the position of the flash sale item on the stage. */
export function getLimitGloblePosition(): { x: number; y: number } | undefined {
  const cell = firstCellWhere(({ itemID }) => itemID === EnumParticularItem.limitStore);
  return cell && board.placeOnStage?.(cell);
}

/** Checks for a free item. `type` is 0 for the current board, 1 for the main board and 2 for the event's board. */
export function haveItem(item: number | string, type = 0): boolean {
  return firstCellWhere((cell) => isFreeItem(cell) && cell.itemID === Number(item), type || board.m_boardType) !== undefined;
}

/** Checks each id on its own: one item on the board satisfies an id that is listed twice. */
export function haveItems(items: readonly (number | string)[], type = 0): boolean {
  return items.every((item) => haveItem(item, type));
}

export function checkCreateType(row: PropRow): number {
  return producerKind(row);
}

function countItems(): Map<number, number> {
  const counts = new Map<number, number>();
  eachPlain(board.gridData, (cell) => {
    if (isFreeItem(cell)) counts.set(cell.itemID!, (counts.get(cell.itemID!) ?? 0) + 1);
  });
  return counts;
}
