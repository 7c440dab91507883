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

/** Manages the festivals of the year. Gold that is collected on the board also fills the levels of the current festival. */
export class CoinManager {
  private static made: CoinManager | undefined;

  static get inst(): CoinManager {
    CoinManager.made ??= new CoinManager();
    return CoinManager.made;
  }

  /** Tag of the current festival. A festival that is over stays current until the player closes it. */
  private now_openEvent = '';
  /** Whether the current festival is over and delays the next one. */
  m_handleLastEvent = false;
  /** Tag of the festival that the panel showed last. */
  m_openPanelTag = '';
  /** Whether the festival's panel opens after the panel of long-term offers, because a tutorial has shown the offers. */
  guidePop = false;
  /** Gold and goal before the last gain, for the counting animation on the card. */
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

  /** Chooses the current festival. Runs at the start of the game, at midnight, and after the player has closed an ended festival. */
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

  /** Returns the tag of the current festival, or '' if there is none. The item table has columns with this tag. */
  getEventTag(): string {
    return this.now_openEvent;
  }

  getNowOpenEventCfg(): FestivalRow | undefined {
    return rowsOf(CoinConfig.ins.coinCfg).find(({ subtable }) => subtable === this.now_openEvent);
  }

  /** Returns the id of the current festival, or -1 if there is none. */
  getNowOpenEventId(): number {
    return this.getNowOpenEventCfg()?.id ?? -1;
  }

  isUnlock(): boolean {
    return LevelManager.ins.level >= (this.getNowOpenEventCfg()?.unlocklv ?? Number.POSITIVE_INFINITY);
  }

  checkEventTimeout(): boolean {
    return this.getEventData()?.flag === EnumCoinEventState.timeout;
  }

  /** Whether collected gold counts for the festival. */
  get unlockAndInTime(): boolean {
    return this.isUnlock() && !this.checkEventTimeout();
  }

  /** Returns whether the festival is shown. It is still shown after its end, until the player closes it. */
  inCoinEvent(): boolean {
    return this.isUnlock();
  }

  /** Returns the milliseconds that are left. The first call after the end of the festival announces the end. */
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

  /** Returns the remaining time as text. */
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

  /** Returns the collected gold, and the goal of the current level. */
  getNowGold(): readonly [gold: number, goal: number] | undefined {
    const entry = this.getEventData();
    return entry && [entry.gold, this.getUpgradeGold()];
  }

  updateNowGold(): void {
    const gold = this.getNowGold();
    if (gold) EventManager.ins.emit(EventType.COIN_EVENT_GOLD_UPDATE, ...gold);
  }

  /** Returns the gold before the last gain. `getOldMax` returns the goal of the last completed level. */
  getOldGold(): number {
    return this.m_oldGold;
  }

  getOldMax(): number {
    return this.m_oldMax;
  }

  // Rewards

  /** Checks whether a level is complete. The last level is complete when the festival is full. */
  isReached(level: number): boolean {
    return level < this.getNowLvl() || this.isFull();
  }

  getReceived(level: number): boolean {
    return this.getEventData()?.received.includes(level) ?? false;
  }

  setReceived(level: number): void {
    if (!this.getReceived(level)) this.getEventData()?.received.push(level);
  }

  /** Returns the complete levels whose rewards have not been claimed. */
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

  /** Opens the panel, also for a festival that is over. */
  openEventPanelAndLast(closeHandler: Action | null = null): void {
    if (this.now_openEvent) PanelManager.ins.openPanel('top', 'CoinEventPanel', { onCloseHandler: closeHandler });
  }

  closeEventPanel(): void {
    if (this.now_openEvent) PanelManager.ins.closePanel('CoinEventPanel');
  }

  /** Runs after a level-up. Shows the running festival if the player's level is high enough. */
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
