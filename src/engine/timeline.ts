import { clock } from './clock';
import { type Ease, type EaseName, ease } from './ease';
import { type Movable, moveNumbers, startOf } from './tweens';

export interface TimelineStep<T> {
  /**
   * Values at the end of the step; the numbers start from their values at its beginning. If they already have these values, the step is a
   * pause.
   */
  to: Movable<T>;
  duration: number;
  ease?: EaseName | Ease;
  /** Milliseconds between the end of the previous step and the start of this one. */
  offset?: number;
}

/**
 * Moves the numbers of one object in steps, without losing time between them. Several timelines may run on one object; those that end in
 * the same frame call `onComplete` in the order in which they were started.
 */
export class Timeline<T extends object> {
  private current = 0;
  /** Milliseconds since the end of the last step. */
  private elapsed = 0;
  private from: Record<string, number> | undefined;

  constructor(
    private readonly target: T,
    private readonly steps: readonly TimelineStep<T>[],
    private readonly onComplete?: () => void,
  ) {}

  /** Starts, or continues after a pause. */
  play(): this {
    clock.addMover(this.move);
    return this;
  }

  /** Stops at the current values, without calling `onComplete`. */
  pause(): this {
    clock.removeMover(this.move);
    return this;
  }

  private readonly move = (milliseconds: number): void => {
    this.elapsed += milliseconds;
    try {
      while (this.current < this.steps.length) if (!this.moveStep(this.steps[this.current]!)) return;
    } catch (error) {
      this.pause();
      throw error;
    }
    this.pause();
    this.onComplete?.();
  };

  /** Returns whether the step has ended. */
  private moveStep({ to, duration, ease: curve = 'linear', offset = 0 }: TimelineStep<T>): boolean {
    const passed = this.elapsed - offset;
    if (passed < 0) return false;
    const ends = to as Record<string, number>;
    this.from ??= startOf(this.target, ends);
    const share = duration > 0 ? Math.min(passed / duration, 1) : 1;
    const way = share < 1 ? (typeof curve === 'function' ? curve : ease[curve])(share) : 1;
    moveNumbers(this.target, this.from, ends, way);
    if (share < 1) return false;
    this.from = undefined;
    this.elapsed = passed - duration;
    this.current += 1;
    return true;
  }
}
