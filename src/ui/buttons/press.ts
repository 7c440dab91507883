import type { MButton } from '../../core/component';
import type { UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import type { ViewClass } from '../view_class';

const larger = 0.3;

/** Grows while it is held, and is back at once. For buttons that are placed in their own size. */
export function growWhileHeld(button: UIObject): void {
  const { ins } = AnimationManager;
  button.on('press', ins, ins.onMouseDown1, [button]);
  for (const end of ['leave', 'release']) button.on(end, ins, ins.onMouseOut1, [button]);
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
