import { MDebug } from '../core/debug';
import { DataManager } from '../core/records';
import { ItemConfig, type PropRow } from '../core/tables/item_config';
import { treeOf } from '../core/watched';
import type { ComposeRecord } from './compose_record';
import { columns, type Grid, type GridDataArgs, LockType, type Place, rows, UnlockState } from './grid_data';
import { boardReports, refuse } from './reports';

export const BoardType = { main: 1, event: 2 } as const;

type Cell = GridDataArgs;
/** Reads a cell and changes nothing. */
export type CellTest = (cell: Readonly<GridDataArgs>) => unknown;

/** The boards: which one is played, what stands where, and what state a cell is in. */
export abstract class BoardGrid {
  readonly record = DataManager.inst.getDataRecorde<ComposeRecord>('local_compose');
  /** The board's screen is open. */
  m_composePanelOpen = false;
  protected m_boardType: number = BoardType.main;

  getBoardType(): number {
    return this.m_boardType;
  }

  inMainBoard(): boolean {
    return this.m_composePanelOpen && this.m_boardType === BoardType.main;
  }

  inSubBoard(): boolean {
    return this.m_composePanelOpen && this.m_boardType === BoardType.event;
  }

  /** The board being played. */
  get gridData(): Grid | undefined {
    return this.gridOf(this.m_boardType);
  }

  set gridData(grid: Grid | undefined) {
    if (!grid?.length && this.gridData) {
      MDebug.error(`board ${this.m_boardType} is never replaced by nothing`);
      return;
    }
    if (this.m_boardType === BoardType.main) this.record.gridData = grid!;
    else this.record.boardSub = grid!;
  }

  gridOf(type: number): Grid | undefined {
    return type === BoardType.main ? this.record.gridData : this.record.boardSub;
  }

  getGridDataByRowAndVal(row: number, val: number): Cell | undefined {
    return this.gridData?.[row]?.[val];
  }

  /** The cells of a board that pass the test, row by row; of the one being played unless another is named. */
  cellsWhere(test: CellTest, type = this.m_boardType): Cell[] {
    const grid = this.gridOf(type);
    const found: Cell[] = [];
    this.eachCell((cell) => {
      if (test(cell)) found.push(grid![cell.row]![cell.val]!);
    }, type);
    return found;
  }

  /** Only for reading. */
  protected eachCell(visit: (cell: Readonly<Cell>) => void, type = this.m_boardType): void {
    eachPlain(this.gridOf(type), (cell) => void visit(cell));
  }

  firstCellWhere(test: CellTest, type = this.m_boardType): Cell | undefined {
    const grid = this.gridOf(type);
    const found = eachPlain(grid, test);
    return found && grid![found.row]![found.val];
  }

  /** Two cells change places, each with all that it holds. */
  protected swap(a: Cell, b: Cell): void {
    // Moved in the plain board, they stay the same cells for everybody who holds them.
    const lines = treeOf(this.gridData!) as unknown as Grid;
    const [placeOfA, placeOfB] = [
      { row: a.row, val: a.val },
      { row: b.row, val: b.val },
    ];
    lines[placeOfA.row]![placeOfA.val] = treeOf(b) as unknown as Cell;
    lines[placeOfB.row]![placeOfB.val] = treeOf(a) as unknown as Cell;
    Object.assign(a, placeOfB);
    Object.assign(b, placeOfA);
    boardReports.tell('swapped', a, b);
  }

  // Empty cells

  /** The nearest empty cell to a place, or the first one. A full board is told to the player unless `noTips`. */
  findEmptyGrid(row = -1, val = -1, noTips = false): Cell | undefined {
    const [atRow, atVal] = this.findEmptyRowVal(row, val, noTips);
    return atRow === undefined ? undefined : this.getGridDataByRowAndVal(atRow, atVal!);
  }

  findEmptyRowVal(row = -1, val = -1, noTips = false): [] | [row: number, val: number] {
    const anywhere = row < 0 || val < 0;
    let nearest: Readonly<Cell> | undefined;
    let least = Number.POSITIVE_INFINITY;
    eachPlain(this.gridData, (cell) => {
      if (cell.itemID !== undefined) return false;
      const distance = anywhere ? 0 : Math.abs(cell.row - row) + Math.abs(cell.val - val);
      if (distance < least) [nearest, least] = [cell, distance];
      return least === 0;
    });
    if (nearest) return [nearest.row, nearest.val];
    if (!noTips) refuse('lang_tips9');
    return [];
  }

  // Questions about a cell

  getBean(cell: Pick<Cell, 'itemID'>): PropRow | undefined {
    return cell.itemID === undefined ? undefined : ItemConfig.ins.getPropCfgById(cell.itemID);
  }

  isAvailable(cell: Readonly<Cell>): boolean {
    return cell.lockType === LockType.free;
  }

  isAllAvailable(cells: readonly Cell[]): boolean {
    return cells.every((cell) => this.isAvailable(cell));
  }

  isBox(cell: Readonly<Cell>): boolean {
    return cell.lockType === LockType.box || cell.lockType === LockType.crate;
  }

  isCobweb(cell: Readonly<Cell>): boolean {
    return cell.lockType === LockType.cobweb;
  }

  isBubble(cell: Readonly<Cell>): boolean {
    return cell.lockType === LockType.bubble;
  }

  /** It begins with a wait. */
  isState2(cell: Readonly<Cell>): boolean {
    return this.getBean(cell)?.state === 2;
  }

  /** It gives something. */
  isMotherItem(cell: Readonly<Cell>): boolean {
    return Boolean(cell.recoverExtraData ?? cell.autoExtraData ?? cell.unlockExtraData);
  }

  isSpecialItem(cell: Readonly<Cell>): boolean {
    return cell.specialExtraData !== undefined;
  }

  checkSameItem(a: Place | undefined, b: Place | undefined): boolean {
    return a !== undefined && b !== undefined && this.checkSameItem2(a.row, a.val, b.row, b.val);
  }

  checkSameItem2(row1: number, val1: number, row2: number, val2: number): boolean {
    return row1 === row2 && val1 === val2;
  }

  setPause(cell: Cell, pause: boolean): void {
    cell.pause = pause;
  }

  setUnlockState(cell: Cell, state: number): void {
    if (cell.unlockExtraData && Number.isFinite(state)) cell.unlockExtraData.unlockState = state;
  }

  getUnlockState(cell: Readonly<Cell>): number | undefined {
    return cell.unlockExtraData?.unlockState;
  }

  /** One box at a time. */
  haveBoxUnlocking(): boolean {
    return this.firstCellWhere((cell) => cell.unlockExtraData?.unlockState === UnlockState.unlocking) !== undefined;
  }
}

/** Walks the plain board, which is much quicker to read, until the visit answers yes. */
function eachPlain(grid: Grid | undefined, visit: CellTest): Readonly<GridDataArgs> | undefined {
  if (!grid) return undefined;
  const lines = treeOf(grid) as unknown as Grid;
  for (let row = 0; row < rows; row++) {
    const line = lines[row];
    if (!line) continue;
    for (let val = 0; val < columns; val++) {
      const cell = line[val];
      if (cell && visit(cell)) return cell;
    }
  }
  return undefined;
}
