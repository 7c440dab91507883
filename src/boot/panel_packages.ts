import type { PanelId } from '../core/ids';
import { PanelManager } from '../ui/panel_manager';

/** Loads the package of a panel, so that the panel opens without delay. Returns true for packages that are not part of this build. */
export async function loadPackageOf(id: PanelId): Promise<boolean> {
  const pkg = PanelManager.inst.getPanelInfoById(id)?.pkg;
  return !pkg?.exists || pkg.load();
}
