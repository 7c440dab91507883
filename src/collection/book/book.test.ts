import '../../engine/node';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ChapterManager } from '../../chapters';
import type { TaskComp } from '../../chapters/task_comp';
import type { TaskPanel } from '../../chapters/task_panel';
import { EnumItemId } from '../../core/enums';
import type { PanelId, PanelLayer } from '../../core/ids';
import { clock } from '../../engine/clock';
import { CommonManager, ItemManager } from '../../items';
import type { MPanel } from '../../ui/panel';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { HandbookManager } from '..';
import { begin } from '../fixture';
import type { ClothMallPanel } from '../mall/cloth_mall_panel';
import type { HandbookClothDetailsPanel } from './handbook_cloth_details_panel';
import type { HandbookDetailsPanel } from './handbook_details_panel';
import type { HandbookPanel } from './handbook_panel';
import type { HandbookRoleDetailsPanel } from './handbook_role_details_panel';

const panels = PanelManager.ins;
const gems = 2;
const flowers = 2005;
/** Suit whose pieces are sold separately except for the dress, and the index of a piece that is sold. */
const [soldInPieces, sold] = [32, 1];
/** Suit with a piece that the tasks of a chapter pay, and the index of that piece. */
const [firstFitting, paidByTask] = [2, 0];

async function pass(milliseconds = 0): Promise<void> {
  clock.run(milliseconds);
  await new Promise((resolve) => setTimeout(resolve));
  clock.step();
}

async function open<Panel extends MPanel>(layer: PanelLayer, id: PanelId, ...panelData: unknown[]): Promise<Panel> {
  panels.openPanel(layer, id, { panelData });
  await pass();
  return panels.getPanelById<Panel>(id)!;
}

beforeAll(async () => {
  await registerPanels();
  for (const id of ['HandbookPanel', 'ClothMallPanel', 'TaskPanel'] satisfies PanelId[]) await panels.getPanelInfoById(id)!.pkg.load();
});

beforeEach(() => begin());

afterEach(() => {
  for (const { id } of panels.getShowing()) panels.closePanel(id, false);
  vi.restoreAllMocks();
});

test('claims all rewards of a series at once, and updates the book', async () => {
  const items = HandbookManager.ins.getItemsByChain(flowers);
  for (const item of items.slice(0, 3)) ItemManager.inst.addUnlockItem(item);
  ItemManager.inst.setItemAfterReward(items[0]!);
  const before = CommonManager.ins.diamond;
  const book = await open<HandbookPanel>('bottom', 'HandbookPanel', true, 0);
  const dots = (): number[] =>
    book.m_list_button.children.map((button) => (button as never as { m_ctrl_red: { selectedIndex: number } }).m_ctrl_red.selectedIndex);
  expect([book.m_txt_unlockedItem.text, dots()[0]]).toEqual(['3', 1]);
  const series = await open<HandbookDetailsPanel>('top', 'HandbookDetailsPanel', flowers);
  expect(series.m_btn_receiveAll.visible).toBe(true);
  series.m_btn_receiveAll.fire('click');
  series.m_btn_receiveAll.fire('click');
  expect([CommonManager.ins.getCoinItemNumById(gems), series.m_btn_receiveAll.visible, dots()[0]]).toEqual([before + 2, false, 0]);
});

test('leads from a missing piece to the mall, and back', async () => {
  vi.spyOn(ChapterManager.ins, 'isClothOpen').mockReturnValue(true);
  const page = await open<HandbookClothDetailsPanel>('top', 'HandbookClothDetailsPanel', soldInPieces, 0);
  page.m_list_item.getItem(sold)!.fire('click');
  expect([page.m_ctrl_showSource.selectedIndex, page.m_comp_source.m_lang_source.text]).toEqual([1, "Single pieces in Mary's Shop"]);
  page.m_comp_source.m_btn_go.fire('click');
  await pass();
  const mall = panels.getPanelById<ClothMallPanel>('ClothMallPanel')!;
  expect([panels.isShowing('HandbookClothDetailsPanel'), mall.m_comp_node.type]).toEqual([false, 1]);
  mall.m_btn_close.fire('click');
  await pass();
  expect(panels.isShowing('HandbookClothDetailsPanel')).toBe(true);
});

test('leads from a missing piece that a task pays to the house or to the board, and closes the book', async () => {
  const { record } = ChapterManager.ins;
  for (const stars of [0, 100]) {
    Object.assign(record, { mainChapterID: 2, chapterTaskIdArr: [], taskOpenIdArr: [1] });
    CommonManager.ins.addCoinItem(EnumItemId.Star, stars);
    await open('bottom', 'HandbookPanel', true, 2);
    const page = await open<HandbookClothDetailsPanel>('top', 'HandbookClothDetailsPanel', firstFitting, 0);
    page.m_list_item.getItem(paidByTask)!.fire('click');
    page.m_comp_source.m_btn_go.fire('click');
    await pass(500);
    const task = panels.getPanelById<TaskPanel>('TaskPanel')!.m_comp_node.m_comp_task.m_list_task.getItem<TaskComp>(0)!;
    task[stars ? 'm_btn_buy' : 'm_btn_go'].fire('click');
    await pass(500);
    const inFront = panels.getShowing().filter(({ layer }) => layer === 'bottom' || layer === 'top');
    expect(inFront.map(({ id }) => id)).toEqual([]);
  }
});

test('offers neither sources nor gifts in a preview', async () => {
  const page = await open<HandbookClothDetailsPanel>('top', 'HandbookClothDetailsPanel', soldInPieces, 1);
  page.m_list_item.getItem(0)!.fire('click');
  expect([page.m_ctrl_showSource.selectedIndex, page.m_ctrl_showGift.selectedIndex]).toEqual([0, 0]);
});

test('shows name and gift of a character only after the player has met them', async () => {
  const met = vi.spyOn(ChapterManager.ins, 'getChapterUnlockRole').mockReturnValue([]);
  let page = await open<HandbookRoleDetailsPanel>('top', 'HandbookRoleDetailsPanel', 'john');
  expect([page.m_lang_name.text, page.m_lang_age.text, page.m_ctrl_showGift.selectedIndex]).toEqual(['???', 'Age: ???', 0]);
  panels.closePanel('HandbookRoleDetailsPanel');
  met.mockReturnValue(['john']);
  page = await open('top', 'HandbookRoleDetailsPanel', 'john');
  expect([page.m_lang_name.text, page.m_ctrl_showGift.selectedIndex]).toEqual(['John', 1]);
  page.m_btn_gift.fire('click');
  expect(page.m_ctrl_showGift.selectedIndex).toBe(0);
});
