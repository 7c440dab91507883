import { DataProxy, data_bind } from '../../core/records';
import type { Stock } from '../shop/store_record';

type ByShop<Value> = Record<string, Value>;

/** Data of the event shops. The party's shop has its own fields. The others share fields, which hold their data by shop id. */
@data_bind('local_newStore')
export class NewStoreRecord extends DataProxy {
  declare store2_MarketGoodsNum?: Stock | null;
  declare store2_SpecialGoodsNum?: Stock | null;
  declare store2_PayGoodsNum?: Stock | null;
  /** Whether the market has had its first goods. */
  declare store2_MarketFirst?: boolean;
  newStore_MarketGoodsNum: ByShop<Stock | null> = {};
  newStore_SpecalGoodsNum: ByShop<Stock | null> = {};
  newStore_MarketFrist: ByShop<0 | 1> = {};
  /** By shop id and section: the price of new goods, and the time when new goods arrive without payment. */
  newStoreUpdatePrice: ByShop<Record<string, number>> = {};
  newStoreTimer: ByShop<Record<string, number>> = {};
}

/** Sections with a limited number of each good. */
export type Stocked = 'market' | 'special' | 'pay';

const partyShop = 2;
const ofParty = { market: 'store2_MarketGoodsNum', special: 'store2_SpecialGoodsNum', pay: 'store2_PayGoodsNum' } as const;
const ofOthers = { market: 'newStore_MarketGoodsNum', special: 'newStore_SpecalGoodsNum' } as const;

/** Gives access to the data of one shop. */
export class StockRoom {
  readonly prices: Record<string, number>;
  readonly ends: Record<string, number>;

  constructor(
    private readonly record: NewStoreRecord,
    private readonly shop: number,
  ) {
    record.newStoreUpdatePrice[shop] ??= {};
    record.newStoreTimer[shop] ??= {};
    this.prices = record.newStoreUpdatePrice[shop];
    this.ends = record.newStoreTimer[shop];
  }

  /** Returns undefined if the market has no goods yet. */
  getStock(kind: Stocked): Stock | undefined {
    if (this.shop === partyShop) return this.record[ofParty[kind]] ?? undefined;
    return kind === 'pay' ? undefined : (this.record[ofOthers[kind]][this.shop] ?? undefined);
  }

  setStock(kind: Stocked, stock: Stock | null): void {
    if (this.shop === partyShop) this.record[ofParty[kind]] = stock;
    else if (kind !== 'pay') this.record[ofOthers[kind]][this.shop] = stock;
  }

  get hadFirstGoods(): boolean {
    return Boolean(this.shop === partyShop ? this.record.store2_MarketFirst : this.record.newStore_MarketFrist[this.shop]);
  }

  set hadFirstGoods(had: boolean) {
    if (this.shop === partyShop) this.record.store2_MarketFirst = had;
    else this.record.newStore_MarketFrist[this.shop] = had ? 1 : 0;
  }
}
