import { Global } from '../core/global';
import { stage } from '../engine/stage';
import type { UIObject } from '../toolkit';
import type { MPanel } from './panel';
import type { ViewClass } from './view_class';

export function fillStage(panel: UIObject): void {
  panel.setSize(stage.width, stage.height);
  panel.setPosition(0, 0);
}

export function fillSafeArea(panel: UIObject): void {
  const { safeX, safeY, safeWidth, safeHeight } = Global.ins;
  panel.setSize(safeWidth, safeHeight);
  panel.setPosition(safeX, safeY);
}

/** Runs `turn`, which selects pages, while the panel is as wide as in the design. Pages contain positions for that width. */
export function turnPages(panel: UIObject, turn: () => void): void {
  const { width } = panel;
  panel.width = stage.designWidth;
  turn();
  panel.width = width;
}

/** Extends a panel class so that the panel fills the whole stage. */
export function onWholeStage<View extends ViewClass<MPanel>>(view: View) {
  return class extends view {
    override onResize(): void {
      fillStage(this);
    }
  };
}

/** Extends a panel class so that the panel stays clear of notches and system bars. */
export function inSafeArea<View extends ViewClass<MPanel>>(view: View) {
  return class extends view {
    override onResize(): void {
      fillSafeArea(this);
    }
  };
}

/** Extends the background of an `inSafeArea` panel to the whole stage, behind notches and system bars. */
export function coverStage(ground: UIObject): void {
  const { safeX, safeY } = Global.ins;
  ground.setSize(stage.width, stage.height);
  ground.setPosition(-safeX, -safeY);
}
