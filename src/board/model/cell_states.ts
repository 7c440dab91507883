import { ItemConfig, type PropRow } from '../../core/tables/item_config';
import { type GridDataArgs, LockType, type Place, UnlockState } from '../grid_data';
import { firstCellWhere } from './cells';

type Cell = GridDataArgs;

export function getBean(cell: Pick<Cell, 'itemID'>): PropRow | undefined {
  return cell.itemID === undefined ? undefined : ItemConfig.ins.getPropCfgById(cell.itemID);
}

export function isAvailable(cell: Readonly<Cell>): boolean {
  return cell.lockType === LockType.free;
}

export function isAllAvailable(cells: readonly Cell[]): boolean {
  return cells.every((cell) => isAvailable(cell));
}

export function isBox(cell: Readonly<Cell>): boolean {
  return cell.lockType === LockType.box || cell.lockType === LockType.crate;
}

export function isCobweb(cell: Readonly<Cell>): boolean {
  return cell.lockType === LockType.cobweb;
}

export function isBubble(cell: Readonly<Cell>): boolean {
  return cell.lockType === LockType.bubble;
}

/** Checks whether the item starts with a cooldown. */
export function isState2(cell: Readonly<Cell>): boolean {
  return getBean(cell)?.state === 2;
}

/** Checks whether the item produces others. */
export function isMotherItem(cell: Readonly<Cell>): boolean {
  return Boolean(cell.recoverExtraData ?? cell.autoExtraData ?? cell.unlockExtraData);
}

export function isSpecialItem(cell: Readonly<Cell>): boolean {
  return cell.specialExtraData !== undefined;
}

export function checkSameItem(a: Place | undefined, b: Place | undefined): boolean {
  return a !== undefined && b !== undefined && checkSameItem2(a.row, a.val, b.row, b.val);
}

export function checkSameItem2(row1: number, val1: number, row2: number, val2: number): boolean {
  return row1 === row2 && val1 === val2;
}

export function setPause(cell: Cell, pause: boolean): void {
  cell.pause = pause;
}

export function setUnlockState(cell: Cell, state: number): void {
  if (cell.unlockExtraData && Number.isFinite(state)) cell.unlockExtraData.unlockState = state;
}

export function getUnlockState(cell: Readonly<Cell>): number | undefined {
  return cell.unlockExtraData?.unlockState;
}

/** Checks whether a box is being opened. Only one box can open at a time. */
export function haveBoxUnlocking(): boolean {
  return firstCellWhere((cell) => cell.unlockExtraData?.unlockState === UnlockState.unlocking) !== undefined;
}
