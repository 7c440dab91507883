import '../engine/node';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { ItemManager } from '../items';
import { begin } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { ClothBoxDetailsItem, ClothBoxDetailsPanel } from './cloth_box_panel';
import type { DetailItemComp } from './detail_item';
import type { SynthesisDetailsPanel } from './details_panel';

const panels = PanelManager.ins;

async function open<T extends SynthesisDetailsPanel | ClothBoxDetailsPanel>(
  id: 'SynthesisDetailsPanel' | 'ClothBoxDetailsPanel',
  data: unknown,
): Promise<T> {
  panels.closePanel(id);
  panels.openPanel('top', id, { panelData: [data] });
  await new Promise((resolve) => setTimeout(resolve));
  return panels.getPanelById<T>(id)!;
}

beforeAll(async () => {
  await registerPanels();
  await panels.getPanelInfoById('LevelPanel')!.pkg.load();
});

beforeEach(() => begin());

test('opens found members of the chain and all sources, but nothing else', async () => {
  for (const id of [200_401, 200_402]) ItemManager.inst.addUnlockItem(id);
  const panel = await open<SynthesisDetailsPanel>('SynthesisDetailsPanel', 200_404);
  const { m_list_details: chain, m_list_source: sources } = panel.m_com_details;
  const marks = (): string =>
    chain.children
      .map((it) => `${(it as DetailItemComp).m_ctrl_display.selectedIndex}${(it as DetailItemComp).m_ctrl_select.selectedIndex}`)
      .join(' ');
  expect([panel.m_lab_title_1.text, marks()]).toEqual(['Flower Basket(Lv.4)', '00 00 10 01 10 10 10 10']);
  chain.getItem(2)!.fire('click');
  expect(panel.m_lab_title_1.text).toBe('Flower Basket(Lv.4)');
  chain.getItem(1)!.fire('click');
  expect(marks()).toBe('00 01 10 10 10 10 10 10');
  sources.getItem(0)!.fire('click');
  const [source] = ItemManager.inst.getHighestLockedSourceById(200_402)!;
  expect(panel.m_lab_title_1.text).toContain(ItemManager.inst.getNameById(source!));
});

test.each([
  ['neither sources nor products', 100_101, 400],
  ['two rows', 109_001, 400],
  ['three rows', 200_101, 660],
  ['a long chain', 200_201, 790],
  ['sources and products', 200_404, 790],
  ['the first event', 205_801, 790],
  ['the second event', 205_901, 660],
])('adjusts the height of the window to %s', async (_what, id, height) => {
  const panel = await open<SynthesisDetailsPanel>('SynthesisDetailsPanel', id);
  expect([panel.m_com_details.height, panel.height]).toEqual([height, height + 678]);
});

test('shows everything that a box may contain', async () => {
  const panel = await open<ClothBoxDetailsPanel>('ClothBoxDetailsPanel', ItemManager.inst.getItemByID(900_011));
  const cells = panel.m_list_item.children as ClothBoxDetailsItem[];
  const frames = cells.map((it) => it.m_comp_item.m_comp_ItemQuality.m_ctrl_quality.selectedIndex);
  expect(frames).toEqual([5, 5, 5, 5, 5, 5]);
});
