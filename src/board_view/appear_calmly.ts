import { clock, timers, tweens } from '../engine/clock';
import { input } from '../engine/input';
import type { UIObject } from '../toolkit';

/** Milliseconds without a tap after which a finger has come to rest, and then those in which the button is seen before it can be used. */
const [calm, fadeIn] = [900, 250];
/** Fingers are wide. */
const margin = 30;

/**
 * For a button that spends something and has just begun to show. Where a finger is tapping, it waits until that has stopped, so that
 * nobody pays with a tap that was meant for what was there before.
 */
export function appearCalmly(button: UIObject): void {
  timers.clear(button, show);
  const waits = isTapped(button);
  button.alpha = waits ? 0 : 1;
  button.touchable = !waits;
  if (waits) timers.once(input.lastPress.at + calm - clock.now, button, show, [button]);
}

function show(button: UIObject): void {
  const finish = (): void => appearCalmly(button);
  if (isTapped(button)) finish();
  else tweens.to<UIObject>(button, { alpha: 1 }, fadeIn, { onComplete: finish });
}

function isTapped(button: UIObject): boolean {
  const { x, y, at } = input.lastPress;
  const from = button.localToGlobal();
  const to = button.localToGlobal(button.width, button.height);
  const isNear = (place: number, low: number, high: number): boolean => place > low - margin && place < high + margin;
  return clock.now - at < calm && isNear(x, from.x, to.x) && isNear(y, from.y, to.y);
}
