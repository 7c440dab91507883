import '../engine/node';
import './index';
import { begin as beginGame, noon, setTime } from '../items/fixture';
import { type GridDataArgs, LockType } from './grid_data';
import { managers } from './managers';

export { noon, setTime } from '../items/fixture';

/** A new player, or one with these records. */
export function begin(records: Record<string, object> = {}, time = noon): void {
  // Made before the records are, they follow them.
  void [managers.compose, managers.timers, managers.grid, managers.specials, managers.bubbles];
  beginGame(records, time);
  managers.bubbles.m_lastBubbleBorn = 0;
}

export function at(row: number, val: number): GridDataArgs {
  return managers.compose.getGridDataByRowAndVal(row, val)!;
}

/** How a board is drawn in tests: "200101", with a cover "200101.web" (or box, crate, bubble), "-" for an empty cell. */
const covers: Readonly<Record<string, number>> = {
  web: LockType.cobweb,
  box: LockType.box,
  crate: LockType.crate,
  bubble: LockType.bubble,
};

/** Lays out the top left corner of the board, and clears the rest. Answers the items in the order in which they are drawn. */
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

/** The same drawing of what now lies there. */
export function drawing(rows: number, columns: number): string {
  const cover = (lock: number): string => Object.keys(covers).find((name) => covers[name] === lock) ?? '';
  const cell = ({ itemID, lockType }: GridDataArgs): string =>
    itemID === undefined ? '-' : [itemID, cover(lockType)].filter(Boolean).join('.');
  const line = (row: number): string => Array.from({ length: columns }, (_, val) => cell(at(row, val))).join(' ');
  return Array.from({ length: rows }, (_, row) => line(row)).join('\n');
}

/** Time passes, and then the open board ticks. */
export function tickAt(seconds: number): void {
  setTime(noon + seconds * 1000);
  managers.timers.tick();
}
