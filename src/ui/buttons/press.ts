import type { MButton } from '../../core/component';
import type { UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import type { ViewClass } from '../view_class';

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

const larger = 0.3;

/** The same from any scale. */
export function growFromRest(button: Resting): void {
  button.on('press', button, () => {
    button.frsitScale ??= button.scaleX;
    const scale = button.frsitScale + larger;
    AnimationManager.ins.onMouseDown2(button, scale, scale);
  });
  const settle = (): void => {
    if (button.frsitScale !== undefined) AnimationManager.ins.onMouseOut2(button, button.frsitScale, button.frsitScale);
  };
  for (const end of ['leave', 'release']) button.on(end, button, settle);
}

/** Buttons that are always placed in their own size. */
export function growing<View extends ViewClass<MButton>>(view: View) {
  return class extends view {
    override init(): void {
      growWhileHeld(this);
    }
  };
}

/** Buttons that are shown in many sizes. Their rest scale is the one in which they were placed, until `setFirstScale` names another. */
export function growingFromRest<View extends ViewClass<MButton>>(view: View) {
  return class extends view {
    frsitScale: number | undefined;

    override init(): void {
      growFromRest(this);
    }

    setFirstScale(scale: number): void {
      this.frsitScale = scale;
    }
  };
}
