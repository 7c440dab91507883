import '../engine/node';
import { UI_MenuPiggyBtn } from '@views/Common';
import { expect, it } from 'vitest';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { loader } from '../engine/loader';
import { begin } from '../stories/fixture';
import type { UIObject } from '../toolkit';
import { open } from '../ui/fixture';
import { PanelManager } from '../ui/panel_manager';
import type { CommonFuncOpenPanel } from './common_func_open_panel';
import type { MenuPanel } from './menu_panel';

const placeOf = (button: UIObject): number[] =>
  [button.localToGlobal(0, 0), button.localToGlobal(button.width, button.height)].flatMap(({ x, y }) => [x, y]).map(Math.round);

it.each([0, 70])('aligns its copies of the buttons with the main screen, below a notch of %i pixels', async (notch) => {
  begin({ local_chapter: { hasFinishMainScrpiteID: ['1_1'] } });
  Object.assign(Global.ins, { safeY: notch });
  for (const { id } of PanelManager.ins.getShowing()) PanelManager.ins.closePanel(id, false);
  await PanelManager.ins.getPanelInfoById('CommonFuncOpenPanel')!.pkg.load();
  const home = await open<MenuPanel>('stage', 'MenuPanel');
  const reveal = await open<CommonFuncOpenPanel>('top', 'CommonFuncOpenPanel', '', '', undefined, 2);
  while (!loader.idle) await new Promise(setImmediate);
  const { m_comp_listBtn: offers } = home;
  const pairs: [copy: UIObject, button: UIObject][] = [
    [reveal.m_btn_compose, home.m_btn_compose],
    [reveal.m_btn_cloth, home.m_btn_cloth],
    [reveal.m_btn_sub, home.m_btn_sub],
    [reveal.m_btn_handbook, home.m_btn_hb],
    [reveal.m_btn_daily, home.m_btn_daily],
    [reveal.m_loader_btn1, offers.m_loader_btn1],
    [reveal.m_loader_btn5, offers.m_loader_btn5],
  ];
  expect(home.m_group_top.y).toBe(301 + notch);
  // No event is running, so no remaining time is shown.
  expect(reveal.m_btn_sub.m_ctrl_showTime.selectedIndex).toBe(0);
  expect(pairs.map(([copy]) => placeOf(copy))).toEqual(pairs.map(([, button]) => placeOf(button)));
});

it('shows the fill level of the bottle that flies to its button', async () => {
  begin({ local_chapter: { hasFinishMainScrpiteID: ['1_1'] } });
  const [none, no] = [() => 0, () => false];
  const bank = { getProgress: () => '0/40', getProgress2: none, getNowValue: none, getGoalType: none };
  pretend({ piggyBank: { ...bank, checkFull: no, checkRed: no, inTime: no } });
  PanelManager.ins.closePanel('CommonFuncOpenPanel');
  const reveal = await open<CommonFuncOpenPanel>('top', 'CommonFuncOpenPanel', UI_MenuPiggyBtn.URL, '', undefined, 8);
  expect((reveal.m_loader_func.component as UI_MenuPiggyBtn).title).toBe('0/40');
  pretend({ piggyBank: undefined });
});
