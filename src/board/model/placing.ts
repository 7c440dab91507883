import { MDebug } from '../../core/debug';
import { EnumParticularItem } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { copyOf } from '../../core/watched';
import { ItemManager, UserManager } from '../../items';
import { extraDataOf } from '../extra_data';
import { takeFirstTime } from '../first_times';
import { type BagData, extraFields, type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { PlacedFor } from '../reasons';
import { boardReports } from '../reports';
import { sendUserItemEvent } from './board_logs';
import { board } from './board_state';
import { getBean, isAvailable, isSpecialItem } from './cell_states';
import { findEmptyGrid, getGridDataByRowAndVal } from './cells';

type Cell = GridDataArgs;

const [firstBubble, firstBox] = [200302, 100501];

/** Id of the jewel box, and the larger number of outputs that the player's first one holds. */
const jewelBox = { item: 203406, taps: 8 };

const packAdded = 4;

/** Sets up the data that a cell needs for its new item. */
export function initGridData(cell: Cell): void {
  resetAllExtraData(cell);
  if (cell.itemID === undefined) return;
  cell.pause = false;
  Object.assign(cell, extraDataOf(cell.itemID, cell.lockType));
  if (cell.itemID === jewelBox.item && cell.recoverExtraData && board.record.m_new203406) {
    board.record.m_new203406 = false;
    cell.recoverExtraData.capacity = jewelBox.taps;
  }
  if (cell.bubbleExtraData && cell.itemID === firstBubble && takeFirstTime('firstHandBubble')) startTutorial(cell, 'FristBubble');
  if (cell.unlockExtraData && cell.itemID === firstBox && takeFirstTime('fristBoxCD')) startTutorial(cell, 'FirstBox');
}

export function resetAllExtraData(cell: Cell): void {
  for (const field of extraFields) delete cell[field];
}

/**
 * Places an item in `cell` or in the first empty cell. Returns null if there is no room, and undefined if the id is not a board item. An
 * item from the bag gets no new `birthDay`.
 */
export function addGridData(
  item: number | string,
  lockType: number = LockType.free,
  cell?: Cell | null,
  bagEntry?: BagData | null,
  report = true,
  reason: PlacedFor = bagEntry ? PlacedFor.bag : PlacedFor.granted,
  from?: Cell,
): Cell | null | undefined {
  const itemID = Number(item);
  const place = cell ?? findEmptyGrid();
  if (!place) return null;
  if (place.itemID !== undefined) {
    MDebug.error(`${itemID} can't be placed on ${place.itemID}`);
    return null;
  }
  if (!ItemManager.inst.getPropCfgById(itemID)) {
    MDebug.error(`${itemID} is not a board item`);
    return undefined;
  }
  place.itemID = itemID;
  place.lockType = lockType;
  noteFirstBag(itemID);
  initGridData(place);
  readyCell(place);
  if (lockType === LockType.free) ItemManager.inst.addUnlockItem(itemID);
  if (isSpecialItem(place)) features.guide?.checkGuide('FristFunReward');
  features.guide?.updateComposeWeakGuide();
  if (!bagEntry) managers.grid.setBirthDay(place, 2);
  boardReports.tell('placed', place, reason, from);
  if (report) sendUserItemEvent(place, undefined, 32);
  TirggerGiftByAddProp(itemID);
  if (lockType === LockType.free) updateOrdersFor(itemID);
  return place;
}

/** Restores a sold item with its data, in its old cell or in the nearest empty one. */
export function addUndoItem(sold: Readonly<Cell>): Cell | undefined {
  const before = getGridDataByRowAndVal(sold.row, sold.val);
  const cell = before?.itemID === undefined ? before : findEmptyGrid(sold.row, sold.val);
  if (!cell) return undefined;
  const { row, val } = cell;
  Object.assign(cell, copyOf(sold), { row, val });
  boardReports.tell('placed', cell, PlacedFor.undo);
  return cell;
}

/** Updates a cell from an older version, limits its timers, and starts the cooldown with which some items begin. */
export function readyCell(cell: Cell): void {
  const row = getBean(cell);
  if (!row) return;
  managers.grid.compatibleDataForInit(cell, row);
  managers.timers.limitEnds(cell, row);
  const store = cell.recoverExtraData;
  const begins = row.state === 2 && isAvailable(cell) && store?.capacity !== 0;
  if (!begins || !store || store.inRecoverCd || store.state2Unlock || store.endTime) return;
  store.capacity = 0;
  managers.timers.reduceCapacity2(cell, row);
}

/** Updates automatic producers and chargers after an item was placed or moved. */
export function settle(): void {
  managers.timers.checkAuto();
  managers.grid.checkCharger();
}

export function TirggerGiftByAddProp(item: number): void {
  features.newGifts?.checkNewGiftTrigger(packAdded, item);
  features.newGifts?.popNewGiftUIByGoodsID(undefined, () => {});
}

/** Updates the order list if an order needs one of these items. */
export function updateOrdersFor(...items: (number | undefined)[]): void {
  const goals = features.orders?.getAllOrderItem() ?? [];
  if (goals.some((goal) => items.includes(goal))) EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
}

function noteFirstBag(item: number): void {
  const { record } = UserManager.ins;
  if (item !== EnumParticularItem.bag || record.hasGetFirstPack || !features.guide) return;
  record.hasGetFirstPack = 1;
  features.guide.checkGuide('FirstPack');
}

/** Starts a tutorial, and stops the cell's timers until the tutorial has dealt with them. */
function startTutorial(cell: Cell, trigger: string): void {
  cell.pause = true;
  features.guide?.checkGuide(trigger);
}
