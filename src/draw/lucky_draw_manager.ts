import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { serverTime } from '../core/server_time';
import type { CardPoolRow } from '../core/tables/reward_rows';
import { type Rows, rowsOf } from '../core/tables/rows';
import { TimeEventType, TimeManager } from '../core/time_manager';
import { LevelManager } from '../items';
import { onRenewal } from '../items/record_renewal';
import { PanelManager } from '../ui/panel_manager';
import { type CardRewardData, cardsOf, drawCards } from './cards';
import { DrawCardConfig } from './draw_card_config';
import { PoolCalendar, type PoolTurn } from './pool_calendar';

/** Free draws per day. */
const freeDraws = 1;
const guaranteed = 10;

@data_bind('local_luckydraw')
export class LuckyDrawRecord extends DataProxy {
  cardPoolID: number | null = null;
  /** Number of single draws in the current series of ten. */
  oneDrawTimes = 0;
  /** 1 once the player has seen the cards of ten draws appear. */
  showSkip: 0 | 1 = 0;
  dailyVideoTimes = freeDraws;
  dailyPop = false;
}

/**
 * Manages the lucky draw, which players know as the Wish Recorder. One pool of rewards is open at a time. Draws cost gems, or a video once
 * a day.
 */
export class LuckyDrawManager {
  private static made: LuckyDrawManager | undefined;

  static get ins(): LuckyDrawManager {
    if (!LuckyDrawManager.made) {
      LuckyDrawManager.made = new LuckyDrawManager();
      LuckyDrawManager.made.start();
    }
    return LuckyDrawManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<LuckyDrawRecord>('local_luckydraw');
  private readonly calendar = new PoolCalendar(rowsOf(DrawCardConfig.ins.drawcardCfg));
  private turn: PoolTurn | undefined;
  /** All rewards of the open pool. */
  cards: readonly CardRewardData[] = [];
  /** Whether the player can skip the animation of the latest draw. */
  _showSkip = false;

  private constructor() {
    onRenewal('local_luckydraw', this, () => {}, this.start);
  }

  // The pool

  get allMainCfg(): Rows<CardPoolRow> {
    return DrawCardConfig.ins.drawcardCfg;
  }

  /** Id of the open pool. */
  get curCardPoolID(): number | undefined {
    return this.turn?.pool;
  }

  get curCardPoolCfg(): CardPoolRow | undefined {
    return this.turn && this.allMainCfg[this.turn.pool];
  }

  /** Best rewards of the open pool. One list is for its panel, the other one for the notice board. */
  get showCardPoolReward(): CardRewardData[] {
    return this.cardsById(this.curCardPoolCfg?.show);
  }

  get noticeShowCardPoolReward(): CardRewardData[] {
    return this.cardsById(this.curCardPoolCfg?.noticeshow);
  }

  checkLuckyDrawOpen(): boolean {
    return this.curCardPoolCfg !== undefined && this.curCardPoolCfg.lockLv <= LevelManager.ins.level;
  }

  /** Checks that this pool is open and that the player's level is high enough. */
  checkLuckyDrawOpenById(pool: number): boolean {
    return pool === this.curCardPoolID && this.checkLuckyDrawOpen();
  }

  /** Checks whether a free draw is left today. */
  checkLuckyDrawRed(): boolean {
    return this.checkLuckyDrawOpen() && this.record.dailyVideoTimes > 0;
  }

  /** Returns 0 if no pool is open. */
  getCurCardPoolEndTime(): number {
    return this.turn?.end ?? 0;
  }

  getNextCardPoolOpenTime(): number {
    return this.calendar.after(serverTime())?.start ?? 0;
  }

  getCurCardPoolName(): string {
    return this.curCardPoolCfg ? LangManager.ins.getConfigById(this.curCardPoolCfg.name) : '';
  }

  getCurCardPoolModelPic(): string {
    return this.curCardPoolCfg ? Global.ins.getHandbookPath(this.curCardPoolCfg.modelShow) : '';
  }

  // Draws

  /** Returns the price in the currency of the pool. */
  getCurDrawCardCostNum(ten: boolean | 0 | 1): number {
    const [cost = 0, draws = 1] = this.curCardPoolCfg?.costPercent.split(':').map(Number) ?? [];
    return Math.floor(Math.floor((ten ? 10 : 1) / draws) * cost);
  }

  /** Draws one card or ten, without granting the rewards. */
  drawCardByTimes(times: number, isVideo: boolean): CardRewardData[] {
    const { record } = this;
    this._showSkip = record.showSkip === 1;
    if (times >= guaranteed) {
      record.showSkip = 1;
      const draws = Array.from({ length: times }, (_, index) => ({ tenth: index % guaranteed === guaranteed - 1, isVideo }));
      return drawCards(this.cards, draws);
    }
    record.oneDrawTimes = record.oneDrawTimes >= guaranteed ? 1 : record.oneDrawTimes + 1;
    return drawCards(this.cards, [{ tenth: record.oneDrawTimes === guaranteed, isVideo }]);
  }

  costLuckyVideoTimes(cost: number): void {
    this.setLuckyVideoTimes(this.record.dailyVideoTimes - cost);
  }

  setLuckyVideoTimes(times: number): void {
    this.record.dailyVideoTimes = times;
    EventManager.ins.emit(EventType.CHECK_LUCKY_DRAW_VIDEO_TIMES);
    EventManager.ins.emit(EventType.CHECK_LUCKY_DRAW_RED);
  }

  /** Renews the free draw on a new day. */
  arossTheDay(): void {
    this.setLuckyVideoTimes(freeDraws);
    this.record.dailyPop = true;
  }

  // Screens

  changeLuckyDrawOpen(): void {
    EventManager.ins.emit(EventType.CHECK_LUCKY_DRAW_OPEN);
    EventManager.ins.emit(EventType.UPDATE_NOTICE_UI);
  }

  openLucyDrawUI(): void {
    if (this.checkLuckyDrawOpen()) PanelManager.ins.openPanel('mid', 'LuckyDrawPanel');
  }

  openLuckyDrawPrivewUI(): void {
    PanelManager.ins.openPanel('top1', 'LuckyDrawPreviewPanel');
  }

  /** Runs when the panel closes. Makes up for a change of the pool that was due while the panel was open. */
  closeUICheck(): void {
    this.followCalendar();
  }

  private start(): void {
    const { record } = this;
    this.setPool(this.calendar.at(serverTime()));
    const pool = this.turn?.pool ?? null;
    // No pool was open at the last start, so the count belongs to an older pool.
    if (pool && !record.cardPoolID) record.oneDrawTimes = 0;
    record.cardPoolID = pool;
    this.waitForChange();
  }

  /** Changes the pool when the calendar says so, but never while the panel is open. */
  private followCalendar(): void {
    if (PanelManager.ins.isShowing('LuckyDrawPanel')) return;
    const turn = this.calendar.at(serverTime());
    if (turn?.start !== this.turn?.start) {
      this.setPool(turn);
      Object.assign(this.record, { cardPoolID: turn?.pool ?? null, oneDrawTimes: 0 });
      this.changeLuckyDrawOpen();
    }
    this.waitForChange();
  }

  private setPool(turn: PoolTurn | undefined): void {
    this.turn = turn;
    this.cards = this.curCardPoolCfg ? cardsOf(this.curCardPoolCfg) : [];
  }

  private waitForChange(): void {
    const { DRAW_CARD_POOL_END: end, DRAW_CARD_POOL_OPEN: open } = TimeEventType;
    const follow = (): void => this.followCalendar();
    TimeManager.ins.addTimerHandler(end, this.turn?.end, follow);
    TimeManager.ins.addTimerHandler(open, this.calendar.after(serverTime())?.start, follow);
  }

  private cardsById(ids: readonly number[] = []): CardRewardData[] {
    return ids.flatMap((id) => this.cards.find(({ ID }) => ID === id) ?? []);
  }
}
