import '../engine/node';
import { expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { begin } from '../items/fixture';
import { settle } from '../ui/fixture';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { BpassManager } from '.';

for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
const screens = ['BpassNewMainPanel', 'CommonCoinPanel'] as const;
await registerPanels();
await loader.load(subResUrls);
for (const id of [...screens, 'SignMainPanel'] as const) await panels.getPanelInfoById(id)!.pkg.load();

it("shows the currency bar again after closing the season's screen", async () => {
  const shows = (): boolean[] => screens.map((id) => panels.isShowing(id));
  begin({ local_lv: { level: 5 } });
  panels.openPanel('stage', 'SignMainPanel');
  panels.openPanel('mid', 'BpassNewMainPanel');
  await settle(1000);
  expect(shows()).toEqual([true, false]);
  BpassManager.ins.bpassEnd(1);
  await settle(1000);
  expect(shows()).toEqual([false, true]);
});
