import { EnumSpecialItemType as Special } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { boardTime } from './board_time';
import { checkFillItemComplete } from './fill_items';
import { type GridDataArgs, LockType } from './grid_data';
import { firstGoods, hourglass } from './item_ids';
import { managers } from './managers';
import type { DropResult } from './model/drop_rules';
import { PlacedFor } from './reasons';
import { boardReports } from './reports';

type Cell = GridDataArgs;

/** Merging into this level of a chain brings a piece of gold. */
const rewardedLevel = 5;
const pieceOfGold = 100201;

/** The player drops an item on a cell: what the rules make of it, and all that follows. */
export function dropItem(source: Cell, target: Cell): DropResult {
  const { compose, grid } = managers;
  // The tutorial on empty producers waits for the first one, and then for what that has become.
  const teaches = [source, target].some(({ pause, recoverExtraData }) => pause && recoverExtraData);
  const result = compose.mergetGridData(source, target);
  const cells = result?.[1];
  if (result?.[0] === 'compose' && cells) {
    finishMerge(cells[1]);
    if (teaches && cells[1].recoverExtraData) cells[1].pause = true;
  } else if (result?.[0] === 'fill' && cells) finishFilling(cells[1]);
  if (result) compose.settle();
  else grid.checkCharger();
  if (result) features.guide?.updateComposeWeakGuide();
  return result;
}

/** An item put into the bag counts as merged with it. */
function finishMerge(target: Cell): void {
  const { compose, grid, specials } = managers;
  // Two hourglasses keep their time.
  if (specials.getType(target.itemID!) !== Special.BonusFreeTime) {
    compose.initGridData(target);
    compose.readyCell(target);
  }
  grid.unlockRoundGrid(target);
  addExtras(target);
  boardReports.tell('changed', target);
  // The season's card slides in when a merge has earned something.
  if (grid.isBag(target) || features.bpass?.BpassMove) EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  else compose.tellOrders(target.itemID, target.itemID! - 1);
}

function addExtras(target: Cell): void {
  const { bubbles, compose, grid } = managers;
  const item = target.itemID!;
  if (item >= firstGoods && (compose.getBean(target)?.level ?? 0) >= rewardedLevel) {
    SoundManager.ins.playSound('create');
    compose.addGridData(pieceOfGold, LockType.free, null, null, true, PlacedFor.bonus, target);
  }
  const inBubble = bubbles.checkBubble(item);
  if (inBubble !== -1) {
    bubbles.m_lastBubbleBorn = boardTime();
    compose.addGridData(inBubble, LockType.bubble, null, null, true, PlacedFor.bubble, target);
  }
  if (!grid.isBag(target) && target.itemID !== hourglass) compose.sendUserItemEvent(target);
}

/** Some items work at once when the last filler is in; others with the next tick. */
function finishFilling(target: Cell): void {
  const { compose, grid } = managers;
  const row = compose.getBean(target);
  if (row?.state === 5 && checkFillItemComplete(target)) grid.setCapacity(target.recoverExtraData, row.capacity);
  boardReports.tell('changed', target);
}
