import { expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';
import { TweenFrame } from './frame_tween';

test.each([
  [200, 10],
  [120, 6],
  [30, 2],
  [3, 1],
])('divides %i milliseconds into %i equal steps, and ends at the exact value', (milliseconds, steps) => {
  const item = { x: 0 };
  const done = vi.fn();
  TweenFrame.inst.tween(item, { x: 1 }, milliseconds, done);
  const seen = Array.from({ length: steps + 1 }, () => {
    clock.step(20);
    return item.x;
  });
  expect([seen[0], seen[steps - 1], seen[steps]]).toEqual([1 / steps, 1, 1]);
  expect(done).toHaveBeenCalledOnce();
});

test('stops all tweens of an object without stopping the next one', () => {
  const [item, other] = [{ x: 0 }, { x: 0 }];
  const done = vi.fn();
  const next = () => {
    TweenFrame.inst.clearTween(item);
    TweenFrame.inst.tween(other, { x: 10 }, 40);
  };
  TweenFrame.inst.tween(item, { x: 10 }, 20, next);
  TweenFrame.inst.tween(item, { x: 99 }, 200, done);
  clock.run(100, 20);
  expect([item.x, other.x, done.mock.calls.length]).toEqual([10, 10, 0]);
});
