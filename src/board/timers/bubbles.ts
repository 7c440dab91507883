import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { CurrencyAddSource, ItemManager } from '../../items';
import { boardTime } from '../board_time';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';

type Cell = GridDataArgs;

/** Id of the piece of gold that replaces the item of a bubble whose time is over. */
export const m_GoldLvl2 = 100202;

/** Ends a bubble. Its item becomes free if `kept` is true, or else turns into gold. */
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

/** Gives a bubble the time that it had left before a video that the player didn't watch to the end. */
export function continueBubbleCdAfterVideo(cell: Cell, remaining: number): void {
  if (cell.bubbleExtraData && !cell.pause) managers.grid.setBubbleTime(cell.bubbleExtraData, boardTime() + remaining);
}
