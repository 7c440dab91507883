import '../engine/node';
import { expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { EnumItemId } from '../core/enums';
import { pretend } from '../core/features_fixture';
import { input } from '../engine/input';
import { loader } from '../engine/loader';
import { CommonManager } from '../items';
import { begin } from '../items/fixture';
import { settle } from '../ui/fixture';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import './index';
import type { RestoreBuyPanel } from './restore_buy_panel';

const { ins: panels } = PanelManager;
vi.spyOn(console, 'log').mockImplementation(() => {});
await loader.load(subResUrls);
await registerPanels();
await panels.getPanelInfoById('RestoreBuyPanel')!.pkg.load();

it('delivers missing purchases one after another, and then closes', async () => {
  begin();
  const [saved, goOn, setPurchaseEvent] = [vi.fn(), vi.fn(), vi.fn()];
  pretend({ server: { curServerTime: 1, saveRewardData: saved, saveServerData: async () => {} } });
  const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);
  const before = gems();
  pretend({ operation: { setPurchaseEvent } });

  const panelData = [2, [{ order: '100101a' }, { order: '100101b' }]];
  panels.openPanel('mid', 'RestoreBuyPanel', { panelData, onCloseHandler: goOn });
  await settle(1100);
  const { m_btn_get: claim } = panels.getPanelById<RestoreBuyPanel>('RestoreBuyPanel')!;
  const { x, y } = claim.localToGlobal(claim.width / 2, claim.height / 2);
  for (let tap = 0; tap < 2; tap++) {
    input.press(x, y);
    input.release();
  }
  for (const gained of [200, 400]) {
    await settle(600);
    expect([gems() - before, panels.isShowing('CommonRewardPanel'), goOn.mock.calls.length]).toEqual([gained, true, 0]);
    panels.closePanel('CommonRewardPanel');
  }
  await settle(600);
  expect([saved, goOn].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(setPurchaseEvent.mock.calls).toEqual([
    [100101, 1, 199],
    [100101, 1, 199],
  ]);
  expect(panels.isShowing('RestoreBuyPanel')).toBe(false);
});
