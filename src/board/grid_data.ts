/** The main board, and that of an event. */
export const BoardType = { main: 1, event: 2 } as const;

/** Columns and rows of a board. */
export const [columns, rows] = [7, 9];

/** What holds a cell's item. */
export const LockType = {
  /** A box that opens at once, and opens the boxes beside it too. */
  crate: -2,
  cobweb: -1,
  /** A box over a cobweb. */
  box: 0,
  free: 1,
  bubble: 2,
  /** A cell that has never held an item, or whose emptiness was shown. */
  empty: 100,
  cloud: 200,
} as const;

/** While a charger beside it runs, a timer goes at double speed. -1 stands for none. */
interface ChargedTimes {
  /** Since when. */
  chargingBuffInit?: number;
  /** Until when the charger runs. */
  chargingBuffStopTs?: number;
  /** The end that the timer reaches that way. */
  chargingBuffTimestamp?: number;
}

/** Outputs in store, and when there are more. Times are those of the server in milliseconds; -1 is no timer. */
export interface TimerData extends ChargedTimes {
  capacity?: number;
  endTime?: number;
}

/** A producer that is tapped. */
export interface RecoverExtraData extends TimerData {
  /** The long wait has begun and is not over. */
  inRecoverCd?: boolean;
  /** An item that begins with a wait has had it. */
  state2Unlock?: boolean;
}

/** A producer that drops by itself. */
export interface AutoExtraData extends TimerData {
  /** Drops so far. */
  autoCount?: number;
}

export const UnlockState = { locked: -1, unlocking: 1, open: 2 } as const;

/** A box with items in it. */
export interface UnlockExtraData extends TimerData {
  unlockState?: number;
}

export interface BubbleExtraData {
  /** When it bursts. */
  bubbleTime?: number;
}

export interface SpecialExtraData {
  /** Seconds in an hourglass. */
  bonusFreeTime?: number;
  /** What a lamp offers. */
  wishes?: number[];
  /** Of a charger that runs: its timer, and its end. */
  chargerBuffId?: string;
  chargerBuffTimestamp?: number;
}

/** One kind of filler: how many came, and how many are needed. */
export interface fillData {
  id: number;
  count1: number;
  count2: number;
}

/** An item that takes fillers before it gives something. */
export interface SubExtraData {
  _fillData?: Record<string, fillData>;
  /** Fillers in all. */
  fillCount?: number;
}

export interface ExtraData {
  recoverExtraData?: RecoverExtraData;
  autoExtraData?: AutoExtraData;
  unlockExtraData?: UnlockExtraData;
  bubbleExtraData?: BubbleExtraData;
  specialExtraData?: SpecialExtraData;
  subExtraData?: SubExtraData;
}

/** An item in the bag. */
export interface BagData extends ExtraData {
  itemID?: number;
  birthDay?: string;
  pause?: boolean;
}

export const extraFields = [
  'recoverExtraData',
  'autoExtraData',
  'unlockExtraData',
  'bubbleExtraData',
  'specialExtraData',
  'subExtraData',
] as const satisfies readonly (keyof ExtraData)[];

/** A cell of a board with what lies in it. It moves with its item, so whoever holds it finds the item again. */
export interface GridDataArgs extends ExtraData {
  row: number;
  /** The column. */
  val: number;
  /** None: the cell is empty, whatever its lock. */
  itemID?: number;
  /** The player level from which the item can be picked up. */
  openLevel: number;
  lockType: number;
  /** 1 merged or 2 placed, "_" and when. */
  birthDay?: string;
  /** A tutorial holds the cell's timers. */
  pause: boolean;
}

export type Grid = GridDataArgs[][];

/** Where a cell is. */
export type Place = Pick<GridDataArgs, 'row' | 'val'>;

export const GridDataArgs = {
  create(row: number, val: number, itemID?: number, openLevel = 1, lockType: number = LockType.free): GridDataArgs {
    return { row, val, ...(itemID === undefined ? {} : { itemID }), openLevel, lockType, birthDay: '', pause: false };
  },
};

/** A cell's number on its board, row by row. */
export function indexOf({ row, val }: Place): number {
  return row * columns + val;
}

export function onBoard(row: number, val: number): boolean {
  return row >= 0 && row < rows && val >= 0 && val < columns;
}

/** Orders, tasks and tools only see these. */
export function isFreeItem(cell: Readonly<GridDataArgs>): boolean {
  return cell.itemID !== undefined && cell.lockType === LockType.free;
}
