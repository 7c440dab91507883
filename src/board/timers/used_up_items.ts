import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { calculateWeight } from '../../core/random';
import { GudingConfig } from '../../core/tables/guding_config';
import type { OutputTable } from '../../core/tables/item_config';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left, PlacedFor } from '../reasons';

type Cell = GridDataArgs;

/** Removes a used-up item, and places the item that it leaves behind in its cell. */
export function destoryItem(cell: Cell, source: Left): void {
  const item = cell.itemID;
  const row = managers.compose.getBean(cell);
  if (item === undefined || !row || !managers.compose.sellGridData(cell, source)) return;
  const remains = nextRemains(item) ?? (row.generate ? createItemData(row.generate) : row.after);
  if (remains === undefined) return;
  managers.compose.addGridData(remains, LockType.free, cell, null, true, PlacedFor.remains);
  managers.compose.settle();
  EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
}

/** Removes an empty item that has taken all the fillers that it can ever take. */
export function checkFillItemLimit(cell: Cell): void {
  if (!cell.subExtraData) return;
  const limit = features.subsidiary?.getFillLimit(cell.itemID!) ?? -1;
  if (limit !== -1 && (cell.subExtraData.fillCount ?? 0) >= limit) disappearFillItem(cell);
}

export function disappearFillItem(cell: Cell): void {
  destoryItem(cell, Left.destoryFillItem);
}

/** Draws the id of an item from an output table. */
export function createItemData(table: OutputTable): string | undefined {
  if (typeof table === 'number') return String(table);
  const ids = Object.keys(table).sort((a, b) => Number(a) - Number(b));
  return ids.length < 2 ? ids[0] : ids[calculateWeight(ids.map((id) => Number(table[id]) || 0)) ?? 0];
}

/** Returns the next fixed item that a used-up item leaves behind, or undefined after the last one. */
function nextRemains(item: number): string | undefined {
  const counts = managers.compose.new_disappear;
  const index = counts[item];
  if (index === undefined) return undefined;
  const remains = GudingConfig.ins.getMissileByIdForDisappear(item)?.[index];
  if (remains === undefined) delete counts[item];
  else counts[item] = index + 1;
  return remains;
}
