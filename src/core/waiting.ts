import { clock, timers } from '../engine/clock';

type Step = (value: never) => unknown;

/** Runs steps one after another, each with what the one before gave. A failed step ends the queue. */
export async function PromiseQueue<Result = unknown>(start: unknown, ...steps: readonly Step[]): Promise<Result> {
  let value = await start;
  for (const step of steps) value = await step(value as never);
  return value as Result;
}

export function WaitFrame(frames: number): Promise<void> {
  return new Promise((resolve) => timers.frameOnce(frames, {}, resolve));
}

/** Asks once a frame until the test is true. */
export function WaitWithBlock(stop: () => boolean): Promise<void> {
  const owner = {};
  return new Promise((resolve, reject) => {
    const ask = () => {
      try {
        if (!stop()) return;
        resolve();
      } catch (error) {
        reject(error);
      }
      timers.clearAll(owner);
    };
    timers.frameLoop(1, owner, ask);
  });
}

/** Until the time has passed or the test is true. */
export function WaitTimeWithBlock(milliseconds: number, stop: () => boolean): Promise<void> {
  const end = clock.now + milliseconds;
  return WaitWithBlock(() => stop() || clock.now >= end);
}
