import type { UIObject } from '../toolkit';

/** What the board's screen asks of other parts of the game, as far as those are there. */
declare module '../core/features' {
  interface Features {
    dailyWishes?: {
      checkDailyFuncOpen(): boolean;
      /** Items that the daily tasks still want. */
      getAvailableItems(): readonly number[];
    };
    /** The events with a board of their own. */
    eventScreens?: {
      /** 1 the party, 2 the challenge, also while it is being prepared; -1 none. */
      getIntoSubType(): number;
      checkPrepare(): boolean;
      getDone(): boolean;
      isEventTimeout(event: number): boolean;
      /** Its time is over, and the last order can be served from the board. */
      checkOrderOnTimeout(): boolean;
      setLoss(): void;
      resetSubBoard(event: number): void;
      flashOrder: boolean;
      readonly isShowGuide: boolean;
    };
    /** Milliseconds until the flash sale ends. */
    flashSaleClock?: { getCd(): number | undefined };
    shops?: { jumpShopPanel(section: number, small: boolean): void };
  }

  interface ServerFeature {
    /** A server has told the time at least once. */
    readonly haveServerTime?: boolean;
    updateTime?(): Promise<unknown>;
  }

  interface GuideFeature {
    readonly weakGuideForceLv?: number;
    checkClickPropTimesBeyond?(): boolean;
    /** The count of taps begins anew. */
    initCloseForceWeakGuide?(): void;
    readonly curWeakGuideSettingId?: readonly number[];
    checkPopWindowShowing?(): boolean;
    checkFristExtraRewardGuide?(): void;
    checkWeakGuide_13?(): void;
    checkWeakGuideOpen?(): boolean;
    completeWeakGuide_13?(): void;
    completeWeakGuide_16?(): void;
    completeWeakGuide_21?(): void;
  }
}

/** The shop's button, once the main screen has given it its class. */
export type ShopButton = UIObject & { updateLang?(): void; checkRed?(): void };
