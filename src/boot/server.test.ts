process.env.TZ = 'Europe/Berlin';

import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { TimeManager } from '../core/time_manager';
import { clock } from '../engine/clock';
import { HttpWWW } from '../platform/http_www';
import { Server } from './server';

const at = (text: string): number => new Date(text).getTime();
const told: string[] = [];
const server = features.server;

/** Starts the loops for a player who was last online on the given day. `now` is the time on the device's clock. */
function open(lastHere: string, now: string) {
  vi.setSystemTime(at(now));
  const midnight = new Date(at(lastHere)).setHours(24, 0, 0, 0);
  const ends = { user_tomorrowZero: midnight, user_tomorrowFive: midnight + 5 * 3_600_000, user_tomorrowWeekZero: 0 };
  const record = { new_user: 0, user_onlineTime: 0, ...ends } as const;
  pretend({
    user: { record, acrossTheDay: () => told.push('day') },
    store: { monthlyCardAcrossTheDay: () => told.push('five') },
  });
  Server.startLoop();
  return record as typeof record & { user_tomorrowMonthZero: number; user_lastOnlineTime: number };
}

/** Advances the game by this many seconds, one tick per second. */
function play(seconds: number): void {
  for (let i = 0; i < seconds; i++) {
    vi.advanceTimersByTime(1000);
    clock.step(1000);
  }
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'performance', 'setTimeout'] });
  told.length = 0;
  Server.haveServerTime = false;
  delete features.gifts;
  delete features.sign;
});

afterEach(() => {
  Server.stopLoops();
  vi.restoreAllMocks();
  vi.useRealTimers();
  features.server = server;
});

it.each([
  ['an evening before summer time', '2026-03-28T23:59:58', '2026-03-29T00:00', '2026-03-30T00:00'],
  ['the short day of 23 hours', '2026-03-29T23:59:58', '2026-03-30T00:00', '2026-03-31T00:00'],
  ['the long day of 25 hours', '2026-10-25T23:59:58', '2026-10-26T00:00', '2026-10-27T00:00'],
  ['the last day of the year', '2026-12-31T23:59:58', '2027-01-01T00:00', '2027-01-02T00:00'],
])('begins a new day on the tick that reaches midnight: %s', (_name, evening, midnight, next) => {
  const record = open(evening, evening);
  expect([told, record.user_tomorrowZero]).toEqual([[], at(midnight)]);
  play(3);
  expect([told, record.user_tomorrowZero]).toEqual([['day'], at(next)]);
  expect(record).toMatchObject({ user_onlineTime: 3000, user_lastOnlineTime: at(midnight) + 1000 });
});

it('starts a single new day after several missed ones, with the steps of midnight before those of 5:00', () => {
  const record = open('2026-03-20T12:00', '2026-03-29T12:00');
  expect(told).toEqual(['day', 'five']);
  expect(record.user_tomorrowFive).toBe(at('2026-03-30T05:00'));
  expect(record.user_tomorrowWeekZero).toBe(at('2026-03-30T00:00'));
  expect(record.user_tomorrowMonthZero).toBe(at('2026-04-01T00:00'));
  play(5);
  expect(told).toHaveLength(2);
});

it.each([
  ['ignores a second 5:00 after a flight to the west', '2026-05-02T05:00', 6, 0],
  ['on the next morning after that flight', '2026-05-02T05:00', 30, 1],
  ['after the clock had shown another year', '2027-05-02T05:00', 48, 1],
])('starts each day once, at midnight and at 5:00: %s', (_what, last, hours, days) => {
  process.env.TZ = 'America/New_York';
  const five = at(`${last}+02:00`);
  const record = open('2026-05-02T12:00', '2026-05-02T12:00');
  vi.setSystemTime(at('2026-05-02T05:00+02:00'));
  Object.assign(record, { user_tomorrowZero: five - 5 * 3_600_000, user_tomorrowFive: five });
  play(1);
  told.length = 0;
  vi.setSystemTime(at('2026-05-02T05:00+02:00') + hours * 3_600_000);
  play(1);
  process.env.TZ = 'Europe/Berlin';
  expect(told).toEqual(days ? ['day', 'five'] : []);
});

it('runs all steps of a new day, even if one of them throws', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  pretend({
    gifts: {
      acrossTheDay: () => {
        throw new Error('broken');
      },
    },
    sign: { acorssTheDay: () => told.push('sign') },
  });
  open('2026-05-01T12:00', '2026-05-02T01:00');
  expect(told).toEqual(['day', 'sign']);
});

it('recalculates energy when the clock is set back, before the tick event', () => {
  open('2026-05-02T12:00', '2026-05-02T12:00');
  const hear = () => told.push('tick');
  pretend({ common: { calculateOfflinePower: () => told.push(`energy ${TimeManager.serverTime === Date.now()}`) } });
  TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, told, hear);
  play(1);
  told.length = 0;
  vi.setSystemTime(at('2026-05-02T09:00'));
  play(2);
  TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, told, hear);
  expect(told).toEqual(['energy true', 'tick', 'tick']);
});

it('returns the reward of a code, even if its end time has the name of an object member', async () => {
  vi.spyOn(HttpWWW, 'Send').mockResolvedValue({ data: { code: 1, type: 2, data: '2:30', endTime: 'constructor' } } as never);
  const used = {};
  expect(await Server.getCodeReward('AB1234', used)).toBe('2:30');
  expect(Object.entries(used)).toEqual([['constructor', ['AB']]]);
});

it('sends the save after 1, 5 and 9 minutes', () => {
  const saves: number[] = [];
  let minute = 0;
  pretend({ server: { curServerTime: 0, saveServerData: async () => void saves.push(minute) } });
  open('2026-05-02T12:00', '2026-05-02T12:00');
  for (minute = 1; minute <= 10; minute++) play(60);
  expect(saves).toEqual([1, 5, 9]);
});

it("follows the server's clock, even if the device's clock differs or changes", async () => {
  vi.spyOn(HttpWWW, 'Send').mockResolvedValue({ code: 1, data: at('2026-05-01T23:59:58') });
  vi.spyOn(Global.ins, 'gameServer', 'get').mockReturnValue('http://game.test');
  open('2026-05-01T12:00', '2026-05-02T08:00');
  await vi.advanceTimersByTimeAsync(0);
  expect([told, Server.curServerTime]).toEqual([[], at('2026-05-01T23:59:58')]);
  vi.setSystemTime(at('2030-01-01'));
  play(1);
  expect(told).toEqual([]);
  play(1);
  expect(told).toEqual(['day']);
});
