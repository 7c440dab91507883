import { MDebug } from '../../core/debug';
import { features } from '../../core/features';
import { BoardConfig, type BoardRow } from '../../core/tables/board_config';
import { ItemManager } from '../../items';
import { BoardType, columns, GridDataArgs, LockType, rows } from '../grid_data';
import { EnumSellRecord as Left, PlacedFor } from '../reasons';
import { boardReports } from '../reports';
import { sendUserItemEvent, sendUserItemEvent2 } from './board_logs';
import { board } from './board_state';
import { cellsWhere } from './cells';
import { initGridData, readyCell } from './placing';

const locksOfCobwebs: Readonly<Record<string, number>> = { 1: LockType.box, 2: LockType.cobweb, 3: LockType.crate };

/** Selects the current board. The event's board is built when it is first selected. */
export function setBoardType(type: number): void {
  board.m_boardType = type;
  if (type === BoardType.event && !board.record.boardSub) resetGridData(type);
}

/** Builds a board from its layout table. */
export function resetGridData(type: number = BoardType.main): void {
  const layout = Array.from({ length: rows }, (_, line) => layoutRow(type, line + 1));
  if (!layout.some(Boolean)) {
    MDebug.error(`there is no layout for board ${type}`);
    return;
  }
  const grid = layout.map((row, line) =>
    Array.from({ length: columns }, (_, val) => cellOf(row?.[`column${val + 1}` as keyof BoardRow] as string | undefined, line, val)),
  );
  if (type === BoardType.main) board.record.gridData = grid;
  else board.record.boardSub = grid;
  for (const cell of cellsWhere(({ itemID }) => itemID !== undefined, type)) begin(cell, type);
}

/** Deletes the event's board and its items when the event is over. */
export function resetSubBoard(): void {
  if (!board.record.boardSub) return;
  for (const cell of cellsWhere(({ itemID }) => itemID !== undefined, BoardType.event)) {
    sendUserItemEvent(cell, Left.disappear);
    boardReports.tell('removed', cell, cell.itemID!, Left.disappear);
  }
  delete board.record.boardSub;
}

/** Does nothing, because the boards don't change with the day. */
export function acrossTheDay(): void {}

function begin(cell: GridDataArgs, type: number): void {
  initGridData(cell);
  readyCell(cell);
  boardReports.tell('placed', cell, PlacedFor.layout);
  if (type !== BoardType.main) sendUserItemEvent2(cell.itemID!);
  const covered = cell.lockType !== LockType.free && cell.lockType !== LockType.cloud;
  if (!covered) ItemManager.inst.addUnlockItem(cell.itemID!);
}

function layoutRow(type: number, line: number): BoardRow | undefined {
  if (type === BoardType.main) return BoardConfig.ins.getBoardCfgById(line);
  const { subsidiary, subsidiaryConfig } = features;
  return subsidiary && subsidiaryConfig?.getBoardCfgById(subsidiary.eventId, line);
}

/** Creates a cell from a text of the layout table, such as "initial:202701|cobweb:2". */
function cellOf(text: string | undefined, row: number, val: number): GridDataArgs {
  if (!text) return GridDataArgs.create(row, val, undefined, 1, LockType.empty);
  const pieces = Object.fromEntries(text.split('|').map((piece) => piece.split(':')));
  const { initial, cobweb, clouds } = pieces as Record<string, string | undefined>;
  const lock = clouds ? LockType.cloud : (locksOfCobwebs[cobweb ?? ''] ?? LockType.free);
  return GridDataArgs.create(row, val, initial ? Number(initial) : undefined, clouds ? Number(clouds) : 1, lock);
}
