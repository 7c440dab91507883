import { BpassManager } from '../../src/battle_pass';
import { BagManager } from '../../src/board_view/bag/bag_manager';
import { ClothMallManager } from '../../src/collection/mall/cloth_mall_manager';
import { EnumItemId, isCurrency } from '../../src/core/enums';
import '../../src/events';
import { GrowManager } from '../../src/gifts/grow';
import { GiftManager, NewGiftManager } from '../../src/gifts/packs';
import { PiggyBankManager } from '../../src/gifts/piggy_bank';
import { CommonManager, ItemManager } from '../../src/items';
import { ExtraOrders } from '../../src/orders/extra_orders';
import { StoreManager } from '../../src/store/shop';
import { shopOf } from '../../src/store/shop/main_shop';
import { buyGood } from '../../src/store/shop/purchases';
import { StoreConfig } from '../../src/store/store_config';
import type { UIObject } from '../../src/toolkit';

type Counts = readonly (readonly [item: number, count: number])[];

/** A product that is sold for money. */
export interface Product {
  goodsId: number;
  /** Items that each payment brings. */
  content: Counts;
  /** Buys the product as its screen does. Returns nothing if it is sold out. */
  buy(): Promise<unknown> | undefined;
  /** For products that can only be owned once: whether the player has it. The store refunds a second payment. */
  isHad?(): boolean;
}

/** Columns of the tables that list products. */
interface Row {
  readonly id: number;
  readonly purchaseID?: number | string;
  readonly goodsID?: number;
  readonly content?: readonly string[];
  readonly immediately?: unknown;
  readonly suit?: readonly string[];
  readonly [column: string]: unknown;
}

/** Reads a product from its row. Returns nothing if it is not for sale now. */
type Family = (row: Row, goodsId: number) => Omit<Product, 'goodsId'> | undefined;

const picture = { localToGlobal: () => ({ x: 0, y: 0 }) } as unknown as UIObject;
const counts = (texts: unknown): Counts => CommonManager.ins.strToArr(texts as string[]);
const [mainShop, partyShop] = [0, 2];
const [gems, gold, ofParty] = [3, 4, 5];

/** Reads products on a shelf of a shop. */
const onShelf =
  (shopId: number, section: number, read: (row: Row) => readonly [item: number, count: number]): Family =>
  (row) => {
    const shop = shopOf(shopId);
    const [item, count] = read(row);
    const isThere = (): boolean => shopId === mainShop || Boolean(shop.left(section, row.id));
    const buy = () =>
      buyGood(shop, section, shop.goodsOf(section)[row.id]!, ItemManager.inst.createItemDataByIdAndNum(item, count)!, picture);
    return { content: [[item, count]], buy: () => (isThere() ? buy() : undefined) };
  };

const shortage: Family = ({ id, content }) => ({ content: counts(content), buy: () => GiftManager.ins.buyRespackById(id) });

/** Families of products, by the goods id without its last two digits. */
const families: Readonly<Record<number, Family>> = {
  1001: onShelf(mainShop, gems, ({ rewardnum }) => [EnumItemId.Diamond, Number(rewardnum)]),
  1002: onShelf(mainShop, gold, ({ rewardnum }) => [EnumItemId.Gold, Number(rewardnum)]),
  1081: ({ id, prop, nub }) => ({ content: [[Number(prop), Number(nub)]], buy: () => GiftManager.ins.buyAdCardPack(id) }),
  1082: () => ({ content: StoreManager.ins.getMonthlyNow(), buy: () => StoreManager.ins.buyMonthlyCard() }),
  2001: ({ content1, content2 }) => ({
    content: [...counts(content1), ...counts(content2)],
    buy: () => GiftManager.ins.buyNewbipackTotalReward(),
  }),
  2002: shortage,
  2003: shortage,
  2005: shortage,
  2007: ({ id, immediately }) => ({ content: counts(immediately), buy: () => BagManager.inst.BuyVipSlot(id) }),
  3000: ({ id, content }) => ({ content: counts(content), buy: () => GiftManager.ins.buyOrderPackById(id) }),
  4000: onShelf(partyShop, ofParty, ({ prop, number }) => [Number(prop), Number(number)]),
  5000: ({ id, item, goal }) => ({
    content: [[Number(item), Number(goal)]],
    buy: () => (PiggyBankManager.inst.record.nowEvent === id ? PiggyBankManager.inst.buyPiggy() : undefined),
  }),
  7000: ({ id }) => ({
    content: [],
    buy: () => GrowManager.ins.buyCurGrow(),
    isHad: () => GrowManager.ins.record.hasBuyGrowID.includes(id),
  }),
  8000: ({ content }, goodsId) => ({ content: counts(content), buy: () => NewGiftManager.ins.buyNewGiftByGoodsID(goodsId) }),
  19000: ({ id }) =>
    BpassManager.ins.record.bpassID === id
      ? { content: [], buy: () => BpassManager.ins.buyCurBpass(), isHad: () => BpassManager.ins.record.bpassBuyIdArr.includes(id) }
      : undefined,
  21000: ({ id }) => ({
    content: ClothMallManager.ins.getCustomizeRewardArr(id),
    buy: () => ClothMallManager.ins.buyCustomize(id),
    isHad: () => !ClothMallManager.ins.checkCustomizeCanBuy(id),
  }),
};

/** Returns all products of the catalogue by family. Clothes packs are left out: they are in the catalogue, but no screen sells them. */
export function allProducts(): Product[][] {
  const goods = Object.entries(StoreConfig.ins.allConfig).map(([goodsId, row]) => [Number(goodsId), row as Row] as const);
  return Object.entries(families).map(([family, read]) => {
    const ofFamily = goods.filter(([goodsId]) => Math.floor(goodsId / 100) === Number(family));
    return ofFamily.flatMap(([goodsId, row]) => {
      const product = read(row, goodsId);
      return product ? { goodsId, ...product } : [];
    });
  });
}

/** Checks if an item is either owned or not, instead of being counted: clothes, backgrounds and frames are. */
export function lasts(item: number): boolean {
  return !isCurrency(item) && ItemManager.inst.getItemByID(item)?.table !== 'prop';
}

/** Returns how many of an item the player has. */
export function amountOf(item: number): number {
  if (isCurrency(item)) return CommonManager.ins.getCoinItemNumById(item);
  if (lasts(item)) return Number(ItemManager.inst.hasItemByID(item));
  const { extraOrderArr, extraOrderArr2 } = ExtraOrders.ins.record;
  return [...extraOrderArr, ...extraOrderArr2].filter((id) => id === item).length;
}
