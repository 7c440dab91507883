import { MDebug } from '../../core/debug';
import { EnumParticularItem } from '../../core/enums';
import { features } from '../../core/features';
import { GudingConfig } from '../../core/tables/guding_config';
import { ItemManager, LevelManager } from '../../items';
import { logNames, type operatingRecord } from '../compose_record';
import { BoardType } from '../grid_data';
import { EnumSellRecord as Left } from '../reasons';
import { resetGridData } from './board_building';
import { board } from './board_state';
import { cellsWhere } from './cells';
import { readyCell } from './placing';
import { resetOneGridData } from './removing';
import { validGrid } from './stored_grid';

/** Id of a box whose first outputs are no longer fixed. */
const freedLauncher = 100502;

/** Checks the stored record, and adds missing values. */
export function fill(): void {
  const { record } = board;
  delete record.temp_sellItemInfo;
  delete record.temp_destoryItemInfo;
  delete record.temp_useHourglassInfo;
  record.temp_operatingRecord = soundLogs(record.temp_operatingRecord);
  // If a new player starts in the same run, the record still has the emptied objects of the previous player.
  const begins = !record.gridData?.length;
  record.new_disappear = countsOf(record.new_disappear, begins, GudingConfig.ins.getDisappear());
  record.temp_newer = countsOf(record.temp_newer, begins, GudingConfig.ins.getGuding());
  delete record.temp_newer[freedLauncher];
  board.m_boardType = BoardType.main;
  if (record.boardSub?.length) record.boardSub = validGrid(record.boardSub, 'the board of the event');
  else delete record.boardSub;
  if (record.gridData?.length) record.gridData = validGrid(record.gridData, 'the main board');
}

/** Prepares the stored main board for play, or builds a new one. */
export function resume(): void {
  // A sale can only be undone in the save in which it was made.
  ItemManager.inst.m_deletedItem = undefined;
  if (!board.record.gridData?.length) {
    buildMainBoard();
    return;
  }
  for (const cell of cellsWhere(({ itemID }) => itemID !== undefined)) readyCell(cell);
  // A flash sale ends when the game is closed.
  const sales = cellsWhere(({ itemID }) => itemID === EnumParticularItem.limitStore);
  for (const cell of sales) resetOneGridData(cell, Left.destoryLimitDiscountInInit);
  if (sales.length) features.limitDiscount?.resetData();
}

function buildMainBoard(): void {
  const { level, exp } = LevelManager.ins;
  if (level > 1 || exp > 0) MDebug.error('the save has no main board, so a new one is built');
  resetGridData(BoardType.main);
}

function soundLogs(stored: Partial<operatingRecord> | undefined): operatingRecord {
  const logs = Object.fromEntries(logNames.map((name) => [name, Array.isArray(stored?.[name]) ? stored[name] : []]));
  return { ...stored, ...logs } as operatingRecord;
}

/** Returns valid counts of fixed items. An item without a count has given all of them, except for a new player, who gets new counts. */
function countsOf(stored: Record<string, number> | undefined, begins: boolean, fresh: Record<string, number>): Record<string, number> {
  if (!stored || (begins && !Object.keys(stored).length)) return fresh;
  return Object.fromEntries(Object.entries(stored).map(([id, count]) => [id, Number.isSafeInteger(count) && count >= 0 ? count : 0]));
}
