import type { EnumSpecialOrderType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { timers } from '../engine/clock';
import { onMainBoard } from './order_tables';
import { specialCards } from './special_cards';

const restTime = 3000;

/** State of the row of cards above the board. */
class OrderList {
  /** Number of cards before all others in the list: the header of the chapter or of the event. */
  readonly m_haveMain = 1;
  /** Milliseconds in which a card shrinks or grows when its customer changes. */
  readonly timer_orderItemScale = 200;
  /** Whether an order was served a moment ago. The cards ignore taps until this is false again. */
  OrderIsMoving = false;
  /** Card of the elf's bottle, while the list shows it. */
  piggyItem: unknown;
  private listMoving = false;

  /** With `type` 0, the offer of a pack that an order has triggered may appear. Any other type drops this offer. */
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

  /** Returns whether a card is being added, removed or given to another customer. */
  getListMoving(): boolean {
    return this.listMoving;
  }

  private endRest(): void {
    this.OrderIsMoving = false;
    EventManager.ins.emit(EventType.ORDERS_REST);
  }
}

export const orderList = new OrderList();
