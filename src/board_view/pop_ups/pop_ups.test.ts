import '../../engine/node';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { begin, draw, drawing } from '../../board/fixture';
import { subResUrls } from '../../core/config_base';
import type { PanelId } from '../../core/ids';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { ExtraOrders } from '../../orders/extra_orders';
import { settle, touch } from '../../ui/fixture';
import type { MPanel } from '../../ui/panel';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import type { DoubleCoinPanel } from './double_coin_panel';
import type { LampPanel } from './lamp_panel';

async function open<Panel extends MPanel>(id: PanelId, ...panelData: unknown[]): Promise<Panel> {
  PanelManager.ins.openPanel('top', id, { panelData });
  await settle(1100);
  return PanelManager.ins.getPanelById<Panel>(id)!;
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  // Puts a second between taps, so that none of them counts as part of a double tap.
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 1000));
  await loader.load(subResUrls);
  await registerPanels();
  await PanelManager.ins.getPanelInfoById('LampPanel')!.pkg.load();
});

beforeEach(() => begin());

it('sells an item for the price on the tag, but not if another item has taken its place', async () => {
  const gold = (): number => CommonManager.ins.getCoinItemNumById(1);
  const before = gold();
  const [tag, item] = draw('109602 200305');
  const question = await open<DoubleCoinPanel>('DoubleCoinPanel', tag, item);
  const { itemID } = item!;
  item!.itemID = 200306;
  touch(question.m_btn_sure);
  await settle();
  expect([gold(), drawing(1, 2), question.isOpen]).toEqual([before, '109602 200306', false]);
  item!.itemID = itemID!;
  touch((await open<DoubleCoinPanel>('DoubleCoinPanel', tag, item)).m_btn_sure);
  await settle();
  expect([gold() > before, drawing(1, 2)]).toEqual([true, '- -']);
});

it('gives the item that the player has chosen from the lamp', async () => {
  const [lamp] = draw('109302');
  const [, wish] = lamp!.specialExtraData!.wishes!;
  const screen = await open<LampPanel>('LampPanel', lamp);
  touch(screen.m_btn_sure);
  expect([drawing(1, 1), screen.m_btn_sure.enabled]).toEqual(['109302', false]);
  touch(screen.m_item3);
  touch(screen.m_item2);
  touch(screen.m_btn_sure);
  expect([drawing(1, 1), ExtraOrders.ins.extraOrder]).toEqual(['-', [wish]]);
});
