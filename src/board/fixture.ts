import '../engine/node';
import './index';
import { begin as beginGame, noon, setTime } from '../items/fixture';
import { type GridDataArgs, LockType } from './grid_data';
import { managers } from './managers';

export { noon, setTime } from '../items/fixture';

/** Starts the game as a new player, or with the given records. */
export function begin(records: Record<string, object> = {}, time = noon): void {
  // The managers must exist before the records are replaced, because they follow that change.
  void [managers.compose, managers.timers, managers.grid, managers.specials, managers.bubbles];
  beginGame(records, time);
  managers.bubbles.m_lastBubbleBorn = 0;
}

export function at(row: number, val: number): GridDataArgs {
  return managers.compose.getGridDataByRowAndVal(row, val)!;
}

/** Covers in drawings of boards: "200101" is a free item, "200101.web" an item under a cobweb, and "-" an empty cell. */
const covers: Readonly<Record<string, number>> = {
  web: LockType.cobweb,
  box: LockType.box,
  crate: LockType.crate,
  bubble: LockType.bubble,
};

/** Clears the board, and places the drawn items in its top left corner. Returns their cells in the order of the drawing. */
export function draw(board: string): GridDataArgs[] {
  for (const cell of managers.compose.cellsWhere(() => true)) {
    managers.compose.resetAllExtraData(cell);
    delete cell.itemID;
    Object.assign(cell, { lockType: LockType.free, pause: false });
  }
  const lines = board.trim().split('\n');
  return lines.flatMap((line, row) =>
    line
      .trim()
      .split(/\s+/)
      .flatMap((text, val) => {
        const [item, cover] = text.split('.');
        return item === '-' ? [] : [managers.compose.addGridData(item!, cover ? covers[cover] : LockType.free, at(row, val))!];
      }),
  );
}

/** Returns a drawing of the board's top left corner. */
export function drawing(rows: number, columns: number): string {
  const cover = (lock: number): string => Object.keys(covers).find((name) => covers[name] === lock) ?? '';
  const cell = ({ itemID, lockType }: GridDataArgs): string =>
    itemID === undefined ? '-' : [itemID, cover(lockType)].filter(Boolean).join('.');
  const line = (row: number): string => Array.from({ length: columns }, (_, val) => cell(at(row, val))).join(' ');
  return Array.from({ length: rows }, (_, row) => line(row)).join('\n');
}

/** Sets the time to this number of seconds after noon, and ticks the timers of the board. */
export function tickAt(seconds: number): void {
  setTime(noon + seconds * 1000);
  managers.timers.tick();
}
