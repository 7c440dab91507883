import { ComposeManager, EnumSellRecord } from '../../board';
import { EnumDiamondType } from '../../core/analytics_enums';
import { BUY_TYPE, EnumParticularItem, EnumSubsidiaryEvent } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { random } from '../../core/random';
import { DataManager, DataProxy, data_bind } from '../../core/records';
import { serverTime } from '../../core/server_time';
import { SaleStoreConfig } from '../../core/tables/sale_store_config';
import { CurrencyUseSource, ItemManager, LevelManager } from '../../items';
import { OrderManager } from '../../orders';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { dueOffers } from '../due_offers';
import { chooseGoods, type DiscountItemState } from './discount_goods';

@data_bind('local_limitDiscount')
export class LimitDiscountRecord extends DataProxy {
  /** Day of the month, and how often the shop has opened on that day. */
  m_now = 0;
  m_count = 0;
}

const second = 1000;
const { limitStore } = EnumParticularItem;

/**
 * Manages the flash sale, a shop that can open after an order. Its item stays on the board for five minutes. The sale ends when the game is
 * closed.
 */
export class LimitDiscountManager {
  private static made: LimitDiscountManager | undefined;

  static get ins(): LimitDiscountManager {
    LimitDiscountManager.made ??= new LimitDiscountManager();
    return LimitDiscountManager.made;
  }

  /** Server times until which no shop opens: after a login, while a shop is open, and for a pause after that. */
  m_loginTime = 0;
  m_durationTime = 0;
  m_cooldownTime = 0;
  /** Goods by their index in the shop, and these indexes. */
  readonly map_ids = new Map<number, DiscountItemState>();
  m_itemIds: readonly number[] = [];
  private m_inDiscountStore = false;
  /**
   * Value of `dueOffers.shown` at which the panel opens by itself. If another offer is shown first, the player can only open it from the
   * board.
   */
  private dueAfter: number | undefined;
  private readonly record = DataManager.inst.getDataRecorde<LimitDiscountRecord>('local_limitDiscount');

  private constructor() {
    dueOffers.enter('flash sale', {
      isDue: () => this.dueAfter === dueOffers.shown && ComposeManager.inst.m_composePanelOpen && this.getCd() !== undefined,
      show: () => {
        this.dueAfter = undefined;
        PanelManager.ins.openPanel('top', 'LimitDiscountPanel');
      },
    });
  }

  // Opening

  /** Runs when an order is served. Opens the shop with a certain chance. */
  triggerStore(): void {
    const { inst: board } = ComposeManager;
    if (board.inSubBoard() && features.subsidiary?.getIntoSubType() === EnumSubsidiaryEvent.birthDay) return;
    if (!board.findEmptyGrid(-1, -1, true) || !this.checkProbability()) return;
    board.addGridData(limitStore);
    this.dueAfter = dueOffers.shown;
  }

  /** Opens the shop with a certain chance, unless it is too early for one. Returns whether it has opened. */
  checkProbability(): boolean {
    const { ins: config } = SaleStoreConfig;
    const rests = this.checkLoginCd() || this.checkDuration() || this.checkCooldown();
    if (rests || LevelManager.ins.level < config.getMinLv()) return false;
    const inChallenge = features.subsidiary?.eventId === EnumSubsidiaryEvent.challenge;
    return random(0, 100) <= (inChallenge ? config.getLimitProbability() : config.getProbability()) && this.open();
  }

  /** Returns the goods. Chooses new ones unless the shop is open. */
  getIds(): ReadonlyMap<number, DiscountItemState> {
    if (this.isOpen) return this.map_ids;
    this.map_ids.clear();
    for (const [place, good] of chooseGoods().entries()) {
      this.map_ids.set(place, good);
      features.operation?.setLimitDiscountGoodsEvent(good.itemID, 0, good.discountCost);
    }
    return this.map_ids;
  }

  /** Opens the shop for testers, regardless of the chance, and returns whether it has opened. The caller places its item on the board. */
  addOnGM(): boolean {
    const refusal = this.refusalOfTester();
    if (refusal) TipsManager.ins.showBuoyancyTips(refusal);
    return !refusal;
  }

  // While it is open

  getItem(place: number): DiscountItemState | undefined {
    return this.map_ids.get(place);
  }

  getItemId(place: number): number | undefined {
    return this.getItem(place)?.itemID;
  }

  getItemState(place: number): boolean {
    return this.getItem(place)?.isBuy ?? false;
  }

  /** Sells a good, and returns whether the player has paid. The item then waits in the row of orders for its place on the board. */
  async buy(place: number): Promise<boolean> {
    const good = this.getItem(place);
    if (!good || good.isBuy) return false;
    const { itemID, discountCost: price } = good;
    // Mark the good as sold before the payment, so that a second tap can't pay for it again.
    good.isBuy = true;
    const source = CurrencyUseSource.buyLimitDiscount;
    good.isBuy = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.DIAMOND, price, null, null, undefined, '', source);
    if (!good.isBuy) return false;
    OrderManager.ins.addExtraOrder(itemID);
    features.operation?.setDiamondEvent(EnumDiamondType.LIMITDISCOUNT + itemID, price);
    features.operation?.setLimitDiscountGoodsEvent(itemID, 1, price);
    this.checkDurationAfterBuy();
    return true;
  }

  /** Returns the milliseconds until the shop closes, or undefined if it is closed. */
  getCd(): number | undefined {
    const left = this.m_durationTime - serverTime();
    if (left <= 0) this.onTimeComplete();
    return this.m_inDiscountStore ? left : undefined;
  }

  checkDuration(): boolean {
    return this.m_durationTime > serverTime();
  }

  checkCooldown(): boolean {
    return this.m_cooldownTime > serverTime();
  }

  checkLoginCd(): boolean {
    return this.m_loginTime > serverTime();
  }

  /** Closes the shop if everything is sold. */
  checkDurationAfterBuy(): void {
    if ([...this.map_ids.values()].every(({ isBuy }) => isBuy)) this.onTimeComplete();
  }

  resetData(): void {
    Object.assign(this.record, { m_now: 0, m_count: 0 });
  }

  private get isOpen(): boolean {
    return this.m_inDiscountStore && this.checkDuration();
  }

  private open(): boolean {
    this.m_itemIds = [...this.getIds().keys()];
    if (!this.m_itemIds.length) return false;
    const { ins: config } = SaleStoreConfig;
    this.m_inDiscountStore = true;
    this.m_durationTime = serverTime() + config.getDuretion() * second;
    this.m_cooldownTime = this.m_durationTime + config.getCoolDown() * second;
    this.count();
    return true;
  }

  private count(): void {
    const { record } = this;
    const today = new Date().getDate();
    if (record.m_now !== today) Object.assign(record, { m_now: today, m_count: 0 });
    record.m_count += 1;
  }

  private refusalOfTester(): string | undefined {
    if (!ComposeManager.inst.findEmptyGrid()) return '没有空位';
    if (this.checkDuration()) return '只能添加一个限时商店';
    return this.open() ? undefined : '没有订单结果, 不添加限时商店';
  }

  private onTimeComplete(): void {
    if (!this.m_inDiscountStore) return;
    this.m_inDiscountStore = false;
    const { inst: board } = ComposeManager;
    for (const cell of board.cellsWhere(({ itemID }) => itemID === limitStore))
      board.sellGridData(cell, EnumSellRecord.destoryLimitDiscount);
    EventManager.ins.emit(EventType.LIMIT_DISCOUNT_DURATION_COMPLETE);
  }
}
