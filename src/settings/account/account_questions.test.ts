import '../../engine/node';
import { expect, it, vi } from 'vitest';
import { pretend } from '../../core/features_fixture';
import { open, tap } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import type { DelUserPanel, FixUserPanel } from './account_questions';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
// Each tap comes a second after the last one, so that none of them counts as a double tap.
let now = 0;
vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000));
await registerPanels();
await PanelManager.ins.getPanelInfoById('DelUserPanel')!.pkg.load();

const words = ['yes', 'no', 'Really?', 'Account'];

it('deletes an account only after the player has typed the displayed number', async () => {
  pretend({ server: { curServerTime: 0, openID: 'anna' } });
  const [sure, cancel] = [vi.fn(), vi.fn()];
  const panel = await open<DelUserPanel>('alert', 'DelUserPanel', sure, cancel, ...words);
  expect([panel.m_lab_ID.text, panel.m_btn_copy.visible]).toEqual(['anna', true]);
  await tap(panel.m_btn_sure);
  expect([panel.isOpen, sure.mock.calls.length]).toEqual([true, 0]);
  panel.m_input_code.text = panel.m_lang_code.text;
  await tap(panel.m_btn_sure);
  expect([panel.isOpen, sure.mock.calls.length, cancel.mock.calls.length]).toEqual([false, 1, 0]);
});

it.each([
  ['m_btn_sure', [1, 0]],
  ['m_btn_cancel', [0, 1]],
  ['m_btn_close', [0, 1]],
] as const)('%s closes the panel and runs the right callback', async (button, answers) => {
  const [sure, cancel] = [vi.fn(), vi.fn()];
  const panel = await open<FixUserPanel>('alert', 'FixUserPanel', sure, cancel, ...words);
  await tap(panel[button]);
  expect([panel.isOpen, [sure.mock.calls.length, cancel.mock.calls.length]]).toEqual([false, answers]);
});
