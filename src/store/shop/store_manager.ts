import { ComposeManager } from '../../board';
import { MDebug } from '../../core/debug';
import { EnumFreeTaskType, EnumStoreGoods } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import { type Rows, rowsOf } from '../../core/tables/rows';
import type { CashPackRow, DailyGoodRow, FreePackRow, GoodRow, StoreRow } from '../../core/tables/shop_rows';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { CurrencyAddSource, type ItemData, onRenewal, payReward } from '../../items';
import type { UIObject } from '../../toolkit';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { NewStoreManager } from '../event_shops';
import { getRewardBuyGoodsID } from '../restore';
import { StoreConfig } from '../store_config';
import { Assortment, type ChangingSection, isChanging } from './assortment';
import { FreePacks } from './free_packs';
import { shopOf } from './main_shop';
import { MonthlyCard } from './monthly_card';
import { offerNewGoods } from './new_goods';
import { nextEvent, noticeTypes } from './notice_types';
import type { Good, Shop } from './shop';
import type { Stock, StoreRecord } from './store_record';
import './store_record';

type Action = (() => void) | undefined;

const { Daily, Market, Diamond, Gold, Free, Special } = EnumStoreGoods;
const energyBall = 100401;
const hour = 3_600_000;
/** Milliseconds after the first visit until the market changes its first goods. */
const firstMarket = hour / 4;
/** Prefix of goods ids in the analytics. */
const purchase = '90';

/** Manages the main shop: its goods, the times when they change, and the delivery of what the player buys. */
export class StoreManager extends MonthlyCard {
  private static made: StoreManager | undefined;

  static get ins(): StoreManager {
    StoreManager.made ??= new StoreManager();
    return StoreManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<StoreRecord>('local_store');
  /** Number of remaining special goods at which the price changes from a video to gems. */
  readonly speicalGemTimes = 3;
  private readonly assortment = new Assortment(this.record);
  private readonly packs = new FreePacks(this.record);

  private constructor() {
    super();
    this.fill();
    this.resume();
    onRenewal('local_store', this, this.fill, this.resume);
  }

  // Tables

  get dailyCfg(): Rows<DailyGoodRow> {
    return StoreConfig.ins.dailycfg;
  }

  get marketCfg(): Rows<GoodRow> {
    return StoreConfig.ins.marketcfg;
  }

  get specialCfg(): Rows<GoodRow> {
    return StoreConfig.ins.specialCfg;
  }

  get freeCfg(): Rows<FreePackRow> {
    return StoreConfig.ins.freecfg;
  }

  get gemCfg(): Rows<CashPackRow> {
    return StoreConfig.ins.gemcfg;
  }

  get goldCfg(): Rows<CashPackRow> {
    return StoreConfig.ins.goldcfg;
  }

  getStoreCfgById(section: number): StoreRow | undefined {
    return StoreConfig.ins.cfg[section];
  }

  getStoreGoodCfgById(section: number): Rows<Good> {
    const { dailyCfg, marketCfg, specialCfg, freeCfg, gemCfg, goldCfg } = this;
    const tables: Readonly<Record<string, Rows<Good>>> = {
      daily: dailyCfg,
      market: marketCfg,
      specialstore: specialCfg,
      free: freeCfg,
      gem: gemCfg,
      gold: goldCfg,
    };
    return tables[this.getStoreCfgById(section)?.goods ?? ''] ?? {};
  }

  // Goods on offer

  getDailyGoodsNumById(row: number): number | undefined {
    return this.record.dailyGoodsNum[row];
  }

  getFreePackNumById(pack: number): number | undefined {
    return this.record.freeGiftNum[pack];
  }

  /** Returns the remaining number of each good in a section, by row. Gems and gold never run out. */
  getStock(section: number): Stock {
    if (section === Free) return this.record.freeGiftNum;
    return isChanging(section) ? this.assortment.stockOf(section) : {};
  }

  getStoreLimitTime(section: number): number | undefined {
    return this.record.limitStoreTimer[section];
  }

  /** Checks for the section of special goods. Stores from 2 on belong to events. */
  checkIsSpeicalStore(store: number, section: number): boolean {
    return section === (store < 2 ? Special : 2);
  }

  /** Checks whether a good of the day is left that is free or costs only a video. */
  checkFreeDailyGoodsSoldout(): boolean {
    return rowsOf(this.dailyCfg).some(({ id, pricetype }) => pricetype < 2 && Boolean(this.getDailyGoodsNumById(id)));
  }

  // Delivery

  /** These methods deliver a good that was paid for, even if it was replaced during the payment. */
  getDailyReward(row: number, item: ItemData, cell: UIObject, announce = true): void {
    if (item.id === energyBall) {
      this.record.buyPowerBallTimes += 1;
      features.freeGifts?.addTaskPro(EnumFreeTaskType.shopEnergyBall);
    }
    this.handOver(Daily, row, item, cell, announce);
  }

  getMarketReward(row: number, item: ItemData, cell: UIObject, announce = true): void {
    this.handOver(Market, row, item, cell, announce);
  }

  getSpecialReward(row: number, item: ItemData, cell: UIObject, announce = true): void {
    this.handOver(Special, row, item, cell, announce);
  }

  getDiamondReward(row: number, item: ItemData, cell: UIObject, announce = true): void {
    this.handOverPack(Diamond, row, item, cell, announce);
    features.operation?.setGemGetEvent(purchase + (this.gemCfg[row]?.purchaseID ?? ''), item.num);
  }

  getGoldReward(row: number, item: ItemData, cell: UIObject, announce = true): void {
    this.handOverPack(Gold, row, item, cell, announce);
    features.operation?.setCoinGetEvent(purchase + (this.goldCfg[row]?.purchaseID ?? ''), item.num);
  }

  /** Lets the picture of a good fly to the place of the item. */
  afterBuyFly({ id, url }: ItemData, count: number, cell: UIObject): void {
    const { ins } = TipsManager;
    ins.showItemFlyTips({ [id]: ins.createFlyData(url, cell.localToGlobal(), id, null, count) });
  }

  // Free packs

  get isGetingTime(): boolean {
    return this.packs.isGetingTime;
  }

  getShowFreePack(): FreePackRow[] {
    return this.packs.rows;
  }

  /** Returns 0 if the pack can be claimed, 1 during the cool-down, and 2 if no claims are left. */
  getFreePackTypeById(pack: number): 0 | 1 | 2 {
    return this.packs.typeOf(pack);
  }

  getFreePackCDById(pack: number): number | undefined {
    return this.record.freeGiftCDTimer[pack] ?? undefined;
  }

  /** Checks whether today's claim without a video is left. */
  checkFreePackFree(pack: number): boolean {
    return this.packs.isFree(pack);
  }

  getFreePackReward(pack: number, watched = false): void {
    this.packs.claim(pack, watched);
  }

  checkFreeRed(): boolean {
    return this.packs.rows.some(({ id }) => this.packs.isFree(id));
  }

  /** Delivers paid goods without the screen that sells them. */
  getRewardBuyGoodsID(goodsId: number, handler?: Action): void {
    getRewardBuyGoodsID(goodsId, handler);
  }

  /** Counts a good of the party's shop that was delivered without the shop. */
  notePaidGoodBought(row: number): void {
    NewStoreManager.ins.notePaidGoodBought(row);
  }

  // New goods

  /** Runs when the shop opens. At the first visit, sets the time when the market changes its first goods. */
  initMarketStoreTimer(): void {
    this.record.limitStoreTimer[Market] ??= serverTime() + firstMarket;
    this.startTimers();
  }

  /** Offers new goods immediately, for gems. */
  manualRefresh(section: number): void {
    const cost = this.getStoreCfgById(section)?.freshcost;
    if (!cost) {
      MDebug.error(`section ${section} of the shop has no price for new goods`);
      return;
    }
    offerNewGoods(this.record.limitStoreRefreshPrice[section] ?? cost, () => {
      this.renewGoods(section, false);
      this.record.limitStoreRefreshPrice[section]! += this.getStoreCfgById(section)?.freshcostadd ?? 0;
      EventManager.ins.emit(EventType.PLAY_MARKET_STORE_TRAN);
    });
  }

  // Opening the shop

  jumpShopPanel(type: number, isSmall = false, closeHandler?: Action, openHandler?: Action): void {
    if (!features.chapters?.getChpaterTaskHasFinish(1, 4)) return;
    const { subsidiary } = features;
    const onEventBoard = ComposeManager.inst.inSubBoard();
    if (onEventBoard && subsidiary?.checkPrepare()) {
      TipsManager.ins.showBuoyancyTips('lang_royalTips2');
      EventManager.ins.emit(EventType.SHOW_ROYAL_WEAK_GUIDE);
      return;
    }
    // The events have shops of their own.
    const store = onEventBoard && subsidiary ? subsidiary.eventId + 1 : 0;
    const panelData = [store, placeOf(shopOf(store), type, isSmall), isSmall];
    PanelManager.ins.closeLayerPanel('top');
    if (PanelManager.ins.isShowing('ShopPanel')) EventManager.ins.emit(EventType.JUMP_SHOP, panelData[1], isSmall);
    else {
      const handlers = { ...(openHandler && { onOpenHandler: openHandler }), ...(closeHandler && { onCloseHandler: closeHandler }) };
      PanelManager.ins.openPanel('mid', 'ShopPanel', { panelData, ...handlers });
    }
  }

  // Notices

  getNoticeType(): ReturnType<typeof noticeTypes> {
    return noticeTypes(this.checkMonthCardOpen());
  }

  openNoticeUI(closeHandler?: Action, showTips = false): void {
    const types = this.getNoticeType();
    if (types.length) {
      PanelManager.ins.openPanel('mid', 'NoticePanel', { panelData: [types], ...(closeHandler && { onCloseHandler: closeHandler }) });
      return;
    }
    if (showTips) TipsManager.ins.showBuoyancyTips('lang_eventTips1', [nextEvent()]);
    closeHandler?.();
  }

  private handOver(section: ChangingSection, row: number, item: ItemData, cell: UIObject, announce: boolean): void {
    const stock = this.assortment.stockOf(section);
    if (stock[row]) stock[row] -= 1;
    else MDebug.log(`row ${row} of section ${section} was replaced during the payment`);
    payReward([[item.id, item.num]], { source: CurrencyAddSource.shopVideo, show: 'flights', board: 'played' });
    this.afterBuyFly(item, 1, cell);
    if (section !== Market) EventManager.ins.emit(EventType.CHECK_STORE_RED);
    if (announce) this.announce(section, row);
  }

  private handOverPack(section: number, row: number, item: ItemData, cell: UIObject, announce: boolean): void {
    payReward([[item.id, item.num]], { source: CurrencyAddSource.purchase, show: 'flights', board: 'played' });
    this.afterBuyFly(item, row, cell);
    if (announce) this.announce(section, row);
    features.server?.saveRewardData();
  }

  private announce(section: number, row: number): void {
    EventManager.ins.emit(`${EventType.STORE_GOODS_BASE}${section}_${row}`, this.getStoreGoodCfgById(section)[row]);
  }

  private fill(): void {
    this.assortment.fill();
    for (const { id, freshcost } of rowsOf(StoreConfig.ins.cfg)) if (freshcost) this.record.limitStoreRefreshPrice[id] ??= freshcost;
    this.packs.fill();
  }

  private resume(): void {
    this.startTimers();
    this.packs.resume();
  }

  private startTimers(): void {
    const { limitStoreTimer } = this.record;
    for (const { id, freshtime } of rowsOf(StoreConfig.ins.cfg)) {
      if (!freshtime) continue;
      const next = TimeManager.ins.getNextFixedTime(freshtime);
      if (id !== Market) limitStoreTimer[id] ??= next;
      // Goods never stay longer than this. A later end was saved while the clock was wrong.
      if (limitStoreTimer[id]! > next + firstMarket) limitStoreTimer[id] = next;
      this.startTimer(id);
    }
  }

  private startTimer(section: number): void {
    TimeManager.ins.addTimerHandler(TimeEventType.STORE_GOODS_UPDATE + section, this.record.limitStoreTimer[section], () => {
      this.record.limitStoreTimer[section] = TimeManager.ins.getNextFixedTime(this.getStoreCfgById(section)!.freshtime!);
      this.startTimer(section);
      this.renewGoods(section);
    });
  }

  private renewGoods(section: number, announce = true): void {
    const cost = this.getStoreCfgById(section)?.freshcost;
    if (cost) this.record.limitStoreRefreshPrice[section] = cost;
    if (section === Free) this.packs.renew();
    else if (isChanging(section)) this.assortment.renew(section, announce);
  }
}

/**
 * Returns the number of the tab that leads to a section or, if `isSmall` is set, of the section itself. Returns undefined for a hidden
 * section.
 */
function placeOf(shop: Shop, type: number, isSmall: boolean): number | undefined {
  const shown = shop.sections;
  const forVideos = !Global.openPurchase() && (type === Diamond || type === Gold);
  const index = shown.findIndex(({ id }) => (forVideos ? shop.kindOf(id) === Free : id === type));
  return isSmall ? index + 1 || undefined : shown[index]?.position;
}
