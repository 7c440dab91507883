import { DataProxy, data_bind } from '../../core/records';
import type { Stock } from '../shop/store_record';

type ByShop<Value> = Record<string, Value>;

/** The shops of the events. The party's has fields of its own, the others share theirs by the shop's id. */
@data_bind('local_newStore')
export class NewStoreRecord extends DataProxy {
  declare store2_MarketGoodsNum?: Stock | null;
  declare store2_SpecialGoodsNum?: Stock | null;
  declare store2_PayGoodsNum?: Stock | null;
  /** The market's first goods have been laid out. */
  declare store2_MarketFirst?: boolean;
  newStore_MarketGoodsNum: ByShop<Stock | null> = {};
  newStore_SpecalGoodsNum: ByShop<Stock | null> = {};
  newStore_MarketFrist: ByShop<0 | 1> = {};
  /** By the shop's id and the section: what new goods cost, and when they come by themselves. */
  newStoreUpdatePrice: ByShop<Record<string, number>> = {};
  newStoreTimer: ByShop<Record<string, number>> = {};
}

/** Sections whose goods run out. */
export type Stocked = 'market' | 'special' | 'pay';

const partyShop = 2;
const ofParty = { market: 'store2_MarketGoodsNum', special: 'store2_SpecialGoodsNum', pay: 'store2_PayGoodsNum' } as const;
const ofOthers = { market: 'newStore_MarketGoodsNum', special: 'newStore_SpecalGoodsNum' } as const;

/** What the record holds of one shop. */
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

  /** Nothing while the goods of a market have not been laid out. */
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
