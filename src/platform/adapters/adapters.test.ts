import '../../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ScriptedNativeAd } from '../../../hosts/ads';
import type { HostName } from '../../../hosts/names';
import type { Script } from '../../../hosts/script';
import { standIn } from '../../../hosts/stand_in';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import { clock } from '../../engine/clock';
import { stage } from '../../engine/stage';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { GameLoopManager } from '../game_loop_manager';
import { AndroidSDK } from './android_sdk';
import { IOSSDK } from './ios_sdk';
import { OPPOSDK } from './oppo_sdk';
import { QQSDK } from './qq_sdk';
import { compareVersion, WXSDK } from './wx_sdk';

const hour = 3_600_000;
const now = Date.UTC(2026, 4, 2);

function on(name: HostName, script: Partial<Script> = {}) {
  const made = standIn(name, { player: 'anna', ...script }, 'http://game.test');
  Global.ins.initPlatform();
  return made;
}

async function pass(seconds: number): Promise<void> {
  for (let i = 0; i < seconds; i++) {
    await vi.advanceTimersByTimeAsync(1000);
    clock.step(1000);
  }
}

beforeEach(() => {
  vi.useFakeTimers({ now });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation(() => {});
  vi.spyOn(PanelManager.inst, 'openPanel').mockImplementation(() => {});
  pretend({ server: { curServerTime: now }, operation: undefined });
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it.each([
  ['wx', 2999, 0, false],
  ['wx', 3000, 0, true],
  ['wx', 9000, 5, false],
  ['qq', 2999, 0, false],
  ['qq', 3000, 0, true],
] as const)('on %s, sharing for %d ms after %d shares today counts: %s', async (name, sharing, user_share_time, counts) => {
  on(name, { sharing });
  pretend({ user: { record: { user_share_time } as never, getUserName: () => 'Anna & Ben' } });
  const sdk = name === 'wx' ? new WXSDK() : new QQSDK();
  const heard: string[] = [];
  sdk.share(
    undefined,
    () => heard.push('shared'),
    () => heard.push('not shared'),
  );
  await pass(10);
  expect(heard).toEqual([counts ? 'shared' : 'not shared']);
});

it('gives the banner to the first screen that asks, and hides it only for that screen', async () => {
  const { host } = on('qq');
  const made = vi.spyOn(host!, 'createBannerAd');
  const sdk = new QQSDK();
  const shown = (): boolean | undefined => made.mock.results.at(-1)?.value.shown;
  sdk.createBannerAd('LevelPanel');
  sdk.createBannerAd('MailBoxPanel');
  await pass(1);
  sdk.removeBannerAd('MailBoxPanel');
  await pass(1);
  expect(shown()).toBe(true);
  // Another screen can take the banner in the same moment.
  sdk.removeBannerAd('LevelPanel');
  sdk.createBannerAd('MailBoxPanel');
  await pass(1);
  expect(shown()).toBe(true);
  sdk.removeBannerAd('MailBoxPanel');
  await pass(1);
  expect(shown()).toBe(false);
  await pass(40);
  expect([made.mock.calls.length, shown()]).toEqual([2, false]);
});

it('shows native ads, and a new one each minute while they are wanted', async () => {
  const { quickGame } = on('oppo');
  const made = vi.spyOn(quickGame!, 'createNativeAd');
  const sdk = new OPPOSDK();
  const reports = (): string[] => (made.mock.results[0]!.value as ScriptedNativeAd).reports;
  sdk.showNativeAd();
  await pass(70);
  sdk.hideNativeAd();
  await pass(70);
  expect(reports()).toEqual(['shown oppo-native-banner-1', 'shown oppo-native-banner-3']);
  const [layer, id, opening] = vi.mocked(PanelManager.inst.openPanel).mock.lastCall!;
  expect([layer, id, opening?.panelData?.[6]]).toEqual(['banner', 'CommonOpNativePanel', 0]);
});

it.each([
  [9, 23, ['TestInAdView', 'AfAd10']],
  [10, 23, ['TestInAdView']],
  [9, 25, ['TestInAdView']],
])('reports keen players to the attribution service: %d videos after %d hours', async (videos, hours, told) => {
  const { shell } = on('android');
  const record = { user_register_time: now - hours * hour, user_ltv_value: 1 };
  pretend({ user: { record: record as never }, purchases: { getWatchVideoTimes: () => videos } });
  new AndroidSDK().playVideo(undefined, undefined, undefined);
  await pass(1);
  expect(shell!.calls.map(([method]) => method).filter((method) => /AdView|AfAd/.test(method))).toEqual(told);
  expect(record.user_ltv_value).toBeCloseTo(1.0125);
});

it("reads the store's prices and the properties of the device", async () => {
  on('android', { language: 'de' });
  pretend({ purchases: { goodsID: '100101,100102,' } });
  const sdk = new AndroidSDK();
  await Promise.all([sdk.getSkuDetailsMap(), sdk.getSystem(), pass(1)]);
  expect(sdk.goodsPrice).toEqual({ 100101: '€3.99', 100102: '€4.99' });
  expect(Global.systemInfo).toMatchObject({ system: 'android', phoneLanguage: 'de', country: 'DE' });
});

it('waits for a player who takes long to sign in', async () => {
  on('ios', { milliseconds: 120_000 });
  const signedIn = new IOSSDK().LoginApple();
  await pass(120);
  expect(await signedIn).toBe('apple-anna');
});

it('moves the club button and never creates a second one', () => {
  const { host } = on('wx');
  const made = vi.spyOn(host!, 'createGameClubButton');
  const club = new GameLoopManager();
  club.Hide();
  expect(club.showBtn).toBe(false);
  club.Show(0, 0, 10, 10);
  club.Show(826, 1468, 20, 20);
  expect(made).toHaveBeenCalledOnce();
  expect(made.mock.results[0]!.value.style).toMatchObject({ left: stage.screenWidth, top: stage.screenHeight });
});

it('compares versions number by number', () => {
  expect([compareVersion('2.10.0', '2.4.4'), compareVersion('2.4', '2.4.0'), compareVersion('1.9', '2.0')]).toEqual([1, 0, -1]);
});
