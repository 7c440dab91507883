import type { UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';

/** A button whose size at rest is not that of its design. */
interface Resting extends UIObject {
  /** Left out until it is known: then it is the scale in which the button was placed. */
  frsitScale?: number | undefined;
}

/** Grows while it is held, and is back at once. For buttons that are placed in their own size. */
export function growWhileHeld(button: UIObject): void {
  const { ins } = AnimationManager;
  button.on('press', ins, ins.onMouseDown1, [button]);
  for (const end of ['leave', 'release']) button.on(end, ins, ins.onMouseOut1, [button]);
}

/** The same from any scale. `held` is how much larger the button gets. */
export function growFromRest(button: Resting, held = 0.3): void {
  button.on('press', button, () => {
    button.frsitScale ??= button.scaleX;
    const scale = button.frsitScale + held;
    AnimationManager.ins.onMouseDown2(button, scale, scale);
  });
  const settle = (): void => {
    if (button.frsitScale !== undefined) AnimationManager.ins.onMouseOut2(button, button.frsitScale, button.frsitScale);
  };
  for (const end of ['leave', 'release']) button.on(end, button, settle);
}
