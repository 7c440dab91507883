import '../engine/node';
import '../platform/adapters/android_sdk';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { PurchaseOutcome, Script } from '../../hosts/script';
import { standIn } from '../../hosts/stand_in';
import { connect } from '../../tools/server/fixture';
import { subResUrls } from '../core/config_base';
import { BUY_TYPE, EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { pretend } from '../core/features/fixture';
import { Global } from '../core/global';
import { DataManager } from '../core/records';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { CommonManager, CurrencyAddSource, ItemManager, payReward } from '../items';
import { begin, noon } from '../items/fixture';
import { AndroidSDK } from '../platform/adapters/android_sdk';
import { PanelManager } from '../ui/panel_manager';
import './index';
import { PurchaseManager } from './purchase_manager';
import { checkOrder, deliverOrders } from './restore';
import { StoreConfig } from './store_config';

await loader.load(subResUrls);

const pack = StoreConfig.ins.gemcfg[1]!;
const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);

/** As every offer does. */
async function buyGems(): Promise<boolean> {
  const paid = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, pack.pricenum, null, pack.purchaseID);
  if (paid) payReward([[EnumItemId.Diamond, pack.rewardnum]], { source: CurrencyAddSource.purchase, show: 'none' });
  return paid;
}

/** Numbers from 0 to 1, the same ones for the same seed. */
function dice(seed: number): () => number {
  let state = seed * 2654435761;
  return () => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9) | 0;
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

beforeEach(() => {
  vi.useFakeTimers({ now: noon });
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it('counts as paid on a web page, and as refused on a mini-game host', async () => {
  standIn('wx', { player: 'anna' }, 'http://game.test');
  Global.ins.initPlatform();
  begin();
  expect(await PurchaseManager.ins.checkAndBuy(100101, 199)).toBe(false);
  Object.assign(globalThis, { wx: undefined, deployment: undefined });
  Global.ins.initPlatform();
  const open = vi.spyOn(PanelManager.ins, 'openPanel');
  expect([await PurchaseManager.ins.checkAndBuy(100101, 199), await PurchaseManager.ins.checkAndBuy(100102, 499)]).toEqual([true, true]);
  expect(PurchaseManager.ins.record).toMatchObject({ purchase_total: 698, recharge_list: [100101, 100102], first_time: noon });
  expect(open.mock.calls.map(([, panel]) => panel)).not.toContain('CommonpointPanel');
  expect(PurchaseManager.ins.getUserType()).toBe(3);
  PurchaseManager.ins.acrossTheDay();
  expect(PurchaseManager.ins.getUserType()).toBe(1);
});

it('delivers once what was paid, however often the game ends in between', async () => {
  const outcomes: PurchaseOutcome[] = ['paid', 'refused', 'cancelled', 'late', 'twice', 'vanishes'];
  let [payments, lost, restored] = [0, 0, 0];
  for (let seed = 1; seed <= 300; seed++) {
    const roll = dice(seed);
    const upTo = (most: number): number => Math.floor(roll() * most);
    const script: Script = { player: 'anna', milliseconds: 300, lateness: 20_000 };
    const { store } = standIn('android', script, 'http://game.test').shell!;
    Global.ins.initPlatform();
    Global.ins.hwUserId = 'anna';
    const { server } = connect();
    store.onPaid = ({ order, token }) =>
      void server.answer({ method: 'POST', name: 'orderPaid', query: {}, body: JSON.stringify({ order, token }) });
    const answer = globalThis.fetch;
    const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, upTo(900)));
    globalThis.fetch = async (...question) => {
      await pause();
      const reply = await answer(...question);
      await pause();
      return reply;
    };
    begin();
    const before = gems();

    /** The game starts with what the device has kept, and shows what was not delivered. */
    const start = async (): Promise<void> => {
      vi.clearAllTimers();
      DataManager.inst.renewLocalData();
      pretend({ shell: new AndroidSDK(), server: { curServerTime: noon, saveServerData: pause } });
      void checkOrder().then((orders) => {
        restored += orders.length;
        // The player may tap twice.
        for (let tap = 0; tap < 2; tap++) deliverOrders(orders, () => {});
      });
    };
    const play = async (milliseconds: number): Promise<void> => {
      for (let left = milliseconds; left > 0; left -= 100) {
        await vi.advanceTimersByTimeAsync(Math.min(left, 100));
        if (roll() < 0.5) clock.step();
      }
    };

    for (let run = 0; run < 3; run++) {
      await start();
      for (let purchase = upTo(3); purchase >= 0; purchase--) {
        script.purchase = outcomes[upTo(outcomes.length)]!;
        void buyGems();
        await play(upTo(roll() < 0.2 ? 25_000 : 4000));
      }
    }
    lost += store.undelivered.length;
    for (let run = 0; run < 2; run++) {
      await start();
      await play(10_000);
    }
    payments += store.charged.length;
    expect([seed, gems() - before, store.undelivered.length]).toEqual([seed, store.charged.length * pack.rewardnum, 0]);
    expect(await Promise.all([checkOrder(), play(3000)])).toEqual([[], undefined]);
  }
  // The schedules did go through it all.
  expect([payments > 300, lost > 100, restored > 100]).toEqual([true, true, true]);
  expect(features.purchases).toBe(PurchaseManager.ins);
}, 120_000);
