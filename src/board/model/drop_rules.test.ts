import '../fixture';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { SoundManager } from '../../core/sound_manager';
import { TempData } from '../../core/temp_data';
import { begin, draw, drawing, noon } from '../fixture';
import { type BagData, boardReports, dropItem, EnumSellRecord, type GridDataArgs } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const told: string[] = [];
boardReports.on('told', told, (text) => void told.push(text));

beforeEach(() => {
  begin({ local_lv: { level: 1, exp: 0 } });
  told.length = 0;
  features.guide = undefined;
  features.bag = undefined;
});

describe('a drop of the first item on the second', () => {
  it.each<[what: string, before: string, result: string | undefined, after: string]>([
    ['merges equal items', '200101 200101', 'compose', '- 200102'],
    ['swaps different items', '200101 200201', 'exchange', '200201 200101'],
    ['frees an equal item from its cobweb', '200101 200101.web', 'compose', '- 200102'],
    ['leaves a different item under its cobweb', '200101 200201.web', undefined, '200101 200201.web'],
    ['does nothing on a box', '200101 200101.box 200101.crate', undefined, '200101 200101.box 200101.crate'],
    ['swaps equal items at the top of their chain', '200306 200306', 'exchange', '200306 200306'],
    ['leaves the top of a chain under its cobweb', '200306 200306.web', undefined, '200306 200306.web'],
    ['swaps an item with a bubble instead of merging them', '200301 200301.bubble', 'exchange', '200301.bubble 200301'],
    ['does nothing on the bag if the bag feature is absent', '200101 100000', undefined, '200101 100000'],
    ['cuts an item in two with scissors', '109101 200104', 'scissors', '200103 - 200103'],
    ['cuts no item above the level of the scissors', '109101 200205', 'exchange', '200205 109101'],
    ['cuts no item of the lowest level', '109101 200201', 'exchange', '200201 109101'],
    ['cuts no box that is excluded from cutting', '109103 100502', 'exchange', '100502 109103'],
    ['turns a joker into its target and merges them', '109401 200203', 'compose', '- 200204'],
    ['turns no joker into a producer', '109401 200104', 'exchange', '200104 109401'],
    ['adds outputs to a producer with a refill', '109201 200104', 'increase', '- 200104'],
    ['adds no outputs to other items', '109201 200201', 'exchange', '200201 109201'],
    ['asks the player before a price tag sells an item', '109601 200202', undefined, '109601 200202'],
    ["merges chargers that aren't running", '109701 109701', 'compose', '- 109702'],
    ['swaps an hourglass with an item that has no running timer', '109801 200104', 'exchange', '200104 109801'],
    ['adds up the time of two hourglasses', '109801 109801', 'compose', '- 109801'],
  ])('%s', (_what, before, result, after) => {
    const [source, target] = draw(before);
    expect(dropItem(source!, target!)?.[0]).toBe(result);
    expect(drawing(1, after.split(' ').length)).toBe(after);
  });

  it('moves an item to an empty cell, and ignores a drop on its own cell', () => {
    const [source] = draw('200101 -');
    expect(dropItem(source!, source!)).toBeNull();
    expect(dropItem(source!, managers.compose.getGridDataByRowAndVal(0, 1)!)?.[0]).toBe('exchange');
    expect(drawing(1, 2)).toBe('- 200101');
    expect(source).toMatchObject({ row: 0, val: 1 });
  });

  it('does nothing outside the cell that a tutorial allows', () => {
    const [source, target, wanted] = draw('200101 200101 200101');
    TempData.ins.lesson = { wantsTap: false, allows: (cell) => cell === wanted };
    expect(dropItem(source!, target!)).toBeUndefined();
    expect(dropItem(source!, wanted!)?.[0]).toBe('compose');
    TempData.ins.lesson = undefined;
  });
});

it('plays the sound for the merged level, and opens the boxes beside the merge', () => {
  const play = vi.spyOn(SoundManager.ins, 'playSound');
  const [, target, source] = draw(`
    200202.crate 200207 200207
    200202.crate 200303.box 200303.crate`);
  dropItem(source!, target!);
  expect(play).toHaveBeenCalledWith('merge1');
  // The crate above opens the one below it, the box leaves a cobweb, and the last crate is too far away. The merge also creates gold.
  expect(drawing(2, 4)).toBe('200202 200208 100201 -\n200202 200303.web 200303.crate -');
});

it('makes the tutorial on empty producers wait for the merged producer', () => {
  const [source, target] = draw('200104 200104');
  source!.pause = true;
  dropItem(source!, target!);
  expect(target).toMatchObject({ itemID: 200105, pause: true });
});

describe('the bag', () => {
  const bag = (full = false) => {
    const items: BagData[] = [];
    pretend({
      bag: {
        getBagItem: () => items,
        getItemID: (entry) => entry.itemID,
        getBagFull: () => full,
        addBagItem: ({ itemID }) => items.push({ itemID: itemID! }) > 0,
      },
    });
    return items;
  };

  it('takes items, which still count as items of the main board', () => {
    const items = bag();
    const [item, pack] = draw('200104 100000');
    expect(dropItem(item!, pack!)?.[0]).toBe('compose');
    expect(items).toEqual([{ itemID: 200104 }]);
    expect(drawing(1, 2)).toBe('- 100000');
    expect(managers.compose.getMainBordItemNumByID(200104)).toBe(1);
    expect(managers.compose.removetMainBordItemNumByID(200104)).toBe(true);
    expect(managers.compose.removetMainBordItemNumByID(200104)).toBe(false);
  });

  it.each<[item: string, text: string, full: boolean, prepare?: (cell: GridDataArgs) => void]>([
    ['100501', 'lang_tips6', false, (cell) => managers.compose.setUnlockState(cell, 1)],
    ['200301.bubble', 'lang_tips7', false],
    ['200101', 'lang_tips8', true],
    ['199991', 'lang_tips24', false],
    ['109701', 'lang_tips25', false, (cell) => managers.timers.startCharging(cell)],
  ])('refuses %s with %s', (item, text, full, prepare) => {
    const items = bag(full);
    const [cell, pack] = draw(`${item} 100000`);
    prepare?.(cell!);
    expect(dropItem(cell!, pack!)).toBeNull();
    expect(told).toEqual([text]);
    expect(items).toEqual([]);
  });
});

describe('an hourglass', () => {
  /** Draws an hourglass beside a toolbox that is refilled after this number of seconds. */
  const besideWait = (seconds: number) => {
    const [hourglass, producer] = draw('109801 200104');
    Object.assign(producer!.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + (seconds + 1200) * 1000 });
    return [hourglass!, producer!] as const;
  };

  it('spends the time that a timer needs, and keeps the rest', () => {
    const [hourglass, producer] = besideWait(600);
    expect(dropItem(hourglass, producer)).toBeNull();
    expect(hourglass.specialExtraData).toEqual({ bonusFreeTime: 6600 });
    expect(producer.recoverExtraData!.capacity).toBe(8);
    expect(managers.compose.userRecord.useHourglassRecord.at(-1)).toBe(`use_7200_6600_200104_${noon}`);
  });

  it('disappears if the timer needs more time', () => {
    const [hourglass, producer] = besideWait(9000);
    dropItem(hourglass, producer);
    expect(drawing(1, 2)).toBe('- 200104');
    expect(managers.timers.getRecoverTime(producer)).toBe(noon + 1800 * 1000);
  });
});

it('keeps the last thirty removals of high items in the log', () => {
  begin();
  for (let count = 0; count < 33; count++) {
    const [cell] = draw('200206');
    managers.compose.sellGridData(cell!, EnumSellRecord.destoryOrderItem);
  }
  const log = managers.compose.userRecord.highestItemRecord;
  expect(log).toHaveLength(30);
  expect(log[0]).toBe(`200206_12_${noon}`);
});
