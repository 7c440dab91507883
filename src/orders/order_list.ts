import type { EnumSpecialOrderType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { timers } from '../engine/clock';
import { onMainBoard } from './order_tables';
import { specialCards } from './special_cards';

const restTime = 3000;

/** The cards above the board. */
class OrderList {
  /** Cards before all others in the list: the chapter's, or the event's. */
  readonly m_haveMain = 1;
  /** Milliseconds in which a card of the list shrinks, grows or moves on. */
  readonly timer_orderItemScale = 200;
  /** Somebody has just been served: so long the cards take no taps. */
  OrderIsMoving = false;
  /** The card of the jar that collects stars, while the list shows one. */
  piggyItem: unknown;
  private listMoving = false;

  /** Type 0 lets a pack show that an order has triggered; any other type leaves it out. */
  updateOrderList(sort = true, type = 0): void {
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST, sort, type);
  }

  getSpecialOrderArr(): EnumSpecialOrderType[] {
    return specialCards(onMainBoard());
  }

  noTouch(): void {
    this.OrderIsMoving = true;
    EventManager.ins.emit(EventType.ORDERS_REST);
    timers.once(restTime, this, this.endRest);
  }

  setListMoving(moving: boolean, _source?: number): void {
    this.listMoving = moving;
  }

  /** The customers are changing places. */
  getListMoving(): boolean {
    return this.listMoving;
  }

  private endRest(): void {
    this.OrderIsMoving = false;
    EventManager.ins.emit(EventType.ORDERS_REST);
  }
}

export const orderList = new OrderList();
