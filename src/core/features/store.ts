/** What others ask of the shops and of payments. A member with `?` may come later than its manager. */

type Action = () => void;

export interface StoreFeature {
  jumpShopPanel(section: number, small?: boolean, closed?: Action): void;
  /** 0 it can be claimed, 1 it cools down, 2 no claims are left. */
  getFreePackTypeById(id: number): number;
  getFreePackCDById(id: number): number | undefined;
  getStoreLimitTime(section: number): number | undefined;
  /** The clock is being read again after a claim. */
  readonly isGetingTime: boolean;
  monthlyCardAcrossTheDay?(): void;
  /** The monthly card pays today. */
  checkMonthlyCardDailyGet?(): boolean;
  /** What the notice board has to tell. */
  getNoticeType?(): readonly unknown[];
  openNoticeUI?(closed: Action): void;
}

/** The catalogue of everything that is sold for money. */
export interface StoreConfigFeature {
  /** `price` is in US cents; `row` is what the goods id resolves to. */
  addGoods(goodsId: number, price: number, row: object): void;
}

export interface PurchasesFeature {
  readonly record: { readonly watch_video_times?: number };
  /** Pays for real; the price is in US cents. */
  checkAndBuy(goodsId: number, price: number): Promise<boolean>;
  getUserPurchaseTotal(): number | undefined;
  acrossTheDay(): void;
}

export interface NativePayFeature {
  /** Paid orders that were never delivered. */
  checkOrder(): Promise<readonly unknown[] | null | undefined>;
}
