import { EnumFlyIcon } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Point } from '../../core/geometry';
import { Component } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';

const points = 30;
/** Half of a star, which is placed by its corner. */
const half = 60;

/** A star flies to the bottle on its card, which then shows what was gained; -1 tells it that nothing more fits in. */
export function flyToCard(start: Point | undefined, card: unknown, gain: number): void {
  if (!start || !(card instanceof Component)) return;
  const show = (): void => EventManager.ins.emit(EventType.PLAY_PIGGY_INCREASE, gain);
  const bottle = card.getChildByPath('btn_bottle/comp_bottle');
  // Nobody sees it land on a card that has been scrolled away.
  if (!bottle || !card.node.renderable) {
    show();
    return;
  }
  const { x, y } = bottle.localToGlobal(bottle.width / 2, bottle.height / 2);
  AnimationManager.ins.playStarTween(start, { x: x - half, y: y - half }, EnumFlyIcon.Star, points, card, show);
}
