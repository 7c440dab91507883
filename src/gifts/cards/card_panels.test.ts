import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import '../packs';
import { BagManager } from '../../board_view/bag/bag_manager';
import { subResUrls } from '../../core/config_base';
import { pretend } from '../../core/features_fixture';
import { loader } from '../../engine/loader';
import { UserManager } from '../../items';
import { begin } from '../../items/fixture';
import { StoreManager } from '../../store/shop';
import { open, settle, tap } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import type { BagVipWeeklyPanel } from './bag_vip_weekly_panel';
import type { MonthlyCardBuyPanel } from './monthly_card_buy_panel';
import type { MonthlyCardGetPanel } from './monthly_card_get_panel';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
const [bought, declined] = [vi.fn(), vi.fn()];

async function seeRewards(): Promise<void> {
  panels.closePanel('CommonReward1Panel');
  await settle(1500);
}

// Space the taps by a second, so that no two of them count as a double tap.
let now = 0;
vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000));
await registerPanels();
await loader.load(subResUrls);
for (const id of ['MonthlyCardBuyPanel', 'CommonReward1Panel'] as const) await panels.getPanelInfoById(id)!.pkg.load();

beforeEach(() => {
  for (const { id } of panels.getShowing()) panels.closePanel(id);
  begin({ local_lv: { level: 9, exp: 0 } });
  pretend({ panels, purchases: { checkAndBuy: async () => true, getUserPurchaseTotal: () => 0 } });
  for (const answer of [bought, declined]) answer.mockClear();
});

it('reports whether the monthly card was bought, after the reward panels have closed', async () => {
  const offer = await open<MonthlyCardBuyPanel>('tipView', 'MonthlyCardBuyPanel', bought, declined);
  await tap(offer.m_comp_node.m_btn_buy);
  const action = UserManager.ins.actionValue;
  await seeRewards();
  await tap(offer.m_comp_node.m_btn_claim);
  expect([offer.isOpen, bought.mock.calls.length]).toEqual([false, 0]);
  await seeRewards();
  expect([bought.mock.calls.length, declined.mock.calls.length, UserManager.ins.actionValue]).toEqual([1, 0, action]);

  StoreManager.ins.record.monthlyEndTime = null;
  await open('tipView', 'MonthlyCardBuyPanel', bought, declined);
  await tap(offer.m_btn_close);
  expect([bought.mock.calls.length, declined.mock.calls.length, UserManager.ins.actionValue]).toEqual([1, 1, action - 1]);
});

it("runs the close handler after today's reward of the monthly card, also if the card has just expired", async () => {
  StoreManager.ins.monthReward();
  await settle(1500);
  await seeRewards();
  const card = await open<MonthlyCardGetPanel>('tipView', 'MonthlyCardGetPanel', bought);
  await tap(card.m_comp_node.m_btn_claim);
  expect(bought).not.toHaveBeenCalled();
  await seeRewards();
  await open('tipView', 'MonthlyCardGetPanel', bought);
  StoreManager.ins.record.monthlyEndTime = 1;
  StoreManager.ins.monthlyCardAcrossTheDay();
  expect([card.isOpen, bought.mock.calls.length]).toEqual([false, 2]);
});

it('keeps the panel of the weekly card open until the reward is claimed, except right after the purchase', async () => {
  const card = await open<BagVipWeeklyPanel>('tipView', 'BagVipWeeklyPanel', bought);
  const state = () => [card.m_ctrl_btn.selectedPage, card.m_comp_node.m_btn_claim.enabled, card.m_btn_close.visible];
  expect(state()).toEqual(['buy', false, true]);
  await tap(card.m_comp_node.m_btn_buy);
  expect(state()).toEqual(['claim', true, true]);
  await seeRewards();
  BagManager.inst.weeklyAcrossTheDay();
  expect(state()).toEqual(['claim', true, false]);
  await tap(card.m_comp_node.m_btn_claim);
  expect(state()).toEqual(['claim', false, true]);
});
