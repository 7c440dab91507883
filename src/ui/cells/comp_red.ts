import { UI_CompRed, UI_CompRed1 } from '@views/Common';
import type { MComponent } from '../../core/component';
import { TipEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { RedDotManager } from '../../core/red_dots';
import type { UIObject } from '../../toolkit';
import type { ViewClass } from '../view_class';

/** Shows a badge while at least one of its red dots is on. */
class RedDotBadge {
  private types: readonly string[] = [];

  constructor(private readonly badge: UIObject) {}

  setData(types: readonly string[] | undefined): void {
    this.clearData();
    this.types = types ?? [];
    for (const type of this.types) TipEventManager.ins.addNotice(EventType.RED_BASE + type, this, this.onRedStateUpdate);
    this.updateTip();
  }

  /** Removes the listeners, and leaves the badge as it is. */
  clearData(): void {
    for (const type of this.types) TipEventManager.ins.removeNotice(EventType.RED_BASE + type, this, this.onRedStateUpdate);
    this.types = [];
  }

  /** Updates the badge if this red dot differs from it. After one dot goes off, another one may still be on. */
  onRedStateUpdate(type: string): void {
    const isOn = RedDotManager.ins.getStateByType(type);
    if (isOn !== this.badge.visible) this.updateTip();
  }

  updateTip(): void {
    this.badge.visible = this.types.some((type) => RedDotManager.ins.getStateByType(type));
  }
}

/** Extends the class of components that are such a badge. */
export function badge<View extends ViewClass<MComponent>>(view: View) {
  return class extends view {
    private readonly dots = new RedDotBadge(this);

    /** `types` are the types of the badge's red dots. Without any, the badge is hidden. */
    override setData(types?: readonly string[]): void {
      this.dots.setData(types);
    }

    override clearData(): void {
      this.dots.clearData();
    }

    override dispose(): void {
      this.clearData();
      super.dispose();
    }
  };
}

export class CompRed extends badge(UI_CompRed) {}
export class CompRed1 extends badge(UI_CompRed1) {}
