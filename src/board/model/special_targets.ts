import { EnumSpecialItemType as Special } from '../../core/enums';
import type { PropRow } from '../../core/tables/item_config';
import { ItemManager } from '../../items';
import { type GridDataArgs, isFreeItem } from '../grid_data';
import { firstGoods } from '../item_ids';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { board } from './board_state';
import { checkSameItem, getBean } from './cell_states';
import { cellsWhere } from './cells';
import { canSell } from './removing';

type Cell = GridDataArgs;

/** Ids of boxes that scissors can't cut. */
export const noScissors: readonly number[] = [100502, 100602, 100702, 100703, 100704];

const rules: Readonly<Record<number, (row: PropRow, cell: Cell, power: number) => boolean>> = {
  [Special.Scissors]: ({ id, level }, _cell, power) => canUseScissors(id) && level > 1 && level <= power,
  [Special.Increase]: (row, cell) => cell.recoverExtraData !== undefined && !row.vanish && !cell.subExtraData,
  [Special.Flexible]: (row, _cell, power) =>
    row.id > firstGoods && !row.only && !row.full && row.state !== 3 && row.level <= power && hasNext(row.id),
  [Special.DoubleCoin]: (row, cell) => Boolean(row.price) && canSell(cell),
  [Special.BonusFreeTime]: ({ id }, cell) => canUseBonusFreeTime(id) && managers.timers.isWaiting(cell),
};

/** Finds the cells on which the dragged item can be used, and reports them. */
export function setItemSpecialEffects(dragged: GridDataArgs): void {
  const targets = cellsWhere((cell) => worksOn(dragged, cell));
  board.canSpecial = targets.map((cell) => cell.itemID!);
  boardReports.tell('targets', targets, dragged);
}

export function canUseScissors(item: number): boolean {
  return !noScissors.includes(item) && managers.specials.getType(item) === -1;
}

export function canUseBonusFreeTime(item: number): boolean {
  return managers.specials.getType(item) === -1;
}

/** Checks whether the dragged special item can be used on the target. */
export function worksOn(dragged: Cell, target: Cell): boolean {
  const works = rules[managers.specials.getType(dragged.itemID!)];
  const row = works && isFreeItem(target) && !checkSameItem(target, dragged) ? getBean(target) : undefined;
  return row !== undefined && works!(row, target, managers.specials.getSpecialPower(dragged.itemID!));
}

function hasNext(item: number): boolean {
  return ItemManager.inst.getItemByID(item)?.nextID !== undefined;
}
