import { features } from '../../core/features';
import { ItemConfig } from '../../core/tables/item_config';
import { BoardType, type GridDataArgs, LockType } from '../grid_data';
import { getBean } from './cell_states';
import { cellsWhere } from './cells';

/** Returns the ids of the player's items in the same chain, highest first: those on free cells and in the bag's normal slots. */
export function getSortChain(cell: Readonly<GridDataArgs>): number[] {
  const chain = getBean(cell)?.chain;
  const inChain = (id: number | undefined): boolean => id !== undefined && ItemConfig.ins.getPropCfgById(id)?.chain === chain;
  const onBoard = cellsWhere((other) => other.lockType === LockType.free && inChain(other.itemID)).map((other) => other.itemID!);
  return [...onBoard, ...idsInBag().filter(inChain)].sort((a, b) => b - a);
}

/** Checks whether the player has another item in this chain of at least the same level. */
export function checkOnly(cell: Readonly<GridDataArgs>): boolean {
  const [highest, second] = getSortChain(cell);
  if (highest === undefined) return false;
  return cell.itemID! < highest || highest === second;
}

/** Counts an item on the main board, also under boxes, and in the bag's normal slots. */
export function getMainBordItemNumByID(item: number): number {
  const inBag = idsInBag().filter((id) => id === item).length;
  return cellsWhere((cell) => cell.itemID === item, BoardType.main).length + inBag;
}

function idsInBag(): number[] {
  const { bag } = features;
  return (bag?.getBagItem() ?? []).map((entry) => bag?.getItemID(entry)).filter((id) => id !== undefined);
}
