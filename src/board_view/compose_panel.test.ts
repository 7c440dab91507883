import '../engine/node';

import type { UI_CompTime } from '@views/Compose';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ComposeManager, EnumSellRecord } from '../board';
import { begin, noon, setTime } from '../board/fixture';
import { EnumItemId } from '../core/enums';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { input } from '../engine/input';
import { CommonManager, ItemManager, UserManager } from '../items';
import { EnumDetailDisplay } from './detail_pages';
import { closeBoard, drag, draw, drawing, drop, misplaced, openBoard, pass, tap } from './fixture';
import { gridViews } from './grid_views';

for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});

const held = (id: number) => CommonManager.ins.getCoinItemNumById(id);
const selected = () => gridViews.getSelectComp()?.gridData.itemID;
const settled = async () => {
  await vi.waitFor(() => expect(misplaced()).toEqual([]));
};

beforeEach(() => begin());
afterEach(closeBoard);

test.each([
  ['two equal ones merge', [0, 0], [0, 1], '- 200502 200101', 200502],
  ['two others change places', [0, 0], [0, 2], '200101 200501 200501', 200501],
  ['one moves to an empty cell', [0, 2], [1, 1], '200501 200501 -\n- 200101 -', 200101],
  ['one that is dropped beside the board comes back', [0, 0], [-1, 0], '200501 200501 200101', 200501],
] as const)('a finger drags an item: %s', async (_, from, to, expected, chosen) => {
  draw('200501 200501 200101');
  openBoard();
  drag(from, to);
  drop();
  expect([drawing(expected.split('\n').length, 3), selected()]).toEqual([expected, chosen]);
  await settled();
});

test('a producer gives an item for each tap until the energy is gone', async () => {
  draw('- -\n200105');
  ItemManager.inst.removeItem(EnumItemId.Power, held(EnumItemId.Power) - 2);
  openBoard();
  tap([1, 0]);
  expect(ComposeManager.inst.getAllAvailableItems()).toEqual([200105]);
  for (let turn = 0; turn < 4; turn++) tap([1, 0]);
  expect([ComposeManager.inst.getAllAvailableItems().length, held(EnumItemId.Power)]).toEqual([3, 0]);
  await settled();
});

test('a charger shows how long it runs, and is seen to go in the end', () => {
  draw('109701');
  const bar = openBoard().m_comp_itemDetails;
  tap([0, 0]);
  tap([0, 0]);
  const { m_ctrl_showTime: clock, m_txt_time: left } = gridViews.getSelectComp()!.m_com_item;
  expect([clock.selectedIndex, left.text, bar.m_ctrl_show.selectedIndex]).toEqual([1, '02:00:00', EnumDetailDisplay.chargerDisplay]);
  setTime(noon + 7200_000);
  TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
  expect([drawing(1, 1), gridViews.gridItem[0]!.m_ts_destory.playing]).toEqual(['-', true]);
});

test('the price on a waiting producer falls with the time', () => {
  const [producer] = draw('200104');
  Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + 1800_000 });
  UserManager.ins.record.motherPropAddSpeedFreeTimes = 0;
  openBoard();
  tap([0, 0]);
  const { m_btn_addSpeed: button } = gridViews.getSelectComp()!.m_com_item.m_comp_addSpeed.component as UI_CompTime;
  expect(button.m_txt_value.text).toBe('2');
  setTime(noon + 400_000);
  TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
  expect(button.m_txt_value.text).toBe('1');
});

test('an item is sold, and comes back for the same gold', async () => {
  const [item] = draw('200503');
  const bar = openBoard().m_comp_itemDetails;
  const gold = held(EnumItemId.Gold);
  const price = ComposeManager.inst.getBean(item!)!.price!;
  tap([0, 0]);
  expect([bar.m_ctrl_show.selectedIndex, bar.m_btn_sell.text]).toEqual([EnumDetailDisplay.sellDisplay, String(price)]);
  tap(bar.m_btn_sell);
  expect([drawing(1, 1), held(EnumItemId.Gold), bar.m_ctrl_show.selectedIndex]).toEqual(['-', gold + price, EnumDetailDisplay.undoDisplay]);
  tap(bar.m_btn_undo);
  expect([drawing(1, 1), held(EnumItemId.Gold)]).toEqual(['200503', gold]);
  await settled();
});

test('a second finger neither takes an item nor disturbs the first', async () => {
  draw('200501 200501 200101');
  openBoard();
  input.multiTouch = true;
  drag([0, 0], [2, 0], 1);
  drag([0, 2], [0, 1], 2);
  drop(2);
  drop(1);
  expect(drawing(3, 3)).toBe('- 200501 200101\n- - -\n200501 - -');
  await settled();
});

test.each([
  ['the finger reaches the edge of the screen', [4, 700, true], () => {}],
  ['the page is left', [0, 1], () => input.cancelAll()],
  [
    'the board closes',
    [0, 1],
    () => {
      closeBoard();
      openBoard();
    },
  ],
] as const)('an item comes back when %s', async (_, to, lose) => {
  draw('200501 200501');
  openBoard();
  drag([0, 0], to);
  lose();
  drop();
  pass(300);
  expect(drawing(1, 2)).toBe('200501 200501');
  await settled();
});

test('an item that leaves under the finger is not dropped, and what comes in its place stays there', async () => {
  const [item] = draw('200501 200501');
  openBoard();
  drag([0, 0], [0, 1]);
  ComposeManager.inst.sellGridData(item!, EnumSellRecord.destoryOrderItem);
  ComposeManager.inst.addGridData(200101, 1, item);
  input.move(500, 900);
  drop();
  expect(drawing(1, 2)).toBe('200101 200501');
  await settled();
});
