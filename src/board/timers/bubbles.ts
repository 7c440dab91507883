import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { CurrencyAddSource, ItemManager } from '../../items';
import { boardTime } from '../board_time';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';

type Cell = GridDataArgs;

/** What a bubble becomes when its time is over: gold. */
export const m_GoldLvl2 = 100202;

/** The item is free, or gold is in its place. */
export function completeBubble(cell: Cell, kept: boolean): void {
  if (!cell.bubbleExtraData || cell.itemID === undefined) return;
  const before = cell.itemID;
  if (!kept) cell.itemID = m_GoldLvl2;
  cell.lockType = LockType.free;
  managers.compose.initGridData(cell);
  managers.compose.readyCell(cell);
  if (!kept) boardReports.tell('turned', cell, before, 'bubbleBurst');
  ItemManager.inst.addUnlockItem(cell.itemID);
  managers.compose.sendUserItemEvent(cell, undefined, CurrencyAddSource.addItem);
  boardReports.tell('popped', cell, kept);
  managers.compose.settle();
  EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  features.guide?.updateComposeWeakGuide();
}

export function bubbleUnlock(cell: Cell): void {
  completeBubble(cell, true);
}

export function bubbleTimeout(cell: Cell): void {
  completeBubble(cell, false);
}

/** The video wasn't watched: the bubble has as long as before. */
export function continueBubbleCdAfterVideo(cell: Cell, remaining: number): void {
  if (cell.bubbleExtraData && !cell.pause) managers.grid.setBubbleTime(cell.bubbleExtraData, boardTime() + remaining);
}
