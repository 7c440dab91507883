import type { PanelId, PanelLayer } from '../core/ids';
import { PanelManager } from '../ui/panel_manager';
import { homeTurns } from './home_turns';

/** What lies there takes nobody's eye, and neither do these. */
const stillLayers: ReadonlySet<PanelLayer | undefined> = new Set<PanelLayer>(['banner', 'weakGuide', 'guide', 'idview', 'gm']);
const stillPanels: ReadonlySet<PanelId> = new Set<PanelId>(['CommonCoinPanel', 'CommonTipsPanel', 'CommonTips3Panel']);

/**
 * Whether nothing is told in the house, and nothing stands in front of the board or the house. Who leads the player through some panels is
 * only disturbed by what stands in front of them.
 */
export function isFree(own: readonly PanelId[] = []): boolean {
  const showing = PanelManager.ins.getShowing();
  const front = showing.findLastIndex(({ id, layer }) => layer === 'stage' || own.includes(id));
  return homeTurns.isFree && showing.slice(front + 1).every(({ id, layer }) => stillLayers.has(layer) || stillPanels.has(id));
}
