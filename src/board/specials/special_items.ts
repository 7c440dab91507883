import { Shuffle } from '../../core/random';
import type { GridDataArgs } from '../grid_data';
import { managers } from '../managers';
import { SpecialItemConfig } from './special_item_config';

type Cell = GridDataArgs;

const wishesOffered = 3;

/** Returns the kind of a special item, or -1 for an ordinary item. */
export function getType(item: number): number {
  return SpecialItemConfig.ins.getType(item);
}

export function getParameter(item: number): number[] {
  return SpecialItemConfig.ins.getRow(item)?.parameter.map(Number) ?? [];
}

export function getSpecialPower(item: number): number {
  return getParameter(item)[0] ?? 0;
}

/** Draws three of the items that a wish lamp can offer. */
export function getWishes(item: number): number[] {
  return Shuffle(getParameter(item)).slice(0, wishesOffered);
}

export function checkChargerOn(cell: Readonly<Cell>): boolean {
  return Boolean(cell.specialExtraData?.chargerBuffId);
}

/** Finds the cells on which the dragged special item can be used. */
export function checkItemSpecial(cell: Cell): void {
  if (managers.compose.isAvailable(cell)) managers.compose.setItemSpecialEffects(cell);
}

export function addItemCapacity2(cell: Cell, count: number): void {
  const store = cell.recoverExtraData;
  managers.grid.setCapacity(store, (store?.capacity ?? 0) + count);
}
