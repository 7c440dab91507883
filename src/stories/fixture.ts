/** Plays scenes in a house without pictures, as fast as possible. */

import '../engine/node';

import { subResUrls } from '../core/config_base';
import { ChapterConfig } from '../core/tables/chapter_config';
import { clock, tweens } from '../engine/clock';
import { Texture } from '../engine/display';
import { loader } from '../engine/loader';
import { MapManager, type MenuMapComp, ScriptMainConfig } from '../home';
import { begin } from '../items/fixture';
import { packages, root } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { ModelManager, RoleManager } from '../wardrobe';
import { ScriptPlayer } from './script_player';

export { begin };

await loader.load(subResUrls);
await registerPanels();
for (const id of ['MenuPanel', 'CommonSignPanel', 'CommonTransitionPanel'] as const)
  await PanelManager.ins.getPanelInfoById(id)!.pkg.load();

// No test looks at the thousands of pictures of the house. Emoji are loaded, so that tests notice missing ones.
const { picture } = loader.files;
loader.files = {
  ...loader.files,
  picture: async (path, scale) => (path.includes('emoji/') ? picture(path, scale) : Texture.WHITE.source),
};
for (const id of Object.keys(loader.get<object>('res/config/character.json')!)) {
  await new Promise<unknown>((resolve) =>
    ModelManager.inst.createSk(RoleManager.inst.getRoleUrlByID(id), resolve, () => resolve(undefined)),
  );
}

begin();
const chapters = Object.keys(ChapterConfig.ins.getAllChapterCfg()).map(Number);
for (const part of [...chapters, 'errands', 'idle'] as const) await ScriptMainConfig.ins.load(part);
await MapManager.inst.loadMap();
export const view = packages.create('Home', 'MenuMapComp') as MenuMapComp;
root.addChild(view);
export const player = new ScriptPlayer(view);

/** Runs a tenth of a second, waits for files, and taps if the camera stands still. */
export async function tick(): Promise<void> {
  clock.step(100);
  do await new Promise(setImmediate);
  while (!loader.idle);
  if (!tweens.isRunning(view.m_comp_map)) root.fire('click');
  const deed = PanelManager.ins.getPanelById('CommonSignPanel');
  if (PanelManager.ins.isShowing('CommonSignPanel')) deed?.fire('click');
}
