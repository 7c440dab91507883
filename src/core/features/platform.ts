/** What others ask of the server, the host, the analytics and the logs. A member with `?` may come later than its manager. */
import type { PanelId } from '../ids';

type Action = (() => void) | undefined;

export interface ServerFeature {
  /** The game's clock in milliseconds; `undefined` until the server has told the time. */
  readonly curServerTime: number | undefined;
  /** A server has told the time at least once. */
  readonly haveServerTime?: boolean;
  updateTime?(): Promise<boolean>;
  correctTime?(): Promise<boolean>;
  /** Sends the save. */
  saveServerData?(): unknown;
  /** The same a moment after a reward or a purchase. */
  saveRewardData?(): void;
  /** Notes what was paid, in US cents. */
  LogPurchase?(revenue: number): Promise<void>;
  /** The player's account. */
  readonly openID?: string | undefined;
  /** 1 and -2: it is tied to that account now; -3: the account has another save. */
  bindUser?(userID: string | undefined, identity: string, kind: number): Promise<number | null>;
  unBindUser?(userID: string | undefined, kind: number): Promise<number | null>;
  /** Deletes the player's save, here and there. */
  clearData?(): void;
  /** The player gets messages of this kind. */
  readonly sub?: Readonly<Record<number, unknown>>;
  addToSub?(type: number): Promise<void>;
  adjustAdEvent?(
    idfa: string,
    gps_adid: string,
    adid: string,
    revenue: number | string,
    currency: string,
    ad_revenue_network: string,
    ad_revenue_unit: string,
    ad_revenue_placement: string,
  ): Promise<void>;
}

export interface SdkFeature {
  /** Plays a rewarded video, or takes what stands in for one. */
  showVideo(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  popAdTicketsUseUI(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  playInterstitialAd?(source: number): void;
  /** The player has come through the first lessons. */
  guideCompleteAF?(): void;
  /** Banner ads go by the panel that shows them. */
  showBanner?(panel: PanelId): void;
  hideBanner?(panel: PanelId): void;
  /** Top, bottom, left and right inset, width and height of the screen; nothing outside the native shells. */
  getSafeArea(): Promise<readonly string[] | undefined>;
  getDeviceOrientation(): string;
  /** Asks the player to rate the game. */
  openReview?(): void;
  openService?(): void;
  setClipboardData?(text: string): void;
}

export interface ShellFeature {
  /** The device's language, such as "zh-Hans-CN" or "cn_tw", or an empty text. */
  getLanguage(): string;
  /** Fills `systemInfo` of `Global`. */
  getSystem(): Promise<unknown>;
  /** The store's price texts by goods id, once `getPriceSuc` is on. */
  readonly goodsPrice: Readonly<Record<string, string>>;
  readonly getPriceSuc: boolean;
  /** Of Android and iOS: fill `goodsPrice`. */
  getSkuDetailsMap?(): Promise<unknown>;
  GetGoodsList?(): Promise<unknown>;
  /** Of Android. `GPLogin` asks the player, and answers an account's id or nothing. */
  getDeviceID?(): string;
  GPLogin?(): Promise<unknown>;
  /** The page on privacy, which the store asks for. */
  openPrivacy?(): void;
  /**
   * Pays in the device's store, the price in US cents. Answers the order, or false. The store keeps the purchase as undelivered until
   * `consume` is called for that order: call it when the goods are granted and saved.
   */
  BuyGoods?(goodsId: string, price: number): Promise<string | false>;
  consume?(order: string): Promise<boolean>;
  /** The same by the store's own token, for purchases of earlier starts. */
  costGoods?(token: string): Promise<boolean>;
  openWebView(url: string, left: number, top: number, width: number, height: number, shown: boolean): void;
}

/** Analytics. Nobody waits for them, and nothing depends on them. Kinds are codes of `analytics_enums.ts`, some with an id behind. */
export interface OperationFeature {
  /** Numbers videos: extra rewards of today, and those towards the pack for new players. */
  readonly record: { m_extraIndex?: number; m_newGiftIndex?: number };
  setFreeStep?(mark: string, flag?: boolean): void;
  setGuideEvent?(step: number | string): void;
  /** States of `EnumOpState`. Without a sequence id the video isn't counted. */
  setVideoEvent?(videoType: unknown, sequenceId: unknown, state: number): void;
  /** An interstitial ad was closed. */
  setAdInsertEvent?(source: number): void;
  /** The player has rated the game. */
  setGooglePlayScoreEvent?(): void;
  /** State 0 it begins, 1 it is paid, 2 it failed. The price is in US cents. */
  setPurchaseEvent?(goodsId: number | string, state: 0 | 1 | 2, price: number, order?: string): void;

  // What the player has
  setGemGetEvent(kind: unknown, amount: number): void;
  setDiamondEvent?(kind: unknown, amount: number): void;
  setCoinGetEvent?(kind: unknown, amount: number): void;
  setGoldCostEvent?(kind: unknown, amount: number): void;
  setEnergyGet?(kind: unknown, amount: number): void;
  setEneryChangeEvent?(): void;
  setGetStarEvent?(amount: number, kind: unknown): void;
  setStarChangeEvent?(): void;

  // How far the player is
  setLevelEvent?(): void;
  setUserActionValueEvent?(): void;
  /** Task 0: the chapter was opened, 99: its reward was taken. */
  setMainStoryEvent?(chapter: number, task: number): void;
  /** 2: a task was entered from the map. */
  setTaskEnterEvent?(from: number): void;
  /** State 0: it was opened, 1: it is done. */
  setMainOrderEvent?(order: number, state: 0 | 1): void;
  setSubOrderEvent?(order: number, state: 0 | 1): void;
  /** Task "00": the errand has opened, "11": it was taken on. */
  setSideTaskEvent?(errand: number, task: number | string): void;
  /** All tasks of the day are done. */
  setDailyTaskEvent?(): void;
  setFestivalEvent?(): void;
  setSubLevelEvent?(): void;
  /** Kind 0: the royal challenge has opened, 1: it is won. */
  setLimitSubsidiaryEvent?(kind: 0 | 1): void;
  setBpassLvUpEvent?(): void;

  // Shops and offers. Buy kind 0 is a video, 1 gems or gold.
  setMainStoreEvent?(buyKind: 0 | 1, id: number): void;
  setSubStoreEvent?(buyKind: 0 | 1, id: number): void;
  /** A piece was bought in the mall for clothes. */
  setClothMallBuyEvent?(cloth: number): void;
  /** State 0: it is on offer, 1: it was bought. */
  setLimitDiscountGoodsEvent?(item: number, state: 0 | 1, price: number): void;
  setBpassBuyEvent?(): void;
  /** So many cards were drawn at once, and paid. */
  setDrawCardEvent?(cards: number): void;
}

/** Analytics of our own. */
export interface BusinessFeature {
  opLogin(time: number): void;
  opRegister(time: number): void;
  /** What a shown video has earned, and what a store says of a purchase. */
  opAdEvent?(revenue: unknown, network: unknown, slot: unknown, form: unknown, currency: unknown, time: number): void;
  opPurchaseOver?(revenue: unknown, goodsId: unknown, order: unknown, currency: unknown): void;
}

export interface CurrencyChange {
  /** An id of `COMMON_ITEM`. */
  currency: number;
  /** 1 a gain, -1 a payment. */
  type: 1 | -1;
  source: number;
  num: number;
  itemID?: number | undefined;
}

/** The log of what the player gains and pays. */
export interface UserEventsFeature {
  addEvent?(change: CurrencyChange): void;
  sendUseEvent(currency: number, amount: number, source: number): void;
}

/** How long new players stay. */
export interface StayFeature {
  startTimer(): void;
}

/** The testers' tools. */
export interface GmFeature {
  initGM(): void;
}
