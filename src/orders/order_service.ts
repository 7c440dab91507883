import { ComposeManager, EnumSellRecord, type GridDataArgs } from '../board';
import { EnumItemId, EnumStarGetType, EnumSubsidiaryEvent } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { Point } from '../core/geometry';
import type { OrderRow } from '../core/tables/order_config';
import { CurrencyAddSource, ItemManager } from '../items';
import { ExtraOrders } from './extra_orders';
import { getOrder, getOrderById, getOrderList, setOrderDone } from './order_book';
import { orderList } from './order_list';
import { getOrderStarRewardNum, onMainBoard, rewardsOf } from './order_tables';

/** Positions on the stage between which items and rewards fly when an order is served. */
export interface ServedCard {
  /** Returns the middle of a goal's picture on the card. */
  placeOfGoal(item: number): Point;
  placeOfReward(): Point;
  /** Returns the card of the elf's bottle, if it is shown. */
  getOrderPiggyItem(): unknown;
}

const toJar = 2;

/** Checks that the order is open and all its goals are on the board. */
export function canServe(orderId: number): boolean {
  return goodsFor(orderId) !== undefined;
}

/**
 * Completes an order: pays the player, takes the goals off the board and opens the next order. The animations that follow change no data.
 * Returns false, and changes nothing, if the order is already done or a goal is missing.
 */
export function completeOrder(orderId: number, card: ServedCard): boolean {
  const goods = goodsFor(orderId);
  const row = getOrderById(orderId);
  if (!goods || !row) return false;
  // Mark the order as done before anything else, so that an error in a later step can't let it be paid twice.
  getOrderList()[orderId] = -1;
  if (onMainBoard()) payStars(row, card);
  for (const cell of goods) take(cell, card);
  EventManager.ins.emit(EventType.DO_NOT_TOUCH_ORDER_LIST);
  orderList.noTouch();
  features.gifts?.checkOrderPackTrigger(orderId, 1);
  setOrderDone(orderId);
  // Pay after opening the next order: the payment may add places for more orders.
  if (!onMainBoard()) payForEvent(row);
  features.guide?.checkGuide('mainOrder');
  return true;
}

function goodsFor(orderId: number): GridDataArgs[] | undefined {
  const goal = getOrder().has(String(orderId)) ? getOrderById(orderId)?.goal : undefined;
  if (!goal?.length || getOrderList()[orderId] === -1) return undefined;
  const cells = ComposeManager.inst.findGridDataById(goal, true);
  return cells.length === goal.length ? cells : undefined;
}

function payStars(row: OrderRow, card: ServedCard): void {
  const stars = getOrderStarRewardNum(row);
  const { operation, piggyBank } = features;
  operation?.setMainOrderEvent(row.ID, 1);
  if (stars <= 0) return;
  ItemManager.inst.addItem(EnumItemId.Star, stars, false, true, true, false, CurrencyAddSource.order);
  operation?.setGetStarEvent(stars, EnumStarGetType.order);
  piggyBank?.recordPoint(EnumItemId.Star, stars, toJar, card.placeOfReward(), card.getOrderPiggyItem());
}

function payForEvent(row: OrderRow): void {
  const { subsidiary, operation } = features;
  const [main, extra] = rewardsOf(row.reward);
  operation?.setSubOrderEvent(row.ID, 1);
  for (let unit = 0; extra && unit < extra[1]; unit++) ExtraOrders.ins.addExtraOrder(extra[0], false);
  if (!main) return;
  if (subsidiary?.eventId === EnumSubsidiaryEvent.birthDay) subsidiary.addExp(main[1], false);
  else subsidiary?.addTKT(main[1]);
}

/** Announces the item before removing it, because the board's screen needs its cell to start the flight. */
function take(cell: GridDataArgs, card: ServedCard): void {
  const item = cell.itemID!;
  EventManager.ins.emit(EventType.MOVE_BOARD_ITEM_TWEEN_TO_ORDER, cell, card.placeOfGoal(item));
  ComposeManager.inst.sellGridData(cell, EnumSellRecord.destoryOrderItem);
}
