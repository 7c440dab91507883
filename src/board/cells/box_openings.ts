import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { ItemManager } from '../../items';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';

type Cell = GridDataArgs;

const beside: readonly (readonly [down: number, right: number])[] = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
];

export function unlockRoundGrid(cell: Cell): void {
  for (const [down, right] of beside) unlockRoundItem(cell.row + down, cell.val + right);
  if (features.guide?.IsInGuide) EventManager.ins.emit(EventType.GUIDE_COMPOSE_OR_BAG, cell.itemID);
}

export function unlockRoundItem(row: number, val: number): void {
  const cell = managers.compose.getGridDataByRowAndVal(row, val);
  if (!cell || !managers.compose.isBox(cell)) return;
  afterBoxExplode(cell);
}

/** Opens a box. A normal box leaves a cobweb; a crate frees its item and opens the boxes beside it. */
export function afterBoxExplode(cell: Cell): void {
  const opensAll = cell.lockType === LockType.crate;
  cell.lockType = opensAll ? LockType.free : LockType.cobweb;
  boardReports.tell('opened', cell);
  if (!opensAll || cell.itemID === undefined) return;
  managers.compose.TirggerGiftByAddProp(cell.itemID);
  ItemManager.inst.addUnlockItem(cell.itemID);
  managers.compose.readyCell(cell);
  managers.compose.updateOrdersFor(cell.itemID);
  unlockRoundGrid(cell);
}
