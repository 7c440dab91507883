import { MDebug } from '../core/debug';

/** Ids and counts of items in the order in which they are granted or taken. */
export type CountedItems = readonly (readonly [id: number, count: number])[];

/** Checks whether a count can be granted, taken or paid. Otherwise logs an error that names `place`. */
export function isCount(count: unknown, place: string): count is number {
  if (Number.isSafeInteger(count) && (count as number) >= 0) return true;
  MDebug.error(`${place}: ${count} is not a valid count`);
  return false;
}

/** Like `isCount`, but also refuses 0. */
export function isGain(count: unknown, place: string): count is number {
  if (count !== 0) return isCount(count, place);
  MDebug.error(`${place}: nothing to change`);
  return false;
}
