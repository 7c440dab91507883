import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../engine/clock';
import { storage } from '../engine/storage';
import { EventManager, TimeEventManager, TipEventManager } from './event_manager';
import { EventType } from './event_type';
import { pretend } from './features_fixture';
import { RedDotManager } from './red_dots';
import { TimeManager } from './time_manager';

const texts = new Map<string, string>();
storage.host = {
  getItem: (key) => texts.get(key) ?? null,
  setItem: (key, value) => void texts.set(key, value),
  removeItem: (key) => void texts.delete(key),
  clear: () => texts.clear(),
  key: () => null,
  length: 0,
};
vi.spyOn(console, 'error').mockImplementation(() => {});

const local = (text: string) => new Date(text).getTime();

/** Sets the server time and emits the one-second tick. */
function tick(time: number): void {
  TimeManager.serverTime = time;
  TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
}

describe('timers on the server clock', () => {
  const timers = TimeManager.ins;
  let ran: string[];
  const note = (key: string) => void ran.push(key);

  beforeEach(() => {
    ran = [];
    TimeManager.serverTime = 1000;
    pretend({ server: undefined });
  });

  it('runs each timer once, at the first tick after its end, in the order in which they were added', () => {
    timers.addTimerHandler('b', 2500, note);
    timers.addTimerHandler('a', 2000, () => expect.unreachable('replaced'));
    timers.addTimerHandler('a', 2000, (key) => {
      note(key);
      timers.removeTimerHandler('c');
      timers.addTimerHandler('a', 4000, note);
    });
    timers.addTimerHandler('c', 2000, note);
    timers.addTimerHandler('fails', 2000, () => {
      throw new Error('its own fault');
    });
    timers.addTimerHandler('d', 2000, note);
    tick(1999);
    expect([ran, timers.getCd('b'), timers.getEndTime('a')]).toEqual([[], 501, 2000]);
    tick(3000);
    expect(ran).toEqual(['b', 'a', 'd']);
    tick(4000);
    tick(5000);
    expect(ran).toEqual(['b', 'a', 'd', 'a']);
    expect(timers.getCd('a')).toBeUndefined();
  });

  it('runs a timer immediately if its end has passed, and never without an end or a key', () => {
    timers.addTimerHandler('x', 1000, note);
    expect([ran, timers.getEndTime('x')]).toEqual([['x'], undefined]);
    timers.addTimerHandler('x', 9000, note);
    timers.addTimerHandler('x', undefined, note);
    timers.addTimerHandler('', 1, note);
    expect([ran, timers.getEndTime('x')]).toEqual([['x'], undefined]);
  });

  it('does not run a timer in the second in which the clock was set back to before its end', () => {
    pretend({ server: { curServerTime: 500 } });
    timers.addTimerHandler('later', 800, note);
    expect([ran, timers.getCd('later')]).toEqual([[], 300]);
    pretend({ server: { curServerTime: 800 } });
    tick(800);
    expect(ran).toEqual(['later']);
  });

  it('waits until the server has sent its time', () => {
    TimeManager.serverTime = undefined;
    timers.addTimerHandler('early', 5, note);
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    expect(ran).toEqual([]);
    tick(1000);
    expect(ran).toEqual(['early']);
  });

  it.each([
    ['2024-05-06T11:59:59', () => timers.getNextFixedTime(12), '2024-05-06T12:00:00'],
    ['2024-05-06T12:00:00', () => timers.getNextFixedTime(12), '2024-05-07T00:00:00'],
    ['2024-05-06T21:00:00', () => timers.getNextFixedTime(5), '2024-05-07T00:00:00'],
    ['2024-05-06T04:59:00', () => timers.getNextTime(5), '2024-05-06T05:00:00'],
    ['2024-12-31T05:00:00', () => timers.getNextTime(29), '2025-01-01T05:00:00'],
    ['2024-05-06T00:00:00', () => timers.getNextTimeByDateTime(local('2024-02-29T00:00:00'), 0), '2024-03-01T00:00:00'],
    ['2024-05-06T00:00:00', () => timers.getTimeByFormatStr('12-25'), '2024-12-25T00:00:00'],
    ['2024-05-06T00:00:00', () => timers.getTimeByFormatStr('12-25 10:00:00'), '2024-12-25T10:00:00'],
  ])('finds the next boundary after %s', (now, next, expected) => {
    TimeManager.serverTime = local(now);
    expect(next()).toBe(local(expected));
  });
});

describe('events and red dots', () => {
  it('gives each event a unique id', () => {
    const ids = Object.values(EventType);
    expect(new Set(ids).size).toBe(ids.length);
  });

  it('notifies only listeners of the same hub, with their latest fixed arguments first', () => {
    const [heard, caller] = [vi.fn(), {}];
    EventManager.ins.addNotice('e', caller, heard, ['old']);
    EventManager.ins.addNotice('e', caller, heard, ['new']);
    TimeEventManager.ins.addNotice('e', caller, heard);
    EventManager.ins.emit('e', 5);
    expect(heard.mock.calls).toEqual([['new', 5]]);
  });

  it('announces a red dot once per frame, with its latest state', () => {
    const heard: [string, boolean][] = [];
    const dots = RedDotManager.ins;
    TipEventManager.ins.addNotice('red_mail', {}, (type: string) => {
      heard.push([type, dots.getStateByType(type)]);
      if (heard.length === 1) dots.setStateByType('mail', true);
    });
    dots.setStateByType('mail', true);
    dots.setStateByType('mail', false);
    clock.step();
    expect(heard).toEqual([['mail', false]]);
    clock.step();
    clock.step();
    expect(heard).toEqual([
      ['mail', false],
      ['mail', true],
    ]);
  });
});
