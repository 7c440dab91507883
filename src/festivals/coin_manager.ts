import { EnumCoinEventState, EnumNoticeType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds16 } from '../core/format';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { serverTime } from '../core/server_time';
import { CoinConfig, type FestivalLevelRow, type FestivalRow } from '../core/tables/coin_config';
import { type Rows, rowsOf } from '../core/tables/rows';
import { LevelManager } from '../items';
import { onRenewal } from '../items/record_renewal';
import { PanelManager } from '../ui/panel_manager';
import { begun, type CoinEventRecord, type CoinEventRecordData } from './coin_record';
import { windowAt } from './festival_window';

type Action = () => void;

const mainBoard = 1;
const interstitial = 8;

/** The festivals of the year: gold collected on the board also fills their levels. */
export class CoinManager {
  private static made: CoinManager | undefined;

  static get inst(): CoinManager {
    CoinManager.made ??= new CoinManager();
    return CoinManager.made;
  }

  /** The festival that runs, or whose rewards wait to be fetched. */
  private now_openEvent = '';
  /** It is over, and keeps the next one waiting. */
  m_handleLastEvent = false;
  /** The festival that its panel showed last. */
  m_openPanelTag = '';
  /** The tutorial has shown the packs, and the festival is to follow them. */
  guidePop = false;
  /** For the card that counts up. */
  private m_oldGold = 0;
  private m_oldMax = 0;
  private readonly record = DataManager.inst.getDataRecorde<CoinEventRecord>('local_coin');

  private constructor() {
    onRenewal(
      'local_coin',
      this,
      () => {
        this.now_openEvent = '';
      },
      this.checkCoinEvent,
    );
  }

  // The calendar

  /** At the start, at midnight, and when an ended festival was left. */
  checkCoinEvent(): void {
    const now = serverTime();
    this.m_handleLastEvent = false;
    const active = this.getRecordData(this.anyEventActive());
    if (active && active.end < now) {
      this.now_openEvent = active.name;
      this.m_handleLastEvent = true;
      return;
    }
    for (const row of rowsOf(CoinConfig.ins.coinCfg)) {
      const window = windowAt(now, row);
      if (!window) continue;
      this.openEvent(row.subtable, window.start, window.end);
      return;
    }
  }

  openEvent(tag: string, start: number, end: number): void {
    this.now_openEvent = tag;
    const entry = this.getRecordData(tag)!;
    if (entry.flag !== EnumCoinEventState.open) Object.assign(entry, begun(tag), { start, end, flag: EnumCoinEventState.open });
    if ((features.compose?.getBoardType() ?? mainBoard) === mainBoard) EventManager.ins.emit(EventType.OPEN_COIN_EVENT);
  }

  closeEvent(): void {
    const entry = this.getEventData();
    if (!entry) return;
    Object.assign(entry, { flag: EnumCoinEventState.close, getBonus: true, start: -1, end: -1 });
    this.now_openEvent = '';
    EventManager.ins.emit(EventType.CLOSE_COIN_EVENT);
  }

  anyEventActive(): string {
    const { open, timeout } = EnumCoinEventState;
    return Object.values(this.record.m_recordData).find(({ flag }) => flag === open || flag === timeout)?.name ?? '';
  }

  getRecordData(tag: string): CoinEventRecordData | undefined {
    if (!tag) return undefined;
    this.record.m_recordData[tag] ??= begun(tag);
    return this.record.m_recordData[tag];
  }

  getEventData(): CoinEventRecordData | undefined {
    return this.getRecordData(this.now_openEvent);
  }

  /** The festival's columns in the item table; '' without one. */
  getEventTag(): string {
    return this.now_openEvent;
  }

  getNowOpenEventCfg(): FestivalRow | undefined {
    return rowsOf(CoinConfig.ins.coinCfg).find(({ subtable }) => subtable === this.now_openEvent);
  }

  /** The festival that is set; -1 for none. */
  getNowOpenEventId(): number {
    return this.getNowOpenEventCfg()?.id ?? -1;
  }

  isUnlock(): boolean {
    return LevelManager.ins.level >= (this.getNowOpenEventCfg()?.unlocklv ?? Number.POSITIVE_INFINITY);
  }

  checkEventTimeout(): boolean {
    return this.getEventData()?.flag === EnumCoinEventState.timeout;
  }

  /** Gold counts. */
  get unlockAndInTime(): boolean {
    return this.isUnlock() && !this.checkEventTimeout();
  }

  /** It shows, also when it is over and waits to be left. */
  inCoinEvent(): boolean {
    return this.isUnlock();
  }

  /** Whoever asks first after its end tells all others. */
  getCd(): number {
    const entry = this.getEventData();
    const left = entry && entry.end > 0 ? entry.end - serverTime() : 0;
    if (left > 0) return left;
    if (entry && entry.end > 0 && entry.flag !== EnumCoinEventState.timeout) {
      entry.flag = EnumCoinEventState.timeout;
      EventManager.ins.emit(EventType.COIN_EVENT_TIMEOUT);
    }
    return 0;
  }

  getEndTime(): number | undefined {
    return this.getEventData()?.end;
  }

  /** The time left, as a text. */
  updateTime(): string {
    return formatMilliseconds16(this.getCd());
  }

  // Coins and levels

  get coinCfg(): Rows<FestivalLevelRow> | undefined {
    const tag = this.getNowOpenEventCfg()?.subtable;
    return tag && CoinConfig.ins[`${tag}Cfg`];
  }

  get levels(): readonly FestivalLevelRow[] {
    return rowsOf(this.coinCfg ?? {});
  }

  addGold(amount: number): void {
    const entry = this.getEventData();
    if (!entry || !(amount > 0)) return;
    this.m_oldGold = entry.gold;
    entry.gold += amount;
    const before = entry.level;
    while (!this.isMaxLevel() && entry.gold >= this.getUpgradeGold()) {
      this.m_oldMax = this.getUpgradeGold();
      entry.gold -= this.m_oldMax;
      entry.level += 1;
    }
    for (let level = before; level < entry.level; level++) features.operation?.setFestivalEvent();
    EventManager.ins.emit(EventType.CHECK_COIN_EVENT_RED);
    this.updateNowGold();
  }

  getNowLvl(): number {
    return this.getEventData()?.level ?? 1;
  }

  getNextReward(): FestivalLevelRow | undefined {
    return this.coinCfg?.[this.getNowLvl()];
  }

  getUpgradeGold(): number {
    return this.getNextReward()?.nub ?? 0;
  }

  isMaxLevel(): boolean {
    return this.coinCfg?.[this.getNowLvl() + 1] === undefined;
  }

  isFull(): boolean {
    return this.isMaxLevel() && (this.getEventData()?.gold ?? 0) >= this.getUpgradeGold();
  }

  /** The gold, and what the present level needs. */
  getNowGold(): readonly [gold: number, goal: number] | undefined {
    const entry = this.getEventData();
    return entry && [entry.gold, this.getUpgradeGold()];
  }

  updateNowGold(): void {
    const gold = this.getNowGold();
    if (gold) EventManager.ins.emit(EventType.COIN_EVENT_GOLD_UPDATE, ...gold);
  }

  /** The gold before the last gain, and what the last level needed that it has passed. */
  getOldGold(): number {
    return this.m_oldGold;
  }

  getOldMax(): number {
    return this.m_oldMax;
  }

  // Rewards

  /** Passed, or all of it is full. */
  isReached(level: number): boolean {
    return level < this.getNowLvl() || this.isFull();
  }

  getReceived(level: number): boolean {
    return this.getEventData()?.received.includes(level) ?? false;
  }

  setReceived(level: number): void {
    if (!this.getReceived(level)) this.getEventData()?.received.push(level);
  }

  /** Levels that were reached and wait to be paid. */
  toReceive(): readonly FestivalLevelRow[] {
    return this.levels.filter(({ id }) => this.isReached(id) && !this.getReceived(id));
  }

  checkRed(): boolean {
    return this.toReceive().length > 0;
  }

  // Screens

  openEventPanel(closeHandler: Action | null = null): void {
    if (!this.unlockAndInTime) return;
    features.sdk?.playInterstitialAd(interstitial);
    this.openEventPanelAndLast(closeHandler);
  }

  /** Also of a festival that is over. */
  openEventPanelAndLast(closeHandler: Action | null = null): void {
    if (this.now_openEvent) PanelManager.ins.openPanel('top', 'CoinEventPanel', { onCloseHandler: closeHandler });
  }

  closeEventPanel(): void {
    if (this.now_openEvent) PanelManager.ins.closePanel('CoinEventPanel');
  }

  /** A festival that runs shows as soon as the player's level allows. */
  checkLvlUp(): void {
    if (this.unlockAndInTime) EventManager.ins.emit(EventType.OPEN_COIN_EVENT);
  }

  // For the notice board and the gold on the board

  getEventName(): string {
    const row = this.getNowOpenEventCfg();
    return row ? LangManager.ins.getConfigById(row.name) : '';
  }

  getNameById(id: number): string | undefined {
    return CoinConfig.ins.getNameById(id);
  }

  getNoticeType(): EnumNoticeType | undefined {
    const tag = this.getNowOpenEventCfg()?.subtable;
    return tag && EnumNoticeType[tag];
  }

  getNoticeDes(): string[] {
    return (this.getNowOpenEventCfg()?.noticeDse ?? []).map((key) => LangManager.ins.getConfigById(key));
  }

  getNoticeItem(): readonly string[] {
    return this.getNowOpenEventCfg()?.bulletin_ID ?? [];
  }

  getSuit(): number {
    return this.getNowOpenEventCfg()?.suit_ID ?? -1;
  }

  getEventCoinName(): string {
    return `${this.now_openEvent}Name`;
  }

  getEventCoinDes(): string {
    return `${this.now_openEvent}Describe`;
  }

  // For testers

  setCoinLevelOnGM(level: number): void {
    const entry = this.getEventData();
    const row = this.coinCfg?.[level];
    if (!entry || !row) return;
    Object.assign(entry, { level, gold: row.nub });
    this.addGold(10);
  }

  closeEventOnGM(): void {
    const entry = this.getEventData();
    if (entry) entry.end = serverTime() + 10_000;
  }
}
