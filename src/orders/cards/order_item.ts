import { UI_OrderItem } from '@views/Compose';
import { ComposeManager } from '../../board';
import { EnumOrderItemUrl, EnumPlatformType, EnumSubsidiaryEvent, EnumWeakGuideIDType } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import type { Point } from '../../core/geometry';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import type { OrderRow } from '../../core/tables/order_config';
import type { ItemCounts } from '../../core/tables/rows';
import { cakeErrand, type SideTaskGroupRow } from '../../core/tables/side_task_config';
import { TempData } from '../../core/temp_data';
import { timers, tweens } from '../../engine/clock';
import { type Component, type List, packages } from '../../toolkit';
import { OrderManager } from '../order_manager';
import type { ServedCard } from '../order_service';
import { onMainBoard, rewardsOf } from '../order_tables';
import { Customer } from './customer';
import { showHand } from './hand';
import type { OrderDetailsItem } from './order_details_item';
import { flyReward } from './reward_flight';
import { rewardIcon } from './reward_icons';

const { OrderCompleteBtnClcik } = EnumWeakGuideIDType;
/** Pages of `m_ctrl_boardType`. */
const [party, errandPage, challenge] = [1, 2, 3];
const manyRewards = 'ui://Common/LB09';
/** Card widths by number of goals. Cards with more goals are wider, so that the pictures stay recognizable. */
const widths = [0, 178, 232, 288];
/** Largest size of a goal's picture, and the part of the card's width that stays free. The second pair applies while the button shows. */
const [largeGood, edges] = [104, 14];
const [smallGood, paneEdges] = [76, 22];

const listeners = {
  [EventType.GUIDE_STATE_CHANGE]: 'updateWeakGuideHand',
  [EventType.UPDATE_ORDER_COMPLETEBTN_CLICK]: 'updateWeakGuideHand',
  [EventType.WEAK_GUIDE_COMPLETE]: 'hideGuideHandTrans',
  [EventType.CHECK_ORDER_COMPLETE]: 'checkAllItemInBoard',
  [EventType.ORDERS_REST]: 'showRest',
} as const;

/** Card of a customer with an order or an errand. */
export class OrderItem extends UI_OrderItem implements ServedCard {
  /** 0 for an order, 1 for an errand. */
  private orderType: 0 | 1 = 0;
  private _orderID = -1;
  private _itemIndex = 0;
  private arr_goal: readonly number[] = [];
  private customer!: Customer;
  /** Whether the card has never shown a customer. The first one always enters with an animation. */
  private isFrist = true;

  override init(): void {
    this.customer = new Customer(this.m_com_model.getChild('loader_icon')!, () => this.showCustomerAgain());
    this.m_mc_back2.timeScale = 0.3;
    this.m_list_task.itemRenderer = (index, cell: OrderDetailsItem) => cell.setIcon(this.arr_goal[index]!);
    this.m_list_task.on('clickItem', this, (_cell: unknown, index: number) => {
      features.panels?.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.arr_goal[index]] });
    });
    this.m_btn_complete.on('click', this, this.onCompleteClick);
    this.m_loader_modelClick.on('click', this, this.openErrand);
    for (const [event, listener] of Object.entries(listeners)) EventManager.ins.addNotice(event, this, this[listener]);
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  get orderID(): number {
    return this._orderID;
  }

  /** Sets whether a part of the card is out of view. The customer then stands still. */
  set isCutOff(cutOff: boolean) {
    this.customer.still = cutOff;
  }

  /** Whether all goals are on the board. */
  private get isReady(): boolean {
    return this.m_ctrl_complete.selectedIndex === 1;
  }

  /** Shows an order if `kind` is 0, or an errand if it is 1. `index` is the card's place in the list. */
  override setData(row: OrderRow | SideTaskGroupRow, index: number, kind: 0 | 1, isNew = false): void {
    this.orderType = kind;
    this._itemIndex = index;
    this.m_img_star.visible = true;
    this.m_ctrl_isNew.selectedIndex = isNew ? 1 : 0;
    if (kind === 1) this.fillErrand(row as SideTaskGroupRow, isNew);
    else this.fillOrder(row as OrderRow, isNew);
    this.m_txt_orderId.visible = Global.ins.platformType === EnumPlatformType.Web && Global.ins.isTester;
    this.m_loader_modelClick.touchable = kind === 1;
    this.width = this.cardWidth;
    this.m_list_task.numItems = this.arr_goal.length;
    tweens.clear(this.m_list_task);
    this.m_list_task.alpha = 1;
    this.checkAllItemInBoard();
  }

  /** Two rewards need as much width as two goals. */
  private get cardWidth(): number {
    const count = Math.max(this.arr_goal.length, this.m_ctrl_rewardNum.selectedIndex + 1);
    return widths[count] ?? widths.at(-1)!;
  }

  /** Shows the order that replaced the completed one on this card. */
  updateData(): void {
    const orders = OrderManager.ins;
    const row = orders.getOrderById(orders.newId);
    orders.resetNewId();
    if (row) this.setData(row, this._itemIndex, 0, true);
  }

  override clearData(): void {
    this.customer.delRole();
    this.stopGlow();
  }

  // Goals on the board

  /** Updates the card after a change of the board. Does nothing for unused cards, which have no parent. */
  checkAllItemInBoard(): void {
    if (!this.parent || this.customer.isLeaving) return;
    const found = this.checkComplete();
    this.updateSkAni(found);
    this.showComplete(found);
  }

  /** Ticks the goals that are on the board, and shows the button if all of them are. Returns the number of goals found. */
  checkComplete(): number {
    const found = ComposeManager.inst.checkOrderItemInBoard(this.arr_goal);
    const left = [...found];
    for (const [index, goal] of this.arr_goal.entries()) {
      const match = left.indexOf(goal);
      if (match >= 0) left.splice(match, 1);
      this.m_list_task.getItem<OrderDetailsItem>(index)?.setGou(match >= 0 ? 1 : 0);
    }
    const isComplete = this.hasAll(found.length);
    this.m_ctrl_complete.selectedIndex = isComplete ? 1 : 0;
    this.m_ctrl_button.selectedPage = isComplete ? 'button' : 'none';
    this.layGoods();
    this.showRest();
    return found.length;
  }

  /** Scales the goals to the available width. */
  private layGoods(): void {
    const { m_list_task: goods, width } = this;
    const [size, taken] = this.isReady ? [smallGood, paneEdges] : [largeGood, edges];
    goods.width = goods.numItems * largeGood;
    goods.x = (width - goods.width) / 2;
    goods.setScale(Math.min(size, (width - taken) / Math.max(goods.numItems, 1)) / largeGood);
  }

  /** Updates the look of the button. For a while after an order was served, no other order can be served. */
  private showRest(): void {
    const { OrderIsMoving: rests } = OrderManager.ins;
    this.m_ctrl_look.selectedPage = this.orderType === 1 ? 'errand' : rests ? 'rests' : 'ready';
    if (rests) this.stopGlow();
    else if (this.m_ctrl_complete.selectedIndex === 1 && this.customer.isReady) this.startGlow();
  }

  private showComplete(found: number): void {
    const orders = OrderManager.ins;
    const isComplete = this.hasAll(found);
    if (isComplete) {
      if (!orders.getOrderOldState(this._orderID)) SoundManager.ins.playSound('ordernotice');
      if (this.orderType === 0) features.guide?.checkGuide('completeBtnClick');
    } else {
      this.hideGuideHandTrans();
      this.stopGlow();
    }
    orders.setOrderInfoOldState(this._orderID, isComplete ? 1 : 0);
  }

  private hasAll(found: number): boolean {
    return found > 0 && found === this.arr_goal.length;
  }

  // The customer

  private addRole(roleID: string, isNew: boolean): void {
    void this.customer.addRole(roleID, isNew || this.isFrist);
    this.isFrist = false;
  }

  private updateSkAni(found: number): void {
    this.customer.playSkAni(this.hasAll(found) ? 'isGlad' : found ? 'hopes' : 'waits');
  }

  /** Runs when the customer has arrived, or stays for another order. */
  private showCustomerAgain(): void {
    const found = this.checkComplete();
    this.updateSkAni(found);
    if (!this.hasAll(found)) {
      this.stopGlow();
      return;
    }
    SoundManager.ins.playSound('ordernotice');
    this.showRest();
  }

  private startGlow(): void {
    if (this.m_mc_back1.playing || this.m_mc_back2.playing) return;
    this.m_mc_back1.play();
    this.m_mc_back2.play(-1);
  }

  private stopGlow(): void {
    this.m_mc_back1.stop();
    this.m_mc_back2.stop();
    this.m_graph_light_0.alpha = 0;
    this.m_graph_light_1.alpha = 0;
  }

  // Hand of the hint

  private updateWeakGuideHand(): void {
    const { guide } = features;
    const isMeant = this.orderType === 0 && TempData.ins.canCompleteOrderID === this._orderID;
    if (isMeant && guide?.checkWeakGuideOpen() && guide.checkWeakGuideDoing(OrderCompleteBtnClcik)) showHand(this.m_comp_hand, true);
    else this.hideGuideHandTrans();
  }

  private hideGuideHandTrans(): void {
    showHand(this.m_comp_hand, false);
  }

  // Serving

  placeOfGoal(item: number): Point {
    const icon = this.m_list_task.getItem<OrderDetailsItem>(this.arr_goal.indexOf(item))?.m_loader_icon;
    return icon ? icon.localToGlobal(icon.width / 2, icon.height / 2) : this.localToGlobal();
  }

  placeOfReward(): Point {
    return this.m_img_star.localToGlobal();
  }

  getOrderPiggyItem(): Component | undefined {
    const jar = packages.getTemplate(EnumOrderItemUrl.PiggyItem)?.url;
    return this.parent?.children.find((card) => (card as Component).url === jar) as Component | undefined;
  }

  private onCompleteClick(): void {
    if (this.orderType === 1) this.openErrand();
    else if (!OrderManager.ins.OrderIsMoving) this.serve();
  }

  /** Completes the order and starts the animations. */
  private serve(): void {
    const orders = OrderManager.ins;
    if (!this.parent) return;
    if (!orders.canServe(this._orderID)) {
      // The board has changed without an event, so the card shows an old state.
      this.checkAllItemInBoard();
      return;
    }
    const specials = orders.getSpecialOrderArr();
    const header = this.parent.parent!.getChild<List>('list_head')!.getItem(0)!;
    SoundManager.ins.playSound('ordercomplete');
    features.guide?.completeWeakGuide(OrderCompleteBtnClcik, false);
    TempData.ins.canCompleteOrderID = undefined;
    this.hideGuideHandTrans();
    // Refresh the other cards before the payment, so that the header shows the old amount until the reward has landed.
    EventManager.ins.emit(EventType.COMPSOE_OTHER_ORDER_UPDATE, this._itemIndex);
    if (!orders.completeOrder(this._orderID, this)) return;
    const refresh = orders.getSpecialOrderArr().some((special) => !specials.includes(special));
    this.m_ctrl_complete.selectedIndex = 0;
    this.m_ctrl_button.selectedPage = 'served';
    timers.once(ComposeManager.inst.timer_boardToOrder, this, this.pay, [header, this._orderID, this._itemIndex, refresh]);
  }

  /** Runs when the goals have landed on the card. */
  private pay(header: Component, orderID: number, index: number, refresh: boolean): void {
    if (this.showing) flyReward(this, orderID, header);
    // The list may have given this card to another customer in the meantime.
    if (this._orderID === orderID) {
      this.takeGoods();
      this.playExitAnimation(index, refresh);
    }
    OrderManager.ins.checkAllItemInBoardWithoutModify();
    EventManager.ins.emit(EventType.CHECK_ORDER_COMPLETE);
    features.limitDiscount?.triggerStore();
  }

  /** Shrinks and fades out the goals, which the customer takes along. */
  private takeGoods(): void {
    const { m_list_task: goods } = this;
    const scale = goods.scaleX / 3;
    tweens.to<typeof goods>(goods, { scaleX: scale, scaleY: scale, alpha: 0 }, 240, { ease: 'quadIn' });
  }

  private playExitAnimation(index: number, refresh: boolean): void {
    const { _orderID: orderID } = this;
    this.stopGlow();
    this.customer.leave(() => EventManager.ins.emit(EventType.COMPLETE_ORDER, this, orderID, index, refresh));
  }

  private openErrand(): void {
    if (this.orderType === 0 || OrderManager.ins.OrderIsMoving) return;
    SoundManager.ins.playSound('click');
    features.panels?.openPanel('top', 'SideTaskPanel', { panelData: [this._orderID] });
  }

  // Content of the card

  private fillOrder(row: OrderRow, isNew: boolean): void {
    this._orderID = row.ID;
    this.arr_goal = row.goal.map(Number);
    this.m_ctrl_boardType.selectedIndex = onMainBoard()
      ? 0
      : features.subsidiary?.eventId === EnumSubsidiaryEvent.birthDay
        ? party
        : challenge;
    this.m_btn_complete.title = LangManager.ins.getTextById('lang_complete');
    this.m_txt_orderId.text = `订单ID: ${row.ID}`;
    this.drawReward(row.reward);
    this.addRole(row.bone, isNew);
  }

  private fillErrand(errand: SideTaskGroupRow, isNew: boolean): void {
    const step = features.sideTasks?.getCurSideTaskBeanByBeanId(errand.id);
    const rewards = step?.reward ?? [];
    this._orderID = errand.id;
    this.arr_goal = step?.target.map(Number) ?? [];
    this.m_ctrl_boardType.selectedIndex = errandPage;
    this.m_btn_complete.title = LangManager.ins.getTextById('lang_go');
    this.m_txt_orderId.text = `支线任务ID: ${errand.id} - ${step?.id}`;
    this.drawReward(Object.fromEntries((rewards.length > 2 ? rewards.slice(0, 1) : rewards).map((entry) => entry.split(':'))));
    if (errand.id === cakeErrand) {
      this.m_ctrl_rewardNum.selectedIndex = 1;
      this.m_loader_reward2.url = manyRewards;
      this.m_lab_num1.text = '';
    }
    this.addRole(errand.characte, isNew);
  }

  private drawReward(reward: ItemCounts): void {
    const [main, extra] = rewardsOf(reward);
    this.m_ctrl_rewardNum.selectedIndex = extra ? 1 : 0;
    void this.m_img_star.setUrl(main ? rewardIcon(main[0]) : '');
    this.m_lab_num.text = main ? String(main[1]) : '';
    void this.m_loader_reward2.setUrl(extra ? rewardIcon(extra[0]) : '');
    this.m_lab_num1.text = extra ? String(extra[1]) : '';
  }
}
