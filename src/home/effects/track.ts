import { tweens } from '../../engine/clock';
import { type EaseName, ease } from '../../engine/ease';
import { moveNumbers, startOf, type Tween } from '../../engine/tweens';
import type { UIObject } from '../../toolkit';

/** Numbers of a picture, and where they go. */
export type Values = { readonly [Name in 'x' | 'y' | 'alpha' | 'scaleX' | 'scaleY' | 'width' | 'height' | 'rotation']?: number };

/** Without values time just passes. */
export type Step = readonly [to: Values, duration: number, ease?: EaseName];

/** Moves a picture step by step. Nothing is lost between the steps, however slow the frames are. */
export function playTrack(target: UIObject, steps: readonly Step[], delay: number, ended: () => void): Tween {
  let [at, begin] = [0, delay];
  let from: Record<string, number> | undefined;
  const length = steps.reduce((sum, [, duration]) => sum + duration, delay);
  const show = (time: number): void => {
    for (; at < steps.length && time >= begin; at++) {
      const [to, duration, name = 'linear'] = steps[at]!;
      from ??= startOf(target, to);
      const share = duration ? Math.min((time - begin) / duration, 1) : 1;
      moveNumbers(target, from, to, share < 1 ? ease[name](share) : 1);
      if (share < 1) return;
      begin += duration;
      from = undefined;
    }
  };
  return tweens.value(target, 0, length, length, show, { beside: true, onComplete: ended });
}
