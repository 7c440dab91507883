import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EnumPlatformType } from '../core/enums';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { PanelManager } from '../ui/panel_manager';
import { banner, interstitial, mayShowAd } from './ad_gate';
import { BaseSDK, type Callback } from './base_sdk';
import { adapters } from './platform_access';
import { SDKManager } from './sdk_manager';

const login = 1_000_000;
const minute = 60_000;
/**
 * Rules for the spending bands 1 and 2. In band 1, ads start 20 s after the login and after a minute of play. There is a minute between two
 * ads, or 30 s for players who have watched a video today. Players who have paid today see none.
 */
const rules = {
  loginwait: 20,
  daywait: 60,
  newwait: 600,
  statusID: ['1', '2'],
  wait: ['1:60,2:30', '0'],
  behavior: ['3:0,4:0', ''],
};

interface Moment {
  kind?: typeof banner | typeof interstitial;
  since?: number;
  played?: number;
  newbie?: 1 | 2;
  protectedToday?: boolean;
  band?: number;
  paid?: 1 | 2 | 3 | 4;
  lastAd?: number;
}

it.each<[string, Moment, boolean]>([
  ['an ordinary moment', {}, true],
  ['just after the login', { since: 20_000 }, false],
  ['before the player has played for a minute today', { played: minute }, false],
  ['on the day of the registration, which has a longer time without ads', { newbie: 1 }, false],
  ['later on a day on which ads have started', { played: 1, protectedToday: true }, true],
  ['a spending band without rules', { band: 7 }, false],
  ['a spending band without interstitials', { band: 2 }, false],
  ['a banner in a band without interstitials', { band: 2, kind: banner }, true],
  ['30 seconds after the last ad', { lastAd: 30_000 }, false],
  ['31 seconds after the last ad, if the player has watched a video today', { lastAd: 31_000, paid: 2 }, true],
  ['a player who has paid today', { paid: 3 }, false],
])('decides whether an ad may show: %s', (_name, moment, shows) => {
  const {
    kind = interstitial,
    since = minute,
    played = 2 * minute,
    newbie = 2,
    protectedToday = false,
    band = 1,
    paid = 1,
    lastAd,
  } = moment;
  vi.spyOn(console, 'error').mockImplementation(() => {});
  Global.ins.newbieType = newbie;
  const record = { day_first_protect: protectedToday };
  pretend({ user: { record: { user_onlineTime: played } as never, statusArea: band }, purchases: { record, getUserType: () => paid } });
  const now = login + since;
  expect(mayShowAd(kind, rules, now, login, lastAd === undefined ? undefined : now - lastAd)).toBe(shows);
  if (shows) expect(record.day_first_protect).toBe(true);
});

/** A host whose videos always succeed. */
class Host extends BaseSDK {
  override playVideo(thisObj: unknown, succ: Callback): void {
    seen.push('video');
    succ?.call(thisObj);
  }
}

let seen: string[] = [];
let tickets = 0;

beforeEach(() => {
  seen = [];
  tickets = 0;
  Global.ins.platformType = EnumPlatformType.Android;
  adapters[EnumPlatformType.Android] = () => new Host();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(Global, 'openPurchase').mockReturnValue(true);
  vi.spyOn(PanelManager.inst, 'openPanel').mockImplementation((_layer, id, opening) => {
    if (id === 'CommonLoadingPanel') return;
    seen.push(id);
    (opening?.panelData?.[0] as (() => void) | undefined)?.();
    opening?.onCloseHandler?.();
  });
  pretend({
    server: { curServerTime: login },
    user: { record: { daily_login_times: 1 } as never, addUserVideoValue: () => {} },
    common: { getCoinItemNumById: () => tickets },
    levels: { level: 4 },
    bag: undefined,
    purchases: undefined,
  });
});

afterEach(() => vi.restoreAllMocks());

/** Creates a new manager, as after a start of the game. */
function fresh(): SDKManager {
  SDKManager.made = undefined;
  return SDKManager.ins;
}

/** Requests a video and returns what the player sees until the reward comes. */
function watch(sdk: SDKManager): string {
  seen.length = 0;
  sdk.showVideo(undefined, () => seen.push('reward'));
  return seen.join(', ');
}

it('offers a card and tickets before the first video, a card before the second, and nothing later', () => {
  const offer = (name: string) => (_bought: () => void, declined: () => void) => {
    seen.push(name);
    declined();
  };
  pretend({
    gifts: { exclusiveLevel: 4, openAdTicketsPackUI: offer('tickets') },
    store: { openMonthCardUI: offer('card'), checkMonthlyCardHaveBuy: () => false, checkMonthlyCardDailyGet: () => false },
  });
  const sdk = fresh();
  expect([watch(sdk), watch(sdk), watch(sdk)]).toEqual(['card, tickets, video, reward', 'card, video, reward', 'video, reward']);
  pretend({ levels: { level: 3 } });
  expect(watch(fresh())).toBe('video, reward');
});

it('accepts a ticket or a card instead of a video', () => {
  const sdk = fresh();
  tickets = 1;
  expect(watch(sdk)).toBe('CommonAdTicketsUsePanel, reward');
  pretend({ bag: { inTrial: () => true } });
  expect(watch(sdk)).toBe('reward');
});

it('treats a closed ticket panel as a refusal', () => {
  tickets = 1;
  vi.mocked(PanelManager.inst.openPanel).mockImplementation((_layer, _id, opening) => opening?.onCloseHandler?.());
  const refused = vi.fn();
  fresh().showVideo(undefined, () => seen.push('reward'), refused);
  expect([seen, refused.mock.calls.length]).toEqual([[], 1]);
});
