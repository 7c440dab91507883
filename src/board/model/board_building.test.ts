import '../fixture';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import type { BoardRow } from '../../core/tables/board_config';
import { loader } from '../../engine/loader';
import { ItemManager } from '../../items';
import { at, begin, draw, drawing, noon, setTime } from '../fixture';
import { dropItem, type GridDataArgs } from '../index';
import { managers } from '../managers';

vi.spyOn(console, 'log').mockImplementation(() => {});
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
const logged = (): string => errors.mock.calls.flat().join('\n');

beforeEach(() => {
  errors.mockClear();
  features.subsidiary = undefined;
  begin();
});

describe('a new player', () => {
  it('gets the main board as laid out in the table', () => {
    expect([at(0, 0), at(3, 3), at(4, 2)].map(({ itemID, lockType }) => [itemID, lockType])).toEqual([
      [203402, 0],
      [200103, -1],
      [200102, 1],
    ]);
    expect([200102, 200103].map((item) => ItemManager.inst.getItemStateById(item))).toEqual([1, undefined]);
  });

  it('gets a fresh board after another player in the same run', () => {
    managers.compose.record.boardSub = [[]];
    managers.compose.temp_newer[200104] = 5;
    begin();
    expect(managers.compose.temp_newer[200104]).toBe(0);
    expect(managers.compose.record.boardSub).toBeUndefined();
  });

  it('can merge the first items into a toolbox', () => {
    dropItem(at(4, 3), at(4, 4));
    dropItem(at(4, 2), at(4, 4));
    dropItem(at(4, 4), at(3, 3));
    expect(at(3, 3)).toMatchObject({ itemID: 200104, lockType: 1, recoverExtraData: { capacity: 8 } });
  });
});

describe('a stored board', () => {
  const cell = (row: number, val: number, more: object): object => ({ row, val, openLevel: 1, lockType: 1, pause: false, ...more });
  const boardWith = (...cells: object[]): { local_lv: object; local_compose: object } => ({
    local_lv: { level: 5, exp: 0 },
    local_compose: { gridData: [cells], temp_newer: { 100502: 3, 200104: 7 } },
  });

  it('keeps all valid data, and logs the rest', () => {
    begin(
      boardWith(
        cell(0, 0, { itemID: 999999 }),
        cell(5, 5, { itemID: '200104', lockType: 77, recoverExtraData: { capacity: -3, endTime: 'soon' } }),
        cell(0, 2, { itemID: 200201, recoverExtraData: { capacity: 3 }, lockType: -1 }),
        cell(0, 3, { itemID: 201805 }),
        cell(0, 4, { lockType: 0, unlockExtraData: { capacity: 1 } }),
        ['no cell'],
        cell(0, 6, { itemID: 100501, unlockExtraData: null }),
        cell(0, 7, { itemID: 200101 }),
      ),
    );
    expect(drawing(1, 7)).toBe('- 200104 200201.web 201902 - - 100501');
    expect(at(0, 1)).toMatchObject({ row: 0, val: 1, lockType: 1, recoverExtraData: { capacity: 8 } });
    expect(at(0, 2).recoverExtraData).toBeUndefined();
    expect(at(0, 6).unlockExtraData).toMatchObject({ capacity: 9, unlockState: -1 });
    expect(managers.compose.cellsWhere(() => true)).toHaveLength(63);
    for (const told of ['999999', '77', 'soon', 'no cell', 'right of line 0']) expect(logged()).toContain(told);
    expect(managers.compose.temp_newer).toEqual({ 200104: 7 });
  });

  it('is updated from an older version', () => {
    begin(
      boardWith(
        cell(0, 0, { itemID: 200104, recoverExtraData: { capacity: 0, recoverTime: noon + 5000, chargingBuffInit: 0 } }),
        cell(0, 1, { itemID: 201905, autoExtraData: { autoTime: noon + 6000 } }),
        cell(0, 2, { itemID: 100701, unlockExtraData: { capacity: 2, unlockState: -1 } }),
        cell(0, 3, { itemID: 109301, specialExtraData: { wishes: [201805, 201805, 200507] } }),
        cell(0, 4, { itemID: 109801, specialExtraData: {} }),
        cell(0, 5, { itemID: 200301, bubbleExtraData: { bubbleTime: noon + 7000 } }),
        cell(0, 6, { itemID: 200104, recoverExtraData: { capacity: 0, endTime: noon * 2 + 8000 } }),
      ),
    );
    expect(at(0, 0).recoverExtraData).toEqual({ capacity: 0, endTime: noon + 5000, chargingBuffInit: -1, chargingBuffTimestamp: -1 });
    expect(at(0, 1).autoExtraData).toMatchObject({ capacity: 0, endTime: noon + 6000 });
    expect(at(0, 2).unlockExtraData).toMatchObject({ capacity: 2, unlockState: 2 });
    expect(at(0, 3).specialExtraData!.wishes).toEqual([201902, 201805, 200507]);
    expect(at(0, 4).specialExtraData!.bonusFreeTime).toBe(7200);
    expect(at(0, 5).lockType).toBe(2);
    expect(at(0, 6).recoverExtraData!.endTime).toBe(noon + 8000);
  });

  it('is built again if it is missing from the save of an experienced player', () => {
    begin({ local_lv: { level: 5, exp: 0 }, local_compose: { temp_newer: {} } });
    expect(at(0, 0).itemID).toBe(203402);
    begin({ local_lv: { level: 5, exp: 0 }, local_compose: { gridData: [] } });
    expect(at(0, 0).itemID).toBe(203402);
    expect(logged()).toContain('no main board');
  });

  it('loses the flash sale item', () => {
    begin(boardWith(cell(0, 0, { itemID: 199991 }), cell(0, 1, { itemID: 200101 })));
    expect(drawing(1, 2)).toBe('- 200101');
  });
});

describe("an event's board", () => {
  const sold = vi.fn();

  beforeEach(async () => {
    await loader.load('res/config/board1.json');
    const rows = loader.get<Record<number, BoardRow>>('res/config/board1.json')!;
    pretend({
      subsidiary: {
        eventId: 1,
        getNowLvl: () => 1,
        getBubbleUnlockLvl: () => 2,
        checkTimeoutStep: sold,
        getFillLimit: () => 4,
        getSubType: () => 1,
      },
      subsidiaryConfig: { getBoardCfgById: (_event, line) => rows[line] },
    });
    managers.compose.setBoardType(2);
  });

  it('is built when it is first opened, and deleted with its event', () => {
    expect([at(0, 0).itemID, at(0, 0).lockType]).toEqual([206704, -2]);
    managers.compose.setBoardType(1);
    expect(at(0, 0).itemID).toBe(203402);
    managers.compose.resetSubBoard();
    expect(managers.compose.record.boardSub).toBeUndefined();
  });

  it('has pots that need two fillers for each dish, and disappear after four', () => {
    const fill = (): GridDataArgs => {
      const [pot, ...fillers] = draw('206101 205301 205504 205301');
      for (const filler of fillers) dropItem(filler, pot!);
      return pot!;
    };
    const pot = fill();
    expect(drawing(1, 4)).toBe('205301 - - 206101');
    expect(pot.subExtraData!.fillCount).toBe(2);
    setTime(noon + 1000);
    managers.timers.tick();
    expect(pot.recoverExtraData!.capacity).toBe(1);
    pot.subExtraData!.fillCount = 4;
    managers.timers.reduceCapacity(pot, managers.compose.getBean(pot)!);
    expect(pot.itemID).toBeUndefined();
    managers.compose.setBoardType(1);
  });
});
