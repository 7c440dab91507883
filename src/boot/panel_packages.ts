import type { PanelId } from '../core/ids';
import { PanelManager } from '../ui/panel_manager';

/** Loads what a panel is made of, so that it opens at once. One that is not part of this game needs nothing. */
export async function loadPackageOf(id: PanelId): Promise<boolean> {
  const pkg = PanelManager.inst.getPanelInfoById(id)?.pkg;
  return !pkg?.exists || pkg.load();
}
