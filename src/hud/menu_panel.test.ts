import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { ChapterManager } from '../chapters';
import { goToTask } from '../chapters/home_scenes';
import { stage } from '../engine/stage';
import { begin, tick, view } from '../stories/fixture';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
view.dispose();
const { ins: panels } = PanelManager;
const menu = () => panels.getPanelById<MenuPanel>('MenuPanel')!;
const pass = async (ticks: number) => {
  for (let time = 0; time < ticks; time++) await tick();
};

beforeEach(async () => {
  begin({ local_chapter: { mainChapterID: 5, chapterTaskIdArr: [2], taskOpenIdArr: [1, 17], hasFinishMainScrpiteID: ['1_1'] } });
  panels.openPanel('stage', 'MenuPanel');
  await pass(30);
});

it.each([1, 17])('moves the camera from the board to the task for which the player taps "Go" (%i)', async (id) => {
  panels.closePanel('MenuPanel', false);
  goToTask(ChapterManager.ins.getNowChapterTaskById(id)!);
  await pass(40);
  const marker = menu().m_comp_map.m_comp_map.m_comp_map_click.getTaskPopObj(id)!;
  const { x, y } = marker.localToGlobal(marker.width / 2, marker.height);
  expect([x > 100, x < stage.width - 100, y > 200, y < stage.height - 300]).toEqual([true, true, true, true]);
});

it('closes open button menus before a scene', async () => {
  const { m_comp_listBtn: offers, m_comp_progressShow: progress } = menu();
  offers.toggleEvents();
  progress.m_comp_box.fire('click');
  panels.openPanel('stage', 'MenuPanel', { panelData: [[{ type: 2, id1: 1, id2: 103 }]] });
  await pass(10);
  expect([offers.m_comp_event.isShown, offers.m_graph_bg.alpha, progress.m_ctrl_showReward.selectedIndex]).toEqual([false, 0, 0]);
  // The screen is resized when a browser hides its address bar.
  const { y } = progress;
  menu().onResize();
  expect([y < 0, progress.y]).toEqual([true, y]);
});
