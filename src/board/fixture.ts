import '../engine/node';
import './index';
import { begin as beginGame, setTime } from '../items/fixture';
import { type GridDataArgs, LockType } from './grid_data';
import { managers } from './managers';

export { noon, setTime } from '../items/fixture';

export function at(row: number, val: number): GridDataArgs {
  return managers.compose.getGridDataByRowAndVal(row, val)!;
}

/** A new player, or one with these records. */
export function begin(records: Record<string, object> = {}, time?: number): void {
  // Made before the records are, they follow them.
  void [managers.compose, managers.timers, managers.grid, managers.specials, managers.bubbles];
  beginGame(records, time);
}

/** Clears the board and lays these items out, from the first cell on. */
export function lay(...items: number[]): GridDataArgs[] {
  for (const cell of managers.compose.cellsWhere(() => true)) {
    managers.compose.resetAllExtraData(cell);
    delete cell.itemID;
    Object.assign(cell, { lockType: LockType.free, pause: false });
  }
  return items.map((item) => managers.compose.addGridData(item)!);
}

/** The open board ticks each second. */
export function wait(seconds: number, from: number): number {
  for (let passed = 1; passed <= seconds; passed++) {
    setTime(from + passed * 1000);
    managers.timers.tick();
  }
  return from + seconds * 1000;
}
