import { EnumVideoType } from '../../core/analytics_enums';
import { BUY_TYPE } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import type { NewbiePackRow } from '../../core/tables/offer_rows';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { CommonManager, ItemManager } from '../../items';
import { handOver, payFor } from '../../store/payment';
import { StoreConfig } from '../../store/store_config';
import type { GiftRecord } from './gift_record';

const hour = 3_600_000;
const { NEWBIPACK_END } = TimeEventType;

/** The pack for new players. It is on sale once, for three days after an early order. */
export class NewbiePack {
  /** Whether the sale has started, but the panel has not opened yet. */
  popNewbiepack = false;

  constructor(private readonly saved: GiftRecord) {}

  get newbiepack(): NewbiePackRow | undefined {
    return StoreConfig.ins.newbiepackCfg;
  }

  get newbipackReward(): [item: number, count: number][] {
    return CommonManager.ins.strToArr(this.newbieContent);
  }

  checkNewbipackIsAlive(): boolean {
    return Global.openPurchase() && (this.saved.newbiepackEndTime ?? 0) > serverTime();
  }

  /** Starts the sale if `occasion` is the event that triggers it. For example, "2_13" means that order 13 appears. */
  checkNewbiepackTrigger(occasion: string): void {
    const { newbiepack: pack, saved: record } = this;
    if (!pack || occasion !== pack.condition || record.newbiepackEndTime !== undefined || !Global.openPurchase()) return;
    record.newbiepackTriggerTime = serverTime();
    record.newbiepackEndTime = record.newbiepackTriggerTime + pack.limittime * hour;
    this.popNewbiepack = true;
    this.addNewbiepackTimer();
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
  }

  addNewbiepackTimer(): void {
    const { newbiepackEndTime: end = 0 } = this.saved;
    if (end <= serverTime()) return;
    TimeManager.ins.addTimerHandler(NEWBIPACK_END, end, () => EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN));
  }

  /** Returns whether the player has got the pack. On platforms without purchases, each call shows one of the videos that pay for it. */
  async buyNewbipackTotalReward(): Promise<boolean> {
    const { newbiepack: pack } = this;
    if (!pack || this.saved.newbiepackEndTime === 0) return false;
    const paid = Global.openPurchase() ? await payFor(pack.purchaseID, pack.price) : await this.watchForNewbiePack();
    if (paid) this.getNewbiPack();
    return paid;
  }

  getNewbiPack(): void {
    this.endNewbiepack();
    if (this.newbiepack) handOver(this.newbieContent, this.newbiepack.purchaseID);
  }

  getNewbipackAdTimes(): number {
    return this.saved.newbipackWatchAdTimes;
  }

  addNewbipackWatchAdTimes(num = 1): void {
    this.saved.newbipackWatchAdTimes += num;
  }

  checkNewbipackAdTimesEnough(): boolean {
    return this.newbiepack !== undefined && this.getNewbipackAdTimes() >= this.newbiepack.ad;
  }

  endNewbiepack(): void {
    TimeManager.ins.removeTimerHandler(NEWBIPACK_END);
    this.saved.newbiepackEndTime = 0;
    this.popNewbiepack = false;
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
  }

  private get newbieContent(): readonly string[] {
    return [...(this.newbiepack?.content1 ?? []), ...(this.newbiepack?.content2 ?? [])];
  }

  /** Shows a video, and returns whether it was the last one that was needed. */
  private async watchForNewbiePack(): Promise<boolean> {
    if (this.checkNewbipackAdTimesEnough()) return true;
    const counters = features.operation?.record;
    if (counters) counters.m_newGiftIndex = (counters.m_newGiftIndex ?? 0) + 1;
    const count = String(counters?.m_newGiftIndex ?? '');
    const watched = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.VIODE, 0, null, null, EnumVideoType.newGift, count);
    if (watched) this.addNewbipackWatchAdTimes();
    return watched && this.checkNewbipackAdTimesEnough();
  }
}
