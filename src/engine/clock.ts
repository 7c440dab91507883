import { log } from './log';
import { Timers } from './timers';
import { Tweens } from './tweens';

/** Steps all timers, tweens and other animations. The stage calls `step` once per frame; tests call it by hand. */
export class Clock {
  readonly timers = new Timers();
  readonly tweens = new Tweens();
  /** Milliseconds that the clock has run, without pauses. */
  now = 0;
  frame = 0;
  /** Milliseconds of the current frame. */
  delta = 0;
  /** While true, no animation and no timer runs, for example while a host plays a video. */
  paused = false;
  /** Called in every step: transitions, skeletons, scrolling lists. */
  private readonly movers = new Set<(milliseconds: number) => void>();

  step(milliseconds = 1000 / 60): void {
    if (this.paused) return;
    this.now += milliseconds;
    this.delta = milliseconds;
    this.frame += 1;
    this.timers.step(milliseconds);
    this.tweens.step(milliseconds);
    for (const move of this.movers) {
      try {
        move(milliseconds);
      } catch (error) {
        log.error('an animation failed', error);
      }
    }
    this.timers.runLater();
  }

  /** Steps frame by frame until the time has passed. */
  run(milliseconds: number, frame = 1000 / 60): void {
    for (let left = milliseconds; left > 0.001; left -= frame) this.step(Math.min(frame, left));
  }

  addMover(move: (milliseconds: number) => void): void {
    this.movers.add(move);
  }

  removeMover(move: (milliseconds: number) => void): void {
    this.movers.delete(move);
  }
}

export const clock = new Clock();
export const { timers, tweens } = clock;
