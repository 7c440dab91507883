/** What the player's goods ask of other parts of the game, as far as those are there. */
import type { PanelId, PanelLayer } from '../core/ids';
import type { COMMON_ITEM } from './change_sources';

type Action = () => void;
type Point = { readonly x: number; readonly y: number };

export interface PanelOpening {
  panelData?: readonly unknown[];
  onOpenHandler?: Action;
  onCloseHandler?: Action;
}

/** A child of a panel, as far as flights aim at it. */
export interface Target {
  readonly x: number;
  readonly y: number;
  localToGlobal(x?: number, y?: number): Point;
}

export interface CurrencyChange {
  currency: COMMON_ITEM;
  /** 1 a gain, -1 a payment. */
  type: 1 | -1;
  source: number;
  num: number;
  itemID?: number | undefined;
}

/** A piece of furniture of the home map, with its styles. */
export interface FurnitureSlot {
  readonly id: number;
  readonly ui_name: string;
  readonly grid?: number;
  readonly gridArr?: unknown;
  readonly itemIDArr?: readonly string[];
}

declare module '../core/features' {
  interface Features {
    panels?: {
      openPanel(layer: PanelLayer, id: PanelId, opening?: PanelOpening): void;
      closePanel(id: PanelId): void;
      isShowing(id: PanelId): boolean;
      getPanelById(id: PanelId): (Target & { getChild(name: string): Target | undefined }) | undefined;
    };
    tips?: {
      showBuoyancyTips(text: string): void;
      showTipsPanel(kind: 0 | 1, title: string, text: string, sure: string, cancel: string, onSure?: Action, onCancel?: Action): void;
      createFlyData(url: Promise<string>, from: Point, id: number, onEnd?: Action | null, icons?: number): unknown;
      showItemFlyTips(flights: Readonly<Record<string, unknown>>): void;
    };
    purchases?: {
      /** Pays for real; the price is in US cents. */
      checkAndBuy(goodsId: number, price: number): Promise<boolean>;
      getUserPurchaseTotal(): number | undefined;
    };
    gifts?: {
      orderPackPop: boolean;
      /** The player's level from which the offers for levels show. */
      readonly exclusiveLevel?: number;
      /** Answers 1 when a pack was opened. */
      popRespackPanel(kind: number, gotoBuy?: Action): Promise<0 | 1>;
    };
    newGifts?: {
      checkNewGiftTrigger(kind: number, ...details: number[]): void;
      popNewGiftUIByGoodsID(closed: Action | undefined, nothingShown: Action, gotoBuy?: Action): void;
    };
    freeGifts?: {
      addTaskPro(task: number, amount?: number): void;
      /** The player came here from a task, and a hand points at what it asks for. */
      readonly jumpGuide?: boolean;
      clickCancelGuide?(): void;
    };
    /** The growth fund, which is bought once and then pays for levels. */
    grow?: {
      checkGrowPop(): void;
      /** Its screen waits to open by itself. */
      growPop?: boolean;
      /** It is bought, and has paid everything. */
      checkGrowAllGet?(): boolean;
      /** There is something to take, or the offer has not been seen yet. */
      checkBundlesCardRed?(): boolean;
    };
    piggy?: { triggerEventByLvl(): void };
    luckyDraw?: { changeLuckyDrawOpen(): void };
    bpass?: { checkBpassTrigger(level: number): void };
    sideTasks?: { updateCurOpenBeanID(): void };
    dailyTasks?: { readonly record: { dailyFuncOpen?: boolean } };
    /** The events with a board of their own. */
    subsidiary?: {
      addExp(amount: number, sendEvent: boolean): void;
      /** 2 the second event, which closes the list of them; 1 the first; -1 none. */
      getIntoSubType?(): number;
      getName?(event: number): string;
    };
    /** The festivals, during which gold looks different. */
    coinEvent?: {
      readonly unlockAndInTime: boolean;
      /** The festival's columns in the item table; '' without one. */
      getEventTag(): string;
      getEventCoinName(): string;
      getEventCoinDes(): string;
      checkLvlUp(): void;
    };
  }

  interface SdkFeature {
    /** Banner ads go by the panel that shows them. */
    showBanner?(panel: PanelId): void;
    hideBanner?(panel: PanelId): void;
  }

  interface UserEventsFeature {
    addEvent?(change: CurrencyChange): void;
  }

  interface OperationFeature {
    setCoinGetEvent?(kind: unknown, amount: number): void;
    setEnergyGet?(kind: unknown, amount: number): void;
    setDiamondEvent?(kind: unknown, amount: number): void;
    setStarChangeEvent?(): void;
    setEneryChangeEvent?(): void;
    setAdCardEvent?(): void;
    setStarCostEvent?(amount: number): void;
    setEnergyCostEvent?(amount: number): void;
    setLevelEvent?(): void;
    setUserActionValueEvent?(): void;
  }

  interface GuideFeature {
    /** A tutorial runs that the player can't leave. */
    readonly IsInGuide?: boolean;
  }

  interface ChaptersFeature {
    updateCanTriggerIdArr?(): void;
    /** Shows what has newly opened, and answers when that is done. */
    checkFuncOpen?(argument?: unknown): Promise<unknown>;
  }

  interface ShopFeature {
    jumpShopPanel?(section: number, small?: boolean, closed?: Action): void;
  }

  interface ComposeFeature {
    /** The event's board is open. */
    inSubBoard?(): boolean;
    checkCloudLocked?(notify?: boolean): unknown;
    checkMotherPropCreateThisID?(producer: number, item: number): boolean;
    /** Notes that a board item was gained. */
    sendUserItemEvent2?(item: number): void;
  }

  interface MapFeature {
    readonly curMapID?: number;
    getFurnitureByID?(map: number, slot: number): FurnitureSlot | undefined;
    getMapItemUrl?(map: number, style: string, grid?: number): Promise<string>;
    addUnlockUI?(slot: number, style: number): void;
    addHideUI?(map: number, name: string): void;
    updateTaskUnlockUI?(map: number, name: string): void;
    updateCloud?(): void;
  }
}
