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

/** A day. */
const freeDraws = 1;
const guaranteed = 10;

@data_bind('local_luckydraw')
export class LuckyDrawRecord extends DataProxy {
  cardPoolID: number | null = null;
  /** Single draws since the last tenth. */
  oneDrawTimes = 0;
  /** 1 once the player has seen ten cards appear. */
  showSkip: 0 | 1 = 0;
  dailyVideoTimes = freeDraws;
  dailyPop = false;
}

/** The Wish Recorder: one pool of rewards at a time, for gems, and once a day for a video. */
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
  /** Everything that the open pool can give. */
  cards: readonly CardRewardData[] = [];
  /** The reveal of the latest draw may be skipped. */
  _showSkip = false;

  private constructor() {
    onRenewal('local_luckydraw', this, () => {}, this.start);
  }

  // The pool

  get allMainCfg(): Rows<CardPoolRow> {
    return DrawCardConfig.ins.drawcardCfg;
  }

  /** The pool that runs. */
  get curCardPoolID(): number | undefined {
    return this.turn?.pool;
  }

  get curCardPoolCfg(): CardPoolRow | undefined {
    return this.turn && this.allMainCfg[this.turn.pool];
  }

  /** The best of it: on its screen, and on the notice board. */
  get showCardPoolReward(): CardRewardData[] {
    return this.cardsById(this.curCardPoolCfg?.show);
  }

  get noticeShowCardPoolReward(): CardRewardData[] {
    return this.cardsById(this.curCardPoolCfg?.noticeshow);
  }

  checkLuckyDrawOpen(): boolean {
    return this.curCardPoolCfg !== undefined && this.curCardPoolCfg.lockLv <= LevelManager.ins.level;
  }

  /** It runs, and the player's level is high enough. */
  checkLuckyDrawOpenById(pool: number): boolean {
    return pool === this.curCardPoolID && this.checkLuckyDrawOpen();
  }

  /** A free draw waits. */
  checkLuckyDrawRed(): boolean {
    return this.checkLuckyDrawOpen() && this.record.dailyVideoTimes > 0;
  }

  /** 0 without an open pool. */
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

  /** In the pool's currency. */
  getCurDrawCardCostNum(ten: boolean | 0 | 1): number {
    const [cost = 0, draws = 1] = this.curCardPoolCfg?.costPercent.split(':').map(Number) ?? [];
    return Math.floor(Math.floor((ten ? 10 : 1) / draws) * cost);
  }

  /** One card or ten. Grants nothing. */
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

  /** A new day brings a free draw. */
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

  /** Its screen has closed: what should have ended or begun meanwhile does so now. */
  closeUICheck(): void {
    this.followCalendar();
  }

  private start(): void {
    const { record } = this;
    this.setPool(this.calendar.at(serverTime()));
    const pool = this.turn?.pool ?? null;
    // It has opened since the last start, in which there was none.
    if (pool && !record.cardPoolID) record.oneDrawTimes = 0;
    record.cardPoolID = pool;
    this.waitForChange();
  }

  /** Under the player's eyes no pool changes. */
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
