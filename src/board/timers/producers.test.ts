import '../fixture';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { ItemConfig, type PropRow } from '../../core/tables/item_config';
import { CommonManager, UserManager } from '../../items';
import { at, begin, draw, drawing, noon, setTime, tickAt } from '../fixture';
import { EnumSellRecord, type GridDataArgs, speedUp, speedUpForVideo, startUnlocking, tapItem } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
const gems = (): number => CommonManager.ins.diamond;
const minute = 60;

beforeEach(() => {
  begin();
  errors.mockClear();
  features.guide = undefined;
  Object.assign(UserManager.ins.record, { motherPropAddSpeedFreeTimes: 0, boxFreeTimes: 0 });
  CommonManager.ins.addCoinItem(2, 100);
});

/** Taps a cell this number of times and removes the outputs. Returns the results of the taps. */
function tap(cell: GridDataArgs, times = 1): string[] {
  const before = new Set(managers.compose.getAllAvailableItems2());
  return Array.from({ length: times }, () => {
    const result = tapItem(cell);
    for (const output of managers.compose.getAllAvailableItems2()) {
      if (!before.has(output)) managers.compose.sellGridData(output, EnumSellRecord.destoryOrderItem);
    }
    return result;
  });
}

/** Runs a test with changed columns in the table row of an item. */
function withRow(item: number, columns: Partial<PropRow>, test: () => void): void {
  const rows = ItemConfig.ins._propCfg;
  const reading = vi.spyOn(ItemConfig.ins, 'getPropCfgById');
  reading.mockImplementation((id) => (Number(id) === item ? { ...rows[item]!, ...columns } : rows[id]));
  test();
  reading.mockRestore();
}

describe('a toolbox', () => {
  let box: GridDataArgs;
  const holds = (): number | undefined => box.recoverExtraData!.capacity;
  beforeEach(() => {
    [box] = draw('200104') as [GridDataArgs];
    tap(box);
    setTime(noon + minute * 1000);
    tap(box, 7);
  });

  it('is refilled after the short cooldown, which starts with the first tap', () => {
    expect(holds()).toBe(0);
    expect(managers.timers.getCdAndAmount(box)).toEqual([9 * minute * 1000, 0.1]);
    managers.timers.updateItemTime(box);
    expect(managers.timers.getSpeedCost()).toBe(2);
    expect(tapItem(box)).toBe('empty');
    tickAt(10 * minute - 1);
    expect(holds()).toBe(0);
    tickAt(10 * minute);
    expect(holds()).toBe(8);
    tap(box, 3);
    tickAt(30 * minute);
    expect(holds()).toBe(5);
    tickAt(40 * minute);
    expect(holds()).toBe(24);
    expect(box.recoverExtraData).toMatchObject({ inRecoverCd: false, endTime: -1 });
  });

  it('holds three times as much if the board stays closed for the long cooldown', () => {
    setTime(noon + 30 * minute * 1000);
    managers.compose.initItemState();
    managers.timers.tick();
    expect(holds()).toBe(24);
  });

  it('is refilled for gems, a free use or a video, and reports the free use', () => {
    const setDiamondEvent = vi.fn();
    expect(speedUp(box)).toBe(true);
    expect([holds(), gems()]).toEqual([8, 98]);
    tap(box, 8);
    UserManager.ins.record.motherPropAddSpeedFreeTimes = 1;
    pretend({ operation: { setDiamondEvent } });
    expect([speedUp(box), gems(), UserManager.ins.record.motherPropAddSpeedFreeTimes]).toEqual([true, 98, 0]);
    expect(setDiamondEvent.mock.calls).toEqual([[`30${box.itemID}`, 0]]);
    pretend({ operation: undefined });
    tap(box, 8);
    expect([speedUpForVideo(box), holds(), speedUpForVideo(box)]).toEqual([true, 8, false]);
  });
});

it('gives a tree its larger store after the long cooldown, even while it waits for its next drop', () => {
  const [tree] = draw('202806') as [GridDataArgs];
  Object.assign(tree.autoExtraData!, { capacity: 0, endTime: noon + 240 * minute * 1000 });
  tap(tree);
  tickAt(180 * minute);
  expect(tree.recoverExtraData!.capacity).toBe(42);
});

describe('a tap', () => {
  const energy = (): number => CommonManager.ins.power;

  it('costs one energy, unless the producer is free', () => {
    const [box, ball] = draw('200104 100401');
    expect([tapItem(box!), energy(), tapItem(ball!), energy()]).toEqual(['given', 99, 'given', 99]);
    expect(drawing(2, 3)).toBe('200104 100401 100303\n200201 - -');
  });

  it('costs no energy if it gives no item', () => {
    draw(Array<string>(9).fill('200104 200104 200104 200104 200104 200104 200104').join('\n'));
    expect(tapItem(at(0, 0))).toBe('full');
    delete managers.compose.temp_newer[200104];
    const [box] = draw('200104');
    withRow(200104, { create: 999999 }, () => expect(tapItem(box!)).toBe('nothing'));
    expect(energy()).toBe(100);
    CommonManager.ins.setPower(0);
    expect(tapItem(box!)).toBe('noEnergy');
    expect(drawing(2, 2)).toBe('200104 -\n- -');
  });
});

describe('a box', () => {
  it('opens only while no other box opens, gives its items and disappears', () => {
    const [box, other] = draw('100501 100501');
    expect([tapItem(box!), startUnlocking(box!), startUnlocking(other!), tapItem(box!)]).toEqual(['locked', true, false, 'unlocking']);
    tickAt(479);
    managers.timers.updateItemTime(box!);
    expect([tapItem(box!), managers.timers.getSpeedCost()]).toEqual(['unlocking', 1]);
    tickAt(480);
    expect(box!.unlockExtraData).toMatchObject({ unlockState: 2, capacity: 9 });
    expect(startUnlocking(other!)).toBe(true);
    expect(tap(box!, 10)).toEqual([...Array<string>(9).fill('given'), 'nothing']);
    expect(drawing(1, 2)).toBe('- 100501');
  });

  it("can't be opened at once if it has no price", () => {
    const [box] = draw('100501');
    startUnlocking(box!);
    withRow(100501, { jewel: undefined }, () => expect(speedUp(box!)).toBe(false));
    expect([gems(), box!.unlockExtraData!.unlockState]).toEqual([100, 1]);
  });
});

describe('an item that drops others by itself', () => {
  it('fills the cells around it in order, keeps the other items in store, and disappears after the last one', () => {
    const [swan] = draw('- - -\n- 201905 -\n- 200201 -');
    Object.assign(swan!.autoExtraData!, { capacity: 5, endTime: -1 });
    for (const place of ['0 0', '0 1', '0 2', '1 0', '1 2']) {
      const [row, val] = place.split(' ').map(Number);
      managers.compose.addGridData(200202, 1, at(row!, val!));
    }
    managers.timers.checkAutoItem(swan!);
    expect(drawing(3, 3)).toBe('200202 200202 200202\n200202 201905 200202\n202001 200201 202001');
    expect(swan!.autoExtraData).toMatchObject({ capacity: 3, autoCount: 2, endTime: noon + 300_000 });
    swan!.autoExtraData!.autoCount = 5;
    managers.compose.sellGridData(at(2, 0), EnumSellRecord.destoryOrderItem);
    managers.timers.checkAuto();
    expect(at(1, 1).itemID).toBeUndefined();
  });

  it('catches up when the board opens, without shifting its timer', () => {
    const [swan] = draw('201905');
    Object.assign(swan!.autoExtraData!, { capacity: 0, endTime: noon - 650_000 });
    managers.timers.checkAutoStockOffline(swan!);
    expect(swan!.autoExtraData).toMatchObject({ capacity: 3, endTime: noon + 250_000 });
    managers.grid.setEndTime(swan!.autoExtraData, noon - 9_000_000);
    managers.timers.checkAutoStockOffline(swan!);
    expect(swan!.autoExtraData).toMatchObject({ capacity: 6, endTime: -1 });
  });

  it('keeps its store while the board is full', () => {
    draw(Array<string>(9).fill('200202 200202 200202 200202 200202 200202 200202').join('\n'));
    const swan = at(0, 0);
    swan.itemID = 201905;
    managers.compose.initGridData(swan);
    managers.timers.startAutoCreate(swan);
    expect(swan.autoExtraData).toMatchObject({ capacity: 1 });
  });
});

it('starts some items with a cooldown, but only once', () => {
  const [pot] = draw('202501');
  expect(tapItem(pot!)).toBe('empty');
  tickAt(60);
  expect(pot!.recoverExtraData).toMatchObject({ capacity: 4, state2Unlock: true });
  managers.compose.initItemState();
  expect(pot!.recoverExtraData!.capacity).toBe(4);
  expect(tap(pot!, 5).at(-1)).toBe('nothing');
});

it('shortens all timers by the hours of a time swirl', () => {
  const [swirl, short, long] = draw('109501 100501 100602');
  for (const box of [short!, long!])
    Object.assign(box.unlockExtraData!, { unlockState: 1, endTime: noon + (box === short ? 1000 : 5000) * 1000 });
  expect(tapItem(swirl!)).toBe('used');
  expect(short!.unlockExtraData!.unlockState).toBe(2);
  expect(long!.unlockExtraData).toMatchObject({ unlockState: 1, endTime: noon + 1_400_000 });
  expect(swirl!.itemID).toBeUndefined();
});

it('stops the timer of the first box only if there is a tutorial for it', () => {
  const { record } = UserManager.ins;
  const [box] = draw('100501');
  expect([box!.pause, record.fristBoxCD]).toEqual([false, true]);
  const checkGuide = vi.fn();
  pretend({ guide: { checkGuide, updateComposeWeakGuide: () => {} } });
  const [taught, next] = draw('100501 100501');
  expect([taught!.pause, next!.pause, record.fristBoxCD]).toEqual([true, false, false]);
  expect(checkGuide).toHaveBeenCalledExactlyOnceWith('FirstBox');
});
