import { EnumItemId } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import type { ClothMallRow, ClothTimeRow, CustomizedRow } from '../../core/tables/cloth_mall_rows';
import { type Rows, rowsOf } from '../../core/tables/rows';
import { ItemManager } from '../../items';
import { HandbookManager } from '../handbook_manager';
import { ClothMallConfig } from './cloth_mall_config';
import './cloth_mall_record';
import type { ClothMallRecord } from './cloth_mall_record';
import { type SaleWindow, windowAt } from './sale_window';

type Reward = [id: number, count: number];

/** Parts of the body for which pieces are sold. The last one is for pieces that belong to none. */
export const bodyParts = [1, 2, 3, 4, 5, 6] as const;
const noPart = 6;
/** Id that stands for the next suit in the list of suits. */
export const comingSoon = 9999;
/** Number of suits on sale below which the next suit is announced. */
const fewSuits = 2;

/** Lists the goods of the mall in the order of their display, and what comes with each purchase. */
export class ClothMallGoods {
  readonly record = DataManager.inst.getDataRecorde<ClothMallRecord>('local_clothMall');
  /** Ids of the pieces, by the part of the body. */
  readonly allClothmallID: Readonly<Record<number, number[]>> = Object.fromEntries(bodyParts.map((part) => [part, []]));

  constructor() {
    for (const { id } of rowsOf(this.allClothmallCfg)) this.allClothmallID[partOf(id)]?.push(Number(id));
  }

  get allCustomizedCfg(): Rows<CustomizedRow> {
    return ClothMallConfig.ins.customizedCfg;
  }

  get allClothmallCfg(): Rows<ClothMallRow> {
    return ClothMallConfig.ins.clothmallCfg;
  }

  get allTimeCfg(): Rows<ClothTimeRow> {
    return ClothMallConfig.ins.timeCfg;
  }

  // Suits

  /** Returns the suits on sale, those that the player owns last. */
  getAliveCustomizeID(): number[] {
    const onSale = rowsOf(this.allCustomizedCfg).filter(({ id }) => !this.checkCustomizedOutdated(id));
    const open = onSale.filter(({ id }) => this.checkCustomizeCanBuy(id)).sort((a, b) => (b.order ?? 0) - (a.order ?? 0));
    const bought = onSale.filter(({ id }) => !this.checkCustomizeCanBuy(id));
    const ids = (rows: readonly CustomizedRow[]): number[] => rows.map(({ id }) => id);
    return [...ids(open), ...(open.length < fewSuits ? [comingSoon] : []), ...ids(bought)];
  }

  checkCustomizeCanBuy(suit: number): boolean {
    return !this.record.hasBuyCustomizedID.includes(suit);
  }

  /** Checks whether a suit is sold only at certain times, and not now. */
  checkCustomizedOutdated(suit: number): boolean {
    const window = this.windowOf(suit);
    const now = serverTime();
    return window !== undefined && (now < window.start || now >= window.end);
  }

  /** Returns the time at which the sale of a suit ends, or 0 if the suit is always sold. */
  getEndTimeByCustomizeId(suit: number): number {
    return this.windowOf(suit)?.end ?? 0;
  }

  getCustomizeModelClothIDs(suit: number): number[] {
    return this.allCustomizedCfg[suit]?.suit.map(Number) ?? [];
  }

  getCustomizeSuitNameStr(suit: number): string {
    const inBook = HandbookManager.ins.getSuitIdByClothId(this.allCustomizedCfg[suit]?.cloth);
    return inBook ? LangManager.ins.getConfigById(HandbookManager.ins.getSuitById(inBook)!.name) : '';
  }

  getCustomizeIDByGoodsID(goodsId: number): number | undefined {
    return rowsOf(this.allCustomizedCfg).find(({ purchaseID }) => purchaseID === goodsId)?.id;
  }

  /** Returns the pieces of a suit, and the background and the stars that come with them. */
  getCustomizeRewardArr(suit: number): Reward[] {
    const { bg, star } = this.allCustomizedCfg[suit] ?? {};
    const pieces = this.getCustomizeModelClothIDs(suit).map((id): Reward => [id, 1]);
    return [...pieces, ...(bg ? [[Number(bg), 1] satisfies Reward] : []), ...starsOf(star)];
  }

  /** Checks whether a suit is on sale that the player hasn't bought. */
  checkCustomizeBuyRed(): boolean {
    return rowsOf(this.allCustomizedCfg).some(({ id }) => !this.checkCustomizedOutdated(id) && this.checkCustomizeCanBuy(id));
  }

  // Pieces

  /** Returns the pieces for a part of the body: missing ones first, then by `order`, then free ones, those for gold and those for gems. */
  getClothMallIDsByMutex(part: number): readonly number[] {
    const rank = (id: number): number[] => {
      const { order = 0, type } = this.allClothmallCfg[id]!;
      return [ItemManager.inst.hasItemByID(id) ? 1 : 0, -order, -type];
    };
    const ranks = new Map(this.allClothmallID[part]?.map((id) => [id, rank(id)]));
    return this.allClothmallID[part]?.sort((a, b) => compare(ranks.get(a)!, ranks.get(b)!)) ?? [];
  }

  getClothMallRewardArr(cloth: number): Reward[] {
    const row = this.allClothmallCfg[cloth];
    return row ? [[cloth, 1], ...starsOf(row.star)] : [];
  }

  /** Returns the number of stars that came with everything that the player owns from the mall. */
  fixedStarNumRecord(): number {
    const has = (id: number): boolean => ItemManager.inst.hasItemByID(id);
    const suits = rowsOf(this.allCustomizedCfg).filter(({ cloth }) => has(cloth));
    const pieces = rowsOf(this.allClothmallCfg).filter(({ id }) => has(Number(id)));
    return [...suits, ...pieces].reduce((sum, { star = 0 }) => sum + star, 0);
  }

  private windowOf(suit: number): SaleWindow | undefined {
    const row = this.allTimeCfg[this.allCustomizedCfg[suit]?.speical_ID ?? 0];
    return row && windowAt(serverTime(), row);
  }
}

/** Returns the part of the body under which a piece is listed. It is the same as the tab of the dressing room. */
export function partOf(cloth: number): number {
  const item = ItemManager.inst.getItemByID(Number(cloth));
  return item?.bean_cloth ? item.getMutex() : noPart;
}

function starsOf(stars: number | undefined): Reward[] {
  return stars ? [[EnumItemId.Star, stars]] : [];
}

function compare(a: readonly number[], b: readonly number[]): number {
  const first = a.findIndex((value, index) => value !== b[index]);
  return first < 0 ? 0 : a[first]! - b[first]!;
}
