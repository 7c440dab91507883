import { type Ease, type EaseName, ease } from './ease';
import { log } from './log';

export interface TweenOptions {
  /** Linear unless told otherwise. */
  ease?: EaseName | Ease;
  delay?: number;
  onUpdate?: (value: number) => void;
  onComplete?: () => void;
  /** Leaves the target's other tweens running. Otherwise a new tween replaces them where they stand. */
  beside?: boolean;
}

/** The numbers of an object that can be moved. */
export type Movable<T> = { [K in keyof T as T[K] extends number ? K : never]?: number };

/** One move of one or several numbers of an object. */
export class Tween {
  private elapsed = 0;
  private from: Record<string, number> | undefined;
  private readonly ease: Ease;
  ended = false;

  constructor(
    readonly target: object,
    private readonly to: Record<string, number>,
    private readonly duration: number,
    private readonly options: TweenOptions,
  ) {
    this.ease = typeof options.ease === 'function' ? options.ease : ease[options.ease ?? 'linear'];
  }

  step(milliseconds: number): void {
    this.elapsed += milliseconds;
    const passed = this.elapsed - (this.options.delay ?? 0);
    if (passed < 0) return;
    this.moveTo(this.duration > 0 ? Math.min(passed / this.duration, 1) : 1);
  }

  /** Jumps to the end and runs the end handler. */
  complete(): void {
    this.moveTo(1);
  }

  /** Stays where it stands and runs nothing more. */
  stop(): void {
    this.ended = true;
  }

  private moveTo(share: number): void {
    if (this.ended) return;
    const target = this.target as Record<string, number>;
    this.from ??= Object.fromEntries(Object.keys(this.to).map((key) => [key, target[key] ?? 0]));
    const way = share < 1 ? this.ease(share) : 1;
    for (const key in this.to) {
      const start = this.from[key] as number;
      const end = this.to[key] as number;
      target[key] = way === 1 ? end : start + (end - start) * way;
    }
    this.options.onUpdate?.(way);
    if (share < 1 || this.ended) return;
    this.ended = true;
    this.options.onComplete?.();
  }
}

/** All moves under way, stepped by the clock. */
export class Tweens {
  private readonly running = new Set<Tween>();
  private readonly targets = new Map<object, Set<Tween>>();

  /** Moves numbers of an object from where they stand when it starts. */
  to<T extends object>(target: T, to: Movable<T>, duration: number, options: TweenOptions = {}): Tween {
    if (!options.beside) this.clear(target);
    const tween = new Tween(target, to as Record<string, number>, duration, options);
    this.running.add(tween);
    const own = this.targets.get(target) ?? new Set();
    this.targets.set(target, own.add(tween));
    return tween;
  }

  /** Counts from one number to another. The owner stands for the tween when it is cleared or completed. */
  value(owner: object, from: number, to: number, duration: number, onUpdate: (value: number) => void, options: TweenOptions = {}): Tween {
    if (!options.beside) this.clear(owner);
    const counter = { value: from };
    const tween = new Tween(counter, { value: to }, duration, { ...options, onUpdate: () => onUpdate(counter.value) });
    this.running.add(tween);
    const own = this.targets.get(owner) ?? new Set();
    this.targets.set(owner, own.add(tween));
    return tween;
  }

  isRunning(target: object): boolean {
    for (const tween of this.targets.get(target) ?? []) if (!tween.ended) return true;
    return false;
  }

  /** Stops an object's tweens where they stand; their end handlers don't run. */
  clear(target: object): void {
    for (const tween of this.targets.get(target) ?? []) {
      tween.stop();
      this.running.delete(tween);
    }
    this.targets.delete(target);
  }

  /** Brings an object's tweens to their end, end handlers included. */
  complete(target: object): void {
    const own = [...(this.targets.get(target) ?? [])];
    this.targets.delete(target);
    for (const tween of own) {
      this.running.delete(tween);
      guarded(() => tween.complete());
    }
  }

  step(milliseconds: number): void {
    for (const tween of [...this.running]) {
      if (!tween.ended) guarded(() => tween.step(milliseconds), tween);
      if (tween.ended) this.running.delete(tween);
    }
    for (const [target, own] of this.targets) {
      for (const tween of own) if (tween.ended) own.delete(tween);
      if (!own.size) this.targets.delete(target);
    }
  }
}

function guarded(step: () => void, tween?: Tween): void {
  try {
    step();
  } catch (error) {
    tween?.stop();
    log.error('a tween failed', error);
  }
}
