import type { ChildDefinition } from './definition';
import type { UIObject } from './object';

/** Moves and resizes a pinned child after the size of its parent has changed. */
export function movePinned(child: UIObject, pin: NonNullable<ChildDefinition['pin']>, byWidth: number, byHeight: number): void {
  const [moveX, growX] = follow(byWidth, pin.left, pin.right, pin.centerX);
  const [moveY, growY] = follow(byHeight, pin.top, pin.bottom, pin.centerY);
  const { x, y } = child;
  if (growX || growY) child.setSize(child.width + growX, child.height + growY);
  // The position of an anchored child is that of its pivot, which moves when the child grows.
  const [pivotX, pivotY] = child.anchored ? [child.pivotX, child.pivotY] : [0, 0];
  child.setPosition(x + moveX + growX * pivotX, y + moveY + growY * pivotY);
}

/** Returns how far a child moves and grows along one axis when its parent grows by `by`. */
function follow(by: number, near = false, far = false, middle = false): [move: number, grow: number] {
  if (near && far) return [0, by];
  if (far) return [by, 0];
  return [middle ? by / 2 : 0, 0];
}
