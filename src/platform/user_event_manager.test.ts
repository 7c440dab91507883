import '../engine/node';
import { beforeEach, expect, it } from 'vitest';
import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { DataManager } from '../core/records';
import { type UserEvent, UserEventManager } from './user_event_manager';

const log = (wanted: boolean): UserEventManager => {
  Global.ins.platformType = EnumPlatformType.Android;
  Global.ins.saveUserEvent = wanted;
  DataManager.inst.renewLocalData();
  return UserEventManager.inst;
};
const gain = (currency: number, num: number, itemID?: number): UserEvent => ({ currency, type: 1, source: 19, num, itemID });
const amounts = () => UserEventManager.inst.record.event_arr?.map(({ num, itemID }) => [num, itemID]);

beforeEach(() => log(true));

it('sums up equal events, and keeps items, gains and payments apart', () => {
  const { inst } = UserEventManager;
  for (const event of [gain(1, 10), gain(1, 5), gain(12, 1, 100101), gain(12, 1, 100102), gain(12, 1, 100101)]) inst.addEvent(event);
  inst.sendUseEvent(1, 3, 19);
  expect(amounts()).toEqual([
    [15, undefined],
    [2, 100101],
    [1, 100102],
    [3, undefined],
  ]);
});

it('keeps events that are added while saves are being sent', () => {
  const { inst } = UserEventManager;
  inst.addEvent(gain(1, 10));
  const first = inst.carriedEvents();
  inst.addEvent(gain(1, 5));
  const second = inst.carriedEvents();
  inst.addEvent(gain(1, 2));
  inst.delSuccEvent(first);
  expect(amounts()).toEqual([[7, undefined]]);
  inst.delSuccEvent(first);
  inst.delSuccEvent(second);
  expect(amounts()).toEqual([[2, undefined]]);
  inst.delSuccEvent(inst.carriedEvents());
  inst.addEvent(gain(1, 4));
  inst.delSuccEvent(second);
  expect(amounts()).toEqual([[4, undefined]]);
  // A free use is logged as a payment of 0.
  inst.sendUseEvent(2, 0, -2);
  inst.delSuccEvent(inst.carriedEvents());
  expect(amounts()).toEqual([]);
});

it('keeps no log if the server wants none', () => {
  UserEventManager.inst.addEvent(gain(1, 10));
  log(false).addEvent(gain(1, 5));
  expect(amounts()).toBeUndefined();
});
