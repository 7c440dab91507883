/** The part of a board cell that features need to refer to it. */
export interface CellRef {
  row: number;
  val: number;
  itemID?: number | null;
}

export interface BoardLesson {
  /** Whether the lesson waits for a tap on a cell. Meanwhile cells can't be dragged, and a single tap is enough to use an item. */
  readonly wantsTap: boolean;
  /** Checks whether a cell's item may be picked up or, with `takes`, whether a dragged item may be dropped on the cell. */
  allows(cell: CellRef, takes: boolean): boolean;
}

/** Values that features pass to each other during play. They are not stored, and are reset at every start. */
export class TempData {
  private static instance: TempData | undefined;

  static get ins(): TempData {
    TempData.instance ??= new TempData();
    return TempData.instance;
  }

  /** Language that was applied at the start. */
  language = 'zh_CN';
  /** Number of columns of a board. */
  gridRow = 7;
  /** Number of rows of a board. */
  gridVal = 9;

  /** Whether the main screen must first move its camera to the bedroom. */
  GuideNeedMoveCamera = false;

  /** Clothes that were drawn from each cloth box, by the box's item id. */
  commonRewardClothID: Record<number, number[]> = {};
  /** Called when the reward panel of a task closes. If a level-up is waiting to be shown, called after that instead. */
  commonRewardCloseHandler: (() => void) | undefined;

  /** Id of the guide that was completed last. */
  completeGuideSettingId: number | undefined;

  /** Item id of the producer that the hint points at, and id of the order that needs its products. */
  GridMotherPropID: number | undefined;
  GuideOrderID: number | undefined;
  /** Cell of that producer while the hint's hand points at it. */
  GuideMotherPropData: CellRef | undefined;
  /** Item id and cell of the box or usable item that the hint points at. */
  GuideUseItemID: number | undefined;
  GuideUseGridData: CellRef | undefined;
  /** Id of an order whose items are all on the board. */
  canCompleteOrderID: number | undefined;

  /** Restricts what the player may do on the board during a step of a tutorial. */
  lesson: BoardLesson | undefined;
}
