import '../src/engine/node';
import './adapters';
import '../src/items';
import { afterEach, expect, it, vi } from 'vitest';
import { startGame } from '../src/boot/game_start';
import { logInToHost } from '../src/boot/host_login';
import { gameLogin } from '../src/boot/login';
import { retry } from '../src/boot/retry';
import { retryNotice } from '../src/boot/retry_notice';
import { Server } from '../src/boot/server';
import { EventManager } from '../src/core/event_manager';
import { EventType } from '../src/core/event_type';
import { Global } from '../src/core/global';
import { LocalStorage } from '../src/core/local_storage';
import { timers } from '../src/engine/clock';
import { loader } from '../src/engine/loader';
import { storage } from '../src/engine/storage';
import { SDKManager } from '../src/platform/sdk_manager';
import { TipsManager } from '../src/ui/tips_manager';
import { connect } from '../tools/server/fixture';
import type { HostName } from './names';
import { standIn } from './stand_in';

vi.mock('../src/boot/game_start', () => ({ startGame: vi.fn(async () => {}) }));

await loader.load('res/tables.bundle.json');

afterEach(() => vi.restoreAllMocks());

const login = (kind: number, ask: () => Promise<unknown>) => async (): Promise<void> => {
  const id = await ask();
  if (id) EventManager.ins.emit(EventType.LOGIN_SUCC, kind, id);
  else await login(kind, ask)();
};
const withFacebook = login(2, () => SDKManager.ins.FBLogin());
const withApple = login(4, () => SDKManager.ins.LoginApple());
const byItself = async (): Promise<void> => {};

it.each<[HostName, refusals: number, id: string | RegExp, player: () => Promise<void>, bound: boolean]>([
  ['wx', 1, 'host-anna', byItself, false],
  ['qq', 1, 'host-anna', byItself, false],
  ['tt', 1, 'host-anna', byItself, false],
  ['baidu', 0, /.+/, byItself, false],
  ['oppo', 1, 'oppo-anna', byItself, false],
  ['vivo', 1, 'vivo-anna', byItself, false],
  ['android', 0, 'facebook-anna', withFacebook, true],
  ['ios', 0, 'apple-anna', withApple, true],
  ['ios_cn', 0, 'device-anna', byItself, false],
])('starts the game on %s after one refused login', async (name, refusals, id, player, bound) => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const told = vi.fn();
  vi.spyOn(retryNotice, 'show').mockImplementation(async () => told());
  vi.spyOn(TipsManager.ins, 'showAlertTip').mockImplementation((affirm) => {
    told();
    affirm?.();
  });
  vi.mocked(startGame).mockClear();
  connect();
  standIn(name, { player: 'anna', refusedLogins: 1 }, 'http://game.test');
  Global.ins.initPlatform();
  Object.assign(SDKManager, { made: undefined });
  timers.clearAll(Server);
  Object.assign(Server, { curOpenId: undefined, holder: undefined, haveServerTime: false });
  Object.assign(Global.ins, { H5Token: undefined, tokenRefreshTime: undefined, SercretCode: undefined, bindMsg: undefined });
  storage.clear();
  LocalStorage.events.emit('cleared');
  LocalStorage.cache = {};

  await retry(logInToHost);
  await gameLogin();
  await player();
  await vi.waitFor(() => expect(startGame).toHaveBeenCalledOnce());
  expect(told).toHaveBeenCalledTimes(refusals);
  expect(Server.curOpenId).toMatch(id);
  expect(Global.ins.isBind()).toBe(bound);
});
