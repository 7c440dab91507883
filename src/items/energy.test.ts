import '../engine/node';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { TimeManager } from '../core/time_manager';
import '../battle_pass/privileges';
import { begin, noon, play, setTime } from './fixture';
import { CommonManager, EnergyManager, ItemManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
const common = CommonManager.ins;
const items = ItemManager.inst;

/** Seconds until the next point. */
const next = () => {
  const left = TimeManager.ins.getCd(common.PowerCdFlag);
  return left === undefined ? undefined : left / 1000;
};

describe('energy recovery', () => {
  it.each<[string, energy: number, due: number | undefined, energyNow: number, next: number | undefined]>([
    ['adds a point for every whole period', 40, -250, 43, 110],
    ['adds the point of a period that ends right now', 40, -240, 43, 120],
    ['adds nothing before the first point is due', 40, 30, 40, 30],
    ['stops at the limit', 95, -1090, 100, undefined],
    ['fills up at once if the due time is unknown', 40, undefined, 100, undefined],
    ['keeps energy that is above the limit', 130, -5000, 130, undefined],
  ])('%s while the game is closed', (_how, energy, due, energyNow, nextPoint) => {
    const timers = due === undefined ? {} : { PowerCdFlag: noon + due * 1000 };
    begin({ local_common: { _coinItemNumById: { 1: 5, 3: energy } }, local_time: { _endTimeByKey: timers } });
    expect([common.power, next()]).toEqual([energyNow, nextPoint]);
    expect([common.gold, common.star]).toEqual([5, 0]);
    // The counters start from this amount after a story.
    expect(common.getBeforeTranNum(3)).toBe(energyNow);
  });

  it('adds a point every 120 seconds from the first spent one, even if that was spent without an event', () => {
    begin();
    expect([common.power, next()]).toEqual([100, undefined]);
    items.removeItem(3, 1, false);
    play(30);
    items.removeItem(3, 1);
    play(89);
    expect([common.power, next()]).toEqual([98, 1]);
    play(1);
    expect([common.power, next()]).toEqual([99, 120]);
    play(120);
    expect([common.power, next(), common.getBeforeTranNum(3)]).toEqual([100, undefined, 100]);
  });

  it.each([
    ['a minute', 60, 41, 120],
    ['three minutes', 180, 42, 60],
    ['three hours', 10_800, 100, undefined],
  ])('catches up when the page wakes %s after the next point was due', (_how, late, energy, nextPoint) => {
    begin({ local_common: { _coinItemNumById: { 3: 40 } }, local_time: { _endTimeByKey: { PowerCdFlag: noon + 1000 } } });
    setTime(noon + late * 1000);
    play(1);
    expect([common.power, next()]).toEqual([energy, nextPoint]);
  });

  it('stops at the limit, which gifts can exceed and privileges raise', () => {
    begin();
    items.removeItem(3, 10);
    items.addItem(3, 50);
    expect([common.power, next()]).toEqual([140, undefined]);
    items.removeItem(3, 60);
    common.addCoinItem(3, 50);
    expect([common.power, next()]).toEqual([100, undefined]);
    items.addItem(600001, 1);
    expect([common.powerLimit, next()]).toEqual([120, 120]);
    play(20 * 120);
    expect([common.power, next()]).toEqual([120, undefined]);
  });
});

describe('energy purchases', () => {
  const energy = EnergyManager.ins;

  beforeEach(() => {
    begin();
    features.sdk = undefined;
  });

  it('double their gem price each time until noon or midnight', async () => {
    items.addItem(2, 20);
    const bought: number[][] = [];
    for (let purchase = 0; purchase < 3; purchase++) {
      await energy.buyEnergy(1);
      bought.push([common.diamond, common.power, energy.record.buyEnergyCost]);
    }
    expect(bought).toEqual([
      [15, 150, 10],
      [5, 200, 20],
      [5, 200, 20],
    ]);
    setTime(noon + 12 * 3_600_000 - 1000);
    play(1);
    expect(energy.record.buyEnergyCost).toBe(5);
  });

  it('are limited to eight videos, and give energy only for watched ones', async () => {
    await energy.buyEnergy(0);
    expect(common.power).toBe(100);
    let watched = true;
    const showVideo = vi.fn((_owner, success: () => void, failure?: () => void) => (watched ? success() : failure?.()));
    pretend({ sdk: { showVideo } });
    for (let video = 0; video < 9; video++) await energy.buyEnergy(0);
    expect([common.power, showVideo.mock.calls.length]).toEqual([500, 8]);
    setTime(noon + 12 * 3_600_000);
    play(1);
    watched = false;
    await energy.buyEnergy(0);
    expect([common.power, energy.record.buyEnergyTimes]).toEqual([500, 8]);
  });
});
