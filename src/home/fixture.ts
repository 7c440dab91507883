/** Sets up the house for tests, with white textures instead of its pictures. */
import '../engine/node';
import './index';
import { subResUrls } from '../core/config_base';
import { Texture } from '../engine/display';
import { loader } from '../engine/loader';
import { begin } from '../items/fixture';
import { packages, root } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { MenuMapComp } from './view/menu_map_comp';

await loader.load(subResUrls);
await registerPanels();
await PanelManager.ins.getPanelInfoById('MenuPanel')!.pkg.load();
loader.files = { ...loader.files, picture: async () => Texture.WHITE.source };

/** Shows the house of a new player, or of a player with these records. */
export function enterHouse(records: Record<string, object> = {}): MenuMapComp {
  begin(records);
  const view = packages.create('Home', 'MenuMapComp') as MenuMapComp;
  view.setSize(root.width, root.height);
  return root.addChild(view);
}
