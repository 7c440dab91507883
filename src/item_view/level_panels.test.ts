import '../engine/node';
import type { UI_LvUpRewardItemComp } from '@views/Main';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { pretend } from '../core/features_fixture';
import { clock } from '../engine/clock';
import { CommonManager, LevelManager } from '../items';
import { begin } from '../items/fixture';
import type { CommonItemComp } from '../ui/cells/common_item_comp';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { LevelPanel } from './level_panel';
import type { LvUpPanel } from './level_up_panel';

const panels = PanelManager.ins;
const settled = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

async function open<T extends LevelPanel | LvUpPanel>(id: 'LevelPanel' | 'LvUpPanel'): Promise<T> {
  panels.openPanel('top', id);
  await settled();
  return panels.getPanelById<T>(id)!;
}

beforeAll(async () => {
  await registerPanels();
  await panels.getPanelInfoById('LevelPanel')!.pkg.load();
});

beforeEach(() => {
  pretend({ map: undefined, chapters: undefined });
  for (const { id } of panels.getShowing()) panels.closePanel(id);
  begin();
});

test('fills the bar after a level-up, and pays once after the animation', async () => {
  LevelManager.ins.addExp(21);
  LevelManager.ins.addExp(14);
  const panel = await open<LvUpPanel>('LvUpPanel');
  const state = (): unknown[] => [panel.m_lab_lv.text, panel.m_comp_slider.m_slider_lv.value];
  const tap = (): void => panel.m_graph_bg.fire('click');
  expect(state()).toEqual(['1', 60]);
  clock.run(1000);
  tap();
  expect([panels.isShowing('LvUpPanel'), LevelManager.ins.isLvUp]).toEqual([true, true]);
  clock.run(3000);
  // The player has no experience in the new level, but its bar must not look empty.
  expect(state()).toEqual(['2', 1.1]);
  const rewards = panel.m_list_reward.children as UI_LvUpRewardItemComp[];
  expect(rewards.map((it) => it.m_lab_num.text)).toEqual(['x10', 'x1']);
  tap();
  tap();
  await settled();
  expect([panels.isShowing('LvUpPanel'), panels.isShowing('CommonRewardPanel'), CommonManager.ins.diamond]).toEqual([false, true, 10]);
});

test('shows a single level, even while the player has not seen the level-up', async () => {
  LevelManager.ins.addExp(20);
  LevelManager.ins.addExp(25);
  const panel = await open<LevelPanel>('LevelPanel');
  const state = (): unknown[] => [
    panel.m_slider_lv.m_slider_lv.m_txt_level.text,
    panel.m_lab_exp.text,
    panel.m_list_item.children.map((it) => (it as CommonItemComp).m_txt_index.text),
  ];
  expect(state()).toEqual(['1', '20/35', ['10', '']]);
  panels.closePanel('LevelPanel');
  LevelManager.ins.openLvUpReward();
  await open('LevelPanel');
  expect(state()).toEqual(['2', '10/45', ['10', '', '']]);
});
