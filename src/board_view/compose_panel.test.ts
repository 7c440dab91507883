import '../engine/node';

import type { UI_CompTime } from '@views/Compose';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ComposeManager, EnumSellRecord, UnlockState } from '../board';
import { begin, noon, setTime } from '../board/fixture';
import { EnumItemId } from '../core/enums';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { input } from '../engine/input';
import { CommonManager, ItemManager, UserManager } from '../items';
import { BagManager } from './bag/bag_manager';
import { EnumDetailDisplay } from './detail_pages';
import { closeBoard, drag, draw, drawing, drop, lowerHalf, misplaced, openBoard, pass, tap, tapLow } from './fixture';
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
  ['merges equal items', [0, 0], [0, 1], '- 200502 200101', 200502],
  ['swaps different items', [0, 0], [0, 2], '200101 200501 200501', 200501],
  ['moves an item to an empty cell', [0, 2], [1, 1], '200501 200501 -\n- 200101 -', 200101],
  ['returns an item that is dropped beside the board', [0, 0], [-1, 0], '200501 200501 200101', 200501],
] as const)('drag and drop: %s', async (_, from, to, expected, chosen) => {
  draw('200501 200501 200101');
  openBoard();
  drag(from, to);
  drop();
  expect([drawing(expected.split('\n').length, 3), selected()]).toEqual([expected, chosen]);
  await settled();
});

test('gives an item for each tap on a producer until the energy is used up', async () => {
  draw('- -\n200105');
  ItemManager.inst.removeItem(EnumItemId.Power, held(EnumItemId.Power) - 2);
  openBoard();
  tap([1, 0]);
  expect(ComposeManager.inst.getAllAvailableItems()).toEqual([200105]);
  for (let turn = 0; turn < 4; turn++) tap([1, 0]);
  expect([ComposeManager.inst.getAllAvailableItems().length, held(EnumItemId.Power)]).toEqual([3, 0]);
  await settled();
});

test('shows the remaining time of a charger, and an animation when it disappears', () => {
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

test('hides the button on a bubble while a charger runs beside it', () => {
  draw('109701 200301.bubble');
  openBoard();
  const hasButton = (): boolean => {
    tap([0, 1]);
    return gridViews.getSelectComp()!.m_com_item.m_ctrl_showTime2.selectedIndex === 1;
  };
  const before = hasButton();
  tap([0, 0]);
  tap([0, 0]);
  expect([before, hasButton()]).toEqual([true, false]);
});

test('sells one item after another without a pause', () => {
  draw('200501 200503 200505');
  const { m_btn_sell: sell } = openBoard().m_comp_itemDetails;
  for (const column of [0, 1, 2]) {
    tap([0, column], 200);
    tap(sell, 200);
  }
  expect(drawing(1, 3)).toBe('- - -');
});

test('shows a closed box on a field where a box of another board has burst', () => {
  draw('200501 200501 200101.box');
  openBoard();
  drag([0, 0], [0, 1]);
  drop();
  pass(1000);
  expect(drawing(1, 3)).toBe('- 200502 200101.web');
  closeBoard();
  draw('- - 200101.box');
  openBoard();
  const { m_comp_box: box, m_ctrl_showBox: page } = gridViews.gridItem[2]!.m_com_item;
  expect([page.selectedIndex, box.m_loader_box.alpha, box.m_loader_box.scaleX]).toEqual([1, 1, 1]);
});

test('shows a producer as ready if its cooldown ended while the board was closed', () => {
  const [producer] = draw('200104');
  Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon - 1000 });
  openBoard();
  const { m_ctrl_showTime: clock, m_ctrl_showFlash: flash } = gridViews.gridItem[0]!.m_com_item;
  expect([clock.selectedIndex, flash.selectedIndex]).toEqual([0, 1]);
});

test('lowers the price on an empty producer as time passes', () => {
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

test('spends no gems on quick taps when the player returns to an empty producer', () => {
  const [producer] = draw('200104 200501');
  Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + 1800_000 });
  UserManager.ins.record.motherPropAddSpeedFreeTimes = 0;
  ItemManager.inst.addItem(EnumItemId.Diamond, 50);
  const gems = held(EnumItemId.Diamond);
  openBoard();
  tapLow([0, 0], 1500);
  tap([-1, 0], 200);
  tapLow([0, 0], 1500);
  expect(held(EnumItemId.Diamond)).toBe(gems);
  tapLow([0, 0]);
  expect(held(EnumItemId.Diamond)).toBeLessThan(gems);
});

test('spends no gems on an empty producer while the player sells items quickly', () => {
  const [producer] = draw('200104 200501 200501');
  Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + 1800_000 });
  UserManager.ins.record.motherPropAddSpeedFreeTimes = 0;
  ItemManager.inst.addItem(EnumItemId.Diamond, 50);
  const gems = held(EnumItemId.Diamond);
  const { m_btn_sell: sell, m_btn_addSpeed: hurry } = openBoard().m_comp_itemDetails;
  for (const column of [1, 2, 0]) {
    tap([0, column], 200);
    tap(column ? sell : hurry, 200);
  }
  expect([drawing(1, 3), hurry.showing, held(EnumItemId.Diamond)]).toEqual(['200104 - -', true, gems]);
  pass(400);
  tap(hurry);
  expect(held(EnumItemId.Diamond)).toBeLessThan(gems);
});

test('gives fruit for taps anywhere on a tree that waits for its next drop, and spends no gems', () => {
  const [tree] = draw('202806');
  Object.assign(tree!.autoExtraData!, { capacity: 0, endTime: noon + 3600_000 });
  ItemManager.inst.addItem(EnumItemId.Diamond, 50);
  const gems = held(EnumItemId.Diamond);
  openBoard();
  for (let turn = 0; turn < 4; turn++) tapLow([0, 0]);
  expect([ComposeManager.inst.getAllAvailableItems().length, held(EnumItemId.Diamond)]).toEqual([4, gems]);
});

test('drags an empty producer by its lower half before its button has appeared', () => {
  const [producer] = draw('200104');
  Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + 1800_000 });
  openBoard();
  tapLow([0, 0], 100);
  drag([0, 0], [1, 1], 0, lowerHalf);
  drop();
  expect(drawing(2, 2)).toBe('- -\n- 200104');
});

test('sells an item, and restores it for the same gold', async () => {
  const [item] = draw('200503');
  const bar = openBoard().m_comp_itemDetails;
  const gold = held(EnumItemId.Gold);
  const price = ComposeManager.inst.getBean(item!)!.price!;
  tap([0, 0]);
  expect([bar.m_ctrl_show.selectedIndex, bar.m_btn_sell.text]).toEqual([EnumDetailDisplay.sellDisplay, String(price)]);
  tap(bar.m_btn_sell);
  expect([drawing(1, 1), held(EnumItemId.Gold), bar.m_ctrl_show.selectedIndex]).toEqual(['-', gold + price, EnumDetailDisplay.undoDisplay]);
  pass(1200);
  tap(bar.m_btn_undo);
  expect([drawing(1, 1), held(EnumItemId.Gold)]).toEqual(['200503', gold]);
  await settled();
});

test('ignores quick taps on a button that spends gems and has just appeared', () => {
  const [box] = draw('100501');
  UserManager.ins.record.boxFreeTimes = 0;
  ItemManager.inst.addItem(EnumItemId.Diamond, 50);
  const gems = held(EnumItemId.Diamond);
  const bar = openBoard().m_comp_itemDetails;
  const tapQuickly = (place: Parameters<typeof tap>[0]): void => {
    for (let turn = 0; turn < 6; turn++) tap(place, 250);
  };
  tapQuickly([0, 0]);
  expect([box!.unlockExtraData!.unlockState, held(EnumItemId.Diamond)]).toEqual([UnlockState.unlocking, gems]);
  closeBoard();
  draw('100501');
  openBoard();
  tap([0, 0]);
  tapQuickly(bar.m_btn_unlock);
  expect([bar.m_btn_addSpeed.showing, held(EnumItemId.Diamond)]).toEqual([true, gems]);
  pass(1200);
  tap(bar.m_btn_addSpeed);
  expect(held(EnumItemId.Diamond)).toBeLessThan(gems);
});

test('enlarges the bag under a dragged item, even if it is full, but not under a box that is being opened', () => {
  const [, box] = draw('100000 100501 200501');
  const isFull = vi.spyOn(BagManager.inst, 'getBagFull').mockReturnValue(true);
  openBoard();
  const growth = (column: number): number => {
    drag([0, column], [0, 0]);
    pass(400);
    const { scaleX } = gridViews.getBagItem()!.m_com_item;
    input.cancelAll();
    pass(400);
    return scaleX;
  };
  const sizes = [growth(2), growth(1)];
  box!.unlockExtraData!.unlockState = UnlockState.unlocking;
  expect([...sizes, growth(1)]).toEqual([1.5, 1.5, 1]);
  isFull.mockRestore();
});

test('extends the customers to the edge of a wide screen', () => {
  const panel = openBoard();
  const { safeWidth } = Global.ins;
  Global.ins.safeWidth = safeWidth + 1000;
  panel.onResize();
  const { x, width, scaleX } = panel.m_com_order;
  expect([x, x + width * scaleX]).toEqual([500, panel.width]);
  Global.ins.safeWidth = safeWidth;
  panel.onResize();
});

test('updates the texts of an open board when the language changes', () => {
  draw('200503');
  const bar = openBoard().m_comp_itemDetails;
  tap([0, 0]);
  const text = vi.spyOn(LangManager.ins, 'getTextById').mockImplementation((id) => `new ${id}`);
  EventManager.ins.emit(EventType.CHANGE_LANGUAGE);
  expect([bar.m_btn_sell.m_lang_sell.text, bar.m_lab_name.text]).toEqual(['new lang_sell', expect.stringMatching(/new lang_lv$/)]);
  text.mockRestore();
});

test('ignores a second finger during a drag', async () => {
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
] as const)('returns a dragged item when %s', async (_, to, lose) => {
  draw('200501 200501');
  openBoard();
  drag([0, 0], to);
  lose();
  drop();
  pass(300);
  expect(drawing(1, 2)).toBe('200501 200501');
  await settled();
});

test('ends the drag of an item that is removed, and leaves the next item in its cell', async () => {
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
