import { EnumGemGetType } from '../../core/analytics_enums';
import { day, nextMorning } from '../../core/days';
import { EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import type { MonthlyCardRow } from '../../core/tables/offer_rows';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, LevelManager, logGain, payReward } from '../../items';
import { PanelManager } from '../../ui/panel_manager';
import { run } from '../../ui/run';
import { payFor } from '../payment';
import { StoreConfig } from '../store_config';
import type { StoreRecord } from './store_record';

type Action = (() => void) | null | undefined;
type Rewards = [item: number, count: number][];

/** Panels in which today's reward can be claimed. */
const cardPanels = ['MonthlyCardBuyPanel', 'MonthlyCardGetPanel'] as const;

const grant = { source: CurrencyAddSource.vip, show: 'pack', kinds: { gems: EnumGemGetType.MONTH_CARD } } as const;

/** Manages the monthly card. It pays immediately, and then once a day for a month. Days start at five in the morning. */
export abstract class MonthlyCard {
  abstract readonly record: Pick<StoreRecord, 'monthlyEndTime' | 'dailyCanGet'>;
  readonly monthlyDays = 30;
  /** Whether the offer has not been opened since the game started. */
  private isNews = true;

  get monthlyCfg(): MonthlyCardRow {
    return StoreConfig.ins.monthlyCfg[1]!;
  }

  // Rewards

  getMonthlyNow(): Rewards {
    return CommonManager.ins.objToArr(this.monthlyCfg.immediately);
  }

  getMonthlyDaily(): Rewards {
    return CommonManager.ins.objToArr(this.monthlyCfg.daily);
  }

  /** Returns the total gems and coupons that a card pays. */
  getMonthCardAllGet(): Rewards {
    const [now, daily] = [new Map(this.getMonthlyNow()), new Map(this.getMonthlyDaily())];
    return [EnumItemId.Diamond, EnumItemId.AdTickets].map((id) => [id, (now.get(id) ?? 0) + this.monthlyDays * (daily.get(id) ?? 0)]);
  }

  // Current card

  /** Checks whether the player has a card that has not expired. */
  checkMonthlyCardHaveBuy(): boolean {
    return (this.record.monthlyEndTime ?? 0) > serverTime();
  }

  /** Checks whether today's reward can be claimed. */
  checkMonthlyCardDailyGet(): boolean {
    return this.checkMonthlyCardHaveBuy() && this.record.dailyCanGet;
  }

  getMonthlyRemainDay(): number {
    return this.checkMonthlyCardHaveBuy() ? Math.floor((this.record.monthlyEndTime! - serverTime()) / day) : 0;
  }

  // Offer

  /** Checks whether the card is offered to this player. */
  checkMonthCardOpen(): boolean {
    return Global.openPurchase() && LevelManager.ins.level >= (features.gifts?.exclusiveLevel ?? Number.POSITIVE_INFINITY);
  }

  /** Opens the offer. One of the handlers runs in the end. */
  openMonthCardUI(bought?: Action, declined?: Action): void {
    if (this.checkMonthCardOpen()) PanelManager.ins.openPanel('tipView', 'MonthlyCardBuyPanel', { panelData: [bought, declined] });
    else run(declined);
  }

  /** Returns whether today's reward can be claimed. Without a card, returns whether the offer has not been opened yet. */
  getMonthlyRed(): boolean {
    return this.checkMonthlyCardHaveBuy() ? this.checkMonthlyCardDailyGet() : this.isNews;
  }

  setMonthlyRed(): void {
    this.isNews = false;
  }

  // Purchase

  /** Buys the card, and returns whether it was paid. */
  async buyMonthlyCard(closeHandler?: Action): Promise<boolean> {
    if (this.checkMonthlyCardHaveBuy()) return false;
    const { purchaseID, pricenum } = this.monthlyCfg;
    const paid = await payFor(purchaseID, pricenum);
    if (paid) this.monthReward(closeHandler);
    return paid;
  }

  /** Grants a card that was paid for. Extends the current card by a month if there is one. */
  monthReward(closeHandler?: Action): void {
    const { record } = this;
    const { head } = this.monthlyCfg;
    const month = this.monthlyDays * day;
    record.monthlyEndTime = this.checkMonthlyCardHaveBuy() ? record.monthlyEndTime! + month : nextMorning(serverTime() + month) - 1;
    record.dailyCanGet = true;
    payReward([...this.getMonthlyNow(), ...(head ? [[head, 1] as const] : [])], { ...grant, onClose: () => run(closeHandler) });
    logGain(COMMON_ITEM.VIP, record.monthlyEndTime, CurrencyAddSource.purchase);
    features.server?.saveRewardData();
    this.tell();
  }

  // Daily rewards

  /** Pays today's reward and closes the panels of the card. The handler runs when the player has seen the reward. */
  getMonthlyCardDailyReward(endHandler?: Action): void {
    const waits = this.checkMonthlyCardDailyGet();
    this.record.dailyCanGet = false;
    for (const panel of cardPanels) if (PanelManager.ins.isShowing(panel)) PanelManager.ins.closePanel(panel);
    if (waits) payReward(this.getMonthlyDaily(), { ...grant, onClose: () => run(endHandler) });
    else run(endHandler);
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  /** Renews the daily reward. An unclaimed reward of the previous day is lost. */
  monthlyCardAcrossTheDay(): void {
    this.checkMonthlyCardEnd();
    if (!this.checkMonthlyCardHaveBuy()) return;
    this.record.dailyCanGet = true;
    this.tell();
  }

  /** Removes an expired card, and the frame that came with it. */
  checkMonthlyCardEnd(): void {
    const { record } = this;
    if (!record.monthlyEndTime || this.checkMonthlyCardHaveBuy()) return;
    record.monthlyEndTime = null;
    record.dailyCanGet = false;
    const { head } = this.monthlyCfg;
    if (head) features.headFrames?.removeHeadFrameId(head);
    this.tell();
  }

  /** Updates everything that shows the card. */
  private tell(): void {
    for (const event of [EventType.UPDATE_MONTHLY_CARD_UI, EventType.UPDATE_BUNDLES, EventType.CHECK_BUNDLES_RED])
      EventManager.ins.emit(event);
  }
}
