import { serverTime } from '../core/server_time';

let held: number | undefined;

/** The time of the board's timers, in milliseconds. */
export function boardTime(): number {
  return held ?? serverTime();
}

/** Does something as of this time. */
export function atTime<Result>(time: number, work: () => Result): Result {
  const before = held;
  held = time;
  try {
    return work();
  } finally {
    held = before;
  }
}
