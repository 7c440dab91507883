/** What others ask of the chapters, the home map, the tutorials and the wardrobe. A member with `?` may come later than its manager. */

type Action = () => void;

export interface ChaptersFeature {
  getChpaterTaskHasFinish(chapter: number, task: number): boolean;
  /** The same for such a key as "1_4". */
  checkChpaterTaskHasFinishByStr?(key: string): boolean;
  /** Whether a scene of the story was seen. */
  checkMainScpirtFinish?(key: string): boolean;
  checkChapterRed(): void;
  updateCanTriggerIdArr?(): void;
  /** Shows what has newly opened, and answers when that is done. */
  checkFuncOpen?(argument?: unknown): Promise<unknown>;
  openChpaterTaskPanel?(): void;
  playFirstStory?(done?: Action): void;
}

export interface WardrobeFeature {
  /** 1 new, 0 seen; nothing for a cloth that the player doesn't own. */
  getClothNew(id: number): 0 | 1 | undefined;
}

/** A piece of furniture of the home map, with its styles. */
export interface FurnitureSlot {
  readonly id: number;
  readonly ui_name: string;
  readonly grid?: number;
  readonly gridArr?: unknown;
  readonly itemIDArr?: readonly string[];
  /** How it looks where there is nothing to choose. */
  readonly itemID?: string;
}

export interface MapFeature {
  readonly curMapID?: number;
  loadMap?(map: number | undefined, progress: (share: number) => void): Promise<boolean>;
  /** Answers when the house in view has all its pictures, or after so many milliseconds. */
  whenPictured?(patience: number): Promise<void>;
  getFurnitureByID?(map: number, slot: number): FurnitureSlot | undefined;
  getMapItemUrl?(map: number, style: string, grid?: number): Promise<string>;
  /** Puts up won furniture; the first of the list is shown to the player. */
  addSpecialFurniture(ids: readonly number[]): unknown;
  priviewFurniture(id: number, done?: Action): Promise<boolean>;
  addUnlockUI?(slot: number, style: number): void;
  addHideUI?(map: number, name: string): void;
  updateTaskUnlockUI?(map: number, name: string): void;
  updateCloud?(): void;
}

/** The tutorials, and the hints that the player may ignore. */
export interface GuideFeature {
  /** Starts the tutorial steps that wait for this trigger. */
  checkGuide(trigger: string, ...args: unknown[]): unknown;
  /** A tutorial runs that the player can't leave. */
  readonly IsInGuide?: boolean;
  /** The tutorial that runs, by its setting. */
  readonly curGuideSettingId?: number | undefined;
  /** Goes on with an interrupted tutorial; -1 when there is none. */
  checkContinueGuide?(): number;
  completeCurGuide?(): void;
  completeGuide?(setting: number): void;
  guideIsComplete?(setting: number): boolean;
  guideStepIsComplete?(setting: number, step: number): boolean;
  readonly record?: { readonly guideComplete?: readonly number[]; readonly curStepId?: number; readonly weakGuideOpen?: 0 | 1 };
  /** From where a tutorial goes on. */
  setRecordId?(setting: number, step: number): void;
  checkPopWindowShowing?(): boolean;

  // Hints
  changeWeakGuideOpen?(): void;
  readonly curWeakGuideSettingId?: readonly number[];
  readonly weakGuideForceLv?: number;
  updateComposeWeakGuide?(): void;
  checkWeakGuideOpen?(): boolean;
  /** 1 while a hand points at a task on the map. */
  MenuWeakGuideTask?: number;
  checkWeakGuideDoing?(hint: number): boolean;
  /** Ends a hint without noting it as done. */
  completeWeakGuide?(hint: number, note: boolean): void;
  checkFristExtraRewardGuide?(): void;
  checkWeakGuide_13?(): void;
  completeWeakGuide_13?(): void;
  completeWeakGuide_16?(): void;
  completeWeakGuide_21?(): void;
  /** Counts taps that gave something. */
  addClickPropTimes?(times?: number): void;
  checkClickPropTimesBeyond?(): boolean;
  /** The count of taps begins anew. */
  initCloseForceWeakGuide?(): void;
  skipAllGuide?(): void;
}

export interface HandbookFeature {
  getSuitIdByClothId?(cloth: number): number | undefined;
  priviewCloth(id: number, closed?: Action): void;
  checkRed?(): boolean;
}

export interface ClothMallFeature {
  /** The stars that came with its clothes. */
  fixedStarNumRecord(): number;
  /** Type 0 whole suits, 1 single pieces, from a suit or a piece on. */
  openClothmallUI(type?: number, jump?: number, closed?: Action): void;
  /** Something is new or free there. The dressing room's button shows it. */
  checkWardrobeClothMallRed(): boolean;
  /** A suit that was paid for reaches the player. */
  handoutCustomizeByGoodsID(goodsId: number, closed?: Action): void;
}
