import { log } from './log';

// A handler gets the arguments that were given when its timer was set.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type TimerHandler = (...args: any[]) => void;

interface Task {
  owner: unknown;
  handler: TimerHandler;
  args: readonly unknown[];
  /** Counts frames instead of milliseconds. */
  byFrame: boolean;
  interval: number;
  due: number;
  repeats: boolean;
  cleared: boolean;
}

/**
 * Calls handlers after a time or a number of frames. An owner and a handler identify a timer: setting it again replaces the pending call. A
 * repeating timer runs at most once per frame and skips the runs that it missed.
 */
export class Timers {
  private now = 0;
  private frame = 0;
  private readonly tasks = new Set<Task>();
  private readonly owners = new Map<unknown, Map<TimerHandler, Task>>();
  private later: Task[] = [];

  /** Calls the handler after `delay` milliseconds, or in the next frame if `delay` is not positive. */
  once(delay: number, owner: unknown, handler: TimerHandler, args: readonly unknown[] = []): void {
    this.arm(delay, false, false, owner, handler, args);
  }

  loop(interval: number, owner: unknown, handler: TimerHandler, args: readonly unknown[] = []): void {
    this.arm(interval, false, true, owner, handler, args);
  }

  frameOnce(frames: number, owner: unknown, handler: TimerHandler, args: readonly unknown[] = []): void {
    this.arm(frames, true, false, owner, handler, args);
  }

  frameLoop(frames: number, owner: unknown, handler: TimerHandler, args: readonly unknown[] = []): void {
    this.arm(frames, true, true, owner, handler, args);
  }

  /** Calls the handler once at the end of this frame, however often this is requested, with the latest arguments. */
  callLater(owner: unknown, handler: TimerHandler, args: readonly unknown[] = []): void {
    const waiting = this.later.find((it) => it.owner === owner && it.handler === handler && !it.cleared);
    if (waiting) waiting.args = args;
    else this.later.push({ owner, handler, args, byFrame: true, interval: 0, due: 0, repeats: false, cleared: false });
  }

  clear(owner: unknown, handler: TimerHandler): void {
    const task = this.owners.get(owner)?.get(handler);
    if (task) this.remove(task);
    for (const it of this.later) if (it.owner === owner && it.handler === handler) it.cleared = true;
  }

  clearAll(owner: unknown): void {
    for (const task of this.owners.get(owner)?.values() ?? []) this.remove(task);
    for (const it of this.later) if (it.owner === owner) it.cleared = true;
  }

  isArmed(owner: unknown, handler: TimerHandler): boolean {
    return (
      this.owners.get(owner)?.has(handler) === true || this.later.some((it) => it.owner === owner && it.handler === handler && !it.cleared)
    );
  }

  /**
   * Runs the timers that are due after another `milliseconds` and one more frame. Timers that are set meanwhile wait for the next frame.
   */
  step(milliseconds: number): void {
    this.now += milliseconds;
    this.frame += 1;
    for (const task of [...this.tasks]) {
      const clock = task.byFrame ? this.frame : this.now;
      if (task.cleared || clock < task.due) continue;
      if (task.repeats) task.due = nextTurn(task, clock);
      else this.remove(task);
      run(task);
    }
  }

  /** Runs the calls for the end of the frame, including those that they request themselves. */
  runLater(): void {
    for (let round = 0; this.later.length && round < 100; round++) {
      const calls = this.later;
      this.later = [];
      for (const task of calls) if (!task.cleared) run(task);
    }
  }

  private arm(after: number, byFrame: boolean, repeats: boolean, owner: unknown, handler: TimerHandler, args: readonly unknown[]): void {
    const pending = this.owners.get(owner)?.get(handler);
    if (pending) this.remove(pending);
    const interval = after > 0 ? after : 0;
    const task: Task = {
      owner,
      handler,
      args,
      byFrame,
      interval,
      due: (byFrame ? this.frame : this.now) + interval,
      repeats,
      cleared: false,
    };
    this.tasks.add(task);
    const own = this.owners.get(owner) ?? new Map<TimerHandler, Task>();
    this.owners.set(owner, own.set(handler, task));
  }

  private remove(task: Task): void {
    task.cleared = true;
    this.tasks.delete(task);
    const own = this.owners.get(task.owner);
    own?.delete(task.handler);
    if (own?.size === 0) this.owners.delete(task.owner);
  }
}

/** Returns the next due time in the timer's rhythm, without the runs that were missed. */
function nextTurn({ due, interval }: Task, now: number): number {
  return interval > 0 ? due + interval * (Math.floor((now - due) / interval) + 1) : now;
}

function run(task: Task): void {
  try {
    task.handler.apply(task.owner, [...task.args]);
  } catch (error) {
    log.error('a timer failed', error);
  }
}
