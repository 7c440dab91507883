import type { List } from '../toolkit';

/** Rewards of several levels at once may be more than the screen is wide: they get smaller, around the middle. */
export function fitRow(row: List, room: number): void {
  row.setScale(Math.min(1, room / row.contentWidth));
}
