import type { BUY_TYPE, EnumStoreGoods } from '../../core/enums';
import type { Rows } from '../../core/tables/rows';
import type { StoreRow } from '../../core/tables/shop_rows';
import type { ItemData } from '../../items';
import type { UIObject } from '../../toolkit';

/** A row of any goods table, as far as the shelves look at it. `pricenum` is in gems, gold or US cents. */
export interface Good {
  readonly id: number;
  readonly pricetype: BUY_TYPE;
  readonly pricenum: number;
  /** The item: a single one, or `number` of the other. */
  readonly prop?: number;
  readonly rewardid?: number;
  readonly number?: number;
  /** For real money. */
  readonly purchaseID?: number;
}

/** What the shop's screen asks of the shop that it shows. Goods go by their section and their row. */
export interface Shop {
  /** From the top. */
  readonly sections: readonly StoreRow[];
  goodsOf(section: number): Rows<Good>;
  /** Rows that lie there now, also those that are sold out. */
  onOffer(section: number): readonly number[];
  left(section: number, row: number): number | undefined;
  /** The section of the main shop that is like this one. */
  kindOf(section: number): EnumStoreGoods;
  /** Special goods cost gems once few are left. */
  isSpecial(section: number): boolean;
  /** The player comes. From the first time on the market's goods don't stay for ever. */
  visit(): void;
  /** When new goods come. */
  endOf(section: number): number | undefined;
  refreshPrice(section: number): number | undefined;
  refresh(section: number): void;
  /** What was paid reaches the player; its picture flies. */
  deliver(section: number, row: number, item: ItemData, picture: UIObject): void;
  noteSale(section: number, item: number, paidWith: BUY_TYPE): void;
  /** Tells that a row has changed. */
  goodsEvent(section: number, row: number): string;
  /** Tells that the player has paid for new goods. */
  refreshedEvent(section: number): string;
}
