import { clock, timers, tweens } from '../engine/clock';
import { input } from '../engine/input';
import type { UIObject } from '../toolkit';

/** Milliseconds without a tap until the button appears, and milliseconds that it fades in before it can be used. */
const [calm, fadeIn] = [900, 250];
/** Distance around the button within which a tap still counts as a tap at its place. */
const margin = 30;

/**
 * Shows a button that spends currency or gives away an item. If the player is tapping at its place, the button appears only after the taps
 * have stopped, so that a tap meant for the previous content doesn't trigger it.
 */
export function showAfterTaps(button: UIObject): void {
  timers.clear(button, show);
  const waits = isTapped(button);
  button.alpha = waits ? 0 : 1;
  button.touchable = !waits;
  if (waits) timers.once(input.lastPress.at + calm - clock.now, button, show, [button]);
}

function show(button: UIObject): void {
  const finish = (): void => showAfterTaps(button);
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
