import { ChapterManager } from '../../chapters';
import { EnumStarGetType } from '../../core/analytics_enums';
import { EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { formatMilliseconds16 } from '../../core/format';
import type { Point } from '../../core/geometry';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import type { BottleRow } from '../../core/tables/offer_rows';
import { rowsOf } from '../../core/tables/rows';
import { TimeManager } from '../../core/time_manager';
import { COMMON_ITEM, CurrencyAddSource, ItemManager, LevelManager, logGain, onRenewal, payReward, whetherPaid } from '../../items';
import { OrderManager } from '../../orders';
import { payFor } from '../../store/payment';
import { PanelManager } from '../../ui/panel_manager';
import { dueOffers } from '../due_offers';
import { PiggyBankConfig } from './piggy_bank_config';
import type { PiggyRecord } from './piggy_record';
import './piggy_record';
import { flyToCard } from './star_flight';

type Action = () => void;

const timer = 'piggy';
const none = -1;
const [byItself, byPurchase] = [1, 2] as const;
const [givenUp, bought] = [1, 2] as const;
/** Shares of the goal from which the bottle is shown at stage 2 and at stage 3. */
const [some, much] = [0.3, 0.6];

const emit = (event: string): void => EventManager.ins.emit(event);

/**
 * Manages the elf's bottles. Orders put stars into a bottle, which the player can buy. A full one expires after some hours, and the next
 * one follows.
 */
export class PiggyBankManager {
  private static made: PiggyBankManager | undefined;

  static get inst(): PiggyBankManager {
    if (!PiggyBankManager.made) {
      PiggyBankManager.made = new PiggyBankManager();
      PiggyBankManager.made.init();
    }
    return PiggyBankManager.made;
  }

  /** Task that unlocks the first bottle, as "chapter_task". */
  readonly fristOpenContion = PiggyBankConfig.ins.getUnlockById(1) ?? '';
  readonly record = DataManager.inst.getDataRecorde<PiggyRecord>('local_piggy');
  /** Whether the panel has not been opened since the game started. The bottle has a red dot until then. */
  private m_piggyRed = true;
  /** Whether the bottle has become full, and its panel will open in the next quiet moment. */
  private waitsForScreen = false;

  private init(): void {
    this.fill();
    this.resume();
    onRenewal('local_piggy', this, this.fill, this.resume);
    dueOffers.enter('bottle', { isDue: () => this.waitsForScreen, show: () => this.openPiggyPanel() });
  }

  // Availability

  isUnlockPiggy(): boolean {
    return ChapterManager.ins.checkChpaterTaskHasFinishByStr(this.fristOpenContion);
  }

  inEvent(): boolean {
    return Global.openPurchase() && this.isUnlockPiggy() && this.record.nowEvent > 0;
  }

  /** Opens the first bottle: the best one for the player's level. */
  triggerEvent(): void {
    const { nowEvent, completeEvent } = this.record;
    if (nowEvent > 0 || completeEvent || !this.isUnlockPiggy()) return;
    const best = rowsOf(PiggyBankConfig.ins.getPiggyCfg()).findLast(({ level }) => level <= LevelManager.ins.level);
    if (best) this.open(best.id, byItself);
  }

  triggerEventByLvl(): void {
    const { nowEvent, completeEvent } = this.record;
    const next = PiggyBankConfig.ins.getPiggyCfgById(completeEvent + 1);
    if (nowEvent > 0 || !next || next.level > LevelManager.ins.level || !this.isUnlockPiggy()) return;
    this.open(next.id, byItself);
  }

  // Filling the bottle

  /** Adds a share of an order's stars to the bottle. A star flies to the bottle's card in the row of orders, if the card is there. */
  recordPoint(item: number, stars: number, _path?: number, start?: Point, card?: unknown): void {
    const { row, record } = this;
    if (!row || !this.inEvent()) return;
    if (this.checkFull()) {
      flyToCard(start, card, none);
      return;
    }
    if (item !== row.item) return;
    const points = PiggyBankConfig.ins.getStarById(stars);
    record.nowPoint = Math.min(record.nowPoint + points, row.goal);
    if (this.checkFull()) this.startWindow(row);
    flyToCard(start, card, points);
  }

  checkFull(): boolean {
    const { row, record } = this;
    return row !== undefined && record.nowPoint >= row.goal;
  }

  checkRed(): boolean {
    return this.inEvent() && (this.checkFull() || this.m_piggyRed);
  }

  setPiggyRed(): void {
    this.m_piggyRed = false;
  }

  // Data for the screens

  getGoalType(): number {
    return this.row?.item ?? 0;
  }

  getPrice(): number {
    return this.row?.price ?? none;
  }

  getGoodsID(): number {
    return this.row?.goodsID ?? none;
  }

  getOriginal(): number {
    return this.row?.original ?? none;
  }

  getCfgSelect(): string {
    return this.row?.select ?? '90%';
  }

  getMaxValue(): number {
    return this.row?.goal ?? 0;
  }

  getNowValue(): number {
    return this.record.nowPoint;
  }

  getProgress(): string {
    return this.row ? `${this.getNowValue()}/${this.getMaxValue()}` : '';
  }

  /** Returns the fill stage, from 0 (empty) to 4 (full). */
  getProgress2(): number {
    const share = this.getNowValue() / this.getMaxValue();
    if (!(share > 0)) return 0;
    if (share >= 1) return 4;
    if (share >= much) return 3;
    return share >= some ? 2 : 1;
  }

  getNumFlag(): number {
    return this.record.numFlag;
  }

  setNumFlag(stage: number): void {
    this.record.numFlag = stage;
  }

  getOldDisplay(): number {
    return this.record.oldDisplay;
  }

  setOldDisplay(): void {
    this.record.oldDisplay = this.record.nowPoint;
  }

  getDescribe(): string {
    const { row } = this;
    if (!row) return '';
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getConfigById(id, ...values);
    const name = text(ItemManager.inst.getItemByID(row.item)?.name ?? '');
    if (this.checkFull()) return text(row.textB, row.goal, name);
    const [order, left] = row.scale.split(':');
    return text(row.textA, order, name, left, name);
  }

  /** Returns the value that the panel advertises in percent: the saving plus 120. */
  getSuperPowerValue(original: number, price: number): number {
    return Math.floor(((original - price) * 100) / original) + 120;
  }

  // Time limit

  inTime(): boolean {
    return this.record.deadline > 0;
  }

  /** Returns whether a full bottle was not bought in time. */
  checkTimeout(): boolean {
    return this.inTime() && this.record.deadline < serverTime();
  }

  getTime(): number | undefined {
    return this.inTime() ? Math.max(this.record.deadline - serverTime(), 0) : undefined;
  }

  getTimeStr(): string {
    return formatMilliseconds16(this.getTime() ?? 0);
  }

  /** Ends the bottle because the player gives it up or its time is over. Opens the next one if the player's level is high enough. */
  onTimeout1(): void {
    this.end(givenUp);
    this.triggerEventByLvl();
  }

  // Purchase

  /** Buys the bottle. It always pays its full capacity, however full it is. Returns whether the purchase was paid. */
  async buyPiggy(): Promise<boolean> {
    const { row } = this;
    const { nowEvent } = this.record;
    const paid = await whetherPaid(row !== undefined && payFor(row.goodsID, row.price));
    if (!row || !paid) return false;
    payReward([[row.item, row.goal]], { source: CurrencyAddSource.piggy });
    if (row.item === EnumItemId.Star) features.operation?.setGetStarEvent(row.goal, EnumStarGetType.piggy);
    logGain(COMMON_ITEM.PIGGY, 1, CurrencyAddSource.purchase, row.id);
    if (nowEvent === this.record.nowEvent) {
      this.end(bought);
      this.openNext();
    }
    features.server?.saveRewardData();
    return true;
  }

  // Panel

  /** Opens the panel. The first time after the bottle has become full, an animation shows how it fills. */
  openPiggyPanel(onCloseHandler?: Action, justFull = this.waitsForScreen): void {
    this.waitsForScreen = false;
    PanelManager.ins.openPanel('top', 'PiggyBankPanel', { panelData: [justFull], onCloseHandler });
  }

  // For testers

  openEventOnGM(id: number): void {
    if (this.record.nowEvent <= 0 && PiggyBankConfig.ins.getPiggyCfgById(id)) this.open(id, byItself);
  }

  fullPiggyOnGM(): void {
    const { row, record } = this;
    if (!row || record.nowEvent <= 0) return;
    record.nowPoint = row.goal;
    this.startWindow(row);
    this.openPiggyPanel();
  }

  /** Row of the current bottle, or of the last finished one if there is none. */
  private get row(): BottleRow | undefined {
    const { nowEvent, completeEvent } = this.record;
    return PiggyBankConfig.ins.getPiggyCfgById(nowEvent > 0 ? nowEvent : completeEvent);
  }

  private fill(): void {
    this.record.piggyDataMap ??= {};
    this.waitsForScreen = false;
  }

  /** Opens the next bottle if none is open, after the start of the game or for another save. */
  private resume(): void {
    const { nowEvent, completeEvent, piggyDataMap } = this.record;
    if (nowEvent > 0 || !this.isUnlockPiggy()) return;
    if (!completeEvent) this.triggerEvent();
    else if (piggyDataMap?.[completeEvent]?.closeType === bought) this.openNext();
    else this.triggerEventByLvl();
  }

  private open(id: number, openType: 1 | 2): void {
    const { record } = this;
    record.oldDisplay = 0;
    record.nowEvent = id;
    record.piggyDataMap![id] = { id, openType, closeType: none };
    this.tell();
  }

  /** Opens the next bottle after a purchase, regardless of the player's level. */
  private openNext(): void {
    const next = this.record.completeEvent + 1;
    if (PiggyBankConfig.ins.getPiggyCfgById(next)) this.open(next, byPurchase);
  }

  private end(closeType: 1 | 2): void {
    const { record } = this;
    if (record.nowEvent <= 0) return;
    const data = record.piggyDataMap?.[record.nowEvent];
    if (data) data.closeType = closeType;
    Object.assign(record, { completeEvent: record.nowEvent, nowEvent: none, nowPoint: 0, oldDisplay: 0, deadline: none });
    this.waitsForScreen = false;
    TimeManager.ins.removeTimerHandler(timer);
    this.tell();
  }

  /** Updates everything that shows the bottle. */
  private tell(): void {
    for (const event of [
      EventType.UPDATE_BUNDLES,
      EventType.CHECK_BUNDLES_RED,
      EventType.UPDATE_ORDER_PIGGY,
      EventType.CHECK_PIGGY_IN_TIME,
    ])
      emit(event);
    if (PanelManager.ins.isShowing('ComposePanel')) OrderManager.ins.updateOrderList();
  }

  private startWindow({ time }: BottleRow): void {
    this.record.deadline = serverTime() + time * 1000;
    this.waitsForScreen = true;
    TimeManager.ins.addTimerHandler(timer, this.record.deadline, () => this.onTimeout());
    emit(EventType.CHECK_BUNDLES_RED);
    emit(EventType.CHECK_PIGGY_IN_TIME);
  }

  /** Gives up the expired bottle, unless its panel is open. In the panel, the player decides. */
  private onTimeout(): void {
    if (!PanelManager.ins.isShowing('PiggyBankPanel')) this.onTimeout1();
  }
}
