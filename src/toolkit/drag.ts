import type { UIObject } from './object';
import type { Follower, UITouch } from './touch';

export interface DragBounds {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Distance, in units, that a finger must move to drag instead of tap. */
export const TAP_TOLERANCE = 10;

/** Moves a draggable object with the finger that pressed it. */
export function startDrag(object: UIObject, press: UITouch): void {
  let dragging = false;
  const [fromX, fromY] = [object.x, object.y];
  const follower: Follower = {
    move(touch) {
      if (!dragging) {
        if (Math.hypot(touch.x - press.x, touch.y - press.y) < TAP_TOLERANCE) return;
        dragging = true;
        touch.claim(follower);
        object.emit('dragStart', touch);
      }
      const start = object.parent?.globalToLocal(press.x, press.y) ?? press;
      const now = object.parent?.globalToLocal(touch.x, touch.y) ?? touch;
      object.setPosition(...bounded(object, fromX + now.x - start.x, fromY + now.y - start.y));
      object.emit('dragMove', touch);
    },
    end(touch) {
      if (dragging) object.emit('dragEnd', touch);
    },
  };
  press.follow(follower);
}

function bounded(object: UIObject, x: number, y: number): [x: number, y: number] {
  const { dragBounds } = object;
  if (!dragBounds) return [x, y];
  const left = dragBounds.x + (object.anchored ? object.pivotX * object.width : 0);
  const top = dragBounds.y + (object.anchored ? object.pivotY * object.height : 0);
  return [
    Math.max(left, Math.min(x, left + dragBounds.width - object.width)),
    Math.max(top, Math.min(y, top + dragBounds.height - object.height)),
  ];
}
