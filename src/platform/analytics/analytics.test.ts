import '../../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { standIn } from '../../../hosts/stand_in';
import { EnumOpState } from '../../core/enums';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import '../adapters/android_sdk';
import { SDKManager } from '../sdk_manager';
import { BIManager } from './bi_manager';
import { OpManager } from './op_manager';
import { WxScene } from './wx_scene';

const server = 'http://game.test';
/** The test's player registered three days ago, has played for 47 minutes today, and has 120 gold. */
const registered = new Date(2026, 4, 1, 7, 9, 3).getTime();
const now = new Date(2026, 4, 4, 12, 0, 0).getTime();
let uploads: { who_uuid: string; data: string }[];

/** Creates all managers again, as at a start of the game. */
function start(host: 'wx' | 'android') {
  const made = standIn(host, { player: 'anna' }, server);
  Global.ins.initPlatform();
  for (const manager of [SDKManager, OpManager, BIManager, WxScene]) Object.assign(manager, { made: undefined });
  return made;
}

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  uploads = [];
  globalThis.fetch = vi.fn(async (url, options) => {
    expect(url).toBe(`${server}/api/client/data/upload`);
    uploads.push(JSON.parse(String(options?.body)));
    return new Response('');
  });
  pretend({
    server: { curServerTime: now },
    user: {
      record: { user_openID: 'p1', user_register_time: registered, new_user: 0, user_onlineTime: 0 } as never,
      createDays: 3,
      dailyOnlineMin: 47,
    },
    common: { getCoinItemNumById: (id) => (id === 1 ? 120 : 0) },
    levels: { level: 12 },
    purchases: { getUserPurchaseType: 0 },
  });
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each<[string, () => void, [string, string?][]]>([
  ['a level', () => OpManager.ins.setLevelEvent(), [['level', '3_47_0_12']]],
  [
    'spent gold',
    () => OpManager.ins.setGoldCostEvent('1', 50),
    [
      ['goldcost', '3_47_1_50'],
      ['goldremaind', '3_47_0_120'],
    ],
  ],
  ['gained gold, as the amount that the player has now', () => OpManager.ins.setCoinGetEvent('6', 5), [['goldremaind', '3_47_0_120']]],
  ['no energy that has recovered by itself', () => OpManager.ins.setEnergyGet('1', 1), []],
  ['energy from an item', () => OpManager.ins.setEnergyGet('80100401', 5), [['energyget', '3_47_80100401_5']]],
  ['a watched video', () => OpManager.ins.setVideoEvent('10', '1', EnumOpState.success), [['adsuc', '3_47_10']]],
  ['no video without a number', () => OpManager.ins.setVideoEvent('10', undefined, EnumOpState.success), []],
  ['no failed purchase', () => OpManager.ins.setPurchaseEvent(100101, 2, 199), []],
  ['a milestone', () => OpManager.ins.setFreeStep('login_10010'), [['login_10010']]],
])('reports to the host: %s', (_what, happens, events) => {
  const { host } = start('wx');
  happens();
  expect(host?.events).toEqual(events.map(([name, step]) => [name, step && { step }]));
  expect(uploads).toEqual([]);
});

it('reports to a native shell, and uploads only the fields of each record', () => {
  const { shell } = start('android');
  OpManager.ins.setGoldCostEvent('1', 50);
  const sent = shell?.calls.filter(([method]) => method.startsWith('Um'));
  expect(sent?.[0]).toEqual(['UmCustomEventWithParam', ['goldcost', '{"step":"3_47_1_50"}']]);
  expect(uploads.map(({ who_uuid }) => who_uuid)).toEqual(['p1', 'p1']);
  const device = { uuid: 'p1', system: '', channel: '', mac: '', phone_language: '', phone_model: '', adid: '' };
  const times = { create_role_time: '2026-05-01 07:09:03', time: '2026-05-04 12:00:00', day: 3 };
  expect(uploads.map(({ data }) => data)).toEqual([
    JSON.stringify({ log_type: 'goldcost', ...device, ...times, goldCost_type: '1', goldCost_num: 50 }),
    JSON.stringify({ log_type: 'goldremaind', ...device, ...times, goldRemaind_num: 120 }),
  ]);
});

it('ignores failures of the host and the network', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { host } = start('wx');
  host!.uma.trackEvent = () => {
    throw new Error('broken');
  };
  expect(() => OpManager.ins.setLevelEvent()).not.toThrow();
  start('android');
  globalThis.fetch = () => Promise.reject(new Error('offline'));
  expect(() => OpManager.ins.setLevelEvent()).not.toThrow();
});

it('reports the first 30 seconds of new players', () => {
  vi.useFakeTimers();
  const guideComplete: number[] = [];
  pretend({ guide: { record: { guideComplete } } });
  const { host } = start('wx');
  Global.ins.newUser = true;
  WxScene.ins.startTimer();
  vi.advanceTimersByTime(10_000);
  guideComplete.push(1);
  vi.advanceTimersByTime(100_000);
  const reports = host!.events.map(([, report]) => report as { branchDim: string; eventType: number });
  expect(reports.map(({ branchDim }) => Number(branchDim))).toEqual(Array.from({ length: 30 }, (_, index) => index + 1));
  expect(reports.map(({ eventType }) => eventType).lastIndexOf(1)).toBe(9);
});
