/** What others ask of the player and the player's goods. A member with `?` may come later than its manager. */

/** A function of no interest in its caller; `undefined` where there is nothing to run. */
type Action = (() => void) | undefined;

/** Currency counts and granted items go by the item's id. */
type ItemId = number;

/** Times are those of the server in milliseconds. */
interface UserRecord {
  user_openID?: string;
  user_register_time?: number;
  new_user: 0 | 1;
  /** Milliseconds played today. */
  user_onlineTime: number;
  /** The last moment played. */
  user_lastOnlineTime?: number;
  /** When the next day, day at five, week and month begin. */
  user_tomorrowZero?: number;
  user_tomorrowFive: number;
  user_tomorrowWeekZero: number;
  user_tomorrowMonthZero?: number;
  /** Free uses left. */
  extraVideoRewardFreeTimes?: number;
  /** Starts today. */
  daily_login_times?: number;
  /** Ads: banners of a lifetime, shares of today, and what ads have earned. */
  user_banner_times?: number;
  user_share_time?: number;
  user_ltv_value?: number;
  /** The end of the tutorials was reported. */
  user_guide_complete?: boolean | number;
}

export interface UserFeature {
  readonly record: UserRecord;
  getUserName(): string;
  getUserHead(): string;
  acrossTheDay(): void;
  /** A video was watched: the player counts as more active. */
  addUserVideoValue(amount: number): void;
  readonly actionValue?: number;
  /** The band of what was paid. */
  readonly statusArea?: number;
  /** Whole days since the registration, and minutes played today. */
  readonly createDays?: number;
  readonly dailyOnlineMin?: number;
  /** Interstitial ads of today. */
  readonly insert_num?: number;
  addInsertNum?(amount?: number): void;
}

/** The frames round the player's picture. */
export interface HeadFramesFeature {
  readonly allHeadFrameCfg: Readonly<Record<string, { readonly type?: number }>>;
  readonly CurFrameID: number;
  getFrameUrlById(id?: number): Promise<string>;
  checkCurHeadFrameHave(id: number): boolean;
  saveFrameChange(id: number): void;
  removeHeadFrameId(id: number): void;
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
  removeItem(id: ItemId, count: number, sendEvent?: boolean): void;
  getNameByStr(name: string, showCoinName?: boolean): string;
}

/** The currencies. */
export interface CommonFeature {
  getCoinItemNumById(id: ItemId): number;
  getBeforeTranNum(id: ItemId): number;
  readonly coinTranFristNumById: Record<number, number>;
  readonly powerLimit: number;
  readonly extraGemGetNum: number;
  setCoinTitleSize(button: unknown, amount: number): void;
  startAddCoinNumTran(button: unknown, id: ItemId, value: number, aim: number, done: Action, endClose?: boolean, playSound?: boolean): void;
  checkShopFun(open: boolean): void;
  /** Energy comes back also while the game is away. */
  calculateOfflinePower?(): void;
}

/** Lasting advantages. */
export interface PrivilegesFeature {
  /** By how much all privileges of a kind raise what they are about. */
  getPrivilegeUpNum(functype: number): number;
}

export interface LevelsFeature {
  readonly level: number;
  /** A level-up waits to be shown. */
  readonly isLvUp: boolean;
  readonly nowLvBean: { readonly exp: number } | undefined;
  readonly lvTranFristExp: number;
  /** How much of a currency has come with a level-up that waits to be seen. */
  getUnseenNum(id: ItemId): number;
  startLvUpTran(bar: unknown, value: number, done: Action, endClose?: boolean): void;
}
