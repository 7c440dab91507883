import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { CommonManager } from '../items';
import { begin, noon } from '../items/fixture';
import { SignManager } from './sign_manager';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const sign = SignManager.ins;

const signed = (...days: readonly number[]): [number, number][] =>
  Array.from({ length: 28 }, (_, day) => [day, days.includes(day) ? 1 : 0]);
const all = Array.from({ length: 28 }, (_, day) => day);
const week = (): number[] => {
  const turn = sign.getCurMinTrun();
  return [turn, sign.getFristDayByMinDay(sign.getMinDayByTrun(turn))];
};

beforeEach(() => begin({ local_user: { user_register_time: noon - 86_400_000 } }));

it('pays each day once and refuses future days', () => {
  const [reward] = sign.getAllRewardArrByTrun(0);
  const before = CommonManager.ins.getCoinItemNumById(reward!.id);
  for (const day of [0, 0, 1]) sign.getSignReward(day, 0);
  expect(CommonManager.ins.getCoinItemNumById(reward!.id) - before).toBe(reward!.num);
  expect([sign.checkCanGetReward(), sign.getRewardStateByTrunAndDay(0, 1)]).toEqual([false, 0]);
  sign.acorssTheDay();
  expect([sign.checkCanGetReward(), sign.getMinDayByTrun(0)]).toEqual([true, 1]);
});

it('starts on the first day for a player who has just registered', () => {
  begin({ local_user: { user_register_time: noon - 1000 } });
  sign.acorssTheDay();
  expect([sign.record.signTrun, sign.record.signDay]).toEqual([0, 0]);
});

it('counts the next day for a player who registered under a clock that was ahead', () => {
  begin({ local_user: { user_register_time: noon + 30 * 86_400_000 } });
  sign.acorssTheDay();
  expect(sign.record.signDay).toBe(1);
});

it('keeps missed rewards of the last turn until the player takes them', () => {
  begin({
    local_user: { user_register_time: 1 },
    local_sign: { signTrun: 0, signDay: 27, signReward: { 0: signed(...all.slice(2)) } },
  });
  sign.acorssTheDay();
  expect([sign.record.signTrun, sign.record.signDay, week()]).toEqual([1, 0, [0, 0]]);
  sign.getSignReward(0, 0);
  sign.getSignReward(1, 0);
  expect([Object.keys(sign.record.signReward), week(), sign.checkCanGetReward()]).toEqual([['1'], [1, 0], true]);
  expect([sign.getLevel(0, 11), sign.getLevel(1, 11)]).toEqual([2, 1]);
});

it('keeps the last turn, even if all its rewards were taken', () => {
  begin({ local_sign: { signTrun: 0, signDay: 27, signReward: { 0: signed(...all.slice(0, 27)) } } });
  sign.getSignReward(27, 0);
  expect([sign.checkTrunRewardAllGet(0), sign.checkCanGetReward(), week()]).toEqual([true, false, [0, 21]]);
});
