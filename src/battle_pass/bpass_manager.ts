import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../core/analytics_enums';
import { MDebug } from '../core/debug';
import { BUY_TYPE } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import type { PanelId, PanelLayer } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { serverTime } from '../core/server_time';
import { BPassConfig, type BpassRow } from '../core/tables/bpass_config';
import { type Rows, rowsOf } from '../core/tables/rows';
import { TimeEventType, TimeManager } from '../core/time_manager';
import { COMMON_ITEM, CurrencyAddSource, ItemManager, LevelManager, onRenewal, payReward, whetherPaid } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import type { BpassRecord } from './bpass_record';
import './bpass_record';
import { type Reward, Season, type Side } from './season';
import { sendReward } from './season_mails';

type Action = () => void;

const day = 86_400_000;
const lastGuideStep = 2;
const screens: readonly PanelId[] = ['BpassNewBuyPanel', 'BpassNewExplainPanel', 'BpassNewMainPanel', 'BpassNewToGoPanel'];
const sideIndex = { free: 0, golden: 1 } as const;

/** Runs the battle pass: seasons of fourteen days. Merges raise the season's level, and each level has a free and a golden reward. */
export class BpassManager {
  private static made: BpassManager | undefined;

  static get ins(): BpassManager {
    if (!BpassManager.made) {
      BpassManager.made = new BpassManager();
      BpassManager.made.start();
    }
    return BpassManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<BpassRecord>('local_passport');
  /** Current season, if there is one. */
  season: Season | undefined;

  // State of the season's card among the orders: about to slide in, sliding in, shown.
  BpassMove = false;
  BpassMoving = false;
  orderBpassShowing = false;
  private cardChecked = false;
  /** Whether a free reward was claimed since the season's screen opened. */
  private m_reduceUserValue = false;

  private constructor() {
    onRenewal('local_passport', this, () => {}, this.start);
  }

  private start(): void {
    const { record } = this;
    // Older saves lack the id of the current season.
    if (record.bpassTrigger.length && record.bpassEndTime && !record.bpassID) record.bpassID = record.bpassTrigger[0];
    this.season = this.seasonOf(record.bpassID);
    this.awaitEnd();
    this.awaitNext();
    this.checkBpassTrigger(LevelManager.ins.level, false);
  }

  // Seasons

  get allBpassCfg(): Rows<BpassRow> {
    return BPassConfig.ins.config;
  }

  get bpassCfg(): BpassRow | undefined {
    return this.season?.row;
  }

  get bpassEndTime(): number | undefined {
    return this.record.bpassEndTime;
  }

  checkBpassOpen(): boolean {
    return this.season !== undefined && (this.record.bpassEndTime ?? 0) > serverTime();
  }

  /**
   * Begins the first season when the player reaches its level. With `levelUp` false, begins the next season that has never run, if its
   * level was reached earlier.
   */
  checkBpassTrigger(level: number, levelUp = true): void {
    const { bpassID, bpassTrigger, nextBpassID } = this.record;
    if (bpassID || nextBpassID || (levelUp && bpassTrigger.length)) return;
    const opens = ({ unlocklv }: BpassRow): boolean => (levelUp ? unlocklv === level : unlocklv <= level);
    const first = this.unseen().find(opens);
    if (first) this.openBpass(first.id);
  }

  openBpass(id: number): void {
    const season = this.seasonOf(id);
    if (!season || this.record.bpassID === id) return;
    this.season = season;
    this.reset();
    Object.assign(this.record, { bpassID: id, nextBpassID: undefined, bpassEndTime: serverTime() + season.row.time * day });
    for (const { id: level } of season.levels) {
      this.record.bpassRewardState[level] = [0, 0];
      this.record.bpassGoldAdTimes[level] = 0;
    }
    if (!this.record.bpassTrigger.includes(id)) this.record.bpassTrigger.push(id);
    this.awaitEnd();
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
  }

  bpassEnd(id: number): void {
    const { record, season } = this;
    if (!season || record.bpassID !== id) return;
    const open = screens.filter((screen) => PanelManager.ins.isShowing(screen));
    for (const screen of open) PanelManager.ins.closePanel(screen, false);
    if (open.length) TipsManager.ins.showBuoyancyTips(LangManager.ins.getTextById('lang_eventClose'));
    const end = record.bpassEndTime ?? serverTime();
    this.sendMails(season);
    this.season = undefined;
    this.reset();
    Object.assign(record, { bpassID: undefined, bpassEndTime: undefined });
    record.nextBpassID = this.unseen()[0]?.id;
    record.nextBpassOpenTime = TimeManager.ins.getNextTimeByDateTime(end, 0);
    this.awaitNext();
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  }

  // Levels

  get passLv(): number {
    return this.record.passLv;
  }

  get passExp(): number {
    return this.record.passExp;
  }

  get maxLv(): number {
    return this.season?.maxLv ?? 0;
  }

  get lvUpNeedExp(): number {
    return this.getUpLvExpNeedByLv(Math.min(this.passLv + 1, this.maxLv));
  }

  getUpLvExpNeedByLv(level: number): number {
    return this.season?.needOf(level) ?? 0;
  }

  addExp(amount: number): void {
    const { record, season } = this;
    if (!season || record.passLv >= season.maxLv) return;
    const before = record.passLv;
    record.beforeExp ??= record.passExp;
    record.passExp += amount;
    while (record.passLv < season.maxLv && record.passExp >= season.needOf(record.passLv + 1)) {
      record.beforeLv ??= record.passLv;
      record.passExp -= season.needOf(record.passLv + 1);
      record.passLv += 1;
    }
    if (record.passLv === before) return;
    this.checkCanGetReward(true);
    EventManager.ins.emit(EventType.UPDATE_BPASS_RED);
    features.operation?.setBpassLvUpEvent();
  }

  // Rewards

  bpassPurchaseOpen(): boolean {
    return Global.openPurchase();
  }

  /** Returns whether the golden rewards were bought. Always true where nothing is sold, because videos unlock them there one by one. */
  checkCurBpassHasBuy(): boolean {
    const { bpassID, bpassBuyIdArr } = this.record;
    return !this.bpassPurchaseOpen() || (bpassID !== undefined && bpassBuyIdArr.includes(bpassID));
  }

  checkBpassGoldRewardCanGet(level: number): boolean {
    if (this.bpassPurchaseOpen()) return this.checkCurBpassHasBuy();
    return this.getBpassGoldAdTimesById(level) >= this.getBpassGoldAdNeedTimesById(level);
  }

  getBpassGoldAdNeedTimesById(level: number): number {
    return this.bpassCfg?.rewards[level]?.ad ?? 0;
  }

  getBpassGoldAdTimesById(level: number): number {
    return this.record.bpassGoldAdTimes[level] ?? 0;
  }

  addBpassGoldAdTimesById(level: number, times = 1): void {
    this.record.bpassGoldAdTimes[level] = this.getBpassGoldAdTimesById(level) + times;
  }

  /** Checks whether videos can unlock the golden reward of this level. It must be the lowest one that is not claimed. */
  checkBpassAdBtnShowById(level: number): boolean {
    return this.season?.levels.find(({ id }) => !this.isTaken(id, 'golden'))?.id === level;
  }

  isTaken(level: number, side: Side): boolean {
    return this.record.bpassRewardState[level]?.[sideIndex[side]] === 1;
  }

  /** Checks whether a reward can be claimed: the level is reached, and the reward is unlocked and not claimed yet. */
  isWaiting(level: number, side: Side): boolean {
    const hasReward = (this.season?.rewardsOf(level, side).length ?? 0) > 0;
    const isOpen = side === 'free' || this.checkBpassGoldRewardCanGet(level);
    return hasReward && isOpen && level <= this.passLv && !this.isTaken(level, side);
  }

  /** Claims a reward. Resolves with 1 if it was paid. */
  async getBpassReward(level: number, isGold: boolean): Promise<0 | 1> {
    const side = isGold ? 'golden' : 'free';
    if (!this.season || !this.isWaiting(level, side)) return 0;
    this.record.bpassRewardState[level]![sideIndex[side]] = 1;
    payReward(this.season.rewardsOf(level, side), {
      source: CurrencyAddSource.bpass,
      kinds: { gold: EnumGoldGetType.PASS_REWARD, gems: EnumGemGetType.PASS_REWARD, energy: EnumEnergyGetType.PASS_REWARD },
      onClose: () => {
        if (!isGold) features.guide?.checkGuide('bpassGuide');
      },
    });
    if (!isGold) this.m_reduceUserValue = true;
    for (const event of [EventType.UPDATE_ORDER_LIST, EventType.UPDATE_BPASS_LIST, EventType.UPDATE_BPASS_RED, EventType.CHECK_BUNDLES_RED])
      EventManager.ins.emit(event);
    return 1;
  }

  /** Checks for rewards that can be claimed without a video. With `updateList`, they also make the season's card slide in. */
  checkCanGetReward(updateList: boolean): boolean {
    if (!this.season) return false;
    const sides: readonly Side[] = this.bpassPurchaseOpen() ? ['free', 'golden'] : ['free'];
    const waits = this.season.levels.some(({ id }) => sides.some((side) => this.isWaiting(id, side)));
    if (updateList) this.updateCard(waits);
    return waits;
  }

  checkBpassEnterShow(updateList: boolean): boolean {
    return this.checkCanGetReward(updateList);
  }

  /** Returns the lowest level with a reward that can be claimed, or the current level. */
  getMinGetRewardLv(): number {
    return this.season?.levels.find(({ id }) => this.isWaiting(id, 'free') || this.isWaiting(id, 'golden'))?.id ?? this.passLv;
  }

  /** Returns the lowest reached level whose reward on this side is not claimed, even if it is locked, or the current level. */
  getBpassLastCanGetLv(side: Side): number {
    const isLeft = (level: number): boolean => !this.isTaken(level, side) && (this.season?.rewardsOf(level, side).length ?? 0) > 0;
    return this.season?.levels.find(({ id }) => id <= this.passLv && isLeft(id))?.id ?? this.passLv;
  }

  getRewardGradeByLv(level: number, side: Side): number {
    const row = this.bpassCfg?.rewards[level];
    return (side === 'free' ? row?.freerewardgrade : row?.goldrewardgrade) ?? 0;
  }

  // Purchase

  async buyCurBpass(): Promise<boolean> {
    const row = this.bpassCfg;
    if (!row || !this.bpassPurchaseOpen()) {
      MDebug.error('未开放内购');
      return false;
    }
    const isNew = !this.checkCurBpassHasBuy();
    const payment = isNew && ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, row.price, null, row.goodsID ?? null);
    if (!(await whetherPaid(payment))) return false;
    this.noteBought(row.id);
    features.userEvents?.addEvent({ currency: COMMON_ITEM.BPASS, type: 1, source: CurrencyAddSource.purchase, num: 1, itemID: row.id });
    features.server?.saveRewardData();
    return true;
  }

  /** Unlocks the golden rewards after a payment. Also called for earlier payments that the store confirmed late. */
  noteBought(season: number): void {
    const { bpassBuyIdArr } = this.record;
    if (!bpassBuyIdArr.includes(season)) bpassBuyIdArr.push(season);
    features.operation?.setBpassBuyEvent();
  }

  // Screens

  /** Opens the season's announcement, or its rewards if the player has already gone on to them. */
  openBpassMain(closeHandler: Action | null = null, layer: PanelLayer = 'mid', initLocation = true): void {
    if (!this.season) return;
    if (this.record.bpassHasGo)
      PanelManager.ins.openPanel(layer, 'BpassNewMainPanel', { panelData: [initLocation], onCloseHandler: closeHandler });
    else PanelManager.ins.openPanel(layer, 'BpassNewToGoPanel', { panelData: [closeHandler] });
  }

  goToBpassMain(closeHandler: Action | null = null): void {
    this.record.bpassHasGo = 1;
    this.openBpassMain(closeHandler, 'top');
  }

  getReduceUserValue(): boolean {
    return this.m_reduceUserValue;
  }

  resetReduceUserValue(): void {
    this.m_reduceUserValue = false;
  }

  // The season's lessons

  getGuideStep(): number | undefined {
    const { bpassID, guideCompeltePassID, guideStep } = this.record;
    return bpassID === undefined || guideCompeltePassID.includes(bpassID) ? undefined : guideStep;
  }

  compelteGuideStep(): void {
    const { record } = this;
    record.guideStep += 1;
    if (record.guideStep <= lastGuideStep) return;
    record.guideStep = 0;
    if (record.bpassID !== undefined) record.guideCompeltePassID.push(record.bpassID);
  }

  // For testers

  gmLvUp(levels: number): void {
    const { record, season } = this;
    if (!season || record.passLv >= season.maxLv) return;
    Object.assign(record, { beforeLv: record.passLv, beforeExp: record.passExp, passLv: Math.min(record.passLv + levels, season.maxLv) });
    features.operation?.setBpassLvUpEvent();
  }

  gmCloseBpass(id: number): void {
    TimeManager.ins.removeTimerHandler(TimeEventType.BPASS_END + id);
    this.bpassEnd(id);
  }

  private seasonOf(id: number | undefined): Season | undefined {
    const row = id === undefined ? undefined : this.allBpassCfg[id];
    return row && new Season(row);
  }

  /** Returns the seasons that have never run. Each season runs once. */
  private unseen(): BpassRow[] {
    return rowsOf(this.allBpassCfg).filter(({ id }) => !this.record.bpassTrigger.includes(id));
  }

  private reset(): void {
    Object.assign(this.record, {
      passLv: 0,
      passExp: 0,
      bpassRewardState: {},
      bpassGoldAdTimes: {},
      bpassHasGo: 0,
      beforeLv: undefined,
      beforeExp: undefined,
    });
  }

  private awaitEnd(): void {
    const { bpassID: id, bpassEndTime } = this.record;
    if (id !== undefined && bpassEndTime)
      TimeManager.ins.addTimerHandler(TimeEventType.BPASS_END + id, bpassEndTime, () => this.bpassEnd(id));
  }

  private awaitNext(): void {
    const { nextBpassID: id, nextBpassOpenTime } = this.record;
    if (id !== undefined) TimeManager.ins.addTimerHandler(TimeEventType.BPASS_OPEN + id, nextBpassOpenTime, () => this.openBpass(id));
  }

  private sendMails(season: Season): void {
    const sides: readonly Side[] = this.bpassPurchaseOpen() ? ['free', 'golden'] : ['free'];
    for (const { id } of season.levels)
      for (const side of sides) if (this.isWaiting(id, side)) sendReward(season, id, side, season.rewardsOf(id, side) as Reward[]);
  }

  private updateCard(waits: boolean): void {
    if (!this.cardChecked) {
      this.cardChecked = true;
      this.orderBpassShowing = waits;
      return;
    }
    if (!this.orderBpassShowing && waits && !features.orders?.getListMoving()) this.BpassMove = true;
    if (!waits) this.orderBpassShowing = false;
  }
}
