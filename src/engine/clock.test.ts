import { describe, expect, it, vi } from 'vitest';
import { Clock, clock as gameClock } from './clock';
import { ease } from './ease';
import { Timeline } from './timeline';

describe('timers', () => {
  it('calls handlers once, repeatedly, after frames and at the end of a frame', () => {
    const { timers, ...clock } = new Clock();
    void clock;
    const calls: string[] = [];
    const owner = {};
    const step = () => {
      timers.step(10);
      timers.runLater();
    };
    timers.once(25, owner, () => calls.push('once'));
    timers.loop(20, owner, () => calls.push('loop'));
    timers.frameOnce(2, owner, () => calls.push('frame'));
    timers.once(0, owner, () => timers.callLater(owner, () => calls.push('later')));
    for (let i = 0; i < 4; i++) step();
    expect(calls).toEqual(['later', 'loop', 'frame', 'once', 'loop']);
  });

  it('replaces a pending call of the same owner and handler, and clears all calls of an owner', () => {
    const { timers } = new Clock();
    const owner = {};
    const heard = vi.fn();
    timers.once(10, owner, heard, [1]);
    timers.once(20, owner, heard, [2]);
    timers.step(10);
    expect(heard).not.toHaveBeenCalled();
    timers.step(10);
    expect(heard.mock.calls).toEqual([[2]]);
    timers.loop(5, owner, heard);
    timers.callLater(owner, heard);
    timers.clearAll(owner);
    timers.step(100);
    timers.runLater();
    expect(heard).toHaveBeenCalledTimes(1);
  });

  it('skips the missed runs of a repeating timer', () => {
    const { timers } = new Clock();
    const heard = vi.fn();
    timers.loop(10, {}, heard);
    timers.step(1005);
    expect(heard).toHaveBeenCalledTimes(1);
    timers.step(4);
    expect(heard).toHaveBeenCalledTimes(1);
    timers.step(1);
    expect(heard).toHaveBeenCalledTimes(2);
  });
});

describe('tweens', () => {
  it('moves numbers with easing, then runs the end handler once', () => {
    const clock = new Clock();
    const done = vi.fn();
    const box = { x: 0, y: 10 };
    clock.tweens.to(box, { x: 100, y: 0 }, 100, { ease: 'quadIn', onComplete: done });
    clock.step(50);
    expect(box).toEqual({ x: 25, y: 7.5 });
    clock.run(60);
    expect(box).toEqual({ x: 100, y: 0 });
    expect(done).toHaveBeenCalledTimes(1);
  });

  it('clears a tween at its current value, or completes it at once', () => {
    const clock = new Clock();
    const done = vi.fn();
    const box = { x: 0 };
    clock.tweens.to(box, { x: 100 }, 100, { onComplete: done });
    clock.step(50);
    clock.tweens.clear(box);
    clock.step(50);
    expect(box.x).toBe(50);
    expect(done).not.toHaveBeenCalled();
    clock.tweens.to(box, { x: 100 }, 100, { onComplete: done });
    clock.tweens.complete(box);
    expect(box.x).toBe(100);
    expect(done).toHaveBeenCalledTimes(1);
  });

  it('keeps running after a handler has failed', () => {
    const clock = new Clock();
    const silent = vi.spyOn(console, 'error').mockImplementation(() => {});
    const box = { x: 0 };
    clock.tweens.to({ y: 0 }, { y: 1 }, 10, {
      onComplete: () => {
        throw new Error('on purpose');
      },
    });
    clock.tweens.to(box, { x: 1 }, 20);
    clock.run(40);
    expect(box.x).toBe(1);
    expect(silent).toHaveBeenCalledTimes(1);
  });

  it('starts at 0 and ends at 1 with every easing', () => {
    for (const [name, curve] of Object.entries(ease)) {
      expect(curve(0), name).toBeCloseTo(0, 2);
      expect(curve(1), name).toBeCloseTo(1, 2);
    }
  });
});

describe('timelines', () => {
  it('runs steps in sequence without losing time, and ends timelines in the order in which they were started', () => {
    const box = { x: 0, y: 0 };
    const ended: string[] = [];
    const steps = [
      { to: { x: 10 }, duration: 25 },
      { to: { x: 10 }, duration: 25 },
      { to: { x: 30 }, duration: 50, offset: 10 },
    ];
    new Timeline(box, steps, () => ended.push('x')).play();
    new Timeline(box, [{ to: { y: 9 }, duration: 105 }], () => ended.push('y')).play();
    const stopped = new Timeline(box, [{ to: { y: 5 }, duration: 0, offset: 50 }], () => ended.push('never')).play();
    gameClock.step(20);
    expect(box.x).toBe(8);
    gameClock.step(20);
    expect(box.x).toBe(10);
    stopped.pause();
    gameClock.step(30);
    expect(box.x).toBe(14);
    gameClock.step(40);
    expect(box).toEqual({ x: 30, y: 9 });
    expect(ended).toEqual(['x', 'y']);
  });
});
