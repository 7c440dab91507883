/** What chapters and tasks ask of other parts of the game, as far as those are there. */
import { features } from '../core/features';
import type { ChapterTaskRow } from '../core/tables/chapter_config';

/** Runs when a pop-up is done with. */
export type Next = () => void;

declare module '../core/features' {
  interface Features {
    /** The home screen's map plays what tasks tell, and shows where they wait. Until then their scenes end at once. */
    homePlaysTasks?: boolean;
  }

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

/** What a task shows on the map of the home screen. */
export interface TaskAction {
  /** 1 a piece of furniture, 2 a scene of the story, 3 what goes on between scenes, 4 a scene of an errand. */
  type: 1 | 2 | 3 | 4;
  /** The piece, or the chapter or errand. */
  id1?: number | undefined;
  /** For a piece 2 when it is placed at once, 0 when the player chooses its style; else the scene. */
  id2?: number | undefined;
}

export function actionsOf({ decorate, decoratetype, story }: ChapterTaskRow, chapter: number): TaskAction[] {
  const actions: TaskAction[] = [];
  if (decorate) actions.push({ type: 1, id1: decorate, id2: decoratetype === 2 ? 2 : 0 });
  if (story) actions.push({ type: 2, id1: chapter, id2: story });
  return actions;
}
