import { EnumParticularItem } from '../core/enums';
import { features } from '../core/features';
import type { PropRow } from '../core/tables/item_config';
import { BoardBuilding } from './board_building';
import { producerKind } from './extra_data';
import { type GridDataArgs, LockType } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';
import { boardReports } from './reports';

type Cell = GridDataArgs;
type StagePoint = { x: number; y: number };

/** What orders, tasks and events ask of the board. Only free items count; what is in boxes, cobwebs and bubbles isn't there. */
export abstract class BoardQueries extends BoardBuilding {
  /** Where a cell shows on the stage. The board's screen sets it. */
  placeOnStage: ((cell: Cell) => StagePoint | undefined) | undefined;

  /** Of an order's goals those that are there; each needs an item of its own. */
  checkOrderItemInBoard(goals: readonly number[]): number[] {
    const { orders } = features;
    const left = this.countItems();
    const found = goals.filter((goal) => {
      orders?.set_have?.add(goal);
      const count = left.get(goal) ?? 0;
      left.set(goal, count - 1);
      return count > 0;
    });
    if (found.length === goals.length) for (const goal of goals) orders?.set_complete?.add(goal);
    return found;
  }

  checkOrderItemInBoard2(item: number | string): boolean {
    return this.haveItem(item);
  }

  /** Shows which cells orders want, while the board is open. */
  updateItemForOrderHave(): void {
    if (!this.m_composePanelOpen) return;
    const { set_complete: complete, set_have: have } = features.orders ?? {};
    const wanted = this.cellsWhere((cell) => isFreeItem(cell) && (have?.has(cell.itemID!) || complete?.has(cell.itemID!)));
    const served = wanted.filter((cell) => complete?.has(cell.itemID!));
    boardReports.tell('wanted', wanted, served);
  }

  /** With `findOnlyOne` an id brings as many cells as it stands in the list. */
  findGridDataById(ids: readonly (string | number)[], findOnlyOne = false): Cell[] {
    const wanted = new Map<number, number>();
    for (const id of ids) wanted.set(Number(id), (wanted.get(Number(id)) ?? 0) + 1);
    return this.cellsWhere((cell) => {
      const count = isFreeItem(cell) ? (wanted.get(cell.itemID!) ?? 0) : 0;
      if (findOnlyOne && count) wanted.set(cell.itemID!, count - 1);
      return count > 0;
    });
  }

  getAllAvailableItems(): number[] {
    return this.getAllAvailableItems2().map((cell) => cell.itemID!);
  }

  getAllAvailableItems2(): Cell[] {
    return this.cellsWhere(isFreeItem);
  }

  /** Items in bubbles. */
  getBubbles(): number[] {
    return this.cellsWhere((cell) => cell.bubbleExtraData).map((cell) => cell.itemID!);
  }

  findBubbleGridDataById(item: number | string): Cell | undefined {
    return this.firstCellWhere((cell) => this.isBubble(cell) && cell.itemID === Number(item));
  }

  /** Hands an item in for a daily task. */
  deleteItemForDaily(item: number): Cell | undefined {
    const cell = this.firstCellWhere((other) => isFreeItem(other) && other.itemID === item);
    return (cell && this.sellGridData(cell, Left.destoryDailyItem)) ?? undefined;
  }

  getLimitGloblePosition(): StagePoint | undefined {
    const cell = this.firstCellWhere(({ itemID }) => itemID === EnumParticularItem.limitStore);
    return cell && this.placeOnStage?.(cell);
  }

  /** 0 the board being played, 1 the main one, 2 the event's. */
  haveItem(item: number | string, type = 0): boolean {
    return this.firstCellWhere((cell) => isFreeItem(cell) && cell.itemID === Number(item), type || this.m_boardType) !== undefined;
  }

  /** Each for itself: one item serves an id that stands twice. */
  haveItems(items: readonly (number | string)[], type = 0): boolean {
    return items.every((item) => this.haveItem(item, type));
  }

  checkCreateType(row: PropRow): number {
    return producerKind(row);
  }

  addAutoStock(cell: Cell | undefined, value: number, ignoreLimit = false): void {
    const store = cell?.autoExtraData;
    if (!store || !(value > 0)) return;
    const stock = (store.capacity ?? 0) + value;
    const limit = managers.grid.getAutoCapacityCfg(cell) ?? -1;
    managers.grid.setCapacity(store, ignoreLimit ? stock : Math.min(stock, limit));
  }

  reduceAutoStock(cell: Cell | undefined, value: number): void {
    const store = cell?.autoExtraData;
    if (store && value > 0) managers.grid.setCapacity(store, Math.max((store.capacity ?? 0) - value, 0));
  }

  /** No layout has clouds, so none lift. */
  checkCloudLocked(_sendEvent = true): void {}

  private countItems(): Map<number, number> {
    const counts = new Map<number, number>();
    this.eachCell((cell) => {
      if (isFreeItem(cell)) counts.set(cell.itemID!, (counts.get(cell.itemID!) ?? 0) + 1);
    });
    return counts;
  }
}

export function isFreeItem(cell: Readonly<Cell>): boolean {
  return cell.itemID !== undefined && cell.lockType === LockType.free;
}
