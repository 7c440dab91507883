import '../../engine/node';
import { beforeAll, expect, test, vi } from 'vitest';
import { pretend } from '../../core/features_fixture';
import { loader } from '../../engine/loader';
import { settle, touch } from '../fixture';
import { PanelManager } from '../panel_manager';
import { registerPanels } from '../panel_registry';
import { TipsManager } from '../tips_manager';
import type { CommonAdTicketsUsePanel } from './common_ad_tickets_use_panel';
import type { CommonAlertPanel } from './common_alert_panel';
import type { CommonDiamondTipsPanel } from './common_diamond_tips_panel';

const panels = PanelManager.ins;

/** Waits until a new window is open and accepts taps. */
async function pause(): Promise<void> {
  await settle(1100);
  await new Promise((resolve) => setTimeout(resolve, 260));
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await loader.load(['res/config/language.json', 'res/config/configure.json']);
  await registerPanels();
  await panels.getPanelInfoById('CommonDiamondTipsPanel')!.pkg.load();
});

test('spends only one ticket at a double tap', async () => {
  const removeItem = vi.fn();
  const [use, cancel] = [vi.fn(), vi.fn()];
  pretend({ items: { removeItem, getItemByID: () => undefined } });
  panels.openPanel('tipView', 'CommonAdTicketsUsePanel', { panelData: [use, cancel] });
  await settle(1100);
  const panel = panels.getPanelById<CommonAdTicketsUsePanel>('CommonAdTicketsUsePanel')!;
  touch(panel.m_btn_go);
  await settle(50);
  touch(panel.m_btn_go);
  touch(panel.m_btn_cancel);
  await settle(200);
  expect([removeItem.mock.calls, use.mock.calls.length, cancel.mock.calls.length]).toEqual([[[7, 1, true]], 1, 0]);
  expect(panels.isShowing('CommonAdTicketsUsePanel')).toBe(false);
});

test('ignores hasty taps on a question with a price', async () => {
  const pay = vi.fn();
  TipsManager.ins.showTipsPanel(1, 'Tip', 'Pay?', 'Pay', 'Cancel', pay, null, [2, 5]);
  await settle();
  const { m_btn_go: go } = panels.getPanelById<CommonDiamondTipsPanel>('CommonDiamondTipsPanel')!;
  for (let tap = 0; tap < 12; tap++) {
    touch(go);
    await settle(190);
  }
  expect([pay.mock.calls.length, panels.isShowing('CommonDiamondTipsPanel')]).toEqual([0, true]);
  await settle(250);
  touch(go);
  await settle(1000);
  expect([pay.mock.calls.length, panels.isShowing('CommonDiamondTipsPanel')]).toEqual([1, false]);
});

test('shows every alert, even after another window has replaced one', async () => {
  const answers: string[] = [];
  const ask = (name: string): void => TipsManager.ins.showAlertTip(() => answers.push(name), null, 1, 'Confirm', '', name, 'Tip');
  ask('first');
  ask('second');
  await settle();
  TipsManager.ins.showTipsPanel(0, 'Tip', 'Something else');
  await settle();
  expect(panels.getShowing().map((it) => it.id)).toEqual(['CommonDiamondTipsPanel']);
  panels.closePanel('CommonDiamondTipsPanel');
  await settle(1100);
  const alert = panels.getPanelById<CommonAlertPanel>('CommonAlertPanel')!;
  expect([alert.m_lang_loginerror.text, alert.m_btn_cancel.node.visible]).toEqual(['first', false]);
  touch(alert.m_btn_sure);
  touch(alert.m_btn_sure);
  await pause();
  expect([answers, alert.m_lang_loginerror.text]).toEqual([['first'], 'second']);
  touch(alert.m_btn_sure);
  expect([answers, panels.getShowing()]).toEqual([['first', 'second'], []]);
});

test('lets an answer open the next question in the same window or another, without reopening the first one', async () => {
  const ids = (): string[] => panels.getShowing().map((it) => it.id);
  const { ins } = TipsManager;
  const retry = (): void => ins.showAlertTip(null, null, 1, 'Confirm', '', 'Try again?', 'Tip');
  const explain = (): void => ins.showTipsPanel(0, 'Tip', 'Too little', 'Shop', 'Cancel', retry);
  ins.showTipsPanel(1, 'Tip', 'Pay?', 'Pay', 'Cancel', explain, null, [2, 5]);
  await settle(1100);
  const tips = panels.getPanelById<CommonDiamondTipsPanel>('CommonDiamondTipsPanel')!;
  touch(tips.m_btn_go);
  await pause();
  expect([ids(), tips.m_lang_needSomeDiamond.text]).toEqual([['CommonDiamondTipsPanel'], 'Too little']);
  touch(tips.m_btn_go);
  await pause();
  expect(ids()).toEqual(['CommonAlertPanel']);
  touch(panels.getPanelById<CommonAlertPanel>('CommonAlertPanel')!.m_btn_sure);
  await settle();
  expect(ids()).toEqual([]);
});
