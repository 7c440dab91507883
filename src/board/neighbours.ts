/** What the board asks of other parts of the game, as far as those are there. */
import type { BoardRow } from '../core/tables/board_config';
import type { ExtraData, GridDataArgs } from './grid_data';

/** An item in the bag. */
export interface BagData extends ExtraData {
  itemID?: number;
  birthDay?: string;
  pause?: boolean;
}

declare module '../core/features' {
  interface Features {
    /** Items that the player keeps off the board. */
    bag?: {
      /** The normal slots. */
      getBagItem(): BagData[];
      getItemID(entry: BagData): number | undefined;
      getBagFull(): boolean;
      /** Answers whether it took the item; the board then empties the cell. */
      addBagItem(cell: GridDataArgs): boolean;
    };
    /** The event whose board is or was last played. */
    eventBoard?: {
      readonly eventId: number;
      getBoardCfgById(event: number, line: number): BoardRow | undefined;
      getNowLvl(event: number): number;
      /** The event level from which bubbles appear. */
      getBubbleUnlockLvl(): number;
      /** An event whose time is over ends, unless its last order can still be served. */
      checkTimeoutStep(event: number, openLoss: boolean): void;
      /** How many fillers an item takes before it goes; -1 without a limit. */
      getFillLimit(item: number): number;
      getSubType(item: number): number | undefined;
    };
    /** What the orders on show want. */
    orderGoals?: {
      /** Goals of the orders looked at, and those of orders whose goals all lie on the board. */
      readonly set_have: Set<number>;
      readonly set_complete: Set<number>;
      getAllOrderItem(): readonly number[];
      /** All goals of the item's chain, errands left out. */
      getOrderGoalsByItem(item: number): readonly number[];
      getOrderById(order: number): { readonly goal: readonly string[] } | undefined;
    };
    /** The flash sale, which opens from an item on the board. */
    discountShop?: {
      checkDuration(): boolean;
      resetData(): void;
    };
  }

  interface SdkFeature {
    playInterstitialAd?(source: number): void;
  }

  interface OperationFeature {
    setGoldCostEvent?(kind: unknown, amount: number): void;
  }

  interface GuideFeature {
    updateComposeWeakGuide?(): void;
    checkWeakGuideDoing?(hint: number): boolean;
    /** Counts taps that gave something. */
    addClickPropTimes?(times?: number): void;
    /** Ends a hint without noting it as done. */
    completeWeakGuide?(hint: number, note: boolean): void;
  }
}
