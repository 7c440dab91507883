import { tweens } from '../../engine/clock';
import { type EaseName, ease } from '../../engine/ease';
import { moveNumbers, startOf, type Tween } from '../../engine/tweens';
import type { UIObject } from '../../toolkit';

/** Target values for numbers of a picture. */
export type Values = { readonly [Name in 'x' | 'y' | 'alpha' | 'scaleX' | 'scaleY' | 'width' | 'height' | 'rotation']?: number };

/** An empty `to` is a pause. */
export type Step = readonly [to: Values, duration: number, ease?: EaseName];

/** Animates a picture step by step. Time that a slow frame leaves over counts for the next step. */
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
