import { features } from '../core/features';
import type { UserMiscRecord } from '../items/user_record';

/** Runs when a pop-up is done with. */
export type Next = () => void;

/** What the start and the days ask of features. A feature that is there may still lack some of it. */
interface Neighbours {
  user: { readonly record: UserMiscRecord; offLineTime: number; acrossTheDay(): void };
  compose: { acrossTheDay?(): void };
  purchases: { acrossTheDay?(): void; readonly record?: { readonly watch_video_times?: number } };
  gifts: { acrossTheDay?(): void; checkNewbipackIsAlive?(): boolean };
  newGifts: { checkHaveOrderPack?(): boolean };
  freeGifts: { arossTheDay?(): void };
  /** `SignManager`. */
  sign: { acorssTheDay?(): void; checkCanGetReward?(): boolean; readonly signLimitLv?: number };
  coinEvent: { checkCoinEvent?(): void; getEventData?(): { readonly end: number; readonly getBonus?: boolean } | undefined };
  /** `StoreManager`. */
  shop: {
    monthlyCardAcrossTheDay?(): void;
    checkMonthlyCardDailyGet?(): boolean;
    getNoticeType?(): readonly unknown[];
    openNoticeUI?(closed: Next): void;
  };
  /** `BagManager`. */
  bag: { weeklyAcrossTheDay?(): void; getWeeklyCardDailyReward?(): boolean; getBagSpace?(): number };
  piggy: { checkTimeout?(): boolean; openPiggyPanel?(closed: Next): void };
  /** `LimitDiscountManager`: until then its shop stays away. */
  limitDiscount: { m_loginTime?: number };
  operation: { readonly record: { m_extraIndex?: number }; setFreeStep?(mark: string): void };
  chapters: { checkMainScpirtFinish?(key: string): boolean; checkChpaterTaskHasFinishByStr?(key: string): boolean };
  guide: { readonly IsInGuide?: boolean; checkContinueGuide?(): number; checkGuide?(trigger: string): unknown };
  map: { readonly curMapID?: number; loadMap?(map: number | undefined, progress: (share: number) => void): Promise<boolean> };
  /** `NativePayServer`: paid orders that were never delivered. */
  nativePay: { checkOrder?(): Promise<readonly unknown[] | null | undefined> };
  gm: { initGM?(): void };
  /** `BIManager`. */
  business: { opLogin?(time: number): void; opRegister?(time: number): void };
  /** `WxScene`: how long new players stay. */
  stay: { startTimer?(): void };
}

/** The same table of features, as the start sees it. */
export const neighbours = features as unknown as Partial<Neighbours>;
