import { homeTurns } from '../chapters/home_turns';
import { features } from '../core/features';
import type { PanelLayer } from '../core/ids';
import { input } from '../engine/input';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';
import { PanelManager } from '../ui/panel_manager';

/** What lies there takes nobody's eye. */
const still: ReadonlySet<PanelLayer | undefined> = new Set<PanelLayer>(['stage', 'banner', 'weakGuide', 'idview', 'gm']);

/**
 * Whether an offer may come up by itself: the player looks at the board or the house, and nothing goes on there. Neither a story, a
 * lesson or a reward is covered then, nor another offer, nor what a finger is doing.
 */
export function isQuietMoment(): boolean {
  if (features.guide?.IsInGuide || LevelManager.ins.isLvUp || OrderManager.ins.OrderIsMoving) return false;
  return !input.touches.length && !isCovered() && homeTurns.isFree;
}

function isCovered(): boolean {
  return PanelManager.ins.getShowing().some(({ id, layer }) => !still.has(layer) && id !== 'CommonCoinPanel');
}
