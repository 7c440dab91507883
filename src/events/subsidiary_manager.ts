import { ComposeManager } from '../board';
import { EnumSubsidiaryEvent } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds16 } from '../core/format';
import { DataManager } from '../core/records';
import { serverTime } from '../core/server_time';
import type { OrderRow } from '../core/tables/order_config';
import { rowsOf } from '../core/tables/rows';
import { SubsidiaryConfig } from '../core/tables/subsidiary_config';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, logGain, onRenewal, payReward } from '../items';
import { OrderManager } from '../orders';
import { NewStoreManager } from '../store/event_shops';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { closeSubPanel, showParty } from './event_screens';
import { EventTables } from './event_tables';
import { fillSubData, type SubData, type SubsidiaryRecord } from './subsidiary_record';
import './subsidiary_record';

type Rewards = [item: number, count: number][];

const { birthDay: party, challenge } = EnumSubsidiaryEvent;
const none = -1;
const second = 1000;
/** Last level of the party that adds a place for another order. */
const lastWithRoom = 3;

/**
 * Manages the events with a board of their own: the party, which lasts three days, and the challenge, which lasts an hour. Only one runs at
 * a time.
 */
export class SubsidiaryManager extends EventTables {
  private static made: SubsidiaryManager | undefined;

  static get inst(): SubsidiaryManager {
    SubsidiaryManager.made ??= new SubsidiaryManager();
    return SubsidiaryManager.made;
  }

  readonly m_king = 'duke1';
  /** Icon of a ticket. */
  readonly m_royalIcon = '400102';
  /** Whether the last completed order has changed how many orders are shown. */
  flashOrder = false;
  /** Whether a hand points at the king's start button. */
  isShowGuide = false;
  private readonly record = DataManager.inst.getDataRecorde<SubsidiaryRecord>('local_subsidiary');

  private constructor() {
    super();
    this.fill();
    onRenewal('local_subsidiary', this, this.fill);
  }

  // Current event

  get eventId(): number {
    return [party, challenge].find((event) => this.isOpen(event)) ?? none;
  }

  get prepareEventId(): number {
    return this.record.m_prepareEventId;
  }

  set prepareEventId(event: number) {
    this.record.m_prepareEventId = event;
  }

  /** Returns the running event. Returns the challenge also while it waits for its start. */
  getIntoSubType(): number {
    return this.prepareEventId === challenge ? challenge : this.eventId;
  }

  /** Checks whether the challenge's board is open and waits for the start. */
  checkPrepare(): boolean {
    return !ComposeManager.inst.inMainBoard() && this.prepareEventId === challenge && this.eventId === none;
  }

  isOpen(event: number): boolean {
    return this.dataOf(event)?.m_isOpen ?? false;
  }

  isEventComplete(event: number): boolean {
    return this.dataOf(event)?.m_isComplete ?? false;
  }

  isEventTimeout(event: number): boolean {
    return this.dataOf(event)?.m_timeout ?? false;
  }

  anyEventComplete(): boolean {
    return this.isEventComplete(this.eventId);
  }

  /** Returns whether the current event is over and the player has seen its end. */
  getDone(): boolean {
    return this.dataOf(this.eventId)?.m_done ?? false;
  }

  /** Returns how often the event was started. */
  getOpenTimes(event: number): number {
    return this.dataOf(event)?.m_openSubCount ?? 0;
  }

  // Orders and board

  getBubbleUnlockLvl(): number {
    return this.rowOf(this.eventId)?.bubble ?? 0;
  }

  getOrderById(order: number): OrderRow | undefined {
    if (this.eventId === party) return SubsidiaryConfig.ins.getOrder1Cfg()[order];
    const orders = SubsidiaryConfig.ins.getOrder2Cfg();
    if (this.eventId === challenge) return orders[order];
    // Until the start, the king takes the place of the first order.
    return this.checkPrepare() ? orders[1] : undefined;
  }

  /** Returns how many orders are shown at the same time, or undefined if the table has no number, as for the party's last level. */
  getOrderCount(): number | undefined {
    const { level1Cfg, num2Cfg } = SubsidiaryConfig.ins;
    if (this.eventId === party) return level1Cfg[this.getNowLvl(party)]?.unlock;
    return num2Cfg[this.getDoneOrder()]?.unlock ?? 1;
  }

  // Start and remaining time

  openEvent(event: number): void {
    const data = this.dataOf(event);
    if (!data || data.m_isOpen) return;
    if (data.m_deadline === none) data.m_deadline = serverTime() + this.getCfgDuration(event) * second;
    data.m_openSubCount += 1;
    data.m_isOpen = true;
    data.m_nowExp = 0;
    if (event === challenge) Object.assign(data, { m_doneOrder: 0, m_maxOrder: SubsidiaryConfig.ins.getTKT() });
    OrderManager.ins.updateOrderArr();
    if (event !== challenge) return;
    OrderManager.ins.updateOrderList();
    TipsManager.ins.showBuoyancyTips('lang_royalTips1');
    EventManager.ins.emit(EventType.UPDATE_LIMIT_TASK_PROGRESS);
    EventManager.ins.emit(EventType.CHECK_STORE_RED);
    features.operation?.setLimitSubsidiaryEvent(0);
  }

  /**
   * Returns the milliseconds that are left, and ends the event when its time is over. No timer does this, so it relies on screens that show
   * the time every second.
   */
  getCountDown(event: number): number {
    const data = this.dataOf(event);
    if (!data || data.m_timeout || data.m_isComplete || data.m_deadline === none) return 0;
    const left = data.m_deadline - serverTime();
    if (left > 0) return left;
    if (event === party) this.endParty(data);
    else {
      data.m_timeout = true;
      if (ComposeManager.inst.inSubBoard()) this.checkTimeoutStep(event, true);
    }
    return 0;
  }

  updateDeadline(event: number): string {
    return formatMilliseconds16(this.getCountDown(event));
  }

  private endParty(data: SubData): void {
    data.m_isComplete = true;
    if (!ComposeManager.inst.inSubBoard()) return;
    closeSubPanel();
    showParty(3);
  }

  // The party

  getNowLvl(event: number): number {
    return event === party ? this.dataOf(party)!.m_nowLvl : 0;
  }

  getNowExp(event: number): number {
    return this.dataOf(event)?.m_nowExp ?? 0;
  }

  /** Returns the experience that the next level needs. */
  getUpgradeExp(): number {
    return SubsidiaryConfig.ins.level1Cfg[this.getNowLvl(party)]?.exp ?? 0;
  }

  addExp(amount: number, sendEvent = true): void {
    if (this.eventId !== party || !(amount > 0)) return;
    const data = this.dataOf(party)!;
    logGain(COMMON_ITEM.XP, amount, CurrencyAddSource.subEXP);
    const before = data.m_nowLvl;
    data.m_nowExp += amount;
    while (SubsidiaryConfig.ins.level1Cfg[data.m_nowLvl + 1] && data.m_nowExp >= this.getUpgradeExp()) {
      data.m_nowExp -= this.getUpgradeExp();
      data.m_nowLvl += 1;
      features.operation?.setSubLevelEvent();
    }
    this.noteOrderCountChange(data.m_nowLvl > before && data.m_nowLvl <= lastWithRoom);
    if (sendEvent) EventManager.ins.emit(EventType.UPDATE_SUBSIDIARY_PROGRESSBAR);
  }

  /** Returns the rewards of all completed levels. They are paid when the party is over. */
  getAllReward(): Rewards {
    const sums: Record<string, number> = {};
    for (const { id, rewards = {} } of rowsOf(SubsidiaryConfig.ins.level1Cfg)) {
      if (id >= this.getNowLvl(party)) continue;
      for (const [item, count] of Object.entries(rewards)) sums[item] = (sums[item] ?? 0) + Number(count);
    }
    return CommonManager.ins.objToArr(sums);
  }

  getNextLvlReward(): Rewards {
    return CommonManager.ins.objToArr(SubsidiaryConfig.ins.level1Cfg[this.getNowLvl(party)]?.rewards ?? {});
  }

  /** Pays the rewards of a party that is over, but only once. */
  receivePartyReward(): void {
    const data = this.dataOf(party)!;
    if (!data.m_isComplete || data.m_done) return;
    const rewards = this.getAllReward();
    this.closeEvent(party);
    payReward(rewards, { source: CurrencyAddSource.subReward });
    if (!ComposeManager.inst.inSubBoard()) this.resetSubBoard(party);
  }

  // The challenge

  getRewardArr(event: number): Rewards {
    return CommonManager.ins.objToArr(this.rowOf(event)?.rewards ?? {});
  }

  getMaxTKT(event: number): number {
    return event === challenge ? SubsidiaryConfig.ins.getTKT() : none;
  }

  /** Returns the number of completed orders in the running challenge, or -1 if it doesn't run. */
  getDoneOrder(): number {
    return this.eventId === challenge ? this.dataOf(challenge)!.m_doneOrder : none;
  }

  addTKT(tickets: number): void {
    if (this.eventId !== challenge) return;
    const data = this.dataOf(challenge)!;
    const room = this.getOrderCount();
    data.m_doneOrder += 1;
    data.m_nowExp += tickets;
    this.noteOrderCountChange(this.getOrderCount() !== room);
    if (data.m_nowExp < SubsidiaryConfig.ins.getTKT()) return;
    data.m_isComplete = true;
    EventManager.ins.emit(EventType.LIMIT_TASK_COMPLETE);
  }

  /** Shows the victory if the player has not seen it yet. */
  checkWin(): void {
    if (this.eventId === challenge && this.anyEventComplete()) this.setWin();
  }

  /** Shows the defeat if `openLoss` is set, the event's time is over, and the last order can't be served. */
  checkTimeoutStep(event: number, openLoss = false): void {
    const isLost = this.isEventTimeout(event) && !this.isEventComplete(event) && !this.checkOrderOnTimeout();
    if (isLost && openLoss) this.setLoss();
  }

  /** Shows the end of an event if the player has not seen it yet. */
  checkTimeoutOffline(event: number): void {
    if (event !== this.eventId) return;
    this.checkWin();
    this.checkTimeoutStep(event, true);
  }

  /** Checks whether only one order is missing and can be served from the board. */
  checkOrderOnTimeout(): boolean {
    if (this.eventId !== challenge || !ComposeManager.inst.inSubBoard()) return false;
    const { m_doneOrder, m_maxOrder } = this.dataOf(challenge)!;
    const orders = OrderManager.ins;
    return m_maxOrder - m_doneOrder === 1 && [...orders.getOrder().values()].some(({ orderId }) => orders.canServe(orderId));
  }

  setWin(): void {
    this.openCommonReward2(true, this.getRewardArr(challenge));
  }

  setLoss(): void {
    this.openCommonReward2(false);
  }

  /** Pays the rewards of a challenge that was won, but only once. */
  settlement(): void {
    const data = this.dataOf(challenge)!;
    if (!data.m_isComplete || data.m_done) return;
    data.m_succCount += 1;
    this.closeEvent(challenge);
    payReward(this.getRewardArr(challenge), { source: CurrencyAddSource.limitTask, show: 'flights' });
    features.operation?.setLimitSubsidiaryEvent(1);
  }

  private openCommonReward2(succ: boolean, rewards?: Rewards): void {
    if (this.getDone() || PanelManager.ins.isShowing('CommonReward2')) return;
    PanelManager.ins.openPanel('tipView', 'CommonReward2', { panelData: [succ, rewards] });
  }

  // End

  /** Marks the end of the event as seen. An open board is reset when it closes. */
  closeEvent(event: number): void {
    this.dataOf(event)!.m_done = true;
  }

  /** Resets the event, with its board, orders and shop. No items move to the main board. */
  resetSubBoard(event: number): void {
    this.prepareEventId = none;
    ComposeManager.inst.resetSubBoard();
    OrderManager.ins.resetSubBoardData();
    NewStoreManager.ins.resetAllSubStore(event + 1);
    const ended = { m_deadline: none, m_isComplete: false, m_isOpen: false, m_timeout: false, m_done: false };
    Object.assign(this.dataOf(event)!, ended, { m_nowExp: 0, m_nowLvl: 1, m_doneOrder: 0 });
    EventManager.ins.emit(EventType.UPDAYE_SUB_STATE);
  }

  // Panels

  /** Opens the current event or, if there is none, the list of events. */
  openFromHome(): void {
    if (this.getDone()) this.resetSubBoard(this.eventId);
    if (this.eventId === party && this.anyEventComplete()) showParty(3);
    else if (this.eventId !== none || this.checkPrepare()) ComposeManager.inst.openComposePanel(2);
    else PanelManager.ins.openPanel('top', 'SubsidiaryEventPanel');
  }

  openExplainPanel(event: number): void {
    if (event === party) PanelManager.ins.openPanel('top1', 'CommonSubTipsPanel');
    else PanelManager.ins.openPanel('top1', 'monthlyCardExplainPanel', { panelData: ['lang_royalTitle', 'subsidiary_explain_2'] });
  }

  // For testers

  closeEventForGM(): void {
    const data = this.dataOf(this.eventId);
    if (data) data.m_deadline = serverTime() + 10 * second;
  }

  completeRoyalOnGM(): void {
    if (this.eventId !== challenge) return;
    const data = this.dataOf(challenge)!;
    data.m_doneOrder = data.m_nowExp = data.m_maxOrder - 1;
    EventManager.ins.emit(EventType.UPDATE_LIMIT_TASK_PROGRESS);
  }

  private dataOf(event: number): SubData | undefined {
    return this.record.m_subData[event];
  }

  /** Stores whether the number of orders shown at the same time has changed. If so, updates the orders. */
  private noteOrderCountChange(hasChanged: boolean): void {
    this.flashOrder = hasChanged;
    if (hasChanged) OrderManager.ins.updateOrderArr();
  }

  private fill(): void {
    fillSubData(this.record);
  }
}
