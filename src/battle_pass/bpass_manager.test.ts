import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { loader } from '../engine/loader';
import { CommonManager, LevelManager, UserManager } from '../items';
import { begin, play, setTime } from '../items/fixture';
import { PurchaseManager } from '../store';
import { BpassManager } from '.';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const sells = vi.spyOn(Global, 'openPurchase');
const pass = BpassManager.ins;
const at = (text: string): number => new Date(text).getTime();
const mails = (): Record<string, string> =>
  Object.fromEntries(Object.entries(UserManager.ins.getLocalEmailInfo()).map(([id, info]) => [id, JSON.parse(decodeURI(info)).reward]));

beforeEach(() => {
  sells.mockReturnValue(false);
  pretend({ purchases: undefined });
  begin({}, at('2026-12-20T15:20'));
  pass.checkBpassTrigger(5);
});

it('counts merges, reaches several levels at once, and remembers the level that was shown last', () => {
  pass.addExp(29);
  pass.addExp(1);
  expect([pass.passLv, pass.passExp, pass.record.beforeLv, pass.record.beforeExp]).toEqual([1, 0, 0, 0]);
  pass.addExp(1_000_000);
  expect([pass.passLv, pass.checkCanGetReward(false)]).toEqual([50, true]);
});

it('pays each reward once, and only for reached levels', async () => {
  pass.addExp(30);
  const answers = [await pass.getBpassReward(1, false), await pass.getBpassReward(1, false), await pass.getBpassReward(2, false)];
  expect([answers, pass.isTaken(1, 'free')]).toEqual([[1, 0, 0], true]);
});

it('unlocks golden rewards by videos, the lowest level first, where nothing is sold', async () => {
  pass.addExp(70);
  expect([pass.checkBpassAdBtnShowById(0), pass.checkBpassAdBtnShowById(1), await pass.getBpassReward(0, true)]).toEqual([true, false, 0]);
  pass.addBpassGoldAdTimesById(0, 10);
  const energy = CommonManager.ins.powerLimit;
  expect([await pass.getBpassReward(0, true), CommonManager.ins.powerLimit - energy]).toEqual([1, 20]);
  expect(pass.checkBpassAdBtnShowById(1)).toBe(true);
});

it('ends after New Year, mails reached rewards, and begins the next season at midnight', () => {
  pass.addExp(105);
  void pass.getBpassReward(0, false);
  setTime(at('2027-01-03T15:19:59'));
  play(1);
  expect([pass.checkBpassOpen(), Object.keys(mails())]).toEqual([false, ['10000100', '10000200', '10000300']]);
  setTime(at('2027-01-03T23:59:59'));
  play(1);
  expect([pass.record.bpassID, pass.passLv, pass.bpassEndTime]).toEqual([2, 0, at('2027-01-18T00:00')]);
});

it('charges once for two taps, and then mails the golden rewards without the permanent privileges', async () => {
  sells.mockReturnValue(true);
  const BuyGoods = vi.fn(async () => '1900001a');
  pretend({ purchases: PurchaseManager.ins, shell: { BuyGoods, consume: async () => true } });
  expect(await Promise.all([pass.buyCurBpass(), pass.buyCurBpass()])).toEqual([true, false]);
  expect([await pass.buyCurBpass(), BuyGoods.mock.calls.length]).toEqual([false, 1]);
  pretend({ shell: undefined });
  pass.bpassEnd(1);
  expect(mails()).toMatchObject({ 10000001: '2:200' });
});

it('leaves a payment to the store for a refund if the season ends before the store answers', async () => {
  sells.mockReturnValue(true);
  let answer = (_order: string): void => {};
  const consume = vi.fn(async () => true);
  pretend({ purchases: PurchaseManager.ins, shell: { BuyGoods: () => new Promise<string>((resolve) => (answer = resolve)), consume } });
  const bought = pass.buyCurBpass();
  pass.bpassEnd(1);
  answer('1900001b');
  expect([await bought, PurchaseManager.ins.record.delivered_orders, pass.record.bpassBuyIdArr]).toEqual([false, [], []]);
  pretend({ shell: undefined });
});

it('mails rewards once to a player who returns after 200 days, and begins the next season', () => {
  pass.addExp(30);
  setTime(at('2027-07-08T12:00'));
  play(2);
  expect([Object.keys(mails()).length, pass.record.bpassID, pass.passLv]).toEqual([2, 2, 0]);
  // Reaching a player level doesn't begin another season.
  LevelManager.ins.addExp(1);
  pass.checkBpassTrigger(5);
  expect(pass.record.bpassTrigger).toEqual([1, 2]);
});
