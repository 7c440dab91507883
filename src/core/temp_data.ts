/** A cell of the board, as far as features name cells to each other. */
export interface CellRef {
  row: number;
  val: number;
  itemID?: number | null;
}

export interface BoardLesson {
  /** It waits for a tap on a cell, and one is enough. */
  readonly wantsTap: boolean;
  /** Whether a cell may be picked up, or may take what the finger holds. */
  allows(cell: CellRef, takes: boolean): boolean;
}

/** What features hand to each other during play. Nothing of it is stored; every start begins with these values. */
export class TempData {
  private static instance: TempData | undefined;

  static get ins(): TempData {
    TempData.instance ??= new TempData();
    return TempData.instance;
  }

  /** The language chosen at start. */
  language = 'zh_CN';
  /** Columns of a board. */
  gridRow = 7;
  /** Rows of a board. */
  gridVal = 9;

  /** The main screen first moves its camera to the bedroom. */
  GuideNeedMoveCamera = false;

  /** The clothes that each cloth box gave, by the box's item id. */
  commonRewardClothID: Record<number, number[]> = {};
  /** Runs when the reward panel of a task closes, or after the level-up that waits behind it. */
  commonRewardCloseHandler: (() => void) | undefined;

  /** The tutorial setting completed last. */
  completeGuideSettingId: number | undefined;

  /** The producer that the hint points at, and the order that wants its goods. */
  GridMotherPropID: number | undefined;
  GuideOrderID: number | undefined;
  /** The producer's cell while the hint's hand shows on it. */
  GuideMotherPropData: CellRef | undefined;
  /** The box or usable item that the hint asks to open or use, and its cell. */
  GuideUseItemID: number | undefined;
  GuideUseGridData: CellRef | undefined;
  /** The order whose goods all lie on the board. */
  canCompleteOrderID: number | undefined;

  /** What the step of a tutorial leaves to the player on the board. */
  lesson: BoardLesson | undefined;
}
