import { boardTime } from './board_time';
import { extraDataOf } from './extra_data';
import { columns, extraFields, type GridDataArgs, LockType, rows, type TimerData, UnlockState } from './grid_data';
import { managers } from './managers';

type Cell = Readonly<GridDataArgs>;
type Rule = (cell: Cell) => unknown;

/** Checks that a timer doesn't end later than this number of seconds from now. */
const endsWithin = (timer: TimerData, seconds = 0): boolean => !(timer.endTime! > boardTime() + seconds * 1000);
const timersOf = (cell: Cell): TimerData[] =>
  [cell.recoverExtraData, cell.autoExtraData, cell.unlockExtraData].filter((it) => it !== undefined);
const rowOf = (cell: Cell) => managers.compose.getBean(cell)!;

const ofEmptyCells: Readonly<Record<string, Rule>> = {
  'an empty cell is not covered': ({ lockType }) => lockType === LockType.free || lockType === LockType.empty,
  'an empty cell has no data of an item': (cell) => extraFields.every((field) => !cell[field]),
};

const ofItems: Readonly<Record<string, Rule>> = {
  'the item exists': rowOf,
  'the lock type is valid for an item': ({ lockType }) => lockType >= LockType.crate && lockType <= LockType.bubble,
  'the cell has exactly the data that its item needs': (cell) => {
    const needed = extraDataOf(cell.itemID!, cell.lockType);
    return extraFields.every((field) => Boolean(cell[field]) === Boolean(needed[field]));
  },
  'the number of outputs is a whole number': (cell) =>
    timersOf(cell).every(({ capacity }) => Number.isSafeInteger(capacity) && capacity! >= 0),
  'a charged end comes before the real one': (cell) =>
    timersOf(cell).every(({ chargingBuffTimestamp: charged, endTime }) => (charged ?? -1) === -1 || charged! <= endTime!),
  'an empty producer is refilled or disappears': (cell) => {
    const store = cell.recoverExtraData;
    if (store?.capacity !== 0 || cell.subExtraData) return true;
    const beginsWithWait = rowOf(cell).state === 2 && !store.state2Unlock;
    return store.endTime! > 0 && (!rowOf(cell).vanish || beginsWithWait);
  },
  'a producer is refilled within its longest cooldown': (cell) =>
    !cell.recoverExtraData || endsWithin(cell.recoverExtraData, rowOf(cell).longcd ?? rowOf(cell).cooldown),
  'drops without a tap stay within their limits': (cell) => {
    const store = cell.autoExtraData;
    const { countdown, disappear, stock = 0 } = rowOf(cell);
    return !store || (store.capacity! <= stock && endsWithin(store, countdown) && !(disappear && store.autoCount! >= stock));
  },
  'a box is not empty': (cell) => cell.unlockExtraData?.capacity !== 0,
  'a box that is being opened has a timer': (cell) => {
    const box = cell.unlockExtraData;
    return box?.unlockState !== UnlockState.unlocking || (box.endTime! > 0 && endsWithin(box, rowOf(cell).cooldown));
  },
  'a bubble bursts within a minute': ({ bubbleExtraData: bubble }) => !bubble || bubble.bubbleTime! <= boardTime() + 60_000,
  'an hourglass has time left': ({ specialExtraData: special }) => special?.bonusFreeTime !== 0,
};

/** Returns the first fault of the current board, or undefined if there is none. For tests and tools. */
export function faultOf(cells: readonly Cell[]): string | undefined {
  if (cells.length !== rows * columns) return `the board has ${cells.length} cells`;
  for (const [index, cell] of cells.entries()) {
    if (cell.row * columns + cell.val !== index) return `the cell with the index ${index} has the position ${cell.row}, ${cell.val}`;
    const rules = cell.itemID === undefined ? ofEmptyCells : ofItems;
    for (const name in rules)
      if (!rules[name]!(cell)) return `cell ${cell.row}, ${cell.val} breaks the rule "${name}": ${JSON.stringify(cell)}`;
  }
  const opening = cells.filter((cell) => cell.unlockExtraData?.unlockState === UnlockState.unlocking);
  return opening.length > 1 ? `${opening.length} boxes open at once` : undefined;
}
