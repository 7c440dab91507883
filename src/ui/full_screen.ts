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

/** Pages know places for the width of a phone: what stands in the middle of a wider panel goes back to them for a moment. */
export function turnPages(panel: UIObject, turn: () => void): void {
  const { width } = panel;
  panel.width = stage.designWidth;
  turn();
  panel.width = width;
}

/** Panels that reach from edge to edge. */
export function onWholeStage<View extends ViewClass<MPanel>>(view: View) {
  return class extends view {
    override onResize(): void {
      fillStage(this);
    }
  };
}

/** Panels that keep away from notches and bars. */
export function inSafeArea<View extends ViewClass<MPanel>>(view: View) {
  return class extends view {
    override onResize(): void {
      fillSafeArea(this);
    }
  };
}

/** For the ground of such a panel, which lies behind notches and bars too. */
export function coverStage(ground: UIObject): void {
  const { safeX, safeY } = Global.ins;
  ground.setSize(stage.width, stage.height);
  ground.setPosition(-safeX, -safeY);
}
