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
/** Up to this level of the party each one makes room for another customer. */
const lastWithRoom = 3;

/** The events with a board of their own, of which one runs at a time: the party of three days, and the challenge of an hour. */
export class SubsidiaryManager extends EventTables {
  private static made: SubsidiaryManager | undefined;

  static get inst(): SubsidiaryManager {
    SubsidiaryManager.made ??= new SubsidiaryManager();
    return SubsidiaryManager.made;
  }

  readonly m_king = 'duke1';
  /** The picture of a ticket. */
  readonly m_royalIcon = '400102';
  /** The last delivery has changed how many orders are shown. */
  flashOrder = false;
  /** A hand of its own points at something. */
  isShowGuide = false;
  private readonly record = DataManager.inst.getDataRecorde<SubsidiaryRecord>('local_subsidiary');

  private constructor() {
    super();
    this.fill();
    onRenewal('local_subsidiary', this, this.fill);
  }

  // Which one runs

  get eventId(): number {
    return [party, challenge].find((event) => this.isOpen(event)) ?? none;
  }

  get prepareEventId(): number {
    return this.record.m_prepareEventId;
  }

  set prepareEventId(event: number) {
    this.record.m_prepareEventId = event;
  }

  /** The event that runs; 2 also while the challenge is being prepared. */
  getIntoSubType(): number {
    return this.prepareEventId === challenge ? challenge : this.eventId;
  }

  /** The challenge's board is open, and waits for its start. */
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

  /** It is over and settled. */
  getDone(): boolean {
    return this.dataOf(this.eventId)?.m_done ?? false;
  }

  /** How often it has opened. */
  getOpenTimes(event: number): number {
    return this.dataOf(event)?.m_openSubCount ?? 0;
  }

  // Its orders and its board

  getBubbleUnlockLvl(): number {
    return this.rowOf(this.eventId)?.bubble ?? 0;
  }

  getOrderById(order: number): OrderRow | undefined {
    if (this.eventId === party) return SubsidiaryConfig.ins.getOrder1Cfg()[order];
    const orders = SubsidiaryConfig.ins.getOrder2Cfg();
    if (this.eventId === challenge) return orders[order];
    // The king stands for the first one until the start.
    return this.checkPrepare() ? orders[1] : undefined;
  }

  /** Without a limit at the party's last level. */
  getOrderCount(): number | undefined {
    const { level1Cfg, num2Cfg } = SubsidiaryConfig.ins;
    if (this.eventId === party) return level1Cfg[this.getNowLvl(party)]?.unlock;
    return num2Cfg[this.getDoneOrder()]?.unlock ?? 1;
  }

  // It begins, and its time runs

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

  /** The milliseconds left. Whoever shows them every second finds out that the time is over: nothing else looks. */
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

  /** What the next level takes. */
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
    this.makeRoom(data.m_nowLvl > before && data.m_nowLvl <= lastWithRoom);
    if (sendEvent) EventManager.ins.emit(EventType.UPDATE_SUBSIDIARY_PROGRESSBAR);
  }

  /** Of all levels that the party has passed, paid when it is over. */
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

  /** Pays the party that is over, once. */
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

  /** Orders of the challenge that runs. */
  getDoneOrder(): number {
    return this.eventId === challenge ? this.dataOf(challenge)!.m_doneOrder : none;
  }

  addTKT(tickets: number): void {
    if (this.eventId !== challenge) return;
    const data = this.dataOf(challenge)!;
    const room = this.getOrderCount();
    data.m_doneOrder += 1;
    data.m_nowExp += tickets;
    this.makeRoom(this.getOrderCount() !== room);
    if (data.m_nowExp < SubsidiaryConfig.ins.getTKT()) return;
    data.m_isComplete = true;
    EventManager.ins.emit(EventType.LIMIT_TASK_COMPLETE);
  }

  /** Shows a victory that waits to be seen. */
  checkWin(): void {
    if (this.eventId === challenge && this.anyEventComplete()) this.setWin();
  }

  /** An event whose time is over ends, unless its last order can still be served. */
  checkTimeoutStep(event: number, openLoss = false): void {
    const isLost = this.isEventTimeout(event) && !this.isEventComplete(event) && !this.checkOrderOnTimeout();
    if (isLost && openLoss) this.setLoss();
  }

  /** An end that the player has not seen yet. */
  checkTimeoutOffline(event: number): void {
    if (event !== this.eventId) return;
    this.checkWin();
    this.checkTimeoutStep(event, true);
  }

  /** Its time is over, and the last order can be served from the board. */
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

  /** Pays the challenge that was won, once. */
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

  // It ends

  /** The player has seen how it ended. The board that is still open takes it along when it closes. */
  closeEvent(event: number): void {
    this.dataOf(event)!.m_done = true;
  }

  /** All that was left of it goes; nothing moves to the main board. */
  resetSubBoard(event: number): void {
    this.prepareEventId = none;
    ComposeManager.inst.resetSubBoard();
    OrderManager.ins.resetSubBoardData();
    NewStoreManager.ins.resetAllSubStore(event + 1);
    const ended = { m_deadline: none, m_isComplete: false, m_isOpen: false, m_timeout: false, m_done: false };
    Object.assign(this.dataOf(event)!, ended, { m_nowExp: 0, m_nowLvl: 1, m_doneOrder: 0 });
    EventManager.ins.emit(EventType.UPDAYE_SUB_STATE);
  }

  // Ways

  /** The button of the main screen. */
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

  // Testers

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

  /** Whether more customers are served at a time from now on. */
  private makeRoom(more: boolean): void {
    this.flashOrder = more;
    if (more) OrderManager.ins.updateOrderArr();
  }

  private fill(): void {
    fillSubData(this.record);
  }
}
