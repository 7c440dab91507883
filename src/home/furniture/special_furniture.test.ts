import '../../engine/node';
import type { UI_MenuPanel } from '@views/Home';
import { beforeEach, expect, it, vi } from 'vitest';
import { pretend } from '../../core/features_fixture';
import type { PanelId } from '../../core/ids';
import { rowsOf } from '../../core/tables/rows';
import { loader } from '../../engine/loader';
import { begin, tick } from '../../stories/fixture';
import { register } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { MapManager } from '../map_manager';

vi.spyOn(console, 'log').mockImplementation(() => {});
vi.spyOn(console, 'error').mockImplementation(() => {});
const { ins: panels } = PanelManager;
const house = () => panels.getPanelById<UI_MenuPanel>('MenuPanel')!.m_comp_map;
const pass = async (ticks: number) => {
  for (let time = 0; time < ticks; time++) await tick();
};
const screens = register('Screens', ['InstallTipsPanel', 'MailBoxPanel', 'CoinEventPanel']);
let told: string[];
const open = (id: PanelId) => panels.openPanel('top', id, { onCloseHandler: () => told.push(`${id} closed`) });
/** Returns an item whose place in the house has been restored, with its slot. */
const prize = () =>
  rowsOf(loader.get<Record<number, { id: number }>>('res/config/mapitem.json')!)
    .map(({ id }) => ({ id, slot: MapManager.inst.placeOf(id)?.slot }))
    .find(({ slot }) => slot?.itemIDArr && MapManager.inst.isTaskUnlockUI(1, slot.ui_name))!;

beforeEach(async () => {
  told = [];
  begin({ local_chapter: { mainChapterID: 3, hasFinishMainScrpiteID: ['1_1'] } });
  void panels.getPanelInfoById('InstallTipsPanel')!.pkg.load();
  await screens.load();
  panels.openPanel('stage', 'MenuPanel');
  await pass(30);
});

it('leaves the house unchanged after "Cancel" and reopens the screens that were closed to show the prize', async () => {
  const { id, slot } = prize();
  const before = MapManager.inst.getChangeUI(1, slot!.ui_name);
  const inFront: readonly PanelId[] = ['InstallTipsPanel', 'MailBoxPanel'];
  const showing = () => inFront.map((screen) => panels.isShowing(screen));
  for (const screen of inFront) open(screen);
  await pass(3);
  MapManager.inst.addSpecialFurniture([id]);
  await pass(10);
  const { m_comp_select_item: selector } = house();
  expect([selector.visible, ...showing()]).toEqual([true, false, false]);
  selector.m_btn_close.fire('click');
  await pass(3);
  expect([selector.visible, ...showing(), MapManager.inst.getAllFilter().size]).toEqual([false, true, true, 0]);
  expect([MapManager.inst.getChangeUI(1, slot!.ui_name), told]).toEqual([before, []]);
  for (const screen of inFront) panels.closePanel(screen);
  expect(told).toEqual(inFront.map((screen) => `${screen} closed`));
});

it('keeps the residents visible during a preview', async () => {
  const hidden = vi.spyOn(MapManager.inst, 'setModelVisible');
  await MapManager.inst.priviewFurniture(prize().id);
  await pass(10);
  const isLookedAt = house().m_group_review.visible;
  house().m_btn_cancel_review.fire('click');
  await pass(3);
  expect([isLookedAt, house().m_group_review.visible, hidden.mock.calls]).toEqual([true, false, []]);
});

it('does not reopen the screen of a festival that is over, but runs its close handler', async () => {
  pretend({ coinEvent: { getEventTag: () => '', openEventPanel: () => {} } });
  open('CoinEventPanel');
  await pass(3);
  MapManager.inst.addSpecialFurniture([prize().id]);
  await pass(10);
  expect(told).toEqual([]);
  house().m_comp_select_item.m_btn_save.fire('click');
  await pass(3);
  expect([panels.isShowing('CoinEventPanel'), told]).toEqual([false, ['CoinEventPanel closed']]);
  pretend({ coinEvent: undefined });
});
