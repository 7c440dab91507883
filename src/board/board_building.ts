import { MDebug } from '../core/debug';
import { EnumParticularItem } from '../core/enums';
import { features } from '../core/features';
import { BoardConfig, type BoardPlace, type BoardRow } from '../core/tables/board_config';
import { GudingConfig } from '../core/tables/guding_config';
import { ItemManager, LevelManager } from '../items';
import { BoardType } from './board_grid';
import { logNames, type operatingRecord } from './compose_record';
import { columns, GridDataArgs, LockType, rows, UnlockState } from './grid_data';
import { managers } from './managers';
import { Placing } from './placing';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports } from './reports';
import { soundGrid } from './stored_grid';

const locksOfCobwebs: Readonly<Record<string, number>> = { 1: LockType.box, 2: LockType.cobweb, 3: LockType.crate };
/** A box whose first outputs are no longer fixed. */
const freedLauncher = 100502;

/** Boards are built from their layouts, and read from the save. */
export abstract class BoardBuilding extends Placing {
  get temp_newer(): Record<string, number> {
    return this.record.temp_newer;
  }

  get new_disappear(): Record<string, number> {
    return this.record.new_disappear;
  }

  get cloudLocked(): Record<string, boolean> | undefined {
    return this.record.cloudLocked;
  }

  /** The event's board is built when it is first played. */
  setBoardType(type: number): void {
    this.m_boardType = type;
    if (type === BoardType.event && !this.record.boardSub) this.resetGridData(type);
  }

  /** Builds a board as its layout draws it. */
  resetGridData(type: number = BoardType.main): void {
    const layout = Array.from({ length: rows }, (_, line) => layoutRow(type, line + 1));
    if (!layout.some(Boolean)) {
      MDebug.error(`there is no layout for board ${type}`);
      return;
    }
    const grid = layout.map((row, line) =>
      Array.from({ length: columns }, (_, val) => cellOf(row?.[`column${val + 1}` as keyof BoardRow] as string | undefined, line, val)),
    );
    if (type === BoardType.main) this.record.gridData = grid;
    else this.record.boardSub = grid;
    for (const cell of this.cellsWhere(({ itemID }) => itemID !== undefined, type)) this.begin(cell, type);
  }

  /** The event is over, and its board goes with all that is on it. */
  resetSubBoard(): void {
    if (!this.record.boardSub) return;
    for (const cell of this.cellsWhere(({ itemID }) => itemID !== undefined, BoardType.event)) {
      this.sendUserItemEvent(cell, Left.disappear);
      boardReports.tell('removed', cell, cell.itemID!, Left.disappear);
    }
    delete this.record.boardSub;
  }

  /** A new day changes nothing here. */
  acrossTheDay(): void {}

  /** The board opens: its timers go on, and what happened meanwhile is made up for. */
  initItemState(): void {
    for (const cell of this.cellsWhere(({ itemID }) => itemID !== undefined)) {
      this.readyCell(cell);
      if (managers.timers.checkRecoverOn(cell)) managers.timers.continueRecoverCd(cell);
      if (cell.pause) continue;
      if (this.getUnlockState(cell) === UnlockState.unlocking) managers.timers.continueUnlockCd(cell);
      if (!cell.autoExtraData) continue;
      managers.timers.checkAutoStockOffline(cell);
      managers.timers.checkAutoItem(cell);
    }
  }

  // Clouds, which the layouts leave out

  getCloudDataByLv(level: number): readonly BoardPlace[] | undefined {
    return BoardConfig.ins.getCloudLockDataByLv(level);
  }

  getAllCloudLockLv(): readonly number[] {
    return BoardConfig.ins.getAllCloudLockLv();
  }

  getCloudIsLockByLv(level: number): boolean | undefined {
    return this.cloudLocked?.[level];
  }

  initCloudLocked(): void {
    this.record.cloudLocked ??= Object.fromEntries(this.getAllCloudLockLv().map((level) => [level, false]));
  }

  /** Takes the record as it was stored, and gives it what it lacks. */
  protected fill(): void {
    const { record } = this;
    delete record.temp_sellItemInfo;
    delete record.temp_destoryItemInfo;
    delete record.temp_useHourglassInfo;
    record.temp_operatingRecord = soundLogs(record.temp_operatingRecord);
    // Where a player begins anew in the same run, emptied containers are left of the one before.
    const begins = !record.gridData?.length;
    record.new_disappear = countsOf(record.new_disappear, begins, GudingConfig.ins.getDisappear());
    record.temp_newer = countsOf(record.temp_newer, begins, GudingConfig.ins.getGuding());
    delete record.temp_newer[freedLauncher];
    this.m_boardType = BoardType.main;
    if (record.boardSub?.length) record.boardSub = soundGrid(record.boardSub, 'the board of the event');
    else delete record.boardSub;
    if (record.gridData?.length) record.gridData = soundGrid(record.gridData, 'the main board');
  }

  /** Goes on with the main board, or begins it. */
  protected resume(): void {
    // A sale is taken back only in the save in which it was made.
    ItemManager.inst.m_deletedItem = undefined;
    if (!this.record.gridData?.length) {
      this.buildMainBoard();
      return;
    }
    for (const cell of this.cellsWhere(({ itemID }) => itemID !== undefined)) this.readyCell(cell);
    // A flash sale never outlasts the game.
    const sales = this.cellsWhere(({ itemID }) => itemID === EnumParticularItem.limitStore);
    for (const cell of sales) this.resetOneGridData(cell, Left.destoryLimitDiscountInInit);
    if (sales.length) features.limitDiscount?.resetData();
  }

  private buildMainBoard(): void {
    const { level, exp } = LevelManager.ins;
    if (level > 1 || exp > 0) MDebug.error('the save has no main board, so a new one is built');
    this.resetGridData(BoardType.main);
  }

  private begin(cell: GridDataArgs, type: number): void {
    this.initGridData(cell);
    this.readyCell(cell);
    boardReports.tell('placed', cell, PlacedFor.layout);
    if (type !== BoardType.main) this.sendUserItemEvent2(cell.itemID!);
    const covered = cell.lockType !== LockType.free && cell.lockType !== LockType.cloud;
    if (!covered) ItemManager.inst.addUnlockItem(cell.itemID!);
  }
}

function layoutRow(type: number, line: number): BoardRow | undefined {
  if (type === BoardType.main) return BoardConfig.ins.getBoardCfgById(line);
  const { subsidiary, subsidiaryConfig } = features;
  return subsidiary && subsidiaryConfig?.getBoardCfgById(subsidiary.eventId, line);
}

/** Reads such a text as "initial:202701|cobweb:2". */
function cellOf(text: string | undefined, row: number, val: number): GridDataArgs {
  if (!text) return GridDataArgs.create(row, val, undefined, 1, LockType.empty);
  const pieces = Object.fromEntries(text.split('|').map((piece) => piece.split(':')));
  const { initial, cobweb, clouds } = pieces as Record<string, string | undefined>;
  const lock = clouds ? LockType.cloud : (locksOfCobwebs[cobweb ?? ''] ?? LockType.free);
  return GridDataArgs.create(row, val, initial ? Number(initial) : undefined, clouds ? Number(clouds) : 1, lock);
}

function soundLogs(stored: Partial<operatingRecord> | undefined): operatingRecord {
  const logs = Object.fromEntries(logNames.map((name) => [name, Array.isArray(stored?.[name]) ? stored[name] : []]));
  return { ...stored, ...logs } as operatingRecord;
}

/** A launcher that is missing has given all its fixed items, but not to a player who only begins. */
function countsOf(stored: Record<string, number> | undefined, begins: boolean, fresh: Record<string, number>): Record<string, number> {
  if (!stored || (begins && !Object.keys(stored).length)) return fresh;
  return Object.fromEntries(Object.entries(stored).map(([id, count]) => [id, Number.isSafeInteger(count) && count >= 0 ? count : 0]));
}
