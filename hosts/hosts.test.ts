import '../src/engine/node';
import './adapters';
import { afterEach, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { features } from '../src/core/features';
import { pretend } from '../src/core/features_fixture';
import { Global } from '../src/core/global';
import { clock } from '../src/engine/clock';
import { loader } from '../src/engine/loader';
import { sound } from '../src/engine/sound';
import { SDKManager } from '../src/platform/sdk_manager';
import { PanelManager } from '../src/ui/panel_manager';
import { TipsManager } from '../src/ui/tips_manager';
import { hostNames } from './names';
import type { PurchaseOutcome, Script, VideoOutcome } from './script';
import { type StandIn, standIn } from './stand_in';

await loader.load('res/tables.bundle.json');

const day = 86_400_000;
let masked = false;

/** Advances the game and its host second by second. */
async function pass(seconds: number): Promise<void> {
  for (let i = 0; i < seconds; i++) {
    await vi.advanceTimersByTimeAsync(1000);
    clock.step(1000);
  }
}

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 4, 2) });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(PanelManager.inst, 'showLoading').mockImplementation(() => {
    masked = true;
  });
  vi.spyOn(PanelManager.inst, 'hideLoading').mockImplementation(() => {
    masked = false;
  });
  vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation(() => {});
  pretend({ server: { curServerTime: 1, correctTime: async () => false, saveServerData: async () => {}, LogPurchase: async () => {} } });
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe.each(hostNames)('host %s', (name) => {
  const script: Script = { player: 'anna', sharing: 1000 };
  let sdk: SDKManager;
  let shell: StandIn['shell'];

  beforeAll(() => {
    ({ shell } = standIn(name, script, 'http://game.test'));
    Global.ins.initPlatform();
    SDKManager.made = undefined;
    sdk = SDKManager.ins;
  });

  it.each<[VideoOutcome, string, within: number]>([
    ['watched', 'earned', 5],
    ['closed early', 'not earned', 5],
    ['none', 'not earned', 5],
    ['no answer', 'not earned', 200],
    ['no end', 'not earned', 200],
  ])('calls back once and resumes the game after a video with the outcome "%s"', async (video, ending, within) => {
    script.video = video;
    const endings: string[] = [];
    sdk.showVideo(
      undefined,
      () => endings.push('earned'),
      () => endings.push('not earned'),
    );
    await pass(within);
    // On `tt`, the game never plays videos and pays the reward immediately.
    expect(endings).toEqual([name === 'tt' ? 'earned' : ending]);
    expect([masked, sound.muted, clock.paused]).toEqual([false, false, false]);
  });

  it('counts a video even if the host stopped the game for a day meanwhile', async () => {
    let close = (_outcome: VideoOutcome): void => {};
    script.video = () =>
      new Promise((resolve) => {
        close = resolve;
      });
    const watched = vi.fn();
    sdk.showVideo(undefined, watched);
    await pass(10);
    vi.setSystemTime(Date.now() + day);
    close('watched');
    await pass(5);
    expect(watched).toHaveBeenCalledOnce();
  });

  // The other hosts have no interstitials, or don't report when one has ended.
  if (['wx', 'qq', 'android', 'ios', 'ios_cn'].includes(name)) {
    it('shows interstitials after the waiting times that the server sets', async () => {
      const server = { curServerTime: 1_000_000, correctTime: async () => false };
      const ended = vi.fn();
      const user = { record: { user_onlineTime: 1000 } as never, statusArea: 1, addInsertNum: ended };
      pretend({ server, user, purchases: { record: {}, getUserType: () => 1 } });
      onTestFinished(() => pretend({ user: undefined, purchases: undefined }));
      Global.ins.adCfg = { 2: { loginwait: 20, daywait: 0, newwait: 0, statusID: ['1'], wait: ['1:60'], behavior: [''] } };
      sdk.initTime = server.curServerTime;
      sdk.lastInterAdTime = undefined;
      const seen: number[] = [];
      for (const wait of [5, 20, 10, 60]) {
        server.curServerTime += wait * 1000;
        await pass(wait);
        sdk.playInterstitialAd(1);
        await pass(5);
        seen.push(ended.mock.calls.length);
      }
      expect(seen).toEqual([0, 1, 1, 2]);
    });
  }

  if (name === 'android' || name === 'ios') {
    it.each<[PurchaseOutcome, paid: boolean, within: number, charged: number, undelivered: number]>([
      ['paid', true, 5, 1, 0],
      ['refused', false, 5, 0, 0],
      ['cancelled', false, 5, 0, 0],
      ['late', true, 30, 1, 0],
      ['twice', true, 5, 1, 0],
      ['vanishes', false, 400, 1, 1],
    ])('answers the game and loses no payment (purchase: %s)', async (purchase, paid, within, charged, undelivered) => {
      script.purchase = purchase;
      const order = `100101${purchase}`;
      const { store } = shell!;
      store.charged.length = store.undelivered.length = 0;
      const purchases = { goodsPrice: { 100101: 199 }, goodsID: '100101,', addDayPayTime: () => {} };
      pretend({ nativePay: { createOrder: async () => order }, purchases });
      onTestFinished(() => pretend({ purchases: undefined }));
      let answer: unknown;
      void features.shell?.BuyGoods?.('100101', 199).then((value) => {
        answer = value;
      });
      await pass(within);
      expect([answer, masked]).toEqual([paid && order, false]);
      // Delivered goods are consumed. The store keeps a purchase that it never reported to the game, so that it can be restored.
      if (paid) void features.shell?.consume?.(order);
      await pass(5);
      expect([store.charged.length, store.undelivered.length]).toEqual([charged, undelivered]);
    });
  }
});
