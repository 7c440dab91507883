/** What others ask of the offers and of the battle pass. */

type Action = () => void;
type Point = { readonly x: number; readonly y: number };

/** Packs for who lacks something, for new players, and for an order that opens or is done. */
export interface GiftsFeature {
  /** The player's levels from which the exclusive offers and those of the park show. */
  readonly exclusiveLevel: number;
  readonly parkLevel: number;
  /** A pack for an order has begun and waits to be shown. */
  orderPackPop: boolean;
  acrossTheDay(): void;
  /** Answers 1 when a pack was opened. */
  popRespackPanel(kind: number, gotoBuy?: Action): Promise<0 | 1>;
  /** Kind 2: the order has opened, 1: it is done. */
  checkOrderPackTrigger(order: number, kind: 1 | 2): void;
  /** Shows a pack that has just begun. */
  checkOrderPackPop(): void;
  checkNewbipackIsAlive(): boolean;
  /** Whether the pack for new players may come up by itself. Who asks shows it then. */
  checkNewbipackPop?(): boolean;
  /** A pack was delivered without its screen: it counts as bought, and is no longer on offer. */
  notePackBought?(goodsId: number): void;
  /** Offers ad tickets. One of the two runs in the end. */
  openAdTicketsPackUI?(bought: Action, declined: Action): void;
  getLastEndTime(): number | undefined;
  getMenuLeftBtnInfo?(): readonly string[];
  getMenuGiftIDs?(): readonly string[];
  getGiftEndTimeByEnumId?(id: string): number | undefined;
  openGiftUIByEnumId?(id: string): void;
  openBundlesPanel?(tab: number): void;
  checkBundlesRed?(kind: number): boolean;
}

/** Packs that what happens in the game triggers. */
export interface NewGiftsFeature {
  /** The pack that waits to be shown. */
  readonly popGoodsID: number | undefined;
  checkNewGiftTrigger(kind: number, ...details: number[]): void;
  popNewGiftUIByGoodsID(closed: Action | undefined, nothingShown: Action, gotoBuy?: Action): void;
  checkHaveOrderPack(): boolean;
  /** Grants a pack that was paid for, and shows nothing. */
  getNewGiftReward?(goodsId: number): void;
}

/** Tasks that pay for videos. */
export interface FreeGiftsFeature {
  checkFreeGiftOpen?(): boolean;
  arossTheDay(): void;
  triggerFreeGiftOpen(): void;
  addTaskPro(task: number, amount?: number): void;
  /** The player came here from a task, and a hand points at what it asks for. */
  readonly jumpGuide: boolean;
  /** The section of the shop that it asks for. */
  readonly jumpShopGoods?: number | undefined;
  clickCancelGuide(): void;
  checkFreeGiftRed?(): boolean;
  openFreeGiftUI?(): void;
}

/** The growth fund, which is bought once and then pays for levels. */
export interface GrowFeature {
  /** Its screen waits to open by itself. */
  growPop: boolean;
  checkGrowPop(): void;
  /** The present fund was paid for. */
  noteBought?(): void;
  /** It is bought, and has paid everything. */
  checkGrowAllGet(): boolean;
  /** There is something to take, or the offer has not been seen yet. */
  checkBundlesCardRed(): boolean;
}

/** The jar that saves stars. */
export interface PiggyBankFeature {
  /** The task that opens it, such as "3_1". */
  readonly fristOpenContion: string;
  inEvent(): boolean;
  triggerEvent(): void;
  triggerEventByLvl(): void;
  checkTimeout(): boolean;
  openPiggyPanel(closed?: Action): void;
  recordPoint(item: number, count: number, path: number, start: Point, card: unknown): void;
  checkFull?(): boolean;
  checkRed?(): boolean;
  getGoalType?(): number;
  getProgress?(): string;
  getProgress2?(): number;
  getNowValue?(): number;
  inTime?(): boolean;
  getTimeStr?(): string;
  openEventOnGM?(id: number): void;
  fullPiggyOnGM?(): void;
}

/** The flash sale, which opens from an item on the board. */
export interface LimitDiscountFeature {
  /** Until then it stays away after a login. */
  m_loginTime: number;
  triggerStore(): void;
  checkDuration(): boolean;
  /** Milliseconds until it ends. */
  getCd(): number | null | undefined;
  /** It decides whether it opens; a pack for an order waits for that. */
  readonly _popStore?: boolean;
  resetData(): void;
  addOnGM?(): boolean;
}

/** The season pass, whose card slides in among the orders when there is something to claim. */
export interface BpassFeature {
  readonly bpassEndTime?: number | undefined;
  /** `inList`: asked by the card among the orders. */
  checkCanGetReward?(inList: boolean): boolean;
  checkBpassTrigger(level: number): void;
  checkBpassEnterShow(inOrderList: boolean): boolean;
  /** The card is to slide in, and is doing so. */
  BpassMove: boolean;
  BpassMoving: boolean;
  orderBpassShowing: boolean;
  readonly passLv?: number;
  checkCurBpassHasBuy?(): boolean;
  /** The season that runs. */
  readonly record?: { readonly bpassID?: number };
  checkBpassOpen?(): boolean;
  openBpassMain?(closed?: Action): void;
}
