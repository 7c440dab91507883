import '../../engine/node';
import { beforeAll, expect, it, vi } from 'vitest';
import { begin, draw, drawing } from '../../board/fixture';
import { subResUrls } from '../../core/config_base';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { settle, touch } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import type { BagItem } from './bag_item';
import { BagManager } from './bag_manager';
import type { ComposeBag } from './compose_bag';

const bag = BagManager.inst;
const [gold, gems] = [1, 2];
const held = (): number[] => [gold, gems].map((id) => CommonManager.ins.getCoinItemNumById(id));

async function open(): Promise<ComposeBag> {
  PanelManager.ins.openPanel('top', 'ComposeBag');
  await settle(1100);
  return PanelManager.ins.getPanelById<ComposeBag>('ComposeBag')!;
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await registerPanels();
  // The modules of the panels register more tables, so the tables are loaded after them.
  await loader.load(subResUrls);
  await PanelManager.ins.getPanelInfoById('ComposeBag')!.pkg.load();
});

it("sells slots one by one, and none that the player can't afford", async () => {
  begin({ local_common: { _coinItemNumById: { [gold]: 1000, [gems]: 2 } } });
  const screen = await open();
  const slots = screen.m_comp_list.m_list_items;
  const next = (): string[] => {
    const { m_btn_buy, m_btn_buy2 } = slots.getItem<BagItem>(slots.numItems - 1)!;
    return [m_btn_buy.title, m_btn_buy2.title];
  };
  expect([slots.numItems, screen.m_btn_gold.title, screen.m_btn_gem.title, next()]).toEqual([6, '50', '3', ['50', '3']]);
  touch(screen.m_btn_gold);
  touch(screen.m_btn_gold);
  await settle(1100);
  expect([held(), slots.numItems, screen.m_btn_gold.title, next()]).toEqual([[950, 2], 7, '60', ['60', '3']]);
  touch(screen.m_btn_gem);
  await settle(1100);
  expect([held(), bag.getBagSpace()]).toEqual([[950, 2], 6]);
  PanelManager.ins.closePanel('ComposeBag');
});

it('puts tapped items on the board, and shows their flights when the bag closes', async () => {
  begin();
  draw('100000');
  const flights = vi.fn();
  EventManager.ins.addNotice(EventType.ADD_NEW_PROP_TRAN, flights, flights);
  for (const item of [200101, 200102, 299901]) bag.getBagItem().push({ itemID: item });
  const screen = await open();
  const slot = (index: number): BagItem => screen.m_comp_list.m_list_items.getItem<BagItem>(index)!;
  touch(slot(1));
  touch(slot(1));
  expect([drawing(1, 3), bag.getBagItemSize(), flights.mock.calls.length]).toEqual(['100000 200102 -', 2, 0]);
  touch(slot(0));
  PanelManager.ins.closePanel('ComposeBag');
  expect(flights.mock.calls.map(([cell]) => cell.itemID)).toEqual([200102, 200101]);
});
