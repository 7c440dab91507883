import '../engine/node';

import { afterEach, describe, expect, it, vi } from 'vitest';
import { ChapterManager } from '../chapters';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { ChapterConfig } from '../core/tables/chapter_config';
import { rowsOf } from '../core/tables/rows';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { stage } from '../engine/stage';
import { ItemManager } from '../items';
import { Loader, root } from '../toolkit';
import { FurnitureAniManager } from './effects/furniture_ani_manager';
import { enterHouse } from './fixture';
import type { MapBuildingComp } from './layers/map_building_comp';
import { visibleArea } from './layers/map_view_area';
import type { SlotRow } from './map_config';
import { MapManager } from './map_manager';
import { keepCovered } from './view/map_camera';
import { WalkwayConfig } from './walking/walkway_config';

const bed = 'bedroom_bed';
const bedNumber = 2;
/** Records of a player who has restored the floor and the bed of the bedroom. */
const withBed = { local_chapter: { mainChapterID: 1, chapterTaskIdArr: [1, 2], taskOpenIdArr: [3] } };

afterEach(() => {
  vi.restoreAllMocks();
});

it.each([[[3]], [[]], [[6, 7]]])('opens at the first open task, or else where the chapter ends (%j)', (taskOpenIdArr) => {
  const { m_comp_map: map } = enterHouse({ local_chapter: { mainChapterID: 1, chapterTaskIdArr: [1, 2], taskOpenIdArr } });
  const chapters = ChapterManager.ins;
  const [task] = chapters.record.taskOpenIdArr;
  const [x, y] = (chapters.getNowChapterTaskById(task ?? -1)?.position ?? chapters.chapterCfg.endcood).map(Number);
  const { left, right, top, bottom } = visibleArea(map);
  expect([left < x! && x! < right, top < y! && y! < bottom]).toEqual([true, true]);
});

describe('paths', () => {
  it('lead from the bedroom into every room, and pass walls only through doors', () => {
    enterHouse();
    const [from] = WalkwayConfig.ins.rows.find(({ room }) => room === 'bedroom')!.doors.map((door) => door.from);
    for (const { room, doors } of WalkwayConfig.ins.rows) {
      const [x, y] = doors[0]?.from ?? WalkwayConfig.ins.rows.flatMap((row) => row.doors).find(({ to }) => to === room)!.there;
      const way = MapManager.inst.getGuideLine(from![0], from![1], x, y);
      expect(way.at(-1), room).toMatchObject({ x: Math.floor(x / 25) * 25, y: Math.floor(y / 25) * 25 });
      const leaps = way.filter(({ through, ...point }, index) => {
        const last = way[index - 1] ?? point;
        return !through && Math.hypot(point.x - last.x, point.y - last.y) > 75;
      });
      expect(leaps, room).toEqual([]);
    }
  });

  it('end at once, with a warning, if the destination cannot be reached', () => {
    const told = vi.spyOn(MDebug, 'warn').mockImplementation(() => {});
    const { m_comp_map_building: building } = enterHouse().m_comp_map;
    vi.spyOn(MapManager.inst, 'getGuideLine').mockReturnValue([]);
    const arrived = vi.fn();
    const walker = { sk: { x: 2200, y: 3400, scaleX: 1 }, PlayAnimation: async () => {} };
    building.roleMove(walker as never, 5000, 5000, arrived);
    expect(arrived).toHaveBeenCalledOnce();
    expect(told).toHaveBeenCalledOnce();
  });
});

describe('people', () => {
  const bring = async (x: number, y: number): Promise<MapBuildingComp> => {
    const { m_comp_map_building: layer } = enterHouse().m_comp_map;
    const come = vi.fn();
    void layer.addRole('john', x, y).then(come);
    await vi.waitUntil(() => {
      clock.step(50);
      return come.mock.calls.length;
    });
    return layer;
  };

  it('walk from point to point without losing time in between', async () => {
    const layer = await bring(2200, 3500);
    const john = layer.getRole('john', 4)!;
    const arrived = vi.fn();
    vi.spyOn(MapManager.inst, 'getGuideLine').mockReturnValue([
      { x: 2225, y: 3500 },
      { x: 2250, y: 3525 },
      { x: 2250, y: 3550 },
    ]);
    const seen: unknown[] = [];
    layer.roleMove(john, 2250, 3550, arrived);
    for (const time of [240, 360, 240, 40]) {
      clock.run(time, 40);
      seen.push([Math.round(john.sk!.x), Math.round(john.sk!.y), Math.sign(john.sk!.scaleX), arrived.mock.calls.length]);
    }
    expect(seen).toEqual([
      [2224, 3500, 1, 0],
      [2250, 3525, -1, 0],
      [2250, 3549, -1, 0],
      [2250, 3550, -1, 1],
    ]);
  });

  it.each([
    ['in the boat', 2030, 7968, 'gardenA_boat', 'room_gardenD'],
    ['behind the boat', 2050, 7900, 'gardenA_duckhouse', 'gardenA_boat'],
    ['on the landing in front of the bedroom, which is drawn after the landing', 2760, 3720, 'room_bedroom', 'room_doorhall'],
    ['in the bedroom', 2170, 3530, 'bedroom_floor', 'room_doorhall'],
    ['beside the organ, with one shoulder in front of it', 3353, 3447, 'bedroomHallway_organ', 'bedroomHallway_musicstand'],
  ])('%s are drawn in front of the pieces behind them and behind the pieces in front of them', async (_, x, y, behind, before) => {
    const layer = await bring(x, y);
    const place = layer.content.getChildIndex(layer.getRole('john', 4)!.sk!);
    const [under, over] = [behind, before].map((name) => layer.getNodeIndex(layer.children.find((child) => child.name === name)!));
    expect(place).toBeGreaterThan(under!);
    expect(place).toBeLessThan(over!);
  });
});

describe('furniture', () => {
  const pass = async (milliseconds: number, look?: () => void): Promise<void> => {
    for (let time = 0; time < milliseconds; time += 50) {
      clock.run(50);
      look?.();
      await new Promise((resolve) => setTimeout(resolve));
    }
  };

  it('shows its first style after each start once a task has restored it, and can be changed', () => {
    enterHouse(withBed);
    const { inst: map } = MapManager;
    const slot = map.getFurnitureByUIName(1, bed)!;
    expect(map.getChangeUI(1, bed)).toBe(slot.itemIDArr![0]);
    expect(map.isTaskUnlockUI(1, bed)).toBe(true);
    expect(map.isTaskUnlockUI(1, 'bedroom_stove')).toBe(false);
    expect(map.getChangeUI(1, 'bedroom_stove')).toBe(map.getFurnitureByUIName(1, 'bedroom_stove')!.itemID);
  });

  it('shows its original look and logs a warning if the stored style no longer exists', () => {
    const told = vi.spyOn(MDebug, 'warn').mockImplementation(() => {});
    enterHouse({ ...withBed, local_map: { changeUI: { 1: { [bedNumber]: 17 } } } });
    expect(told).toHaveBeenCalledWith(expect.stringContaining(bed));
    expect(MapManager.inst.record.changeUI[1]![bedNumber]).toBeUndefined();
  });

  it('is restored only after the last stroke of the hammer', async () => {
    enterHouse(withBed);
    const { inst: map } = MapManager;
    const { id, ui_name, itemID, itemIDArr } = map.getFurnitureByUIName(1, 'bedroom_armchair')!;
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [itemIDArr![0], ui_name, undefined, undefined, id, true]);
    await pass(1500);
    expect(map.getChangeUI(1, ui_name)).toBe(itemID);
    await pass(1000);
    expect(map.getChangeUI(1, ui_name)).toBe(itemIDArr![0]);
  });

  it('stays visible during the change if people walk on it', async () => {
    const { m_comp_map_building: building } = enterHouse(withBed).m_comp_map;
    const { id, ui_name, itemIDArr } = MapManager.inst.getFurnitureByUIName(1, 'bedroom_floor')!;
    const seen = new Set<number>();
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [itemIDArr![1], ui_name, undefined, undefined, id, true]);
    await pass(3000, () => seen.add(building.pieceOf(ui_name)!.alpha));
    expect([...seen]).toEqual([1]);
    expect(MapManager.inst.getChangeUI(1, ui_name)).toBe(itemIDArr![1]);
  });

  it('takes the style of its group if it joined the group later', () => {
    enterHouse({
      local_chapter: { mainChapterID: 5, chapterTaskIdArr: [], taskOpenIdArr: [] },
      local_map: { changeUI: { 1: { 40013: 2 } } },
    });
    expect(MapManager.inst.getChangeUI(1, 'kitchen_chairs0')).toBe('kitchen/kitchen_chairs0-3');
  });

  it('is chosen when it is held, but not when the finger is lifted over another object', () => {
    const view = enterHouse(withBed);
    const chosen = vi.fn();
    EventManager.ins.addNotice(EventType.CLICK_FURNITURE, chosen, chosen);
    const area = view.m_comp_map.m_comp_map_click.getChild(`click_${bed}`)!;
    const { x, y } = area.localToGlobal(area.width / 2, area.height / 2);
    vi.spyOn(root.touches, 'objectAt').mockReturnValue(area);
    input.press(x, y);
    vi.mocked(root.touches.objectAt).mockReturnValue(root);
    input.release();
    clock.run(5000);
    expect(chosen).not.toHaveBeenCalled();
    vi.mocked(root.touches.objectAt).mockReturnValue(area);
    input.press(x, y);
    clock.run(5000);
    input.release();
    expect(chosen).toHaveBeenCalledOnce();
  });

  it('sends one event when it is hidden and one when it is shown', () => {
    enterHouse(withBed);
    const told = vi.spyOn(EventManager.ins, 'emit');
    const { inst: map } = MapManager;
    for (const change of [map.addHideUI, map.addHideUI, map.delHideUI, map.delHideUI]) change.call(map, 1, bed);
    map.addHideUI(1, 'no_such_piece');
    expect(told.mock.calls).toEqual([
      [EventType.FURNITURE_REMOVE_CLICK, [bed]],
      [EventType.FURNITURE_ADD_CLICK, [bed]],
    ]);
  });
});

describe('the choice of a style', () => {
  /** Opens the choice of the bed's styles with these prices. */
  function choose(price: string[]): { view: ReturnType<typeof enterHouse>; slot: SlotRow } {
    const view = enterHouse(withBed);
    const slot = { ...MapManager.inst.getFurnitureByUIName(1, bed)!, price };
    vi.spyOn(MapManager.inst, 'getFurnitureByID').mockReturnValue(slot);
    view.m_comp_select_item.setData(slot, () => {});
    return { view, slot };
  }

  it('offers the styles that have a price and whose item, if they need one, is owned', () => {
    const { view, slot } = choose(['0:0', '', '4:700001', '2:50']);
    const [first, , , last] = slot.itemIDArr!;
    expect(view.m_comp_select_item.selectArr).toEqual([first, last]);
    ItemManager.inst.record.itemMapList[700001] = 1;
    view.m_comp_select_item.setData(slot, () => {});
    expect(view.m_comp_select_item.selectArr).toHaveLength(3);
  });

  it.each([
    ['a task', true],
    ['the player', false],
  ])('stays in the middle of the screen when the phone is turned, if %s has opened it', (_who, isTask) => {
    const view = enterHouse(withBed);
    const { m_comp_select_item: choice } = view;
    const { m_txt_tips: tips, m_list_selectItem: list, m_btn_close: close, m_btn_save: save } = choice;
    const places = (): number[] => {
      const [first, last] = isTask ? [save, save] : [close, save];
      return [tips.x + tips.width / 2, list.x + list.width / 2, (first.x + last.x + last.width) / 2];
    };
    view.setSize(1468, 826);
    choice.setData(MapManager.inst.getFurnitureByUIName(1, bed)!, () => {}, isTask);
    expect(places()).toEqual([734, 734, 734]);
    view.setSize(826, 1468);
    expect(places()).toEqual([413, 413, 413]);
  });

  it('charges the price once and gives the player the style', async () => {
    const spent = vi.fn();
    pretend({ operation: { setDiamondEvent: spent, setGemGetEvent: () => {} } });
    const { view } = choose(['0:0', '2:50', '0:0', '0:0']);
    let pay = (_paid: boolean): void => {};
    const payment = new Promise<boolean>((resolve) => {
      pay = resolve;
    });
    const buy = vi.spyOn(ItemManager.inst, 'BuyItemByTypeAndAmount').mockReturnValue(payment);
    const { m_list_selectItem: list, m_btn_save: save } = view.m_comp_select_item;
    list.emit('clickItem', list.getItem(1), 1);
    expect([save.m_ctrl_type.selectedIndex, save.m_lab_title_3.text]).toEqual([2, 'x50']);
    save.fire('click');
    save.fire('click');
    // The player looks at another style while the payment is pending.
    list.emit('clickItem', list.getItem(2), 2);
    pay(true);
    await payment;
    await new Promise(setImmediate);
    expect(buy).toHaveBeenCalledOnce();
    expect(spent).toHaveBeenCalledExactlyOnceWith('102', 50);
    expect(MapManager.inst.isUnLockUI(bedNumber, 1)).toBe(true);
    expect(MapManager.inst.record.changeUI[1]![bedNumber]).toBe(1);
  });
});

describe('the camera', () => {
  it('shows all furniture in view immediately, also after the phone was turned', async () => {
    const view = enterHouse();
    const { m_comp_map_building: building } = view.m_comp_map;
    await MapManager.inst.moveCameraToPos(view.m_comp_map, 0, 3400, 0);
    // Hides the furniture that has left the view.
    building.updateArea();
    const missing = (): string[] => {
      const { left, top, right, bottom } = visibleArea(view.m_comp_map);
      const pieces = building.children.filter((child) => child instanceof Loader && !child.visible);
      return pieces.flatMap(({ name, x, y, width, height }) =>
        x < right && x + width > left && y < bottom && y + height > top ? [name] : [],
      );
    };
    try {
      for (const [width, height] of [stage, { width: 1468, height: 826 }, stage].map((it) => [it.width, it.height] as const)) {
        stage.fit(width, height);
        view.setSize(stage.width, stage.height);
        expect(missing()).toEqual([]);
      }
    } finally {
      stage.fit(826, 1468);
    }
  });

  it.each([
    ['a wide', 2349, 1468],
    ['a tall', 826, 1787],
  ])('begins with the first task in the middle of %s screen', (_which, width, height) => {
    try {
      stage.fit(width, height);
      const view = enterHouse();
      const { left, right, top, bottom } = visibleArea(view.m_comp_map);
      const [x, y] = ChapterManager.ins.getNowChapterTaskById(1)!.position;
      expect([(left + right) / 2 - Number(x), (top + bottom) / 2 - Number(y)].map(Math.round).map(Math.abs)).toEqual([0, 0]);
    } finally {
      stage.fit(826, 1468);
    }
  });

  it('moves a piece at the edge of the map above the choice of its style', async () => {
    const view = enterHouse();
    const pond = MapManager.inst.getFurnitureByUIName(1, 'gardenA_pool')!;
    void view.choose(pond, 'newPiece', true);
    for (let time = 0; time < 10; time++) {
      clock.run(50);
      await new Promise(setImmediate);
    }
    const { y, height } = view.m_comp_map.m_comp_map_building.pieceOf(pond.ui_name)!;
    expect((y + height - visibleArea(view.m_comp_map).top) * view.m_comp_map.scaleY).toBeLessThan(view.m_comp_select_item.y);
    view.leave();
  });

  it.each([
    [5000, 4000, 1, -4587, -3266],
    [100, 100, 1, 0, 0],
    [9232, 8220, 1, -8406, -6752],
    [9232, 8220, 0.5, -3790, -2642],
  ])('looks at %i,%i at a scale of %f without leaving the map', async (x, y, scale, left, top) => {
    const { m_comp_map: map } = enterHouse();
    map.setScale(scale);
    await MapManager.inst.moveCameraToPos(map, x, y, 0);
    expect([map.x + 0, map.y + 0]).toEqual([left, top]);
  });

  it('lifts the lower edge of the map above a panel that covers it, and lowers the map again', async () => {
    const { m_comp_map: map } = enterHouse();
    map.setScale(0.8);
    await MapManager.inst.moveCameraToPos(map, 5000, 8100, 0);
    const top = map.y;
    await MapManager.inst.coverBelow(map, 860, 0);
    expect(map.y).toBe(734 - 8100 * 0.8);
    await MapManager.inst.coverBelow(map, 0, 0);
    expect(map.y).toBe(top);
  });

  it('keeps the marker of every task clear of the buttons', async () => {
    const { m_comp_map: map } = enterHouse();
    const places = rowsOf(ChapterConfig.ins.getAllChapterCfg()).flatMap(({ startcood, endcood, tasks }) => [
      startcood,
      endcood,
      ...rowsOf(tasks).map(({ position }) => position),
    ]);
    const covered: unknown[] = [];
    for (const place of places) {
      const [x, y] = place.map(Number) as [number, number];
      await MapManager.inst.moveCameraToPos(map, x, y, 0);
      const { left, top, right, bottom } = visibleArea(map);
      const [aside, above, below] = [126, 200, 344].map((buttons) => buttons / map.scaleX) as [number, number, number];
      const isFree = x - 88 > left + aside && x + 88 < right - aside && y - 142 > top + above && y < bottom - below;
      if (!isFree) covered.push(place);
    }
    expect(covered).toEqual([]);
  });

  it('follows the finger and stops as soon as it is lifted', async () => {
    const { m_comp_map: map } = enterHouse();
    await MapManager.inst.moveCameraToPos(map, 4000, 4000, 0);
    vi.spyOn(root.touches, 'objectAt').mockReturnValue(map);
    const { left } = visibleArea(map);
    input.press(600, 700);
    for (const x of [500, 400, 300]) {
      clock.run(16);
      input.move(x, 700);
    }
    input.release();
    clock.run(1000);
    expect(visibleArea(map).left - left).toBeCloseTo(300 / map.scaleX);
  });

  it('resolves a move with false when another one replaces it', async () => {
    const { m_comp_map: map } = enterHouse();
    const first = MapManager.inst.moveCameraToPos(map, 3000, 3000, 1000);
    const second = MapManager.inst.moveCameraToPos(map, 5000, 5000, 200);
    clock.run(250);
    expect([await first, await second]).toEqual([false, true]);
  });

  it('keeps the edges of the map out of view', () => {
    expect(keepCovered(300, 100, 5000, 826)).toBe(100);
    expect(keepCovered(300, 4900, 5000, 826)).toBe(726);
    expect(keepCovered(300, 2000, 5000, 826)).toBe(300);
  });
});

describe('fog', () => {
  it.each([
    ['covers the rooms of later chapters', 4, false, 9, [1], [0, 10]],
    ['lifts when the next chapter can be opened', 4, true, 9, [0, 1], [10]],
    ['lifts when the player reaches its level', 4, false, 10, [1, 10], [0]],
  ])('%s', (_, chapter, newChapterOpen, level, gone, left) => {
    enterHouse({ local_chapter: { mainChapterID: chapter, newChapterOpen }, local_lv: { level } });
    MapManager.inst.updateCloud();
    const { showCloudIDArr } = MapManager.inst;
    for (const cloud of left) expect(showCloudIDArr).toContain(cloud);
    for (const cloud of gone) expect(showCloudIDArr).not.toContain(cloud);
  });
});

describe('animations of furniture', () => {
  it.each([
    [1, -1, 641, 1],
    [7, -1, 761, 1],
    [13, -1, 1121, 0],
    [16, 2000, 2001, 0],
    [20, -1, 500, 1],
    [21, 500, 750, 1],
  ])('number %i with a duration of %i ms takes %i ms', async (recipe, duration, time, alpha) => {
    const piece = new Loader();
    piece.setSize(200, 300);
    piece.setPosition(50, 60);
    const ended = vi.fn();
    void FurnitureAniManager.inst.getAniByType(piece, recipe, 0, duration).then(ended);
    clock.step(time - 1);
    await Promise.resolve();
    expect(ended).not.toHaveBeenCalled();
    clock.step(1);
    await Promise.resolve();
    expect(ended).toHaveBeenCalledOnce();
    // Animation 1 ends 74 pixels below its start, because the piece was raised by 74 pixels before the wait.
    expect([piece.x, piece.y, piece.alpha, piece.scaleX, piece.scaleY]).toEqual([50, 60, alpha, 1, 1]);
  });

  it('puts a piece back in its place before a hop starts again', () => {
    const piece = new Loader();
    piece.name = bed;
    piece.y = 60;
    void FurnitureAniManager.inst.getAniByType(piece, 6);
    clock.step(100);
    expect(piece.y).not.toBe(60);
    void FurnitureAniManager.inst.getAniByType(piece, 6);
    clock.run(900);
    expect([piece.y, piece.scaleY]).toEqual([60, 1]);
  });
});

it('replaces the restored furniture when another player’s record is loaded', () => {
  enterHouse(withBed);
  enterHouse();
  expect(ChapterManager.ins.record.chapterTaskIdArr).toEqual([]);
  expect(MapManager.inst.isTaskUnlockUI(1, bed)).toBe(false);
});
