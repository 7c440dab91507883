/** What others ask of the shops and of payments. A member with `?` may come later than its manager. */

type Action = () => void;

export interface StoreFeature {
  jumpShopPanel(section: number, small?: boolean, closed?: Action): void;
  /** 0 it can be claimed, 1 it cools down, 2 no claims are left. */
  getFreePackTypeById(id: number): number;
  getFreePackCDById(id: number): number | undefined;
  getStoreLimitTime(section: number): number | undefined;
  /** A good of the day, or a pack, waits that costs no more than a video. */
  checkFreeDailyGoodsSoldout?(): boolean;
  checkFreeRed?(): boolean;
  /** The clock is being read again after a claim. */
  readonly isGetingTime: boolean;
  monthlyCardAcrossTheDay?(): void;
  /** The monthly card runs; it pays today. */
  checkMonthlyCardHaveBuy?(): boolean;
  checkMonthlyCardDailyGet?(): boolean;
  /** It pays today, or the offer has not been seen yet. */
  getMonthlyRed?(): boolean;
  /** Offers the monthly card, if the player may have it. One of the two runs in the end. */
  openMonthCardUI?(bought?: Action, declined?: Action): void;
  readonly monthlyCfg?: { readonly head?: number } | undefined;
  /** All that a month of the card pays, as pairs of item and count. */
  getMonthCardAllGet?(): readonly (readonly [number, number])[];
  /** The monthly card is on sale here. */
  checkMonthCardOpen?(): boolean;
  /** What the notice board has to tell. */
  getNoticeType?(): readonly unknown[];
  openNoticeUI?(closed: Action, showTips?: boolean): void;
  getRewardBuyGoodsID?(goodsId: number): void;
  /** Gives the player a monthly card that was paid for. */
  monthReward?(closed?: Action): void;
  /** A good of the party's shop was delivered without the shop, which has one less of it now. */
  notePaidGoodBought?(row: number): void;
}

/** The catalogue of everything that is sold for money. */
export interface StoreConfigFeature {
  /** `price` is in US cents; `row` is what the goods id resolves to. */
  addGoods(goodsId: number, price: number, row: object): void;
}

export interface PurchasesFeature {
  readonly record: {
    readonly watch_video_times?: number;
    /** Today a video was watched; so much was played today that ads may show. */
    day_video?: boolean;
    day_first_protect?: boolean;
  };
  /** Pays for real; the price is in US cents. Answers the order's serial, or whether it was paid. */
  checkAndBuy(goodsId: number, price: number): Promise<string | boolean>;
  getUserPurchaseTotal(): number | undefined;
  acrossTheDay(): void;
  /** 1 neither paid nor watched today, 2 watched, 3 paid, 4 both. */
  getUserType?(): 1 | 2 | 3 | 4;
  /** 1 once the player has paid anything. */
  readonly getUserPurchaseType?: 0 | 1;
  /** Videos of a lifetime that were watched to their end. */
  addWatchVideoTimes?(amount?: number): void;
  getWatchVideoTimes?(): number;
  addDayPayTime?(): void;
  /** All goods ids, each with a comma behind, and their prices in US cents. */
  readonly goodsID?: string;
  readonly goodsPrice?: Readonly<Record<string, number>>;
}

export interface NativePayFeature {
  /** Opens an order on the server, the amount in dollars such as "4.99". Answers its serial, or null. */
  createOrder?(amount: string, goodsId: string): Promise<string | null>;
  /** Paid orders that were never delivered. */
  checkOrder(): Promise<readonly unknown[] | null | undefined>;
}
