import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { pretend } from '../core/features_fixture';
import { loader } from '../engine/loader';
import { begin, play, setTime } from '../items/fixture';
import { Button } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { CoinManager } from './coin_manager';
import { windowAt } from './festival_window';
import { MenuEventBtnData } from './menu_event_btn_data';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const coin = CoinManager.inst;
const at = (text: string): number => new Date(text).getTime();
const grown = { local_lv: { level: 5 } };

const start = (time: string, records: Record<string, object> = {}): void => {
  begin({ ...grown, ...records }, at(time));
  coin.checkCoinEvent();
};
const restart = (time: string): void => {
  setTime(at(time));
  coin.checkCoinEvent();
};
const state = (): unknown[] => [coin.getEventTag(), coin.getNowLvl(), coin.getNowGold()?.[0]];

beforeEach(() => start('2026-12-21T12:00'));

it.each([
  ['2026-12-20T23:59', undefined],
  ['2026-12-21T00:00', ['2026-12-21T00:00', '2027-01-04T00:00']],
  ['2027-01-02T12:00', ['2026-12-21T00:00', '2027-01-04T00:00']],
  ['2027-01-04T00:00', undefined],
])('finds the dates of a festival over New Year at %s: %s', (now, window) => {
  const found = windowAt(at(now), { start: '12-21 00:00:00', end: '1-4 00:00:00' });
  expect(found && [found.start, found.end]).toEqual(window?.map(at));
});

it('continues after New Year, and still offers unclaimed rewards long after the end', () => {
  coin.addGold(350);
  restart('2027-01-02T12:00');
  expect(state()).toEqual(['christmas', 3, 50]);
  coin.setReceived(1);
  restart('2027-07-15T12:00');
  // The summer festival waits until the player has closed the old one.
  expect([coin.getEventTag(), coin.updateTime(), coin.checkEventTimeout(), coin.toReceive().map(({ id }) => id)]).toEqual([
    'christmas',
    '00s',
    true,
    [2],
  ]);
  coin.closeEvent();
  coin.checkCoinEvent();
  expect(state()).toEqual(['sun', 1, 0]);
});

it('starts from the beginning each year', () => {
  coin.addGold(350);
  coin.closeEvent();
  restart('2027-12-24T12:00');
  expect(state()).toEqual(['christmas', 1, 0]);
});

it('is full, but not over, when the last level is complete', () => {
  const last = coin.levels.length;
  coin.addGold(1_000_000);
  expect([coin.getNowLvl(), coin.isFull(), coin.toReceive().length]).toEqual([last, true, last]);
});

it('stops counting gold at its end, but is still shown', () => {
  coin.addGold(120);
  setTime(at('2027-01-03T23:59:58'));
  play(1);
  expect([coin.getCd(), coin.unlockAndInTime]).toEqual([1000, true]);
  play(1);
  expect([coin.getCd(), coin.unlockAndInTime, coin.inCoinEvent()]).toEqual([0, false, true]);
});

it('opens from its button, with an ad only while it is running', () => {
  const [playInterstitialAd, open] = [vi.fn(), vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {})];
  pretend({ sdk: { playInterstitialAd } });
  const button = new Button();
  new MenuEventBtnData(button).setData(coin.getEventTag());
  button.fire('click');
  setTime(at('2027-01-04T00:00'));
  coin.getCd();
  button.fire('click');
  expect([playInterstitialAd.mock.calls, open.mock.calls.map(([, id]) => id)]).toEqual([[[8]], ['CoinEventPanel', 'CoinEventPanel']]);
  pretend({ sdk: undefined });
});
