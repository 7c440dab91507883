import { clock, timers, tweens } from '../engine/clock';
import { input, type Touch } from '../engine/input';
import type { UIObject } from '../toolkit';

/** Milliseconds without a tap after which a finger has come to rest, and then those in which the button is seen before it can be used. */
const [calm, fadeIn] = [900, 250];
/** Fingers are wide. */
const margin = 30;

const lastTap = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY, touch: undefined as Touch | undefined };
const note = (touch: Touch): void => void Object.assign(lastTap, { x: touch.x, y: touch.y, at: clock.now, touch });
input.events.on('press', lastTap, note);

/**
 * For a button that spends something and has just begun to show. Where a finger is tapping, it waits until that has stopped, so that
 * nobody pays with a tap that was meant for what was there before.
 */
export function appearCalmly(button: UIObject): void {
  timers.clear(button, show);
  const waits = isTapped(button);
  button.alpha = waits ? 0 : 1;
  button.touchable = !waits;
  if (waits) timers.once(lastTap.at + calm - clock.now, button, show, [button]);
}

function show(button: UIObject): void {
  const finish = (): void => appearCalmly(button);
  if (isTapped(button)) finish();
  else tweens.to<UIObject>(button, { alpha: 1 }, fadeIn, { onComplete: finish });
}

function isTapped(button: UIObject): boolean {
  // What a press brings up asks before the press is told here.
  const touch = input.touches.at(-1);
  if (touch && touch !== lastTap.touch) note(touch);
  const from = button.localToGlobal();
  const to = button.localToGlobal(button.width, button.height);
  const isNear = (at: number, low: number, high: number): boolean => at > low - margin && at < high + margin;
  return clock.now - lastTap.at < calm && isNear(lastTap.x, from.x, to.x) && isNear(lastTap.y, from.y, to.y);
}
