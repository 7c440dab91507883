/** What orders ask of other parts of the game, as far as those are there. */
import type { OrderRow } from '../core/tables/order_config';
import type { Rows } from '../core/tables/rows';
import type { SideTaskGroupRow, SideTaskRow } from '../core/tables/side_task_config';

declare module '../core/features' {
  interface Features {
    orders?: {
      addExtraOrder(item: number, refresh?: boolean, target?: boolean | number, log?: boolean): void;
      readonly extraOrder: number[];
      readonly extraOrderSpace: 0 | 1;
      reduceExtraOrder(): number | undefined;
      /** Counts the stars of a lifetime. */
      addOderStarNum?(stars: number): void;
      /** The orders on show. */
      checkAllItemInBoard?(sort?: boolean): readonly { readonly orderId: number }[];
      checkNewOrder?(orderId: number): void;
    };
    /** The event whose board is or was last played. */
    eventOrders?: {
      /** 1 the birthday party, 2 the royal challenge, -1 none. */
      readonly eventId: number;
      /** The orders of the event that runs or is being prepared. */
      getOrderConfig(): Rows<OrderRow> | undefined;
      getOrderById(order: number): OrderRow | undefined;
      /** How many orders its board shows at once. */
      getOrderCount(): number | undefined;
      /** Its king waits on every card until the event starts. */
      checkPrepare(): boolean;
      addExp(amount: number, sendEvent: boolean): void;
      addTKT(amount: number): void;
      /** Shows a victory that waits to be seen. */
      checkWin(): void;
      /** The last delivery has changed how many orders are shown. */
      readonly flashOrder: boolean;
      /** The picture of a ticket. */
      readonly m_royalIcon: string;
    };
    errands?: {
      getAllSideTaskOrderId(): readonly string[];
      /** Errands that stand among the orders, and those that wait to be taken on; the oldest first. */
      getActivatingSideTaskID(): readonly number[];
      getNoActivateOpenSideTaskID(): readonly number[];
      checkHasNoActivateOpenSideTask(): boolean;
      getSideTaskTotalBeanById(errand: number): SideTaskGroupRow | undefined;
      getCurSideTaskBeanByBeanId(errand: number): SideTaskRow | undefined;
      startActivateSideTaskOrder(errand: number): void;
    };
    /** Packs that are offered when an order opens (kind 2) or is done (kind 1). */
    orderPacks?: {
      checkOrderPackTrigger(order: number, kind: 1 | 2): void;
      /** Shows a pack that has just begun. */
      checkOrderPackPop(): void;
      checkNewbipackIsAlive(): boolean;
      getLastEndTime(): number | undefined;
    };
    newOrderPacks?: { checkHaveOrderPack(): boolean };
    /** The jar that saves stars. */
    piggyBank?: {
      inEvent(): boolean;
      recordPoint(item: number, count: number, path: number, start: { x: number; y: number }, card: unknown): void;
    };
    /** The season pass, whose card slides in when there is something to claim. */
    orderBpass?: {
      checkBpassEnterShow(inOrderList: boolean): boolean;
      /** The card is to slide in, and is doing so. */
      BpassMove: boolean;
      BpassMoving: boolean;
      orderBpassShowing: boolean;
    };
    /** The festival that pays in gold. */
    festival?: {
      inCoinEvent(): boolean;
      getEventTag(): string;
      /** With what the present level needs. */
      getNowGold(): readonly [gold: number, goal: number] | undefined;
      /** The gold before the last gain, and what the last level needed that it has passed. */
      getOldGold(): number;
      getOldMax(): number;
      getNextReward(): { readonly reward: Readonly<Record<string, string | number>> } | undefined;
      checkRed(): boolean;
      /** The time left, as a text. */
      updateTime(): string;
      openEventPanelAndLast(): void;
    };
    flashSale?: { triggerStore(): void };
    clothMall?: { fixedStarNumRecord(): number };
  }

  interface ChaptersFeature {
    openChpaterTaskPanel?(): void;
  }

  interface GuideFeature {
    checkWeakGuideOpen?(): boolean;
    checkFristExtraRewardGuide?(): void;
  }

  interface OperationFeature {
    /** State 0: it was opened, 1: it is done. */
    setMainOrderEvent?(order: number, state: 0 | 1): void;
    setSubOrderEvent?(order: number, state: 0 | 1): void;
    setGetStarEvent?(amount: number, kind: unknown): void;
  }
}
