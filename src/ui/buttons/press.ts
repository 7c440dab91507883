import type { MButton } from '../../core/component';
import type { UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import type { ViewClass } from '../view_class';

const larger = 0.3;

/** Enlarges a button while it is pressed, and restores it immediately afterwards. Only for buttons with a scale of 1. */
export function growWhileHeld(button: UIObject): void {
  const { ins } = AnimationManager;
  button.on('press', ins, ins.onMouseDown1, [button]);
  for (const end of ['leave', 'release']) button.on(end, ins, ins.onMouseOut1, [button]);
}

/** Extends the class of buttons that are always shown at a scale of 1. */
export function growing<View extends ViewClass<MButton>>(view: View) {
  return class extends view {
    override init(): void {
      growWhileHeld(this);
    }
  };
}

/**
 * Extends the class of buttons that are shown at different scales. They return to the scale that they had before the first press, or to the
 * one that `setFirstScale` has set.
 */
export function growingFromRest<View extends ViewClass<MButton>>(view: View) {
  return class extends view {
    frsitScale: number | undefined;

    override init(): void {
      this.on('press', this, () => {
        this.frsitScale ??= this.scaleX;
        const scale = this.frsitScale + larger;
        AnimationManager.ins.onMouseDown2(this, scale, scale);
      });
      for (const end of ['leave', 'release']) this.on(end, this, this.settle);
    }

    setFirstScale(scale: number): void {
      this.frsitScale = scale;
    }

    private settle(): void {
      if (this.frsitScale !== undefined) AnimationManager.ins.onMouseOut2(this, this.frsitScale, this.frsitScale);
    }
  };
}
