import { type Ease, type EaseName, ease } from './ease';
import { log } from './log';

export interface TweenOptions {
  /** Linear by default. */
  ease?: EaseName | Ease;
  delay?: number;
  onUpdate?: (value: number) => void;
  onComplete?: () => void;
  /** Keeps the target's other tweens running. Otherwise the new tween stops them at their current values. */
  beside?: boolean;
}

/** Target values for numbers of an object. */
export type Movable<T> = { [K in keyof T as T[K] extends number ? K : never]?: number };

type Numbers = Record<string, number>;

/** Returns the current values of the numbers in `to`. */
export function startOf(target: object, to: Numbers): Numbers {
  return Object.fromEntries(Object.keys(to).map((key) => [key, (target as Numbers)[key] ?? 0]));
}

/** Sets an object's numbers to a share of the way between `from` and `to`; 1 is exactly `to`. */
export function moveNumbers(target: object, from: Numbers, to: Numbers, way: number): void {
  for (const key in to) {
    const [start, end] = [from[key]!, to[key]!];
    (target as Numbers)[key] = way === 1 ? end : start + (end - start) * way;
  }
}

/** Moves one or several numbers of an object. */
export class Tween {
  private elapsed = 0;
  private from: Numbers | undefined;
  private readonly ease: Ease;
  ended = false;

  constructor(
    readonly target: object,
    private readonly to: Numbers,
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

  /** Jumps to the end and calls `onComplete`. */
  complete(): void {
    this.moveTo(1);
  }

  /** Stops at the current values and calls no more handlers. */
  stop(): void {
    this.ended = true;
  }

  private moveTo(share: number): void {
    if (this.ended) return;
    this.from ??= startOf(this.target, this.to);
    const way = share < 1 ? this.ease(share) : 1;
    moveNumbers(this.target, this.from, this.to, way);
    this.options.onUpdate?.(way);
    if (share < 1 || this.ended) return;
    this.ended = true;
    this.options.onComplete?.();
  }
}

/** All running tweens. The clock steps them. */
export class Tweens {
  private readonly running = new Set<Tween>();
  private readonly targets = new Map<object, Set<Tween>>();

  /** Moves numbers of an object from the values that they have when the movement starts. */
  to<T extends object>(target: T, to: Movable<T>, duration: number, options: TweenOptions = {}): Tween {
    return this.start(target, new Tween(target, to as Numbers, duration, options), options);
  }

  /** Moves a single number from one value to another. Clearing or completing the owner's tweens includes this one. */
  value(owner: object, from: number, to: number, duration: number, onUpdate: (value: number) => void, options: TweenOptions = {}): Tween {
    const counter = { value: from };
    const tween = new Tween(counter, { value: to }, duration, { ...options, onUpdate: () => onUpdate(counter.value) });
    return this.start(owner, tween, options);
  }

  isRunning(target: object): boolean {
    for (const tween of this.targets.get(target) ?? []) if (!tween.ended) return true;
    return false;
  }

  /** Stops an object's tweens at their current values, without calling `onComplete`. */
  clear(target: object): void {
    for (const tween of this.targets.get(target) ?? []) {
      tween.stop();
      this.running.delete(tween);
    }
    this.targets.delete(target);
  }

  /** Jumps to the end of an object's tweens and calls `onComplete`. */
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

  private start(owner: object, tween: Tween, { beside }: TweenOptions): Tween {
    if (!beside) this.clear(owner);
    this.running.add(tween);
    const own = this.targets.get(owner) ?? new Set();
    this.targets.set(owner, own.add(tween));
    return tween;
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
