import { BUY_TYPE, EnumStoreGoods } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { randomArr } from '../../core/random';
import { serverTime } from '../../core/server_time';
import { type Rows, rowsOf } from '../../core/tables/rows';
import type { GoodRow, PaidGoodRow, StoreRow } from '../../core/tables/shop_rows';
import { SubsidiaryConfig } from '../../core/tables/subsidiary_config';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { CurrencyAddSource, type ItemData, ItemManager, payReward } from '../../items';
import type { UIObject } from '../../toolkit';
import { mainShop } from '../shop/main_shop';
import { offerNewGoods } from '../shop/new_goods';
import type { Good, Shop } from '../shop/shop';
import { StoreManager } from '../shop/store_manager';
import type { Stocked, StockRoom } from './new_store_record';

type SoldOutRow = GoodRow | PaidGoodRow;

const { Daily, Market, Special, Diamond, Gold, Free } = EnumStoreGoods;
/** Milliseconds after the first visit until the market changes its first goods. */
const firstMarket = 900_000;

/** Matching sections of the main shop, by the table of the goods. */
const kinds: Readonly<Record<string, EnumStoreGoods>> = {
  market1: Market,
  market2: Market,
  specialstore1: Special,
  specialstore2: Special,
  pay1: Daily,
  gem: Diamond,
  gold: Gold,
  free: Free,
};
const stocked: { readonly [Kind in EnumStoreGoods]?: Stocked } = { [Market]: 'market', [Special]: 'special', [Daily]: 'pay' };

/** Shop of an event, beside the event's board. Gems, gold and free packs are those of the main shop. */
export class EventShop implements Shop {
  constructor(
    readonly id: number,
    private readonly room: StockRoom,
  ) {}

  get sections(): readonly StoreRow[] {
    return SubsidiaryConfig.ins.sortNewStoreGoodsCfg[this.id] ?? [];
  }

  goodsOf(section: number): Rows<Good> {
    return this.stockedGoods(section) ?? mainShop.goodsOf(this.kindOf(section));
  }

  onOffer(section: number): readonly number[] {
    const kind = this.stockOf(section);
    return kind ? Object.keys(this.room.getStock(kind) ?? {}).map(Number) : mainShop.onOffer(this.kindOf(section));
  }

  left(section: number, row: number): number | undefined {
    const kind = this.stockOf(section);
    return kind ? this.room.getStock(kind)?.[row] : mainShop.left(this.kindOf(section), row);
  }

  kindOf(section: number): EnumStoreGoods {
    return kinds[this.rowOf(section)?.goods ?? ''] ?? Market;
  }

  isSpecial(section: number): boolean {
    return this.kindOf(section) === Special;
  }

  endOf(section: number): number | undefined {
    return this.room.ends[section];
  }

  refreshPrice(section: number): number | undefined {
    return this.room.prices[section];
  }

  goodsEvent(section: number, row: number): string {
    const kind = this.kindOf(section);
    return kind === Free ? mainShop.goodsEvent(kind, row) : `${EventType.NEW_STORE_GOODS_BASE}${this.id}_${section}_${row}`;
  }

  refreshedEvent(section: number): string {
    return `${EventType.PLAY_NEW_STORE_TRAN}${this.id}_${section}`;
  }

  noteSale(_section: number, item: number, type: BUY_TYPE): void {
    if (type !== BUY_TYPE.CASH) features.operation?.setSubStoreEvent(type === BUY_TYPE.VIODE ? 0 : 1, item);
  }

  visit(): void {
    for (const { id } of this.allSections) {
      if (this.kindOf(id) !== Market) continue;
      if (!this.room.getStock('market')) this.layOut(id);
      if (this.room.ends[id]) continue;
      this.room.ends[id] = serverTime() + firstMarket;
      this.startTimer(id);
    }
  }

  refresh(section: number): void {
    const row = this.rowOf(section);
    if (!row?.freshcost) return;
    const price = this.room.prices[section] ?? row.freshcost;
    offerNewGoods(price, () => {
      this.layOut(section);
      this.room.prices[section] = price + (row.freshcostadd ?? 0);
      EventManager.ins.emit(this.refreshedEvent(section));
    });
  }

  /** Delivers a good, even if it was replaced during the payment. */
  deliver(section: number, row: number, item: ItemData, picture: UIObject): void {
    const kind = this.stockOf(section);
    if (kind) {
      this.takeOne(section, row);
      const source = kind === 'pay' ? CurrencyAddSource.purchase : CurrencyAddSource.shopVideo;
      payReward([[item.id, item.num]], { source, show: 'flights', board: 'event' });
      StoreManager.ins.afterBuyFly(item, 1, picture);
      if (kind === 'pay') features.server?.saveRewardData();
    } else mainShop.deliver(this.kindOf(section), row, item, picture);
    EventManager.ins.emit(EventType.CHECK_STORE_RED);
  }

  takeOne(section: number, row: number): void {
    const kind = this.stockOf(section);
    const stock = kind && this.room.getStock(kind);
    if (!stock?.[row]) return;
    stock[row] -= 1;
    EventManager.ins.emit(this.goodsEvent(section, row), this.goodsOf(section)[row]);
  }

  // Changes of the goods

  /** Replaces the goods of sections that are empty or have goods that are no longer in the tables. */
  fill(): void {
    for (const { id, freshcost } of this.allSections) {
      const kind = this.stockOf(id);
      const rows = kind ? Object.keys(this.room.getStock(kind) ?? {}) : [];
      if (kind && !(rows.length && rows.every((row) => this.goodsOf(id)[row]))) this.layOut(id);
      if (freshcost) this.room.prices[id] ??= freshcost;
    }
  }

  startTimers(): void {
    for (const { id, freshtime } of this.allSections) {
      const { ends } = this.room;
      if (!freshtime || (!ends[id] && this.kindOf(id) === Market)) continue;
      const next = TimeManager.ins.getNextFixedTime(freshtime);
      // Goods never stay longer than this. A later end was saved while the clock was wrong.
      if (!ends[id] || ends[id] > next + firstMarket) ends[id] = next;
      this.startTimer(id);
    }
  }

  /** Resets the shop after the event. The market starts again with its first goods. */
  reset(): void {
    this.room.hadFirstGoods = false;
    for (const { id } of this.allSections) {
      if (this.kindOf(id) === Special) this.layOut(id);
      if (this.kindOf(id) !== Market) continue;
      TimeManager.ins.removeTimerHandler(this.timerOf(id));
      delete this.room.ends[id];
      this.room.setStock('market', null);
    }
  }

  private get allSections(): readonly StoreRow[] {
    return rowsOf(SubsidiaryConfig.ins.allNewStoreCfg[this.id] ?? {});
  }

  private rowOf(section: number): StoreRow | undefined {
    return SubsidiaryConfig.ins.allNewStoreCfg[this.id]?.[section];
  }

  private stockOf(section: number): Stocked | undefined {
    return stocked[this.kindOf(section)];
  }

  private stockedGoods(section: number): Rows<SoldOutRow> | undefined {
    const { market1Cfg, market2Cfg, specialstore1Cfg, specialstore2Cfg, pay1Cfg } = SubsidiaryConfig.ins;
    const tables: Readonly<Record<string, Rows<SoldOutRow>>> = {
      market1: market1Cfg,
      market2: market2Cfg,
      specialstore1: specialstore1Cfg,
      specialstore2: specialstore2Cfg,
      pay1: pay1Cfg,
    };
    return tables[this.rowOf(section)?.goods ?? ''];
  }

  private timerOf(section: number): string {
    return `${TimeEventType.NEW_STORE_UPDATE}${this.id}_${section}`;
  }

  private startTimer(section: number): void {
    TimeManager.ins.addTimerHandler(this.timerOf(section), this.room.ends[section], () => {
      const { freshtime, freshcost } = this.rowOf(section)!;
      if (freshcost) this.room.prices[section] = freshcost;
      this.room.ends[section] = TimeManager.ins.getNextFixedTime(freshtime!);
      this.startTimer(section);
      this.layOut(section);
      EventManager.ins.emit(EventType.UPDATE_LIMIT_STORE);
    });
  }

  private layOut(section: number): void {
    const kind = this.stockOf(section);
    if (kind) this.room.setStock(kind, Object.fromEntries(this.choose(section).map(({ id, limitnum }) => [id, limitnum])));
  }

  private choose(section: number): readonly SoldOutRow[] {
    const goods = rowsOf<SoldOutRow>(this.stockedGoods(section) ?? {});
    if (this.kindOf(section) === Market && !this.room.hadFirstGoods) {
      this.room.hadFirstGoods = true;
      return goods.filter((good) => 'first' in good && good.first);
    }
    const { israndom, randomnum = 0 } = this.rowOf(section)!;
    if (!israndom) return goods.slice(0, randomnum);
    const known = goods.filter(({ prop }) => ItemManager.inst.getItemByID(prop));
    return randomArr(known, randomnum);
  }
}
