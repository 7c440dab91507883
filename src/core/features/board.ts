/** What others ask of the board, the bag and the orders. A member with `?` may come later than its manager. */
import type { CellRef } from '../temp_data';

export interface ComposeFeature {
  /** 1 while the main board is played, 2 on the board of the sub-board event. */
  getBoardType(): number;
  /** The event's board is open. */
  inSubBoard?(): boolean;
  openComposePanel?(board: number): void;
  acrossTheDay?(): void;
  checkCloudLocked?(notify?: boolean): unknown;
  checkMotherPropCreateThisID?(producer: number, item: number): boolean;
  /** Where the limited discount shop's item lies on the stage. */
  getLimitGloblePosition(): { x: number; y: number } | undefined;
  /** Notes that a board item was gained. */
  sendUserItemEvent2?(item: number): void;
}

interface BagItem {
  itemID?: number;
}

/** Items that the player keeps off the board. */
export interface BagFeature {
  /** The normal slots. */
  getBagItem(): BagItem[];
  getItemID(entry: BagItem): number | undefined;
  getBagFull(): boolean;
  getBagSpace(): number;
  /** Answers whether it took the item; the board then empties the cell. */
  addBagItem(cell: CellRef): boolean;
  weeklyAcrossTheDay(): void;
  openWeekly?(): void;
  /** What the weekly card pays at once, as pairs of item and count. */
  getWeeklyAllReward?(): readonly (readonly [number, number])[];
  /** The trial card runs. */
  inTrial?(): boolean;
  /** The weekly card pays today. */
  getWeeklyCardDailyReward(): boolean;
  checkTrialCardOpen?(): boolean;
  /** Gives the player a card that was paid for: 1 the weekly one, 2 the trial. */
  weeklyReward?(type: number, closed?: () => void): void;
  getTrialed?(): boolean;
}

/** The customers' orders, and the granted items that wait for a free cell. */
export interface OrdersFeature {
  addExtraOrder(item: number, refresh?: boolean, target?: boolean | number, log?: boolean): void;
  readonly extraOrder: number[];
  readonly extraOrderSpace: 0 | 1;
  reduceExtraOrder(): number | undefined;
  /** The customers are changing places. */
  getListMoving?(): boolean;
  /** Counts the stars of a lifetime. */
  addOderStarNum?(stars: number): void;
  /** The orders on show. */
  checkAllItemInBoard?(sort?: boolean): readonly { readonly orderId: number }[];
  checkNewOrder?(orderId: number): void;
  getOrderById?(order: number): { readonly goal: readonly string[] } | undefined;
  /** Goals of the orders looked at, and those of orders whose goals all lie on the board. */
  readonly set_have?: Set<number>;
  readonly set_complete?: Set<number>;
  getAllOrderItem?(): readonly number[];
  /** All goals of the item's chain, errands left out. */
  getOrderGoalsByItem?(item: number): readonly number[];
}
