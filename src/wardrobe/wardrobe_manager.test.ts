import '../engine/node';

import { beforeEach, describe, expect, it, vi } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { DataManager } from '../core/records';
import { CurrencyAddSource } from '../items/change_sources';
import type { ItemRecord } from '../items/item_record';
import { begin } from './fixture';
import { WardrobeManager } from './wardrobe_manager';

const wardrobe = WardrobeManager.ins;
const addEvent = vi.fn();
pretend({ userEvents: { addEvent } });

beforeEach(() => {
  addEvent.mockClear();
  begin();
});

describe('clothes', () => {
  it('gives a new player three pieces, which are marked as new', () => {
    expect([801000, 804001, 805001].map((id) => wardrobe.getClothNew(id))).toEqual([1, 1, 1]);
    expect(wardrobe.getCurrentCloth()).toEqual({});
    expect(addEvent.mock.calls.map(([event]) => event.source)).toEqual(Array(3).fill(CurrencyAddSource.initCloth));
    expect(wardrobe.checkClothRed()).toBe(true);
  });

  it("doesn't give the default clothes again to a player without a saved outfit", () => {
    begin({ ownCloth: { 802001: 0 }, currentCloth: {} });
    expect([wardrobe.checkClothUnlock(801000), wardrobe.checkClothRed()]).toEqual([false, false]);
  });

  it('replaces former ids in older saves', () => {
    begin({ ownCloth: { 806001: 0 }, currentCloth: { 5: 806001 } });
    expect([wardrobe.getClothNew(805001), wardrobe.checkClothUnlock(806001)]).toEqual([0, false]);
    expect(wardrobe.getCurrentCloth()).toEqual({ 5: 805001 });
    expect(wardrobe.getTempCloth()[5]?.id).toBe(805001);
  });

  it('keeps a piece marked as seen when it is won again, and lists single jewels in the tab of the pairs', () => {
    wardrobe.setNewCloth(807001, CurrencyAddSource.common);
    expect([wardrobe.checkClothRedByPosition(2), wardrobe.checkClothRedByPosition(1)]).toEqual([true, false]);
    wardrobe.setOldCloth(807001);
    wardrobe.setNewCloth(807001, CurrencyAddSource.clothBox);
    expect([wardrobe.getClothNew(807001), wardrobe.getClothByPosition(3).map(({ id }) => id)]).toEqual([0, [807001]]);
    expect(addEvent).toHaveBeenCalledTimes(3);
  });

  it('shows pieces that are tried on instead of saved ones, until they are taken off', () => {
    const [saved, dress, ring] = [804001, 804002, 803001].map((id) => wardrobe.getClothById(id)!);
    const shown = () => [4, 3].map((position) => wardrobe.getCurrentClothByPosition(position));
    wardrobe.setCurrentCloth(saved!);
    for (const piece of [dress!, ring!]) wardrobe.setTempCloth(piece);
    expect(shown()).toEqual([804002, 803001]);
    for (const piece of [dress!, ring!]) wardrobe.removeCurrentCloth(piece);
    expect(shown()).toEqual([804001, undefined]);
  });
});

describe('effects and backgrounds', () => {
  it('marks them as new separately from clothes', () => {
    const items = DataManager.inst.getDataRecorde<ItemRecord>('local_item');
    items.effectList = { 1100002: 2, 1100001: 1, 1100009: 2 };
    wardrobe.setTotalEffectNewState(true);
    for (const id of [801000, 804001, 805001]) wardrobe.setOldCloth(id);
    expect([wardrobe.checkHaveEffectNew(), wardrobe.checkEffectNewById(1100002), wardrobe.checkClothRed()]).toEqual([true, true, false]);
    expect(wardrobe.getOwnEffectArr().map(({ id }) => id)).toEqual([1100001, 1100002]);
  });

  it('allows the player to choose none', () => {
    const told = vi.fn();
    EventManager.ins.addNotice(EventType.MODEL_UPDATE_EFFECT, wardrobe, told);
    wardrobe.saveCurEffect(1100001);
    wardrobe.saveCurEffect(undefined);
    expect([wardrobe.curEffect, told.mock.calls.length]).toEqual([undefined, 2]);
    expect(wardrobe.getBgRescoureUrlById(1000001)).toBe('res/resource/bg/bg1.jpg');
    expect(wardrobe.getBgRescoureUrlById(7)).toBe('res/resource/bg/WDBG.jpg');
  });
});
