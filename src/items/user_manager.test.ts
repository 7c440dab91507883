import '../engine/node';
import { expect, it, vi } from 'vitest';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { begin, noon, play, setTime } from './fixture';
import { CommonManager, UserManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
const user = UserManager.ins;
const day = 86_400_000;

it('gives a new player the initial free uses, markers and scores after another save was loaded', () => {
  begin({ local_lv: { level: 10, exp: 0 }, local_user: { user_statusValue: 700 } });
  expect([user.record.hasFristReward, user.statusArea]).toEqual([1, 3]);
  begin();
  expect(user.record).toMatchObject({
    motherPropAddSpeedFreeTimes: 3,
    bubbleFreeTimes: 1,
    boxFreeTimes: 1,
    extraVideoRewardFreeTimes: 4,
    firstPower: true,
    hasFristReward: 0,
    new_user: 1,
    user_tomorrowFive: new Date(2026, 4, 21, 5).getTime(),
    user_tomorrowWeekZero: new Date(2026, 4, 25).getTime(),
  });
  expect([user.statusArea, user.actionArea]).toEqual([1, 10]);
});

it.each([
  [0, 0, 1, 1],
  [100, 100, 1, 1],
  [101, 101, 2, 2],
  [648, 1000, 2, 10],
  [649, 1001, 3, 11],
  [9999, 8000, 3, 17],
])('rates a status of %i and an action value of %i', (user_statusValue, user_actionValue, status, action) => {
  begin({ local_user: { user_statusValue, user_actionValue } });
  expect([user.statusArea, user.actionArea]).toEqual([status, action]);
});

it('deletes local mails after 30 days, even if the game is closed at that time', () => {
  begin();
  for (const id of ['seen', 'missed']) {
    user.setLocalEmail(id, 0);
    user.setLocalEmailInfo(id, { reward: '5% & more' });
    user.addLocalEmailTime(id);
  }
  expect(JSON.parse(decodeURI(user.getLocalEmailInfo().seen!))).toEqual({ reward: '5% & more' });
  const saved = JSON.parse(JSON.stringify(user.record));
  setTime(noon + 30 * day - 2000);
  play(1);
  expect(Object.keys(user.getLocalEmail())).toEqual(['seen', 'missed']);
  play(1);
  expect([user.getLocalEmail(), user.getLocalEmailInfo()]).toEqual([{}, {}]);
  begin({ local_user: saved }, noon + 31 * day);
  expect(user.getLocalEmail()).toEqual({});
});

it('resets the number of starts each day, except on the day of the registration', () => {
  begin({ local_user: { user_register_time: noon, daily_login_times: 2, user_onlineTime: 90_000 } });
  user.acrossTheDay();
  expect([user.record.daily_login_times, user.dailyOnlineMin]).toEqual([2, 0]);
  setTime(noon + day);
  user.acrossTheDay();
  expect([user.record.daily_login_times, user.createDays]).toEqual([0, 1]);
});

it('shows a player who lacks a currency where to get more', async () => {
  begin();
  const shown: unknown[] = [];
  pretend({
    panels: {
      openPanel: (_layer, id, opening) => {
        shown.push(id);
        opening?.onOpenHandler?.();
      },
      closePanel: () => {},
      isShowing: () => false,
      getPanelById: () => undefined,
    },
    tips: { showBuoyancyTips: (text) => void shown.push(text) },
    guide: { checkGuide: (trigger) => void shown.push(trigger) },
  });
  const lack = async (id: number) => {
    CommonManager.ins.checkCoinItemCostEnough(id, 1000, true);
    await new Promise((resolve) => setTimeout(resolve));
    return shown.splice(0);
  };
  expect(await lack(3)).toEqual(['CommonRechargePanel', 'FirstPowerEmpty']);
  expect(await lack(3)).toEqual(['CommonRechargePanel']);
  expect(await lack(2)).toEqual(['lang_diamondShortage']);
  expect(await lack(5)).toEqual([]);
  const popRespackPanel = async (kind: number) => {
    shown.push(kind);
    return 1 as const;
  };
  pretend({ gifts: { orderPackPop: false, popRespackPanel } });
  expect(await lack(1)).toEqual([3]);
  features.panels = features.tips = features.guide = features.gifts = undefined;
});
