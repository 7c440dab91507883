import { isFree } from '../chapters/free_screen';
import { features } from '../core/features';
import { input } from '../engine/input';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';

/** Milliseconds without a touch after which the player no longer counts as busy. */
const rest = 1000;

/**
 * Returns whether an offer may open by itself. The player must be idle at the board or the house, so that the offer covers no scene,
 * tutorial, reward or other offer.
 */
export function isQuietMoment(): boolean {
  if (features.guide?.IsInGuide || LevelManager.ins.isLvUp || OrderManager.ins.OrderIsMoving) return false;
  return input.pause >= rest && isFree();
}
