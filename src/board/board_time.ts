import { serverTime } from '../core/server_time';

let held: number | undefined;

/** Returns the current time for the board's timers, in milliseconds. */
export function boardTime(): number {
  return held ?? serverTime();
}

/** Runs `work` with the board's time set to `time`. */
export function atTime<Result>(time: number, work: () => Result): Result {
  const before = held;
  held = time;
  try {
    return work();
  } finally {
    held = before;
  }
}
