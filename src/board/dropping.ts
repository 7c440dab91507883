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

/** A merge into this level or a higher one also creates a piece of gold. */
const rewardedLevel = 5;
const pieceOfGold = 100201;

/** Drops an item on a cell. Applies the rules, and then everything that follows from a merge or a filling. */
export function dropItem(source: Cell, target: Cell): DropResult {
  const { compose, grid } = managers;
  // If the tutorial on empty producers waits for one of the two items, it must then wait for the merged producer.
  const teaches = [source, target].some(({ pause, recoverExtraData }) => pause && recoverExtraData);
  const item = source.itemID;
  const result = compose.mergetGridData(source, target);
  const cells = result?.[1];
  if (result?.[0] === 'compose' && cells) {
    finishMerge(cells[1]);
    if (teaches && cells[1].recoverExtraData) cells[1].pause = true;
  } else if (result?.[0] === 'fill' && cells) {
    finishFilling(cells[1]);
    // A customer may have wanted the filler.
    compose.updateOrdersFor(item);
  }
  if (result) compose.settle();
  else grid.checkCharger();
  if (result) features.guide?.updateComposeWeakGuide();
  return result;
}

/** Completes a merge. Putting an item into the bag counts as a merge with the bag. */
function finishMerge(target: Cell): void {
  const { compose, grid, specials } = managers;
  // Merged hourglasses keep their time, so their data must not be replaced.
  if (specials.getType(target.itemID!) !== Special.BonusFreeTime) {
    compose.initGridData(target);
    compose.readyCell(target);
  }
  grid.unlockRoundGrid(target);
  addExtras(target);
  boardReports.tell('changed', target);
  // An update of the order list also lets the battle pass card slide in.
  if (grid.isBag(target) || features.bpass?.BpassMove) EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  else compose.updateOrdersFor(target.itemID, target.itemID! - 1);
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

/** Completes a filling. Items of state 5 get their outputs with the last filler, those of state 6 with the next tick. */
function finishFilling(target: Cell): void {
  const { compose, grid } = managers;
  const row = compose.getBean(target);
  if (row?.state === 5 && checkFillItemComplete(target)) grid.setCapacity(target.recoverExtraData, row.capacity);
  boardReports.tell('changed', target);
}
