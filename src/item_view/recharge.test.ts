import '../engine/node';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { CommonManager, EnergyManager, ItemManager } from '../items';
import { begin, noon } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { CommonRechargePanel } from './common_recharge_panel';
import type { comp_recharge } from './comp_recharge';

const id = 'CommonRechargePanel';
const settled = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/** Returns the offer for gems and the one for a video. */
async function open(): Promise<[comp_recharge, comp_recharge]> {
  PanelManager.ins.closePanel(id);
  PanelManager.ins.openPanel('top', id);
  await settled();
  const list = PanelManager.ins.getPanelById<CommonRechargePanel>(id)!.m_list_energe;
  return [list.getItem<comp_recharge>(0)!, list.getItem<comp_recharge>(1)!];
}

beforeAll(async () => {
  await registerPanels();
  await PanelManager.ins.getPanelInfoById(id)!.pkg.load();
});

beforeEach(() => {
  features.sdk = undefined;
  begin({}, noon - 2.5 * 3_600_000);
});

test('buys energy for gems with one tap', async () => {
  ItemManager.inst.addItem(2, 20);
  const [offer] = await open();
  const before = CommonManager.ins.power;
  offer.m_btn_gemBuy.fire('click');
  await settled();
  expect(CommonManager.ins.power).toBe(before + 50);
  expect([CommonManager.ins.diamond, offer.m_btn_gemBuy.m_title02.text]).toEqual([15, '10']);
  expect(PanelManager.ins.getPanelById<CommonRechargePanel>(id)!.m_comp_time.m_lab_time.text).toBe('2h30min');
});

test('sells out when no videos are left', async () => {
  pretend({ sdk: { showVideo: (_owner: unknown, success: () => void) => success() } });
  EnergyManager.ins.record.buyEnergyTimes = 1;
  const [, offer] = await open();
  const state = (): unknown[] => [offer.m_lang_dailyRemain.text, offer.m_btn_buy.grayed, offer.m_btn_buy.m_lang_sellOut.showing];
  expect(state()).toEqual(['1 Left', false, false]);
  const before = CommonManager.ins.power;
  offer.m_btn_buy.fire('click');
  offer.m_btn_buy.fire('click');
  expect(state()).toEqual(['0 Left', true, true]);
  expect(CommonManager.ins.power).toBe(before + 50);
});
