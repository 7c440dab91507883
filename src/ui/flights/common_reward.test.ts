import '../../engine/node';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { pretend } from '../../core/features_fixture';
import type { ItemTable } from '../../core/tables/item_config';
import { TempData } from '../../core/temp_data';
import { loader } from '../../engine/loader';
import { root } from '../../toolkit';
import { settle } from '../fixture';
import { PanelManager } from '../panel_manager';
import { registerPanels } from '../panel_registry';
import { type FlyRequest, TipsManager } from '../tips_manager';
import type { CommonReward } from './common_reward';

const [gold, gems, tool, chair, box, dress] = [1, 2, 200_105, 700_001, 900_002, 801_001];
const [scenery, background] = [900_011, 1_000_002];
const tables: Record<number, ItemTable> = { [tool]: 'prop', [chair]: 'mapitem', [box]: 'clo_box', [scenery]: 'clo_box', [dress]: 'cloth' };
const landed: number[] = [];
const closed = vi.fn();

const flights = (entries: Record<string, [id: number, icons?: number]>): FlyRequest =>
  Object.fromEntries(
    Object.entries(entries).map(([key, [id, icons]]) => [
      key,
      TipsManager.ins.createFlyData('ui://Common/Coin', { x: 400, y: 800 }, id, () => landed.push(id), icons),
    ]),
  );
const isShowing = (): boolean => PanelManager.ins.isShowing('CommonReward');
/** Runs the clock until the panel has closed, but not longer than 6 seconds. */
async function land(): Promise<void> {
  for (let round = 0; round < 60 && isShowing(); round++) await settle(100);
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await loader.load(['res/config/language.json', 'res/config/configure.json']);
  await registerPanels();
  await PanelManager.ins.getPanelInfoById('CommonReward')!.pkg.load();
});

beforeEach(() => {
  landed.length = 0;
  closed.mockClear();
  const getItemByID = (id: number) => ({
    id,
    num: 1,
    name: '',
    table: tables[id],
    url: Promise.resolve(''),
    bean_item: { id, name: '', icon: '2' },
  });
  pretend({ items: { getItemByID } });
  pretend({
    common: {
      getCoinItemNumById: () => 10,
      getBeforeTranNum: () => 5,
      setCoinTitleSize: () => {},
      checkShopFun: () => {},
      // Ends the count of every icon, not only that of the last one.
      startAddCoinNumTran: (_button: unknown, _id: number, _value: number, _aim: number, done?: () => void) => {
        done?.();
        EventManager.ins.emit(EventType.FLY_END_ONE);
      },
    },
  });
});

test("closes after all rewards have landed, including later ones and those that don't fly", async () => {
  TipsManager.ins.showItemFlyTips(flights({ video: [gems], 5: [gold, 8], 2: [chair] }), false, closed);
  TipsManager.ins.showItemFlyTips(flights({ 7: [tool] }), false, closed);
  TipsManager.ins.showItemFlyTips(flights({ 8: [tool] }));
  await settle();
  expect(landed).toEqual([chair]);
  await land();
  expect([isShowing(), closed.mock.calls.length, [...landed].sort((a, b) => a - b)]).toEqual([false, 2, [gold, gems, tool, tool, chair]]);
  expect(root.children.filter((it) => it.visible)).toEqual([]);
});

test('announces a waiting reward, and lets it fly on its start event', async () => {
  const ready = vi.fn();
  EventManager.ins.addNotice(EventType.FLY_ITEN_COMPELETE, ready, ready);
  TipsManager.ins.showItemFlyTips(flights({ video: [gems], 1: [gold] }), false, closed, true);
  await settle(3000);
  expect([ready.mock.calls, landed]).toEqual([[['1'], ['video']], []]);
  EventManager.ins.emit(`${EventType.START_FLY}video`);
  await settle(1000);
  expect([landed, isShowing()]).toEqual([[gems], true]);
  PanelManager.ins.closePanel('CommonReward');
  expect([closed.mock.calls.length, root.numChildren]).toEqual([1, 0]);
});

test('announces rewards only to the panel that shows them, even while those of the other panel fly', async () => {
  const heard: string[] = [];
  const panels = [EventType.FLY_ITEN_COMPELETE, EventType.FLY_ITEN_COMPELETE1];
  for (const event of panels) EventManager.ins.addNotice(event, heard, (key: string) => heard.push(`${event} ${key}`));
  TipsManager.ins.showItemFlyTips(flights({ 1: [gold, 8] }));
  await settle();
  TipsManager.ins.showItemFlyTips(flights({ 2: [gems] }), false, closed, true, 1);
  await settle();
  expect(heard).toEqual([`${panels[1]} 2`]);
  EventManager.ins.emit(`${EventType.START_FLY}2`);
  await land();
  expect([isShowing(), closed.mock.calls.length]).toEqual([false, 1]);
});

test('drops boxes after all other rewards have landed, opens them at a tap, and sends all their items to the wardrobe', async () => {
  const overlay = (): CommonReward => PanelManager.ins.getPanelById<CommonReward>('CommonReward')!;
  const waits = (): boolean => overlay().m_graph_night.touchable;
  TempData.ins.commonRewardClothID = { [box]: Array(9).fill(dress), [scenery]: [background] };
  TipsManager.ins.showItemFlyTips(flights({ [box]: [box], [scenery]: [scenery], 1: [gold] }), false, closed);
  await settle();
  overlay().fire('click');
  expect([waits(), overlay().m_comp_cloth.visible, TempData.ins.commonRewardClothID]).toEqual([false, true, {}]);
  // Nine clothes need two openings, the background a third one.
  for (let tap = 0; tap < 3; tap++) {
    for (let round = 0; round < 80 && !waits(); round++) await settle(100);
    expect([waits(), isShowing()]).toEqual([true, true]);
    overlay().fire('click');
  }
  await land();
  expect([isShowing(), closed.mock.calls.length]).toEqual([false, 1]);
});
