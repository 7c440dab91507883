/** What others ask of the events, the errands, the daily tasks and the sign-in. */
import type { BoardRow } from '../tables/board_config';
import type { OrderRow } from '../tables/order_config';
import type { Rows } from '../tables/rows';
import type { SideTaskGroupRow, SideTaskRow } from '../tables/side_task_config';

/** The events with a board of their own: 1 the birthday party, 2 the royal challenge; -1 stands for none. */
export interface SubsidiaryFeature {
  /** The one that runs. */
  readonly eventId: number;
  /** The same, but 2 also while the challenge is being prepared. */
  getIntoSubType(): number;
  /** The challenge's board is open, and waits for its start. */
  checkPrepare(): boolean;
  getName(event: number): string;
  /** The player's level that opens the first one. */
  readonly minOpenLv: number;
  /** It is over and settled. */
  getDone(): boolean;
  resetSubBoard(event: number): void;

  // Its time
  isEventTimeout(event: number): boolean;
  /** An event whose time is over ends, unless its last order can still be served. */
  checkTimeoutStep(event: number, openLoss: boolean): void;
  /** Its time is over, and the last order can be served from the board. */
  checkOrderOnTimeout(): boolean;
  setLoss(): void;

  // Its orders
  getOrderById(order: number): OrderRow | undefined;
  /** How many orders its board shows at once. */
  getOrderCount(): number | undefined;
  /** The last delivery has changed how many orders are shown. */
  flashOrder: boolean;
  /** Points of the party, and tickets of the challenge. */
  addExp(amount: number, sendEvent: boolean): void;
  addTKT(amount: number): void;
  /** The picture of a ticket. */
  readonly m_royalIcon: string;
  /** Shows a victory that waits to be seen. */
  checkWin(): void;
  /** A hand of its own points at something. */
  readonly isShowGuide: boolean;

  /** How often it has opened. */
  getOpenTimes(event: number): number;

  // Its board
  getNowLvl(event: number): number;
  /** The event level from which bubbles appear. */
  getBubbleUnlockLvl(): number;
  /** How many fillers an item takes before it goes; -1 without a limit. */
  getFillLimit(item: number): number;
  getSubType(item: number): number | undefined;
  openFromHome(): void;
  closeEventForGM(): void;
  completeRoyalOnGM(): void;
}

/** The tables of these events. */
export interface SubsidiaryConfigFeature {
  getBoardCfgById(event: number, line: number): BoardRow | undefined;
  getOrder1Cfg(): Rows<OrderRow>;
  getOrder2Cfg(): Rows<OrderRow>;
}

/** The errands of the family, which stand among the orders. */
export interface SideTasksFeature {
  updateCurOpenBeanID(): void;
  getAllSideTaskOrderId(): readonly string[];
  /** Errands that stand among the orders, and those that wait to be taken on; the oldest first. */
  getActivatingSideTaskID(): readonly number[];
  getNoActivateOpenSideTaskID(): readonly number[];
  checkHasNoActivateOpenSideTask(): boolean;
  getSideTaskTotalBeanById(errand: number): SideTaskGroupRow | undefined;
  getCurSideTaskBeanByBeanId(errand: number): SideTaskRow | undefined;
  startActivateSideTaskOrder(errand: number): void;
  /** To the errand under way that pays with one of these boxes; else it tells that there is none. */
  jumpSideTaskByClothId?(boxes: readonly number[]): void;
  getEnterType?(): number;
  getHasCompleteSideOrder?(): number | undefined;
}

export interface DailyTasksFeature {
  readonly record: { dailyFuncOpen?: boolean };
  checkDailyFuncOpen(): boolean;
  /** Items that the daily tasks still want. */
  getAvailableItems(): readonly number[];
  checkRedForMenu?(): boolean;
}

/** The festivals, which pay in gold. During one gold looks different. */
export interface CoinEventFeature {
  /** The start and each new day look whether one begins or ends. */
  checkCoinEvent(): void;
  checkLvlUp(): void;
  readonly unlockAndInTime: boolean;
  inCoinEvent(): boolean;
  getEventData(): { readonly end: number; readonly getBonus?: boolean } | undefined;
  /** The time left, as a text. */
  updateTime(): string;
  openEventPanelAndLast(): void;
  getNowLvl?(): number;
  /** The festival that is set; -1 for none. */
  getNowOpenEventId?(): number;
  openEventPanel?(closed: () => void): void;

  /** The festival's columns in the item table; '' without one. */
  getEventTag(): string;
  getEventCoinName(): string;
  getEventCoinDes(): string;

  /** With what the present level needs. */
  getNowGold(): readonly [gold: number, goal: number] | undefined;
  /** The gold before the last gain, and what the last level needed that it has passed. */
  getOldGold(): number;
  getOldMax(): number;
  getNextReward(): { readonly reward: Readonly<Record<string, string | number>> } | undefined;
  checkRed(): boolean;
}

export interface LuckyDrawFeature {
  /** The pool that runs. */
  readonly curCardPoolID?: number | undefined;
  /** It runs, and the player's level is high enough. */
  checkLuckyDrawOpenById?(pool: number): boolean;
  readonly allMainCfg?: Rows<{ readonly name: string }>;
  openLucyDrawUI?(): void;
  changeLuckyDrawOpen(): void;
  /** A new day brings a free draw. */
  arossTheDay(): void;
}

export interface SignFeature {
  /** A new day: the next reward opens. */
  acorssTheDay(): void;
  /** A reward waits to be taken. */
  checkCanGetReward(): boolean;
  /** The player's level that opens it. */
  readonly signLimitLv: number;
}
