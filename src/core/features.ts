/**
 * How the lower floors call up into the features. A feature enters its manager when its module loads:
 *
 *     features.guide = GuideManager.ins;
 *
 * An absent feature means closed, and the caller goes on: `features.guide?.checkGuide(…)`. A feature that offers more names it
 * beside its manager: `declare module '…/core/features' { interface Features { mail?: MailManager } }`.
 */
export const features: Features = {};

export interface Features {
  server?: ServerFeature;
  sdk?: SdkFeature;
  /** The native shell that the game runs in; absent on pages and mini-game hosts. */
  shell?: ShellFeature;
  operation?: OperationFeature;
  userEvents?: UserEventsFeature;
  user?: UserFeature;
  setting?: SettingFeature;
  items?: ItemsFeature;
  common?: CommonFeature;
  levels?: LevelsFeature;
  chapters?: ChaptersFeature;
  guide?: GuideFeature;
  compose?: ComposeFeature;
  map?: MapFeature;
  handbook?: HandbookFeature;
  shop?: ShopFeature;
}

/** A function of no interest in its caller; `undefined` where there is nothing to run. */
type Action = (() => void) | undefined;

/** Currency counts and granted items go by the item's id. */
type ItemId = number;
type ItemCount = readonly [id: ItemId, count: number];

export interface ServerFeature {
  /** The game's clock in milliseconds; `undefined` until the server has told the time. */
  readonly curServerTime: number | undefined;
}

export interface SdkFeature {
  /** Plays a rewarded video, or takes what stands in for one. */
  showVideo(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  popAdTicketsUseUI(owner: unknown, success: () => void, failure: Action, videoType: unknown, analyticsId?: unknown): void;
  /** Top, bottom, left and right inset, width and height of the screen; nothing outside the native shells. */
  getSafeArea(): Promise<readonly string[] | undefined>;
  getDeviceOrientation(): string;
}

export interface ShellFeature {
  /** The device's language, such as "zh-Hans-CN" or "cn_tw", or an empty text. */
  getLanguage(): string;
  /** Fills `systemInfo` of `Global`. */
  getSystem(): Promise<unknown>;
  /** The store's price texts by goods id, once `getPriceSuc` is on. */
  readonly goodsPrice: Readonly<Record<string, string>>;
  readonly getPriceSuc: boolean;
  openWebView(url: string, left: number, top: number, width: number, height: number, shown: boolean): void;
}

export interface OperationFeature {
  setGemGetEvent(kind: unknown, amount: number): void;
  /** How often the extra reward was taken today. */
  readonly record: { m_extraIndex?: number };
}

export interface UserEventsFeature {
  sendUseEvent(currency: number, amount: number, source: number): void;
}

export interface UserFeature {
  getUserName(): string;
  getUserHead(): string;
  readonly record: { extraVideoRewardFreeTimes?: number };
}

export interface SettingFeature {
  readonly record: { _music?: boolean; _sound?: boolean; _vibrate?: boolean };
}

/** An item of the catalogue, as far as the shared screens look at it. */
export interface ItemView {
  readonly id: ItemId;
  readonly num: number;
  /** The table that details the item: "prop", "cloth", "mapitem" …; none for currencies. */
  readonly table?: string;
  /** The id of the name's text. */
  readonly name: string;
  /** The picture's address, once the item's atlas is there. */
  readonly url: Promise<string>;
}

export interface ItemsFeature {
  getItemByID(id: ItemId): ItemView | undefined;
  createItemDataByIdAndNum(id: ItemId, count: number): ItemView | undefined;
  addItem(
    id: ItemId,
    count?: number,
    sendEvent?: boolean,
    heigherLimit?: boolean,
    recordBefore?: boolean,
    forceToMain?: boolean,
    source?: number,
  ): void;
  addItemArr(
    items: readonly ItemCount[],
    sendEvent?: boolean,
    heigherLimit?: boolean,
    recordBefore?: boolean,
    forceToMain?: boolean,
    source?: number,
  ): void;
  removeItem(id: ItemId, count: number, sendEvent?: boolean): void;
  getNameByStr(name: string, showCoinName?: boolean): string;
}

export interface CommonFeature {
  getCoinItemNumById(id: ItemId): number;
  getBeforeTranNum(id: ItemId): number;
  readonly coinTranFristNumById: Record<number, number>;
  readonly powerLimit: number;
  readonly extraGemGetNum: number;
  setCoinTitleSize(button: unknown, amount: number): void;
  startAddCoinNumTran(button: unknown, id: ItemId, value: number, aim: number, done: Action, endClose?: boolean, playSound?: boolean): void;
  checkShopFun(open: boolean): void;
}

export interface LevelsFeature {
  readonly level: number;
  /** A level-up waits to be shown. */
  readonly isLvUp: boolean;
  readonly nowLvBean: { readonly exp: number } | undefined;
  readonly lvTranFristExp: number;
  startLvUpTran(bar: unknown, value: number, done: Action, endClose?: boolean): void;
}

export interface ChaptersFeature {
  getChpaterTaskHasFinish(chapter: number, task: number): boolean;
  checkChapterRed(): void;
}

export interface GuideFeature {
  /** Starts the tutorial steps that wait for this trigger. */
  checkGuide(trigger: string, ...args: unknown[]): unknown;
}

export interface ComposeFeature {
  /** 1 while the main board is played, 2 on the board of the sub-board event. */
  getBoardType(): number;
  /** Where the limited discount shop's item lies on the stage. */
  getLimitGloblePosition(): { x: number; y: number } | undefined;
}

export interface MapFeature {
  /** Puts up won furniture; the first of the list is shown to the player. */
  addSpecialFurniture(ids: readonly ItemId[]): unknown;
  priviewFurniture(id: ItemId, done?: Action): Promise<boolean>;
}

export interface HandbookFeature {
  priviewCloth(id: ItemId, closed?: Action): void;
}

export interface ShopFeature {
  /** 0 it can be claimed, 1 it cools down, 2 no claims are left. */
  getFreePackTypeById(id: number): number;
  getFreePackCDById(id: number): number | undefined;
  getStoreLimitTime(section: number): number | undefined;
  /** The clock is being read again after a claim. */
  readonly isGetingTime: boolean;
}
