import type { Transition } from '../toolkit';

/** Loops a transition while `wanted` is true, and stops it otherwise. Doesn't restart a transition that already plays. */
export function loopWhile(wanted: boolean, transition: Transition | undefined): void {
  if (!wanted) transition?.stop();
  else if (!transition?.playing) transition?.play(-1);
}
