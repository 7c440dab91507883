import '../engine/node';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { subResUrls } from '../core/config_base';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { loader } from '../engine/loader';
import { CommonManager, ItemManager } from '../items';
import { begin, play } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { CommonCoinPanel } from './currency_bar';

const id = 'CommonCoinPanel';
const [gold, energy] = [1, 3];
const settled = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

async function open(showBefore = false): Promise<CommonCoinPanel> {
  PanelManager.ins.closePanel(id);
  PanelManager.ins.openPanel('top1', id, { panelData: [showBefore] });
  await settled();
  return PanelManager.ins.getPanelById<CommonCoinPanel>(id)!;
}

beforeAll(async () => {
  await registerPanels();
  await loader.load(subResUrls);
  await PanelManager.ins.getPanelInfoById(id)!.pkg.load();
});

beforeEach(() => {
  features.store = undefined;
  begin();
});

test('shows the old amounts while a gain is animated, and the new ones afterwards', async () => {
  const { inst } = ItemManager;
  inst.addItem(gold, 50, false);
  const bar = await open(true);
  expect(bar.m_btn_gold.m_lab_smallTitle.text).toBe('100');
  EventManager.ins.emit(EventType.UPDATE_CURRENCY);
  expect(bar.m_btn_gold.m_lab_smallTitle.text).toBe('150');
  inst.removeItem(gold, 146);
  expect([bar.m_btn_gold.m_lab_bigTitle.text, bar.m_btn_gold.m_lab_bigTitle.showing]).toEqual(['4', true]);
});

test('shows the time until the next energy point while energy is below its limit', async () => {
  const bar = await open();
  expect(bar.m_txt_powerCD.visible).toBe(false);
  ItemManager.inst.removeItem(energy, 1);
  play(20);
  EventManager.ins.emit(EventType.CHECK_POWER);
  expect([bar.m_txt_powerCD.visible, bar.m_txt_powerCD.text]).toEqual([true, '01:40']);
});

test('keeps the counters in the middle of a wide screen, also after tickets were shown and hidden', async () => {
  const bar = await open();
  const places = (): number[] => [bar.m_btn_power, bar.m_btn_gold, bar.m_btn_diamond].map(({ x }) => x);
  const onPhone = places();
  const { safeWidth } = Global.ins;
  Global.ins.safeWidth = safeWidth + 1000;
  bar.onResize();
  for (const show of [true, false]) EventManager.ins.emit(EventType.UPDATE_ADTICKETS_SHOW, show);
  expect(places()).toEqual(onPhone.map((x) => x + 500));
  Global.ins.safeWidth = safeWidth;
  bar.onResize();
  expect(places()).toEqual(onPhone);
});

test('lets the player tap gold and gems once there is a shop', async () => {
  const bar = await open();
  const state = (): unknown[] => [bar.m_btn_gold.m_ctrl_showAdd.selectedIndex, bar.m_btn_gold.touchable];
  CommonManager.ins.checkShopFun(true);
  expect(state()).toEqual([0, false]);
  pretend({ store: {} });
  CommonManager.ins.checkShopFun(true);
  expect(state()).toEqual([1, true]);
});
