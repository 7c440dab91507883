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

/** Where today's reward is claimed. */
const cardPanels = ['MonthlyCardBuyPanel', 'MonthlyCardGetPanel'] as const;

const grant = { source: CurrencyAddSource.vip, show: 'pack', kinds: { gems: EnumGemGetType.MONTH_CARD } } as const;

/** The magic card: it pays when it is bought, and then once a day for a month. Days begin at five in the morning. */
export abstract class MonthlyCard {
  abstract readonly record: Pick<StoreRecord, 'monthlyEndTime' | 'dailyCanGet'>;
  readonly monthlyDays = 30;
  /** The offer has not been looked at since the start. */
  private isNews = true;

  get monthlyCfg(): MonthlyCardRow {
    return StoreConfig.ins.monthlyCfg[1]!;
  }

  // What it gives

  getMonthlyNow(): Rewards {
    return CommonManager.ins.objToArr(this.monthlyCfg.immediately);
  }

  getMonthlyDaily(): Rewards {
    return CommonManager.ins.objToArr(this.monthlyCfg.daily);
  }

  /** All gems and coupons of a card. */
  getMonthCardAllGet(): Rewards {
    const [now, daily] = [new Map(this.getMonthlyNow()), new Map(this.getMonthlyDaily())];
    return [EnumItemId.Diamond, EnumItemId.AdTickets].map((id) => [id, (now.get(id) ?? 0) + this.monthlyDays * (daily.get(id) ?? 0)]);
  }

  // Whether the player has one

  /** The monthly card runs. */
  checkMonthlyCardHaveBuy(): boolean {
    return (this.record.monthlyEndTime ?? 0) > serverTime();
  }

  /** Today's reward waits. */
  checkMonthlyCardDailyGet(): boolean {
    return this.checkMonthlyCardHaveBuy() && this.record.dailyCanGet;
  }

  getMonthlyRemainDay(): number {
    return this.checkMonthlyCardHaveBuy() ? Math.floor((this.record.monthlyEndTime! - serverTime()) / day) : 0;
  }

  // The offer

  /** The monthly card is on sale here. */
  checkMonthCardOpen(): boolean {
    return Global.openPurchase() && LevelManager.ins.level >= (features.gifts?.exclusiveLevel ?? Number.POSITIVE_INFINITY);
  }

  /** One of the two runs in the end. */
  openMonthCardUI(bought?: Action, declined?: Action): void {
    if (this.checkMonthCardOpen()) PanelManager.ins.openPanel('tipView', 'MonthlyCardBuyPanel', { panelData: [bought, declined] });
    else run(declined);
  }

  /** Today's reward waits, or the offer has not been looked at. */
  getMonthlyRed(): boolean {
    return this.checkMonthlyCardHaveBuy() ? this.checkMonthlyCardDailyGet() : this.isNews;
  }

  setMonthlyRed(): void {
    this.isNews = false;
  }

  // Buying it

  /** Answers whether it was paid for; the player then has it. */
  async buyMonthlyCard(closeHandler?: Action): Promise<boolean> {
    if (this.checkMonthlyCardHaveBuy()) return false;
    const { purchaseID, pricenum } = this.monthlyCfg;
    const paid = await payFor(purchaseID, pricenum);
    if (paid) this.monthReward(closeHandler);
    return paid;
  }

  /** Gives the player a card that was paid for. One that runs goes on for another month. */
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

  // Its days

  /** Pays today's reward and closes the card. The handler runs when the player has seen it. */
  getMonthlyCardDailyReward(endHandler?: Action): void {
    const waits = this.checkMonthlyCardDailyGet();
    this.record.dailyCanGet = false;
    for (const panel of cardPanels) if (PanelManager.ins.isShowing(panel)) PanelManager.ins.closePanel(panel);
    if (waits) payReward(this.getMonthlyDaily(), { ...grant, onClose: () => run(endHandler) });
    else run(endHandler);
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  /** What was not claimed yesterday is lost. */
  monthlyCardAcrossTheDay(): void {
    this.checkMonthlyCardEnd();
    if (!this.checkMonthlyCardHaveBuy()) return;
    this.record.dailyCanGet = true;
    this.tell();
  }

  /** A card that has run out takes its frame with it. */
  checkMonthlyCardEnd(): void {
    const { record } = this;
    if (!record.monthlyEndTime || this.checkMonthlyCardHaveBuy()) return;
    record.monthlyEndTime = null;
    record.dailyCanGet = false;
    const { head } = this.monthlyCfg;
    if (head) features.headFrames?.removeHeadFrameId(head);
    this.tell();
  }

  /** Everything that shows the card looks again. */
  private tell(): void {
    for (const event of [EventType.UPDATE_MONTHLY_CARD_UI, EventType.UPDATE_BUNDLES, EventType.CHECK_BUNDLES_RED])
      EventManager.ins.emit(event);
  }
}
