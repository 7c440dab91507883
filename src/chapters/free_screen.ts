import type { PanelId, PanelLayer } from '../core/ids';
import { PanelManager } from '../ui/panel_manager';
import { houseReservations } from './house_reservations';

/** Layers and panels that `isFree` ignores, because they don't distract the player. */
const ignoredLayers: ReadonlySet<PanelLayer | undefined> = new Set<PanelLayer>(['banner', 'weakGuide', 'guide', 'idview', 'gm']);
const ignoredPanels: ReadonlySet<PanelId> = new Set<PanelId>(['CommonCoinPanel', 'CommonTipsPanel', 'CommonTips3Panel']);

/**
 * Checks that no scene plays in the house, and that no panel is open in front of the board or the house. Code that leads the player through
 * panels passes these as `own`. Then only panels in front of them count.
 */
export function isFree(own: readonly PanelId[] = []): boolean {
  const showing = PanelManager.ins.getShowing();
  const front = showing.findLastIndex(({ id, layer }) => layer === 'stage' || own.includes(id));
  return houseReservations.isFree && showing.slice(front + 1).every(({ id, layer }) => ignoredLayers.has(layer) || ignoredPanels.has(id));
}
