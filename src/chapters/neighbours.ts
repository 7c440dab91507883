/** What chapters and tasks ask of other parts of the game, as far as those are there. */
import { features } from '../core/features';

/** Runs when a pop-up is done with. */
export type Next = () => void;

declare module '../core/features' {
  interface OperationFeature {
    /** Task 0: the chapter was opened, 99: its reward was taken. */
    setMainStoryEvent?(chapter: number, task: number): void;
  }

  interface GuideFeature {
    /** The tutorial that runs, by its setting. */
    readonly curGuideSettingId?: number | undefined;
    completeCurGuide?(): void;
    completeGuide?(setting: number): void;
    guideIsComplete?(setting: number): boolean;
    /** From where a tutorial goes on. */
    setRecordId?(setting: number, step: number): void;
  }
}

declare module '../items/neighbours' {
  interface FurnitureSlot {
    /** How it looks where there is nothing to choose. */
    readonly itemID?: string;
  }
}

/** A feature that is there may still lack some of it. */
interface Neighbours {
  sdk: {
    playInterstitialAd?(source: number): void;
    openReview?(): void;
    openService?(): void;
    showBanner?(screen: string): void;
    hideBanner?(screen: string): void;
  };
  compose: { openComposePanel?(board: number): void };
  sideTasks: { updateCurOpenBeanID?(): void };
  freeGifts: { triggerFreeGiftOpen?(): void };
  /** The jar that saves stars; `fristOpenContion` is the task that opens it. */
  piggy: { readonly fristOpenContion?: string; inEvent?(): boolean; triggerEvent?(): void; openPiggyPanel?(closed: Next): void };
  /** `growPop`: the grow fund waits to be offered. */
  grow: { growPop?: boolean };
  /** `popGoodsID`: an offer waits to be shown. */
  newGifts: { readonly popGoodsID?: number; popNewGiftUIByGoodsID?(closed: Next, nothingShown: Next): void };
  gifts: { readonly exclusiveLevel?: number; readonly parkLevel?: number };
  subsidiary: { readonly minOpenLv?: number };
  clothMall: { openClothmallUI?(type: number, jump: undefined, closed: Next): void };
}

/** The same table of features, as chapters see it. */
export const neighbours = features as unknown as Partial<Neighbours>;
