import { EnumNewGiftWay, type EnumNewTrigger, EnumUnlockType } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import type { TriggeredGiftRow } from '../../core/tables/offer_rows';
import { rowsOf } from '../../core/tables/rows';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { CommonManager, LevelManager, UserManager } from '../../items';
import { onRenewal } from '../../items/record_renewal';
import { handOver, payFor } from '../../store/payment';
import { PanelManager } from '../../ui/panel_manager';
import { run } from '../../ui/run';
import { GiftManager } from './gift_manager';
import { GiftNewConfig } from './gift_new_config';
import type { NewGiftRecord } from './new_gift_record';

type Action = (() => void) | null | undefined;

/** Subject of an event, such as an order or an item. For a currency that ran short, also the needed amount. */
interface Occasion {
  subject: number;
  needed: number;
}

const minute = 60_000;
const timerOf = (goodsID: number): string => TimeEventType.NEW_GIFT_END + goodsID;
const is = (value: number, { subject }: Occasion): boolean => value === subject;

/** Checks conditions by their type. Conditions of other types are always met. */
const conditions: Readonly<Record<number, (value: number, occasion: Occasion, gift: TriggeredGiftRow) => boolean>> = {
  [EnumUnlockType.lv]: (value) => LevelManager.ins.level >= value,
  [EnumUnlockType.addOrder]: is,
  [EnumUnlockType.finishOrder]: is,
  [EnumUnlockType.addProp]: is,
  [EnumUnlockType.userActionValue]: (value) => UserManager.ins.actionValue >= value,
  [EnumUnlockType.userValue]: (value) => UserManager.ins.statusValue >= value,
  // Don't offer a gift that contains less than the player needs.
  [EnumUnlockType.noCoin]: (value, occasion, { content }) => {
    const [, held = 0] = CommonManager.ins.strToArr(content).find(([item]) => item === value) ?? [];
    return is(value, occasion) && held >= occasion.needed;
  },
};

/** Manages gifts that events in the game trigger, such as an order or a lack of gems. */
export class NewGiftManager {
  private static made: NewGiftManager | undefined;

  static get ins(): NewGiftManager {
    if (!NewGiftManager.made) {
      NewGiftManager.made = new NewGiftManager();
      NewGiftManager.made.init();
    }
    return NewGiftManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<NewGiftRecord>('local_newgift');
  private readonly config = GiftNewConfig.ins;
  /** Goods id of the gift that waits to be shown. Each event replaces it, also by undefined if no gift fits. */
  popGoodsID: number | undefined;

  private init(): void {
    this.resume();
    onRenewal('local_newgift', this, this.forget, this.resume);
  }

  // Triggering

  /** Starts the sale of a gift that fits the event, if there is one. `needed` is the required amount of a currency that ran short. */
  checkNewGiftTrigger(trigger: EnumNewTrigger, subject: number, needed = 0): void {
    const gift = this.findGift(trigger, { subject, needed });
    this.popGoodsID = gift && Number(gift.purchaseID);
    if (gift) this.begin(gift);
  }

  private findGift(trigger: EnumNewTrigger, occasion: Occasion): TriggeredGiftRow | undefined {
    if (features.guide?.IsInGuide || !Global.openPurchase()) return undefined;
    const holds = (gift: TriggeredGiftRow) => (condition: string) => {
      const [type, value] = condition.split(':').map(Number);
      return conditions[type!]?.(value!, occasion, gift) ?? true;
    };
    return this.config.giftsFor(trigger).find((gift) => this.mayCome(gift) && gift.unlocklv.every(holds(gift)));
  }

  private mayCome({ purchaseID, num }: TriggeredGiftRow): boolean {
    const { giftPopTimes, giftPopCD } = this.record;
    return !(num && giftPopTimes[purchaseID]) && (giftPopCD[purchaseID] ?? 0) <= serverTime();
  }

  private begin({ purchaseID, limittime = 0, cd }: TriggeredGiftRow): void {
    const { giftPopTimes, giftPopCD, giftLimitTime } = this.record;
    giftPopTimes[purchaseID] = (giftPopTimes[purchaseID] ?? 0) + 1;
    if (cd) giftPopCD[purchaseID] = serverTime() + cd * minute;
    giftLimitTime[purchaseID] = serverTime() + limittime * minute;
    this.startTimer(Number(purchaseID));
  }

  // Showing

  /**
   * Shows the waiting gift. Calls `closed` when its panel closes, or `nothingShown` if no gift waits. `gotoBuy` runs if the player goes to
   * the shop instead.
   */
  popNewGiftUIByGoodsID(closed?: Action, nothingShown?: Action, gotoBuy?: Action): void {
    const gift = this.popGoodsID === undefined ? undefined : this.getBeanByGoodsID(this.popGoodsID);
    this.popGoodsID = undefined;
    if (!gift) run(nothingShown);
    else if (gift.way === EnumNewGiftWay.Order) this.showAmongPacks(closed);
    else if (gift.way === EnumNewGiftWay.LuckyBubble) run(closed);
    else PanelManager.ins.openPanel('top', 'RespackPanel', { panelData: [Number(gift.purchaseID), gotoBuy], onCloseHandler: closed });
  }

  /** Opens the panel immediately if the caller waits until it closes, otherwise in the next quiet moment. */
  private showAmongPacks(closed: Action): void {
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST, true, 1);
    if (closed) PanelManager.ins.openPanel('top', 'OrderPackPanel', { panelData: [closed] });
    else GiftManager.ins.orderPackPop = true;
  }

  // Buying

  /** Buys a gift, and returns whether it was paid. */
  async buyNewGiftByGoodsID(goodsID: number): Promise<boolean> {
    const gift = this.getBeanByGoodsID(goodsID);
    if (!Global.openPurchase() || !gift || !(await payFor(goodsID, gift.price))) return false;
    this.getNewGiftReward(goodsID);
    return true;
  }

  /** Grants a gift that was paid for, without showing the reward. */
  getNewGiftReward(goodsID: number): void {
    const gift = this.getBeanByGoodsID(goodsID);
    if (!gift) return;
    delete this.record.giftLimitTime[goodsID];
    TimeManager.ins.removeTimerHandler(timerOf(goodsID));
    if (gift.way === EnumNewGiftWay.Order) EventManager.ins.emit(EventType.ORDER_PACK_BUY_SUC);
    handOver(gift.content, goodsID);
  }

  // Queries

  getBeanByGoodsID(goodsID: number): TriggeredGiftRow | undefined {
    return this.config.getByGoodsID(goodsID);
  }

  getEndTimeByGoodsID(goodsID: number): number | undefined {
    return this.record.giftLimitTime[goodsID];
  }

  /** Returns the goods ids of the gifts on sale among the packs for orders. With `sort`, gifts that end last come first. */
  getAliveNewOrderGoodsID(sort = false): number[] {
    const endOf = (goodsID: number): number => this.getEndTimeByGoodsID(goodsID) ?? 0;
    const gifts = rowsOf(this.config.cfg).filter(({ way }) => way === EnumNewGiftWay.Order);
    const alive = gifts.map(({ purchaseID }) => Number(purchaseID)).filter((goodsID) => endOf(goodsID) > serverTime());
    return sort ? alive.sort((one, other) => endOf(other) - endOf(one)) : alive;
  }

  getLastEndTime(): number | undefined {
    const [last] = this.getAliveNewOrderGoodsID(true);
    return last && this.getEndTimeByGoodsID(last);
  }

  /** Returns the ids of the packs for orders on sale, followed by the goods ids of the gifts among them. */
  getAllOrderPackID(sort = false): number[] {
    return [...GiftManager.ins.getAliveOrderPackIDArr(sort), ...this.getAliveNewOrderGoodsID(sort)];
  }

  checkHaveOrderPack(): boolean {
    return this.getAllOrderPackID().length > 0;
  }

  // Timers

  private startTimer(goodsID: number): void {
    TimeManager.ins.addTimerHandler(timerOf(goodsID), this.getEndTimeByGoodsID(goodsID), () => this.end(goodsID));
  }

  private end(goodsID: number): void {
    delete this.record.giftLimitTime[goodsID];
    const isBubble = this.getBeanByGoodsID(goodsID)?.way === EnumNewGiftWay.LuckyBubble;
    for (const event of isBubble ? [EventType.UPDATE_DISCOUNT_LIST] : [EventType.UPDATE_EQUITY_CENTER, EventType.UPDATE_ORDER_LIST])
      EventManager.ins.emit(event);
  }

  private forget(): void {
    this.popGoodsID = undefined;
  }

  private resume(): void {
    for (const goodsID of Object.keys(this.record.giftLimitTime)) this.startTimer(Number(goodsID));
  }
}
