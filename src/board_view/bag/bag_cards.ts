import { nextMorning } from '../../core/days';
import { BUY_TYPE, EnumEnergyGetType, EnumGemGetType, EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import { TimeEventType } from '../../core/time_manager';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, ItemManager, LevelManager, payReward, whetherPaid } from '../../items';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { type BagCardRow, BagConfig, CardType } from './bag_config';
import type { BagRecord } from './bag_record';

type Rewards = [item: number, count: number][];
type Action = (() => void) | undefined;

const hour = 3_600_000;
const day = 24 * hour;
/** Milliseconds that a card still runs after a tester has ended it. */
const soon = 10_000;

/** Names under which the rewards of each card are reported. */
const kinds = {
  [CardType.weekly]: { source: CurrencyAddSource.weekly, gems: EnumGemGetType.WEEKLY_CARD, energy: EnumEnergyGetType.WEEKLY_CARD },
  [CardType.trial]: { source: CurrencyAddSource.trial, gems: EnumGemGetType.TRIAL_CARD, energy: EnumEnergyGetType.TRIAL_CARD },
};
const kindOf = (type: number) => kinds[type === CardType.trial ? CardType.trial : CardType.weekly];

/** Cards that open ten more slots for a limited time: a trial card for one day, sold once, and a weekly card with daily rewards. */
export abstract class BagCards {
  readonly record = DataManager.inst.getDataRecorde<BagRecord>('local_bag');
  /** Whether the weekly card has a red dot. The dot shows until the player has looked at the card. */
  private m_weeklyRed = true;

  // Time

  /** Checks whether the ten extra slots take items. */
  isVip(): boolean {
    return this.getVipCd() > 0;
  }

  getVipCd(): number {
    return this.record.VipSlotDeadline - serverTime();
  }

  /** Extends the time of the extra slots. The times of several cards add up. */
  addVipTime(milliseconds: number): void {
    this.record.VipSlotDeadline = Math.max(this.record.VipSlotDeadline, serverTime()) + milliseconds;
  }

  /** Checks whether the trial card is running. */
  inTrial(): boolean {
    return this.record.VipTrialDeadline > serverTime();
  }

  inWeekly(): boolean {
    return this.getVipWeeklyCd() > 0;
  }

  getVipWeeklyCd(): number {
    return this.record.VipWeeklyDeadline - serverTime();
  }

  getWeeklyRemainDay(): number {
    return this.inWeekly() ? Math.floor(this.getVipWeeklyCd() / day) : 0;
  }

  getTrialed(): boolean {
    return this.record.trialed;
  }

  // Offers

  get weeklyCfg(): BagCardRow | undefined {
    return BagConfig.ins.getCard(CardType.weekly);
  }

  get trialCfg(): BagCardRow | undefined {
    return BagConfig.ins.getCard(CardType.trial);
  }

  getPrice(type: number): number | undefined {
    return BagConfig.ins.getCard(type)?.price;
  }

  getGoodsId(type: number): string | undefined {
    return BagConfig.ins.getCard(type)?.purchaseID;
  }

  getDailyReward(): Rewards {
    return CommonManager.ins.strToArr(this.weeklyCfg?.daily ?? []);
  }

  /** Returns all rewards of the weekly card, including the daily ones, as pairs of item and count. */
  getWeeklyAllReward(): Rewards {
    return CommonManager.ins.strToArr(this.weeklyCfg?.content ?? []);
  }

  getTrialContent(): Rewards {
    return CommonManager.ins.strToArr(this.trialCfg?.content ?? []);
  }

  checkWeekCardOpen(): boolean {
    return isOffered(this.weeklyCfg);
  }

  checkTrialCardOpen(): boolean {
    return isOffered(this.trialCfg);
  }

  openWeekly(): void {
    PanelManager.ins.openPanel('top', 'BagVipWeeklyPanel');
  }

  /** Opens the offer of the card that the player can still buy, if there is one. */
  openWeeklyOrTrial(): void {
    if (this.getTrialed()) {
      if (this.checkWeekCardOpen()) this.openWeekly();
    } else if (this.checkTrialCardOpen()) PanelManager.ins.openPanel('top', 'BuyBagVipPanel');
  }

  getWeeklyRed(): boolean {
    return this.inWeekly() ? this.getWeeklyCardDailyReward() : this.m_weeklyRed;
  }

  setWeeklyRed(): void {
    this.m_weeklyRed = false;
  }

  // Buying

  /** Sells a card to the player. Returns whether it was paid for and granted. */
  async BuyVipSlot(type: number): Promise<boolean> {
    const card = BagConfig.ins.getCard(type);
    if (!card) {
      TipsManager.ins.showBuoyancyTips('配置出错');
      return false;
    }
    const payment = ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, card.price, null, Number(card.purchaseID));
    if (!(await whetherPaid(payment))) return false;
    TipsManager.ins.showBuoyancyTips('lang_purchasesuccess');
    this.weeklyReward(type);
    return true;
  }

  /** Gives the player a card that was paid for. */
  weeklyReward(type: number, closed?: Action): void {
    const card = BagConfig.ins.getCard(type);
    if (!card) return;
    const [currency, end] =
      type === CardType.trial ? [COMMON_ITEM.TRIAL, this.startTrial(card)] : [COMMON_ITEM.WEEKLY, this.startWeek(card)];
    features.userEvents?.addEvent({ currency, type: 1, source: CurrencyAddSource.purchase, num: end });
    const rewards = CommonManager.ins.strToArr(card.immediately);
    this.grant(rewards, type, closed);
    this.OPEvent(rewards, type);
    this.reportCardStart();
  }

  /** Reports the gems and energy from a card. */
  OPEvent(rewards: Rewards, type: number): void {
    const { energy, gems } = kindOf(type);
    for (const [item, count] of rewards) {
      if (item === EnumItemId.Diamond) features.operation?.setGemGetEvent(gems, count);
      if (item === EnumItemId.Power) features.operation?.setEnergyGet(energy, count);
    }
  }

  // Daily rewards of the weekly card

  weeklyAcrossTheDay(): void {
    if (this.inWeekly()) this.record.WeeklyCardDailyReward = true;
    EventManager.ins.emit(EventType.UPDATE_WEEKLY_CARD_UI);
  }

  /** Checks whether a daily reward can be claimed. Unclaimed rewards are lost when the card ends. */
  getWeeklyCardDailyReward(): boolean {
    return this.inWeekly() && this.record.WeeklyCardDailyReward;
  }

  receiveDailyReward(): void {
    if (!this.getWeeklyCardDailyReward()) return;
    this.record.WeeklyCardDailyReward = false;
    const rewards = this.getDailyReward();
    this.grant(rewards, CardType.weekly);
    this.OPEvent(rewards, CardType.weekly);
    EventManager.ins.emit(EventType.UPDATE_WEEKLY_CARD_UI);
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  // For testers

  resetVipTime(): void {
    this.record.VipSlotDeadline = serverTime() + soon;
  }

  openTrialOnGM(): void {
    if (!this.trialCfg) return;
    this.startTrial(this.trialCfg);
    this.grant(CommonManager.ins.strToArr(this.trialCfg.immediately), CardType.trial);
    this.reportCardStart();
  }

  closeTrialOnGM(): void {
    Object.assign(this.record, { VipTrialDeadline: 0, trialed: false });
  }

  closeWeeklyOnGM(): void {
    this.record.VipWeeklyDeadline = serverTime() + soon;
  }

  /** Starts the trial card. Like `startWeek`, returns the time at which the card ends. */
  private startTrial({ limittime }: BagCardRow): number {
    this.record.trialed = true;
    this.record.VipTrialDeadline = serverTime() + limittime * hour;
    this.addVipTime(limittime * hour);
    return this.record.VipTrialDeadline;
  }

  private startWeek({ limittime }: BagCardRow): number {
    const { record } = this;
    if (this.inWeekly()) {
      record.VipWeeklyDeadline += limittime * hour;
      this.addVipTime(limittime * hour);
    } else {
      record.WeeklyCardDailyReward = true;
      record.VipWeeklyDeadline = nextMorning(serverTime() + limittime * hour) - 1;
      this.addVipTime(this.getVipWeeklyCd());
    }
    return record.VipWeeklyDeadline;
  }

  private grant(rewards: Rewards, type: number, closed?: Action): void {
    payReward(rewards, { source: kindOf(type).source, show: 'pack', onClose: closed });
  }

  private reportCardStart(): void {
    features.server?.saveRewardData();
    EventManager.ins.emit(TimeEventType.BAG_VIP_START);
    EventManager.ins.emit(EventType.UPDATE_BAG);
  }
}

/** Checks whether a card is for sale. Without the gifts feature, which has the weekly card's panel, no card is sold. */
function isOffered(card: BagCardRow | undefined): boolean {
  return card !== undefined && features.gifts !== undefined && Global.openPurchase() && LevelManager.ins.level >= card.condition;
}
