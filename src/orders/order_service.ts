import { ComposeManager, EnumSellRecord, type GridDataArgs } from '../board';
import { EnumItemId, EnumStarGetType, EnumSubsidiaryEvent } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { Point } from '../core/geometry';
import type { OrderRow } from '../core/tables/order_config';
import { CurrencyAddSource, ItemManager } from '../items';
import { OrderGoals } from './order_goals';
import { onMainBoard, rewardsOf } from './order_tables';

/** Where things fly on the stage when an order is served. */
export interface ServedCard {
  /** The middle of a good on the card. */
  placeOfGoal(item: number): Point;
  placeOfReward(): Point;
  /** The card of the jar that collects stars, if it shows. */
  getOrderPiggyItem(): unknown;
}

const toJar = 2;

/** Customers get their goods, and pay. */
export abstract class OrderService extends OrderGoals {
  /** Whether the order is open and all that it asks for lies on the board. */
  canServe(orderId: number): boolean {
    return this.goodsFor(orderId) !== undefined;
  }

  /**
   * Pays for the goods, takes them off the board, and lets the next customer in, all at once; what flies afterwards changes nothing.
   * Answers false, and does nothing, for an order that is done or lacks something.
   */
  completeOrder(orderId: number, card: ServedCard): boolean {
    const goods = this.goodsFor(orderId);
    const row = this.getOrderById(orderId);
    if (!goods || !row) return false;
    // First of all, so that nothing that fails on the way can let it be paid again.
    this.getOrderList()[orderId] = -1;
    if (onMainBoard()) this.payStars(row, card);
    for (const cell of goods) this.take(cell, card);
    EventManager.ins.emit(EventType.DO_NOT_TOUCH_ORDER_LIST);
    this.noTouch();
    features.gifts?.checkOrderPackTrigger(orderId, 1);
    this.setOrderDone(orderId);
    // This may make room for more customers than the one who has just come.
    if (!onMainBoard()) this.payForEvent(row);
    features.guide?.checkGuide('mainOrder');
    return true;
  }

  /** For a while the cards take no taps. */
  abstract noTouch(): void;

  private goodsFor(orderId: number): GridDataArgs[] | undefined {
    const goal = this.getOrder().has(String(orderId)) ? this.getOrderById(orderId)?.goal : undefined;
    if (!goal?.length || this.getOrderList()[orderId] === -1) return undefined;
    const cells = ComposeManager.inst.findGridDataById(goal, true);
    return cells.length === goal.length ? cells : undefined;
  }

  private payStars(row: OrderRow, card: ServedCard): void {
    const stars = this.getOrderStarRewardNum(row);
    const { operation, piggyBank } = features;
    operation?.setMainOrderEvent(row.ID, 1);
    if (stars <= 0) return;
    ItemManager.inst.addItem(EnumItemId.Star, stars, false, true, true, false, CurrencyAddSource.order);
    operation?.setGetStarEvent(stars, EnumStarGetType.order);
    piggyBank?.recordPoint(EnumItemId.Star, stars, toJar, card.placeOfReward(), card.getOrderPiggyItem());
  }

  private payForEvent(row: OrderRow): void {
    const { subsidiary, operation } = features;
    const [main, extra] = rewardsOf(row.reward);
    operation?.setSubOrderEvent(row.ID, 1);
    for (let unit = 0; extra && unit < extra[1]; unit++) this.queue.addExtraOrder(extra[0], false);
    if (!main) return;
    if (subsidiary?.eventId === EnumSubsidiaryEvent.birthDay) subsidiary.addExp(main[1], false);
    else subsidiary?.addTKT(main[1]);
  }

  /** The board's screen lets the item fly while it is still there to be seen. */
  private take(cell: GridDataArgs, card: ServedCard): void {
    const item = cell.itemID!;
    EventManager.ins.emit(EventType.MOVE_BOARD_ITEM_TWEEN_TO_ORDER, cell, card.placeOfGoal(item));
    ComposeManager.inst.sellGridData(cell, EnumSellRecord.destoryOrderItem);
  }
}
