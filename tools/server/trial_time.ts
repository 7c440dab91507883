interface Alarm {
  at: number;
  action: () => void;
  /** Milliseconds between two runs, for repeating timers. */
  every: number | undefined;
}

type Ask = (action: () => void, delay?: number) => number;

/** Replaces the clock and the timers. Time only passes in `pass`, which jumps from one timer to the next. */
export class TrialTime {
  private readonly alarms = new Map<number, Alarm>();
  private last = 0;
  private readonly real = {
    timers: Object.fromEntries(
      ['setTimeout', 'setInterval', 'clearTimeout', 'clearInterval'].map((name) => [name, Reflect.get(globalThis, name)]),
    ),
    now: Date.now,
  };

  constructor(private now: number) {
    const end = (alarm?: number): void => void this.alarms.delete(alarm ?? 0);
    const once: Ask = (action, delay = 0) => this.set({ at: this.now + delay, action, every: undefined });
    const again: Ask = (action, delay = 0) => this.set({ at: this.now + delay, action, every: delay });
    Object.assign(globalThis, { setTimeout: once, setInterval: again, clearTimeout: end, clearInterval: end });
    Date.now = () => this.now;
  }

  /** Restores the real clock and timers. */
  end(): void {
    Object.assign(globalThis, this.real.timers);
    Date.now = this.real.now;
  }

  /** Cancels all timers. */
  forget(): void {
    this.alarms.clear();
  }

  /** Lets time pass. `between` runs after each timer. */
  async pass(milliseconds: number, between: () => void): Promise<void> {
    const end = this.now + milliseconds;
    await this.settle();
    for (let next = this.next(end); next; next = this.next(end)) {
      const [id, alarm] = next;
      this.now = Math.max(this.now, alarm.at);
      if (alarm.every === undefined) this.alarms.delete(id);
      else alarm.at = this.now + alarm.every;
      alarm.action();
      await this.settle();
      between();
    }
    this.now = end;
  }

  private set(alarm: Alarm): number {
    this.last += 1;
    this.alarms.set(this.last, alarm);
    return this.last;
  }

  private next(end: number): [id: number, alarm: Alarm] | undefined {
    let first: [number, Alarm] | undefined;
    for (const entry of this.alarms) if (entry[1].at <= end && (!first || entry[1].at < first[1].at)) first = entry;
    return first;
  }

  /** Waits until all promises have settled that don't depend on a timer. */
  private settle(): Promise<void> {
    return new Promise((resolve) => setImmediate(resolve));
  }
}
