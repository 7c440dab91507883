import type { List } from '../toolkit';

/** Scales a row of rewards down to the available width. Rewards of several levels may be wider than the screen. */
export function fitRow(row: List, room: number): void {
  row.setScale(Math.min(1, room / row.contentWidth));
}
