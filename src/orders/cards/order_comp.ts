import { UI_OrderComp } from '@views/Compose';
import type { MComponent } from '../../core/component';
import { MDebug } from '../../core/debug';
import { EnumOrderItemUrl, EnumSpecialOrderType, EnumSubsidiaryEvent } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { timers, tweens } from '../../engine/clock';
import { type Component, packages, type UIObject } from '../../toolkit';
import { OrderManager, type orderInfo } from '../index';
import { inListOrder } from '../order_goals';
import { onMainBoard } from '../order_tables';
import { slideCards } from './card_slides';
import { OrderItem } from './order_item';

const challengeHeader = 'ui://Compose/SubsidiaryOrderItem2';
const king = 'ui://Compose/OrderKingItem';

/** Cards with their gap, by which the later ones move on. */
const [orderWidth, extraWidth, bpassEnterWith] = [255, 172, 177];
const touchRest = 3000;
/** Badges and light reach so far beyond a card. */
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
  [EventType.ORDERS_REST]: 'serveAsked',
} as const;

/** The row over the board: the header, cards of other features, and the customers. */
export class OrderComp extends UI_OrderComp {
  private arr_order: orderInfo[] = [];
  private specialOrder: EnumSpecialOrderType[] = [];
  /** Where the customer stood who was served last. */
  private m_clickIndex = 0;

  override init(): void {
    const { m_list_task: list } = this;
    list.itemProvider = (index) => this.getListItemResource(index);
    list.itemRenderer = (index, card: MComponent) => this.onRenderPropItem(index, card);
    if (list.scroller) list.scroller.bounce = !Global.ins.isIOS();
    for (const [event, listener] of Object.entries(listeners)) EventManager.ins.addNotice(event, this, this[listener]);
  }

  override dispose(): void {
    for (const [event, listener] of Object.entries(listeners)) EventManager.ins.removeNotice(event, this, this[listener]);
    super.dispose();
  }

  /** The board's screen closes. Customers stay on their cards until it opens again. */
  override clearData(): void {
    for (const card of this.m_list_task.children) if (!(card instanceof OrderItem)) (card as MComponent).clearData?.();
    OrderManager.ins.piggyItem = undefined;
    OrderManager.ins.asked.clear();
    // Out of sight they don't move.
    this.visible = false;
    timers.clear(this, this.restUnseen);
  }

  /** Type 0 lets a pack show that an order has triggered. */
  updateList(_sort = true, type = 0): void {
    const orders = OrderManager.ins;
    this.visible = true;
    timers.frameLoop(1, this, this.restUnseen);
    const all = orders.checkAllItemInBoard();
    for (const { orderId } of all) orders.checkNewOrder(orderId);
    if (type === 0) features.gifts?.checkOrderPackPop();
    else if (features.gifts) features.gifts.orderPackPop = false;
    this.arr_order = inListOrder(all);
    if (this.m_clickIndex) this.arr_order.splice(this.m_clickIndex, 0, ...this.arr_order.splice(0, 1));
    this.m_clickIndex = 0;
    this.specialOrder = orders.getSpecialOrderArr();
    const nobody = !this.arr_order.length && onMainBoard();
    const count = this.firstOrder + this.arr_order.length + (nobody ? 1 : 0);
    this.keepCards(count);
    this.m_list_task.numItems = count;
    if (nobody) this.resetListView(false);
    if (orders.extraOrderSpace) features.guide?.checkGuide('ManyRewardToGet');
    this.bpassMoveTran();
  }

  /** Brings the first order into view, and the card before it. */
  resetListView(animated = false): void {
    timers.callLater(this, this.showOrders, [animated]);
  }

  setView(): void {
    this.resetListView(false);
  }

  /** For a while the list can't be scrolled. */
  noTouch(): void {
    this.setScrolling(false);
    timers.once(touchRest, this, this.setScrolling, [true]);
  }

  /** Whose card was tapped while the cards rested is served now, and the others after that. */
  private serveAsked(): void {
    const { asked, OrderIsMoving: rests } = OrderManager.ins;
    if (rests || !this.visible) return;
    for (const order of asked) {
      asked.delete(order);
      const card = this.m_list_task.children.find((it) => it instanceof OrderItem && it.orderID === order) as OrderItem | undefined;
      if (card?.serve()) return;
    }
  }

  /** Cards beside the view are not drawn, and who stands on them doesn't move. */
  private restUnseen(): void {
    const { children, scroller, width } = this.m_list_task;
    const left = scroller?.x ?? 0;
    for (const { x, width: wide, node } of children) {
      const isSeen = x + wide + overhang > left && x - overhang < left + width;
      if (node.renderable !== isSeen) node.renderable = isSeen;
    }
  }

  // Cards

  /** The address of the card at this place. */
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
    card.setScale(1);
    card.alpha = 1;
  }

  /** Everything but one card shows what has changed. */
  private updateOtherList(index: number): void {
    for (const [other, card] of [...this.m_list_task.children].entries()) {
      if (index !== -1 && other !== index) this.onRenderPropItem(other, card as MComponent);
    }
  }

  /** Lets customers keep the card on which they stand, wherever their order has moved to. */
  private keepCards(count: number): void {
    const { m_list_task: list } = this;
    const wanted = new Set(this.arr_order.map(({ orderId }) => orderId));
    for (let index = 0; index < count; index++) {
      const address = this.getListItemResource(index);
      const url = packages.getTemplate(address)?.url;
      const order = this.orderAt(index)?.orderId;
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

  /** A customer has left: the next one comes in their place. */
  private onClickComplete(card: OrderItem, orderId: number, index: number, refresh: boolean): void {
    // The next opening shows everything anew.
    if (!this.visible) return;
    const orders = OrderManager.ins;
    const time = orders.timer_orderItemScale;
    const next = orders.getOrder().get(String(orders.newId));
    const place = this.arr_order.findIndex((order) => order.orderId === orderId);
    this.m_clickIndex = Math.max(place, 0);
    if (!next) {
      tweens.to<OrderItem>(card, { scaleX: 0.5, scaleY: 0.5, alpha: 0 }, time, { onComplete: () => this.updateList() });
      return;
    }
    if (place >= 0) this.arr_order[place] = next;
    orders.setListMoving(true, 1);
    const isAlone = this.arr_order.length <= 1;
    if (isAlone) this.noteOrders();
    else this.moveItem(index);
    const end = (): void => {
      orders.checkAllItemInBoardWithoutModify();
      orders.setListMoving(false, 1);
      if (features.subsidiary?.flashOrder || refresh) orders.updateOrderList();
    };
    const comeIn = (): void => {
      card.updateData();
      tweens.to<OrderItem>(card, { scaleX: 1, scaleY: 1, alpha: 1 }, time, { ease: 'circIn', onComplete: end });
    };
    tweens.to<OrderItem>(card, { scaleX: 0.5, scaleY: 0.5, alpha: 0.5 }, time, { ease: 'circIn', onComplete: comeIn });
  }

  private noteOrders(): void {
    const orders = OrderManager.ins;
    for (const { orderId } of orders.checkAllItemInBoard()) orders.checkNewOrder(orderId);
    features.gifts?.checkOrderPackPop();
  }

  /** The later cards lean towards the gap and back. */
  private moveItem(index: number): void {
    const later = this.cardsFrom(index + 1);
    const time = OrderManager.ins.timer_orderItemScale;
    slideCards(later, -orderWidth / 2, time, () => slideCards(later, orderWidth / 2, time));
  }

  /** The last granted item has been placed. */
  private extraOrderDisappear(index: number): void {
    const [card, ...later] = this.cardsFrom(index);
    const orders = OrderManager.ins;
    if (!card) return;
    orders.setListMoving(true, 2);
    slideCards(later, -extraWidth, orders.timer_orderItemScale);
    const end = (): void => {
      orders.setListMoving(false, 2);
      orders.updateOrderList();
    };
    tweens.to<UIObject>(card, { scaleX: 0, scaleY: 0 }, 500, { ease: 'quadOut', onComplete: end });
  }

  /** The season's card grows, and the others make room for it. */
  private bpassMoveTran(): void {
    const { bpass } = features;
    if (!bpass) return;
    const place = this.specialOrder.indexOf(EnumSpecialOrderType.BpassEnter) + 1;
    const [entry, ...later] = this.cardsFrom(place);
    if (!bpass.BpassMove || !place || !entry) {
      bpass.BpassMove = false;
      bpass.BpassMoving = false;
      return;
    }
    if (bpass.BpassMoving) return;
    const orders = OrderManager.ins;
    bpass.BpassMoving = true;
    orders.setListMoving(true, 3);
    this.setScrolling(false);
    for (const card of later) card.x -= bpassEnterWith;
    slideCards(later, bpassEnterWith, orders.timer_orderItemScale);
    const end = (): void => {
      this.setScrolling(true);
      orders.setListMoving(false, 3);
      bpass.BpassMove = false;
      bpass.BpassMoving = false;
      orders.updateOrderList();
    };
    entry.setScale(0);
    tweens.to<UIObject>(entry, { scaleX: 1, scaleY: 1 }, 500, { ease: 'quadOut', onComplete: end });
  }

  private cardsFrom(index: number): UIObject[] {
    return this.m_list_task.children.slice(index);
  }

  private setScrolling(enabled: boolean): void {
    if (this.m_list_task.scroller) this.m_list_task.scroller.enabled = enabled;
  }

  private showOrders(animated: boolean): void {
    const { m_list_task: list } = this;
    list.arrangeNow();
    const at = list.children.findIndex((card) => card instanceof OrderItem);
    const last = list.children[Math.max(at, 0)];
    const first = list.children[Math.max(at - 1, 0)];
    if (first && last) list.scroller?.show({ x: first.x, y: 0, width: last.x + last.width - first.x, height: 0 }, animated);
  }
}
