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
  saveServerData?(): void;
  /** The same a moment after a reward or a purchase. */
  saveRewardData?(): void;
}

export interface SdkFeature {
  /** Plays a rewarded video, or takes what stands in for one. */
  showVideo(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  popAdTicketsUseUI(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  playInterstitialAd?(source: number): void;
  /** Banner ads go by the panel that shows them. */
  showBanner?(panel: PanelId): void;
  hideBanner?(panel: PanelId): void;
  /** Top, bottom, left and right inset, width and height of the screen; nothing outside the native shells. */
  getSafeArea(): Promise<readonly string[] | undefined>;
  getDeviceOrientation(): string;
  /** Asks the player to rate the game. */
  openReview?(): void;
  openService?(): void;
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
  openWebView(url: string, left: number, top: number, width: number, height: number, shown: boolean): void;
}

/** Analytics. */
export interface OperationFeature {
  /** How often the extra reward was taken today. */
  readonly record: { m_extraIndex?: number };
  setFreeStep?(mark: string): void;

  setGemGetEvent(kind: unknown, amount: number): void;
  setDiamondEvent?(kind: unknown, amount: number): void;
  setCoinGetEvent?(kind: unknown, amount: number): void;
  setGoldCostEvent?(kind: unknown, amount: number): void;
  setEnergyGet?(kind: unknown, amount: number): void;
  setEnergyCostEvent?(amount: number): void;
  setEneryChangeEvent?(): void;
  setGetStarEvent?(amount: number, kind: unknown): void;
  setStarCostEvent?(amount: number): void;
  setStarChangeEvent?(): void;
  setAdCardEvent?(): void;

  setLevelEvent?(): void;
  setUserActionValueEvent?(): void;
  /** Task 0: the chapter was opened, 99: its reward was taken. */
  setMainStoryEvent?(chapter: number, task: number): void;
  /** State 0: it was opened, 1: it is done. */
  setMainOrderEvent?(order: number, state: 0 | 1): void;
  setSubOrderEvent?(order: number, state: 0 | 1): void;
}

/** Analytics of our own. */
export interface BusinessFeature {
  opLogin(time: number): void;
  opRegister(time: number): void;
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
