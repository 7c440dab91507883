import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import './index';
import { subResUrls } from '../../core/config_base';
import { EnumItemId } from '../../core/enums';
import { pretend } from '../../core/features_fixture';
import type { PanelId } from '../../core/ids';
import { loader } from '../../engine/loader';
import { CommonManager, UserManager } from '../../items';
import { begin, noon } from '../../items/fixture';
import { settle, tap } from '../../ui/fixture';
import type { MPanel } from '../../ui/panel';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import type { AdTicketsItem, AdTicketsPackPanel } from './ad_tickets_pack_panel';
import type { NewbipackPanel } from './newbipack_panel';
import type { OrderPackItemComp } from './order_pack_item_comp';
import type { OrderPackPanel } from './order_pack_panel';
import type { RespackPanel } from './respack_panel';

for (const level of ['log', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
await registerPanels();
await loader.load(subResUrls);
for (const id of ['RespackPanel', 'CommonRewardPanel'] as const) await panels.getPanelInfoById(id)!.pkg.load();

const minute = 60_000;
const amount = (id: number): number => CommonManager.ins.getCoinItemNumById(id);
const showing = (...ids: readonly PanelId[]): PanelId[] => ids.filter((id) => panels.isShowing(id));
const goOn = vi.fn();

async function open<Panel extends MPanel>(id: PanelId, ...panelData: readonly unknown[]): Promise<Panel> {
  panels.openPanel('top', id, { panelData });
  await settle(1500);
  // Wait, so that the next tap does not count as the second half of a double tap.
  await new Promise((resolve) => setTimeout(resolve, 260));
  return panels.getPanelById<Panel>(id)!;
}

async function close(id: PanelId): Promise<void> {
  panels.closePanel(id);
  await settle(1500);
}

beforeEach(() => {
  for (const { id } of panels.getShowing()) panels.closePanel(id);
  begin({ local_gift: { newbiepackEndTime: noon + 60 * minute, orderpackEndTime: { 1: noon + 4 * minute, 4: noon + 3 * minute } } });
  pretend({ panels, purchases: { checkAndBuy: async () => true, getUserPurchaseTotal: () => 0 } });
  goOn.mockClear();
});

it('shows the bought items, then the other packs, and runs the end handler when the player closes these', async () => {
  const panel = await open<OrderPackPanel>('OrderPackPanel', goOn);
  const card = (): OrderPackItemComp => panel.m_list_pack.getItem<OrderPackItemComp>(0)!;
  expect([panel.m_list_pack.numItems, card().m_comp_hot.m_lab_discount.text, card().m_lab_time.text]).toEqual([2, '150%', '04:00']);
  await tap(card().m_btn_buy);
  expect([amount(EnumItemId.Diamond), ...showing('OrderPackPanel', 'CommonRewardPanel')]).toEqual([100, 'CommonRewardPanel']);
  await close('CommonRewardPanel');
  expect([panel.m_list_pack.numItems, ...showing('OrderPackPanel')]).toEqual([1, 'OrderPackPanel']);
  expect(goOn).not.toHaveBeenCalled();
  await tap(panel.m_btn_close);
  expect([goOn.mock.calls.length, showing('OrderPackPanel')]).toEqual([1, []]);
});

it('runs the end handler when the pack for new players is closed, or when its items have been shown', async () => {
  const panel = await open<NewbipackPanel>('NewbipackPanel', goOn);
  await tap(panel.m_btn_close);
  expect([goOn.mock.calls.length, showing('NewbipackPanel')]).toEqual([1, []]);
  await open('NewbipackPanel', goOn);
  await tap(panel.m_btn_buy);
  expect([goOn.mock.calls.length, ...showing('NewbipackPanel', 'CommonRewardPanel')]).toEqual([1, 'CommonRewardPanel']);
  await close('CommonRewardPanel');
  expect([goOn.mock.calls.length, amount(EnumItemId.Diamond)]).toEqual([2, 100]);
});

it('asks once a day before a shortage pack is given up, and then shows other ways to get the currency', async () => {
  const actionValue = UserManager.ins.actionValue;
  for (const taps of [2, 1]) {
    const panel = await open<RespackPanel>('RespackPanel', 1);
    for (let left = taps; left > 0; left--) {
      expect(showing('RespackPanel')).toHaveLength(1);
      await tap(panel.m_btn_cancel);
    }
    expect(showing('RespackPanel', 'CommonRechargePanel')).toEqual(['CommonRechargePanel']);
    await close('CommonRechargePanel');
  }
  expect(UserManager.ins.actionValue).toBe(actionValue - 2);
});

it('lets bought items fly to their places, and closes the panel', async () => {
  const panel = await open<RespackPanel>('RespackPanel', 1);
  const before = amount(EnumItemId.Power);
  await tap(panel.m_btn_buy);
  await settle(6000);
  expect([amount(EnumItemId.Power) - before, showing('RespackPanel', 'CommonRechargePanel')]).toEqual([999, []]);
});

it('reports once, when the panel of coupons closes, whether any were bought', async () => {
  const declined = vi.fn();
  const panel = await open<AdTicketsPackPanel>('AdTicketsPackPanel', goOn, declined);
  await tap(panel.m_btn_close);
  expect([goOn.mock.calls.length, declined.mock.calls.length]).toEqual([0, 1]);
  await open('AdTicketsPackPanel', goOn, declined);
  for (const index of [0, 1]) {
    await tap(panel.m_list_item.getItem<AdTicketsItem>(index)!.m_btn_buy);
    await close('CommonReward1Panel');
  }
  // Fire the event directly, because a second tap on the same place would count as a double tap.
  panel.m_btn_close.fire('click');
  await settle(1500);
  expect([goOn.mock.calls.length, declined.mock.calls.length, amount(EnumItemId.AdTickets)]).toEqual([1, 1, 65]);
});
