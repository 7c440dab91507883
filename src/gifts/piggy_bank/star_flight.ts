import { EnumFlyIcon } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Point } from '../../core/geometry';
import { Component } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';

const points = 30;
/** Half the width of a star. Stars are positioned by their top left corner. */
const half = 60;

/** Lets a star fly to the bottle on its card, which then shows the gain. A gain of -1 means that the bottle is full. */
export function flyToCard(start: Point | undefined, card: unknown, gain: number): void {
  if (!start || !(card instanceof Component)) return;
  const show = (): void => EventManager.ins.emit(EventType.PLAY_PIGGY_INCREASE, gain);
  const bottle = card.getChildByPath('btn_bottle/comp_bottle');
  // Skip the flight if the card is scrolled out of view.
  if (!bottle || !card.node.renderable) {
    show();
    return;
  }
  const { x, y } = bottle.localToGlobal(bottle.width / 2, bottle.height / 2);
  AnimationManager.ins.playStarTween(start, { x: x - half, y: y - half }, EnumFlyIcon.Star, points, card, show);
}
