import { UI_OrderComp } from '@views/Compose';
import type { MComponent } from '../../core/component';
import { MDebug } from '../../core/debug';
import { EnumOrderItemUrl, EnumSpecialOrderType, EnumSubsidiaryEvent } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { timers } from '../../engine/clock';
import { type Component, ListFigures, packages, type UIObject } from '../../toolkit';
import { OrderManager, type orderInfo } from '../index';
import { inListOrder } from '../order_goals';
import { onMainBoard } from '../order_tables';
import { CardRow } from './card_row';
import { OrderItem } from './order_item';

const challengeHeader = 'ui://Compose/SubsidiaryOrderItem2';
const king = 'ui://Compose/OrderKingItem';

const touchRest = 3000;
const [goesTime, comesTime] = [500, 500];
/** Units by which the row extends under the header, so that cards disappear behind its round corners. */
const underHeader = 16;
/** Units that stay visible to the right of the first customers. */
const edge = 8;
/** Distance from the top of a card to the table, which hides the lower part of the customer. */
const tableTop = 83;
/** Units by which hair and light can extend beyond a card. */
const overhang = 60;

const listeners = {
  [EventType.UPDATE_ORDER_LIST]: 'updateList',
  [EventType.OPEN_COIN_EVENT]: 'updateList',
  [EventType.CLOSE_COIN_EVENT]: 'updateList',
  [EventType.COMPSOE_OTHER_ORDER_UPDATE]: 'updateOtherList',
  [EventType.COMPLETE_ORDER]: 'onClickComplete',
  [EventType.EXTRA_ORDER_DISAPPEAR]: 'extraOrderDisappear',
  [EventType.DO_NOT_TOUCH_ORDER_LIST]: 'noTouch',
  [EventType.LIST_SCROLL_TO_BEGIN]: 'resetListView',
} as const;

/**
 * Row above the board with the header, cards of other features, and customers. The header has index 0 and stays in place while the other
 * cards scroll.
 */
export class OrderComp extends UI_OrderComp {
  private row!: CardRow;
  private people!: ListFigures;
  /** Scroll position that shows the first customers, and whether the row is still there. If so, list updates keep them in view. */
  private view = 0;
  private isInView = true;
  private arr_order: orderInfo[] = [];
  private specialOrder: EnumSpecialOrderType[] = [];
  /** Index in `arr_order` of the order that was served last. */
  private m_clickIndex = 0;

  override init(): void {
    const { m_list_head: head, m_list_task: list } = this;
    head.itemProvider = () => this.getListItemResource(0);
    head.itemRenderer = (_index, card: MComponent) => card.setData();
    list.itemProvider = (index) => this.getListItemResource(index + 1);
    list.itemRenderer = (index, card: MComponent) => this.onRenderPropItem(index + 1, card);
    this.row = new CardRow(list);
    this.people = new ListFigures(list, list.margin[1] + tableTop);
    list.on('scrollEnd', this, () => {
      this.isInView = Math.abs(list.scrollX - this.view) < 1;
    });
    if (list.scroller) list.scroller.bounce = !Global.ins.isIOS();
    for (const [event, listener] of Object.entries(listeners)) EventManager.ins.addNotice(event, this, this[listener]);
  }

  /** Runs when the board's screen closes. Customers keep their cards until it opens again. */
  override clearData(): void {
    const cards = [...this.m_list_head.children, ...this.m_list_task.children];
    for (const card of cards) if (!(card instanceof OrderItem)) (card as MComponent).clearData?.();
    OrderManager.ins.piggyItem = undefined;
    // The list then starts with the orders that can be served when it opens again.
    this.m_clickIndex = 0;
    // Hidden figures are not animated.
    this.visible = false;
    timers.clear(this, this.updateVisibility);
  }

  /** With `type` 0, the offer of a pack that an order has triggered may appear. */
  updateList(_sort = true, type = 0): void {
    const orders = OrderManager.ins;
    this.visible = true;
    timers.frameLoop(1, this, this.updateVisibility);
    const all = orders.checkAllItemInBoard();
    for (const { orderId } of all) orders.checkNewOrder(orderId);
    if (type === 0) features.gifts?.checkOrderPackPop();
    else if (features.gifts) features.gifts.orderPackPop = false;
    this.arr_order = inListOrder(all);
    if (this.m_clickIndex) this.arr_order.splice(this.m_clickIndex, 0, ...this.arr_order.splice(0, 1));
    this.m_clickIndex = 0;
    this.specialOrder = orders.getSpecialOrderArr();
    const nobody = !this.arr_order.length && onMainBoard();
    const count = this.specialOrder.length + this.arr_order.length + (nobody ? 1 : 0);
    this.showHeader();
    this.keepCards(count);
    this.row.restore();
    this.m_list_task.numItems = count;
    this.updateVisibility();
    if (nobody || this.isInView) this.resetListView(!nobody);
    if (orders.extraOrderSpace) features.guide?.checkGuide('ManyRewardToGet');
    this.bpassMoveTran();
  }

  /** Scrolls to the first customers, and shows as many of the cards before them as fit. */
  resetListView(animated = false): void {
    timers.callLater(this, this.showOrders, [animated]);
  }

  setView(): void {
    this.resetListView(false);
  }

  /** Scrolls to a card that a tutorial points at. */
  showCard(card: UIObject): void {
    const { m_list_task: list, row } = this;
    list.arrangeNow();
    const { left, right } = row.spanOf([card]);
    if (left >= list.scrollX + list.margin[0] && right <= list.scrollX + list.width) return;
    list.scroller?.scrollTo(left - list.margin[0], 0);
    this.isInView = false;
  }

  /** Disables scrolling for `touchRest` milliseconds. */
  noTouch(): void {
    this.setScrolling(false);
    timers.once(touchRest, this, this.setScrolling, [true]);
  }

  /** Hides cards that are outside the view or under the header, and stops the customers that are only partly in view. */
  private updateVisibility(): void {
    const { children, scrollX, width } = this.m_list_task;
    const people: Component[] = [];
    for (const card of children) {
      const { x, width: wide, node } = card;
      const isSeen = x + wide > scrollX + underHeader + 2 && x - overhang < scrollX + width;
      if (node.renderable !== isSeen) node.renderable = isSeen;
      if (!isSeen || !(card instanceof OrderItem)) continue;
      card.isCutOff = x < scrollX + underHeader || x + wide > scrollX + width;
      people.push(card.m_com_model);
    }
    // While cards pass each other, each card draws its own customer.
    this.people.show(this.row.isMoving ? [] : people);
  }

  // Cards

  /** Returns the address of the component for the card at this index. */
  getListItemResource(index: number): string {
    if (index === 0) {
      if (onMainBoard()) return EnumOrderItemUrl.MainOrder;
      return features.subsidiary?.eventId === EnumSubsidiaryEvent.birthDay ? EnumOrderItemUrl.SubItem : challengeHeader;
    }
    const special = this.specialOrder[index - 1];
    if (special) return EnumOrderItemUrl[special];
    if (!this.orderAt(index)) return EnumOrderItemUrl.NoMainOrder;
    return features.subsidiary?.checkPrepare() ? king : EnumOrderItemUrl.OrderItem;
  }

  /** Shows the header, and gives the remaining width to the other cards. */
  private showHeader(): void {
    const { m_list_head: head, m_list_task: list } = this;
    head.numItems = 1;
    head.resizeToFit();
    const end = list.x + list.width;
    list.x = head.x + head.width - underHeader;
    list.width = end - list.x;
  }

  private onRenderPropItem(index: number, card: MComponent): void {
    const special = this.specialOrder[index - 1];
    const order = this.orderAt(index);
    if (special) this.fillSpecial(special, index, card);
    else if (order && card instanceof OrderItem) this.fillOrder(order, index, card);
    else card.setData();
  }

  private fillSpecial(special: EnumSpecialOrderType, index: number, card: MComponent): void {
    const orders = OrderManager.ins;
    if (special === EnumSpecialOrderType.ExtarItem) {
      card.setData(orders.extraOrder, index);
      return;
    }
    if (special === EnumSpecialOrderType.BpassEnter && features.bpass) features.bpass.orderBpassShowing = true;
    if (special === EnumSpecialOrderType.PiggyItem) orders.piggyItem = card;
    if (special === EnumSpecialOrderType.Newbipack) card.clearData();
    card.setData();
  }

  private fillOrder({ orderId, sideTaskID }: orderInfo, index: number, card: OrderItem): void {
    const row =
      sideTaskID === undefined ? OrderManager.ins.getOrderById(orderId) : features.sideTasks?.getSideTaskTotalBeanById(sideTaskID);
    if (row) card.setData(row, index, sideTaskID === undefined ? 0 : 1);
    else MDebug.error(`there is no order ${orderId}`);
  }

  /** Refreshes all cards except the one at `index`. */
  private updateOtherList(index: number): void {
    if (index === -1) return;
    if (index > 0) this.m_list_head.refresh();
    for (const [other, card] of [...this.m_list_task.children].entries()) {
      if (other + 1 !== index) this.onRenderPropItem(other + 1, card as MComponent);
    }
  }

  /** Reorders the cards so that each customer keeps the same card when the order of the list changes. */
  private keepCards(count: number): void {
    const { m_list_task: list } = this;
    const wanted = new Set(this.arr_order.map(({ orderId }) => orderId));
    for (let index = 0; index < count; index++) {
      const address = this.getListItemResource(index + 1);
      const url = packages.getTemplate(address)?.url;
      const order = this.orderAt(index + 1)?.orderId;
      const alike = list.children.slice(index).filter((card) => (card as Component).url === url);
      const isFree = (card: UIObject): boolean => !(card instanceof OrderItem && wanted.has(card.orderID));
      const card = alike.find((it) => it instanceof OrderItem && it.orderID === order) ?? alike.find(isFree) ?? list.addItem(address);
      if (card && list.getChildIndex(card) !== index) list.setChildIndex(card, index);
    }
    for (const card of list.children.slice(count)) (card as MComponent).clearData?.();
  }

  private get firstOrder(): number {
    return OrderManager.ins.m_haveMain + this.specialOrder.length;
  }

  private orderAt(index: number): orderInfo | undefined {
    return this.arr_order[index - this.firstOrder];
  }

  // Movement

  /** Shows the next customer on the card of a customer who has left. */
  private onClickComplete(card: OrderItem, orderId: number, _index: number, refresh: boolean): void {
    // The whole list is updated when the board's screen opens again.
    if (!this.visible) return;
    const orders = OrderManager.ins;
    const time = orders.timer_orderItemScale;
    const next = orders.getOrder().get(String(orders.newId));
    const place = this.arr_order.findIndex((order) => order.orderId === orderId);
    this.m_clickIndex = Math.max(place, 0);
    if (!next) {
      this.row.resize(card, 0, time, () => this.updateList());
      return;
    }
    if (place >= 0) this.arr_order[place] = next;
    orders.setListMoving(true, 1);
    if (this.arr_order.length <= 1) this.noteOrders();
    const end = (): void => {
      orders.checkAllItemInBoardWithoutModify();
      orders.setListMoving(false, 1);
      if (features.subsidiary?.flashOrder || refresh) orders.updateOrderList();
    };
    const comeIn = (): void => {
      card.updateData();
      this.row.resize(card, 1, time, end);
    };
    this.row.resize(card, 0.5, time, comeIn);
  }

  private noteOrders(): void {
    const orders = OrderManager.ins;
    for (const { orderId } of orders.checkAllItemInBoard()) orders.checkNewOrder(orderId);
    features.gifts?.checkOrderPackPop();
  }

  /** Removes the card of granted items after the last one was placed. */
  private extraOrderDisappear(index: number): void {
    const card = this.cardAt(index);
    const orders = OrderManager.ins;
    if (!card) return;
    orders.setListMoving(true, 2);
    this.row.resize(card, 0, goesTime, () => {
      orders.setListMoving(false, 2);
      orders.updateOrderList();
    });
  }

  /** Blocks scrolling while a new card of the battle pass appears and the other cards make room for it. */
  private bpassMoveTran(): void {
    const { bpass } = features;
    if (!bpass) return;
    const place = this.specialOrder.indexOf(EnumSpecialOrderType.BpassEnter) + 1;
    const entry = place ? (this.cardAt(place) as Component | undefined) : undefined;
    if (!bpass.BpassMove || !entry) {
      bpass.BpassMove = false;
      bpass.BpassMoving = false;
      return;
    }
    if (bpass.BpassMoving) return;
    const orders = OrderManager.ins;
    bpass.BpassMoving = true;
    orders.setListMoving(true, 3);
    this.setScrolling(false);
    // The button had a scale of 0 until now.
    entry.getChild('btn_bpass')?.setScale(1);
    timers.once(comesTime, this, () => {
      this.setScrolling(true);
      orders.setListMoving(false, 3);
      bpass.BpassMove = false;
      bpass.BpassMoving = false;
      orders.updateOrderList();
    });
  }

  private cardAt(place: number): UIObject | undefined {
    return this.m_list_task.children[place - 1];
  }

  private setScrolling(enabled: boolean): void {
    if (this.m_list_task.scroller) this.m_list_task.scroller.enabled = enabled;
  }

  private showOrders(animated: boolean): void {
    const { m_list_task: list, row } = this;
    list.arrangeNow();
    if (!animated) row.finish();
    const customers = list.children.filter((card) => card instanceof OrderItem).slice(0, 2);
    if (!customers.length) return;
    const { left, right } = row.spanOf(customers);
    // On an event's board, only granted items come before the customers. Under the header, nobody would find them.
    this.view = onMainBoard() ? Math.min(row.cleanStart(right + edge - list.width), left - list.margin[0]) : 0;
    row.reachTo(this.view + list.width);
    this.isInView = true;
    list.scroller!.scrollTo(this.view, 0, animated);
  }
}
