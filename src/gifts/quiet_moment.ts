import { isFree } from '../chapters/free_screen';
import { features } from '../core/features';
import { input } from '../engine/input';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';

/** Milliseconds without a touch after which the player is not in the middle of something. */
const rest = 1000;

/**
 * Whether an offer may come up by itself: the player looks at the board or the house, and nothing goes on there. Neither a story, a
 * lesson or a reward is covered then, nor another offer, nor what a finger is doing.
 */
export function isQuietMoment(): boolean {
  if (features.guide?.IsInGuide || LevelManager.ins.isLvUp || OrderManager.ins.OrderIsMoving) return false;
  return input.pause >= rest && isFree();
}
