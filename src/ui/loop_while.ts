import type { Transition } from '../toolkit';

/** Plays without end while it is wanted. What plays already goes on. */
export function loopWhile(wanted: boolean, transition: Transition | undefined): void {
  if (!wanted) transition?.stop();
  else if (!transition?.playing) transition?.play(-1);
}
