import type { BUY_TYPE, EnumStoreGoods } from '../../core/enums';
import type { Rows } from '../../core/tables/rows';
import type { StoreRow } from '../../core/tables/shop_rows';
import type { ItemData } from '../../items';
import type { UIObject } from '../../toolkit';

/** Fields that all tables of goods have in common. `pricenum` is in gems, gold or US cents. */
export interface Good {
  readonly id: number;
  readonly pricetype: BUY_TYPE;
  readonly pricenum: number;
  /** Id of the item: `prop` for a single one, or `rewardid` for `number` of them. */
  readonly prop?: number;
  readonly rewardid?: number;
  readonly number?: number;
  /** Goods id for payments with real money. */
  readonly purchaseID?: number;
}

/** The parts of a shop that its panel needs. Goods are identified by section and row. */
export interface Shop {
  /** Sections from top to bottom. */
  readonly sections: readonly StoreRow[];
  goodsOf(section: number): Rows<Good>;
  /** Returns the rows that are on offer, including those that are sold out. */
  onOffer(section: number): readonly number[];
  left(section: number, row: number): number | undefined;
  /** Returns the matching section of the main shop. */
  kindOf(section: number): EnumStoreGoods;
  /** Checks for the section of special goods, which cost gems instead of a video once few are left. */
  isSpecial(section: number): boolean;
  /** Runs when the player opens the shop. From the first visit on, the market's goods change with time. */
  visit(): void;
  /** Returns the time when new goods arrive. */
  endOf(section: number): number | undefined;
  refreshPrice(section: number): number | undefined;
  refresh(section: number): void;
  /** Grants a good that was paid for, and lets its picture fly. */
  deliver(section: number, row: number, item: ItemData, picture: UIObject): void;
  noteSale(section: number, item: number, paidWith: BUY_TYPE): void;
  /** Returns the event that reports a change of a row. */
  goodsEvent(section: number, row: number): string;
  /** Returns the event that reports that the player has paid for new goods. */
  refreshedEvent(section: number): string;
}
