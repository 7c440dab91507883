export const BoardType = { main: 1, event: 2 } as const;

export const [columns, rows] = [7, 9];

/** States of a cell. Most of them stand for a cover over its item. */
export const LockType = {
  /** Box that frees its item when it opens, and also opens the boxes beside it. */
  crate: -2,
  cobweb: -1,
  /** Box that leaves a cobweb over its item when it opens. */
  box: 0,
  free: 1,
  bubble: 2,
  /** Cell without an item. Cells that lost a free item stay `free` instead. */
  empty: 100,
  cloud: 200,
} as const;

/** Effect of a charger, which makes the timers beside it run at double speed. Times are in milliseconds; -1 stands for no effect. */
interface ChargedTimes {
  /** Time at which the charging began. */
  chargingBuffInit?: number;
  /** Time at which the charger ends. */
  chargingBuffStopTs?: number;
  /** Time at which the timer ends through the charging. */
  chargingBuffTimestamp?: number;
}

/** Number of outputs in store, and the time at which there are more. Times are server times in milliseconds; -1 means no timer. */
export interface TimerData extends ChargedTimes {
  capacity?: number;
  endTime?: number;
}

/** Data of a producer that the player taps. */
export interface RecoverExtraData extends TimerData {
  /** Whether the long cooldown is running. */
  inRecoverCd?: boolean;
  /** Whether the first cooldown is over, for a producer that starts with one. */
  state2Unlock?: boolean;
}

/** Data of a producer that drops items without a tap. */
export interface AutoExtraData extends TimerData {
  /** Number of items dropped so far. */
  autoCount?: number;
}

export const UnlockState = { locked: -1, unlocking: 1, open: 2 } as const;

/** Data of a box that holds items. */
export interface UnlockExtraData extends TimerData {
  unlockState?: number;
}

export interface BubbleExtraData {
  /** Time at which the bubble bursts. */
  bubbleTime?: number;
}

export interface SpecialExtraData {
  /** Seconds left in an hourglass. */
  bonusFreeTime?: number;
  /** Ids of the items that a wish lamp offers. */
  wishes?: number[];
  /** Timer id and end time of a running charger. */
  chargerBuffId?: string;
  chargerBuffTimestamp?: number;
}

/** Slot for one kind of filler: `count1` fillers are in it, `count2` are needed. */
export interface fillData {
  id: number;
  count1: number;
  count2: number;
}

/** Data of an item that must be filled before it produces anything. */
export interface SubExtraData {
  _fillData?: Record<string, fillData>;
  /** Number of fillers that the item has ever taken. */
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

/** A cell of a board with its item. If the item moves, this object moves with it, so a reference to the cell follows the item. */
export interface GridDataArgs extends ExtraData {
  row: number;
  /** The column. */
  val: number;
  /** Undefined if the cell is empty, whatever its lock type. */
  itemID?: number;
  /** The player level from which the item can be picked up. */
  openLevel: number;
  lockType: number;
  /** Origin and time of the item: 1 for merged or 2 for placed, then "_" and the time in milliseconds. */
  birthDay?: string;
  /** Whether a tutorial has stopped the cell's timers. */
  pause: boolean;
}

export type Grid = GridDataArgs[][];

export type Place = Pick<GridDataArgs, 'row' | 'val'>;

export const GridDataArgs = {
  create(row: number, val: number, itemID?: number, openLevel = 1, lockType: number = LockType.free): GridDataArgs {
    return { row, val, ...(itemID === undefined ? {} : { itemID }), openLevel, lockType, birthDay: '', pause: false };
  },
};

/** Returns the index of a cell on its board, counted row by row. */
export function indexOf({ row, val }: Place): number {
  return row * columns + val;
}

export function onBoard(row: number, val: number): boolean {
  return row >= 0 && row < rows && val >= 0 && val < columns;
}

/** Checks whether the cell has an uncovered item. Only such items count for orders, tasks and special items. */
export function isFreeItem(cell: Readonly<GridDataArgs>): boolean {
  return cell.itemID !== undefined && cell.lockType === LockType.free;
}
