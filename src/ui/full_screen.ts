import { Global } from '../core/global';
import { stage } from '../engine/stage';
import type { UIObject } from '../toolkit';

/** For panels that reach from edge to edge. */
export function fillStage(panel: UIObject): void {
  panel.setSize(stage.width, stage.height);
  panel.setPosition(0, 0);
}

/** For panels that keep away from notches and bars. */
export function fillSafeArea(panel: UIObject): void {
  const { safeX, safeY, safeWidth, safeHeight } = Global.ins;
  panel.setSize(safeWidth, safeHeight);
  panel.setPosition(safeX, safeY);
}

/** For the ground of such a panel, which lies behind notches and bars too. */
export function coverStage(ground: UIObject): void {
  const { safeX, safeY } = Global.ins;
  ground.setSize(stage.width, stage.height);
  ground.setPosition(-safeX, -safeY);
}
