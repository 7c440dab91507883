import { EnumSpecialItemType as Special } from '../core/enums';
import type { PropRow } from '../core/tables/item_config';
import { ItemManager } from '../items';
import { isFreeItem } from './board_queries';
import type { GridDataArgs } from './grid_data';
import { firstGoods } from './item_ids';
import { managers } from './managers';
import { MergeHints } from './merge_hints';
import { boardReports } from './reports';

type Cell = Readonly<GridDataArgs>;

/** On what a special item works when it is dropped. */
export abstract class SpecialTargets extends MergeHints {
  /** Boxes that are never cut. */
  readonly noScissors: readonly number[] = [100502, 100602, 100702, 100703, 100704];
  /** The items on which the dragged special item works. */
  canSpecial: number[] = [];
  /** A special item is being dragged. */
  dragSpecial = false;

  private readonly works: Readonly<Record<number, (row: PropRow, cell: Cell, power: number) => boolean>> = {
    [Special.Scissors]: ({ id, level }, _cell, power) => this.canUseScissors(id) && level > 1 && level <= power,
    [Special.Increase]: (row, cell) => cell.recoverExtraData !== undefined && !row.vanish && !cell.subExtraData,
    [Special.Flexible]: (row, _cell, power) =>
      row.id > firstGoods && !row.only && !row.full && row.state !== 3 && row.level <= power && hasNext(row.id),
    [Special.DoubleCoin]: (row, cell) => Boolean(row.price) && this.canSell(cell),
    [Special.BonusFreeTime]: ({ id }, cell) => this.canUseBonusFreeTime(id) && managers.timers.isWaiting(cell),
  };

  /** Finds the cells on which the dragged item works, and tells them. */
  setItemSpecialEffects(dragged: GridDataArgs): void {
    const targets = this.cellsWhere((cell) => this.worksOn(dragged, cell));
    this.canSpecial = targets.map((cell) => cell.itemID!);
    boardReports.tell('targets', targets, dragged);
  }

  canUseScissors(item: number): boolean {
    return !this.noScissors.includes(item) && managers.specials.getType(item) === -1;
  }

  canUseBonusFreeTime(item: number): boolean {
    return managers.specials.getType(item) === -1;
  }

  /** Whether dropping it there is more than moving it. */
  worksOn(dragged: Cell, target: Cell): boolean {
    const works = this.works[managers.specials.getType(dragged.itemID!)];
    const row = works && isFreeItem(target) && !this.checkSameItem(target, dragged) ? this.getBean(target) : undefined;
    return row !== undefined && works!(row, target, managers.specials.getSpecialPower(dragged.itemID!));
  }
}

function hasNext(item: number): boolean {
  return ItemManager.inst.getItemByID(item)?.nextID !== undefined;
}
