import { EnumParticularItem, EnumSpecialItemType as Special } from '../../core/enums';
import { features } from '../../core/features';
import { COMMON_ITEM, CurrencyAddSource } from '../../items';
import { boardTime } from '../board_time';
import type { LogName } from '../compose_record';
import type { GridDataArgs } from '../grid_data';
import { hourglass } from '../item_ids';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { board } from './board_state';
import { getBean } from './cell_states';
import { getSortChain } from './owned_items';

const minutesInNewHourglass = 120;

/** Ids of the currency pieces, energy balls and boxes that are reported. */
const reportedIds = [
  { from: 100101, to: 100499 },
  { from: 100601, to: 101399 },
];

const unloggedReasons: readonly Left[] = [Left.intoBag, Left.composeItem1, Left.composeItem2];

/** Maximum number of entries in a log. */
export const recordLimit = 30;

export const m_legalSpecialTypes: readonly number[] = [
  Special.InfinityPower,
  Special.Increase,
  Special.Flexible,
  Special.TimeTunnel,
  Special.DoubleCoin,
  Special.Charger,
  Special.BonusFreeTime,
];

export function pushSellData(log: string[], cell: Readonly<GridDataArgs>, reason: Left): void {
  note(log, cell.itemID!, reason);
}

export function recordHourglassInfo(usage: string, before: number, after: number, target = -1): void {
  note(board.userRecord.useHourglassRecord, usage, before, after, target);
}

export function recordDoubleCoinInfo(tag: number, sold: number, gold: number): void {
  note(board.userRecord.useDoubleCoinRecord, tag, sold, gold);
}

/** Reports that the player lost an item if there is a `reason`, and otherwise that the player got one. `seconds` is for hourglasses. */
export function sendUserItemEvent(
  cell: Readonly<GridDataArgs>,
  reason?: Left,
  addSource: number = CurrencyAddSource.composeItem,
  seconds = 0,
): void {
  if (cell.bubbleExtraData || !checkSourceId(cell.itemID)) return;
  const num = cell.itemID === hourglass && cell.specialExtraData ? Math.ceil(seconds / 60) : 1;
  if (reason === undefined) report(cell.itemID, num, 1, addSource);
  else report(cell.itemID, num, -1, reason);
}

/** Reports that the player was given an item. */
export function sendUserItemEvent2(item: number): void {
  if (checkSourceId(item)) report(item, item === hourglass ? minutesInNewHourglass : 1, 1, CurrencyAddSource.addItem);
}

export function checkSourceId(item: number | undefined): item is number {
  if (item === undefined) return false;
  if (m_legalSpecialTypes.includes(managers.specials.getType(item))) return true;
  return reportedIds.some(({ from, to }) => item >= from && item <= to);
}

/** Logs the removal of an item. Must be called before the cell is emptied. */
export function recordSellInfo(cell: Readonly<GridDataArgs>, reason: Left): void {
  const row = getBean(cell);
  if (cell.itemID === EnumParticularItem.bag) board.userRecord.sellBagRecord = [cell.itemID, reason, boardTime()].join('_');
  if (!row || managers.grid.getItemIndex(row.id) === 1 || unloggedReasons.includes(reason)) return;
  const log = logFor(cell, reason);
  if (log) pushSellData(board.userRecord[log], cell, reason);
}

function logFor(cell: Readonly<GridDataArgs>, reason: Left): LogName | undefined {
  const row = getBean(cell)!;
  if (reason === Left.sellItem) return row.important ? 'sellItemRecord' : undefined;
  if (reason === Left.destoryClickItem) return row.vanish ? undefined : 'destoryItemRecord';
  if (reason === Left.destoryAutoItem) return row.disappear ? undefined : 'destoryItemRecord';
  const highest = managers.grid.isGreater(row.id) && getSortChain(cell)[0] === row.id;
  return highest ? 'highestItemRecord' : undefined;
}

function note(log: string[], ...parts: (string | number)[]): void {
  if (log.length >= recordLimit) log.shift();
  log.push([...parts, boardTime()].join('_'));
}

function report(itemID: number, num: number, type: 1 | -1, source: number): void {
  features.userEvents?.addEvent({ currency: COMMON_ITEM.COMPOSE_ITEM, type, source, num, itemID });
}
