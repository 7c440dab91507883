import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EnumPlatformType } from '../core/enums';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { PanelManager } from '../ui/panel_manager';
import { banner, interstitial, mayShowAd } from './ad_gate';
import { BaseSDK, type Callback } from './base_sdk';
import { adapters } from './platform_door';
import { SDKManager } from './sdk_manager';

const login = 1_000_000;
const minute = 60_000;
/** Rules for the bands 1 and 2. In the first, ads come after 20 s, a minute of play, a minute between two, and not for who has paid. */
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
  ["before a minute of today's play", { played: minute }, false],
  ['a newcomer, who plays longer in peace', { newbie: 1 }, false],
  ['later on a day whose peace is over', { played: 1, protectedToday: true }, true],
  ['a band without rules', { band: 7 }, false],
  ['a band without interstitials', { band: 2 }, false],
  ['a banner there', { band: 2, kind: banner }, true],
  ['half a minute after the last ad', { lastAd: 30_000 }, false],
  ['the same for who has watched a video today', { lastAd: 31_000, paid: 2 }, true],
  ['somebody who has paid today', { paid: 3 }, false],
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

/** A host that has a video for everybody. */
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

/** As after a start of the game. */
function fresh(): SDKManager {
  SDKManager.made = undefined;
  return SDKManager.ins;
}

/** What the player sees until the reward comes, request by request. */
function watch(sdk: SDKManager): string {
  seen.length = 0;
  sdk.showVideo(undefined, () => seen.push('reward'));
  return seen.join(', ');
}

it('offers a card and tickets before the first video, a card before the second, and then no more', () => {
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

it('takes a ticket or a card in place of a video', () => {
  const sdk = fresh();
  tickets = 1;
  expect(watch(sdk)).toBe('CommonAdTicketsUsePanel, reward');
  pretend({ bag: { inTrial: () => true } });
  expect(watch(sdk)).toBe('reward');
});

it('takes a closed question for a no', () => {
  tickets = 1;
  vi.mocked(PanelManager.inst.openPanel).mockImplementation((_layer, _id, opening) => opening?.onCloseHandler?.());
  const refused = vi.fn();
  fresh().showVideo(undefined, () => seen.push('reward'), refused);
  expect([seen, refused.mock.calls.length]).toEqual([[], 1]);
});
