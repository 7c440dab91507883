import { clock, timers } from '../engine/clock';

type Step = (value: never) => unknown;

/** Runs steps one after another and passes each the result of the previous one. Rejects at the first step that fails. */
export async function PromiseQueue<Result = unknown>(start: unknown, ...steps: readonly Step[]): Promise<Result> {
  let value = await start;
  for (const step of steps) value = await step(value as never);
  return value as Result;
}

export function WaitFrame(frames: number): Promise<void> {
  return new Promise((resolve) => timers.frameOnce(frames, {}, resolve));
}

/** Calls `stop` once per frame, and resolves when it returns true. */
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

/** Resolves when the time has passed or `stop` returns true. */
export function WaitTimeWithBlock(milliseconds: number, stop: () => boolean): Promise<void> {
  const end = clock.now + milliseconds;
  return WaitWithBlock(() => stop() || clock.now >= end);
}
