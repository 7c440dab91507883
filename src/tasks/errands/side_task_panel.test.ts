import '../fixture';
import { expect, it } from 'vitest';
import { ComposeManager } from '../../board';
import { clock } from '../../engine/clock';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { SideTaskManager } from '..';
import { begin, layOut } from '../fixture';
import type { SideTaskPanel } from './side_task_panel';

const panels = PanelManager.ins;
await registerPanels();
await panels.getPanelInfoById('SideTaskPanel')!.pkg.load();

async function pass(milliseconds = 0): Promise<void> {
  clock.run(milliseconds);
  await new Promise((resolve) => setTimeout(resolve));
  clock.step();
}

it('turns the wheel to the tapped head, and hands in the item on the board', async () => {
  begin();
  layOut([202904]);
  const tasks = SideTaskManager.ins;
  tasks.record.curOpenBeanIDArr.push(991, 992);
  for (const errand of [991, 992]) tasks.activateSideTaskOrder(errand, false);
  panels.openPanel('top', 'SideTaskPanel', { panelData: [991] });
  await pass();
  const panel = panels.getPanelById<SideTaskPanel>('SideTaskPanel')!;
  await pass(1000);
  const { m_comp_npc01: first, m_comp_npc02: second } = panel.m_comp_chose;
  const middle = first.x;
  expect(panel.m_btn_get.m_ctrl_type.selectedIndex).toBe(0);
  second.fire('click');
  await pass(400);
  expect([panel.m_btn_get.m_ctrl_type.selectedIndex, Math.round(second.x - middle), second.scaleX]).toEqual([2, 0, 1]);
  panel.m_btn_get.fire('click');
  panel.m_btn_get.fire('click');
  await pass(100);
  expect([tasks.getCurSideTaskBeanByBeanId(992)?.id, ComposeManager.inst.getAllAvailableItems()]).toEqual([2, []]);
  expect(panels.isShowing('SideTaskPanel')).toBe(false);
});
