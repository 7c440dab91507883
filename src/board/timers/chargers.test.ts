import '../fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { at, begin, draw, noon, setTime, tickAt } from '../fixture';
import { dropItem, type GridDataArgs, sellItem, tapItem, undoSale } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
beforeEach(() => begin());

const inSeconds = (time: number | undefined): number => (time! - noon) / 1000;

/** Draws a board, and returns its toolbox: empty, with this number of seconds until it is refilled. */
function waiting(seconds: number, board: string): GridDataArgs {
  const box = draw(board).find((cell) => cell.itemID === 200104)!;
  Object.assign(box.recoverExtraData!, { capacity: 0, inRecoverCd: true, endTime: noon + (seconds + 1200) * 1000 });
  return box;
}

it('doubles the speed of the timers beside a charger', () => {
  const box = waiting(600, '109701 200104');
  expect(tapItem(at(0, 0))).toBe('used');
  expect(inSeconds(managers.timers.getRecoverTime(box))).toBe(300);
  expect([managers.grid.getChargeMark(at(0, 0)), managers.grid.getChargeMark(box)]).toEqual([1, 2]);
  managers.timers.updateItemTime(box);
  expect(managers.timers.getRecoverTime(box, true)).toBe(noon + 600_000);
  tickAt(300);
  expect(box.recoverExtraData).toMatchObject({ capacity: 8, chargingBuffTimestamp: -1 });
  expect(managers.grid.getChargeMark(box)).toBe(0);
});

it('stops charging an item that is moved away', () => {
  const box = waiting(600, '109701 200104');
  tapItem(at(0, 0));
  setTime(noon + 100_000);
  dropItem(box, at(5, 5));
  expect(inSeconds(managers.timers.getRecoverTime(box))).toBe(500);
});

it('keeps the saved time when the charger ends', () => {
  const [charger, apples] = draw('109701 202806');
  Object.assign(apples!.autoExtraData!, { capacity: 0, endTime: noon + 20_000_000 });
  tapItem(charger!);
  const shown = managers.timers.getAutoTime(apples!);
  expect(inSeconds(shown)).toBe(20_000 - 7200);
  tickAt(7200);
  expect(charger!.itemID).toBeUndefined();
  expect(apples!.autoExtraData!.endTime).toBe(shown);
});

it('charges while the game is closed, and removes the charger when the board opens', () => {
  const [charger, apples] = draw('109701 202806');
  Object.assign(apples!.autoExtraData!, { capacity: 0, endTime: noon + 20_000_000 });
  tapItem(charger!);
  setTime(noon + 8_000_000);
  managers.compose.initItemState();
  managers.grid.checkChargerForOpen();
  managers.timers.tick();
  expect(charger!.itemID).toBeUndefined();
  expect(inSeconds(apples!.autoExtraData!.endTime)).toBe(20_000 - 7200);
});

it('applies only the charger that saves more time, even after a new link', () => {
  const box = waiting(600, '109701 200104 109701');
  tapItem(at(0, 0));
  setTime(noon + 100_000);
  tapItem(at(0, 2));
  managers.grid.checkCharger();
  expect(inSeconds(managers.timers.getRecoverTime(box))).toBe(300);
  expect(managers.specials.getItemInChargerMap(box).map(([charger, direction]) => [charger.val, direction])).toEqual([
    [0, 2],
    [2, 6],
  ]);
  expect(dropItem(at(0, 0), at(0, 2))?.[0]).toBe('exchange');
});

it.each<[what: string, charm: string, at: number, use: () => void, end: number]>([
  [
    'an hourglass',
    '109801',
    1000,
    () => {
      at(0, 2).specialExtraData!.bonusFreeTime = 600;
      dropItem(at(0, 2), at(0, 1));
    },
    12_800 - 600,
  ],
  ['a time tunnel', '109501', 1000, () => tapItem(at(0, 2)), 12_800 - 3600],
  ['a second charger', '109701', 5000, () => tapItem(at(0, 2)), 10_000],
])('keeps the saved time when %s is used beside the charger', (_what, charm, seconds, use, end) => {
  const [charger, apples] = draw(`109701 202806 ${charm}`);
  Object.assign(apples!.autoExtraData!, { capacity: 0, endTime: noon + 20_000_000 });
  tapItem(charger!);
  expect(inSeconds(managers.timers.getAutoTime(apples!))).toBe(12_800);
  setTime(noon + seconds * 1000);
  use();
  expect(inSeconds(managers.timers.getAutoTime(apples!))).toBe(end);
});

it('saves no time between the sale of an item and its return', () => {
  const box = waiting(600, '109701 200104 200201 200104');
  tapItem(at(0, 0));
  setTime(noon + 100_000);
  sellItem(box);
  setTime(noon + 200_000);
  undoSale();
  expect(inSeconds(managers.timers.getRecoverTime(box))).toBe(350);
});
