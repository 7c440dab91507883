import { EnumFlyIcon } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Point } from '../../core/geometry';
import { UIObject } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';

const points = 30;
/** Where the corner of a star is that lands in the bottle on its card. */
const [x, y] = [-14, -22];

/** A star flies to the bottle's card, which then shows what was gained; -1 tells it that nothing more fits in. */
export function flyToCard(start: Point | undefined, card: unknown, gain: number): void {
  if (!start || !(card instanceof UIObject)) return;
  const show = (): void => EventManager.ins.emit(EventType.PLAY_PIGGY_INCREASE, gain);
  AnimationManager.ins.playStarTween(start, card.localToGlobal(x, y), EnumFlyIcon.Star, points, card, show);
}
