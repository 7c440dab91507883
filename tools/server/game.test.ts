import '../../src/engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { scriptedHost } from '../../hosts/mini_game';
import { deviceCopy } from '../../src/boot/device_copy';
import '../../src/game';
import { GameInit } from '../../src/boot/game_init';
import { gameLogin } from '../../src/boot/login';
import { decodeSave, saveKey } from '../../src/boot/save_code';
import { Server } from '../../src/boot/server';
import { subResUrls } from '../../src/core/config_base';
import { EventManager } from '../../src/core/event_manager';
import { EventType } from '../../src/core/event_type';
import { pretend } from '../../src/core/features_fixture';
import { Global } from '../../src/core/global';
import { LocalStorage } from '../../src/core/local_storage';
import { DataManager } from '../../src/core/records';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { storage } from '../../src/engine/storage';
import { UserManager } from '../../src/items';
import { SDKManager } from '../../src/platform/sdk_manager';
import { PanelManager } from '../../src/ui/panel_manager';
import { TipsManager } from '../../src/ui/tips_manager';
import { connect, servers } from './fixture';

await loader.load(subResUrls);
// The house waits for frames while it loads, and no frames pass here.
pretend({ map: { loadMap: async () => true } });

let game: ReturnType<typeof connect>;
/** Messages that were shown to the player, who confirms each immediately. */
const told: string[] = [];

/** Starts the game on a new device, or on the device as the last start left it. */
function start(runtime: 'wx' | 'android', fresh = true): void {
  globalThis.deployment = { runtime, settings: { [runtime]: servers } };
  Global.ins.initPlatform();
  Server.stopLoops();
  Object.assign(Server, { curOpenId: undefined, holder: undefined, isClearData: false });
  Object.assign(Global.ins, { H5Token: undefined, tokenRefreshTime: undefined, SercretCode: undefined, bindMsg: undefined });
  Object.assign(Global.ins, { LoginSession: undefined, loadComplete: false });
  LocalStorage.closed = false;
  if (fresh) storage.clear();
  LocalStorage.events.emit('cleared');
  LocalStorage.cache = {};
}

async function logInAs(id: string): Promise<void> {
  Server.curOpenId = id;
  Global.ins.SercretCode = saveKey(id);
  const userId = await Server.getUserID(id, id.startsWith('device') ? 1 : 2, id);
  Server.openID = userId!;
  Global.ins.hwUserId = userId!;
  expect(await Server.LoginHw()).toBe(1);
  UserManager.ins.record.user_openID = Server.openID;
}

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(TipsManager.ins, 'showAlertTip').mockImplementation((affirm, _cancel, _count, _yes, _no, message) => {
    told.push(message);
    affirm?.();
  });
  vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation((text) => void told.push(text));
  told.length = 0;
  game = connect();
});

afterEach(() => {
  Server.stopLoops();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it('starts from a mini-game host up to the main screen, and reports failed steps', async () => {
  Object.assign(globalThis, { wx: scriptedHost({ player: 'anna', refusedLogins: 1 }) });
  start('wx');
  const opened = vi.spyOn(PanelManager.inst, 'openPanel');
  const { fetch } = globalThis;
  let broken = 2;
  globalThis.fetch = ((url: string, options: RequestInit) =>
    url.includes('getNewH5User') && broken-- > 0 ? Promise.resolve(new Response('<html>')) : fetch(url, options)) as typeof fetch;
  await new GameInit().start();
  expect(told).toHaveLength(3);
  expect(opened.mock.calls.map(([, id]) => id)).toContain('MenuPanel');
  clock.run(61_000, 1000);
  await vi.waitFor(() => expect(game.server.saves()).toEqual([['host-anna', expect.stringMatching(/^ezip/)]]));
  expect(decodeSave(game.server.saves()[0]![1], [saveKey()])).toMatchObject({ local_user: { gameTimes: 1, new_user: 1 } });
});

it('logs in with the account of the last start, or lets the player choose one', async () => {
  start('android');
  const facebook = vi.spyOn(SDKManager.ins, 'LoginFB').mockResolvedValue('facebook-1');
  const emit = vi.spyOn(EventManager.ins, 'emit');
  await gameLogin();
  expect(emit).toHaveBeenLastCalledWith(EventType.LOGIN, 0, 0, undefined, 1);
  expect(facebook).not.toHaveBeenCalled();
  Global.ins.loginType = 2;
  await gameLogin();
  expect(emit).toHaveBeenLastCalledWith(EventType.LOGIN_START_GAME, 'facebook-1', 2);
  EventManager.ins.emit(EventType.LOGIN_SUCC, 2, 'facebook-1');
  EventManager.ins.emit(EventType.LOGIN_SUCC, 2, 'facebook-1');
  await vi.waitFor(() => expect(Global.ins.loadComplete).toBe(true));
  expect(game.asked.filter((name) => name === 'getUserID2')).toHaveLength(1);
  expect(UserManager.ins.record.user_openID).toBe(Server.openID);
});

it('finds the save of a bound account on another device', async () => {
  start('android');
  await logInAs('device-7');
  UserManager.ins.record.gameTimes = 12;
  expect(await Server.bindUser(Server.openID, 'facebook-9', 2)).toBe(1);
  await vi.waitFor(() => expect(game.server.saves()[0]?.[1]).toMatch(/^ezip/));
  start('android');
  await logInAs('facebook-9');
  expect(UserManager.ins.record.gameTimes).toBe(12);
  start('android');
  await logInAs('device-7');
  expect(UserManager.ins.record.gameTimes).toBe(12);

  start('android');
  await logInAs('device-8');
  expect(UserManager.ins.record.gameTimes).toBe(0);
  expect(await Server.bindUser(Server.openID, 'facebook-9', 2)).toBe(-3);
  expect(Global.ins.isBind()).toBe(false);
});

it('reads the save after an account was unbound, even if the game ended before the next upload', async () => {
  start('android');
  await logInAs('device-5');
  UserManager.ins.record.gameTimes = 4;
  await Server.bindUser(Server.openID, 'facebook-5', 2);
  const sealed = (): boolean => {
    try {
      return decodeSave(game.server.saves()[0]?.[1], [saveKey('facebook-5')]) !== null;
    } catch {
      return false;
    }
  };
  await vi.waitFor(() => expect(sealed()).toBe(true));
  // Prevents further uploads.
  Object.assign(Server, { holder: undefined });
  expect(await Server.unBindUser(Server.openID, 2)).toBe(1);
  start('android', false);
  await logInAs('device-5');
  expect(UserManager.ins.record.gameTimes).toBe(4);
});

it("replaces a discarded copy with the server's save, or keeps the copy if the server has none", async () => {
  const playOn = (gameTimes: number): void => {
    UserManager.ins.record.gameTimes = gameTimes;
    Server.stayOnline();
    clock.step();
  };
  const repair = async (): Promise<number> => {
    deviceCopy.givenUp = true;
    start('android', false);
    await logInAs('device-7');
    return UserManager.ins.record.gameTimes;
  };
  start('android');
  await logInAs('device-7');
  playOn(5);
  expect(await repair()).toBe(5);
  await Server.saveServerData();
  playOn(6);
  expect(await repair()).toBe(5);
  playOn(7);
  start('android', false);
  await logInAs('device-7');
  expect(UserManager.ins.record.gameTimes).toBe(7);
});

it('deletes the records of a suspended player and sends nothing more', async () => {
  start('android');
  await logInAs('device-7');
  const suspended = vi.spyOn(TipsManager.ins, 'showAccountError').mockImplementation(() => {});
  const id = Server.openID!;
  game.server.flag(id);
  await Server.saveServerData();
  expect(suspended).toHaveBeenCalledWith(id);
  UserManager.ins.record.gameTimes = 99;
  clock.step();
  expect(storage.keys()).toEqual([]);
  await vi.waitFor(() => expect(game.asked).toContain('addException'));
  const asked = game.asked.length;
  await Server.saveServerData();
  expect(game.asked).toHaveLength(asked);
});

it('ends the game after a login elsewhere, and retries an expired token only once', async () => {
  start('android');
  await logInAs('device-7');
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  Global.ins.H5Token = 'old';
  game.asked.length = 0;
  await Server.saveServerData();
  expect(game.asked).toEqual(['saveNewH5User', 'saveNewH5User']);
  Global.ins.LoginSession = 'another';
  await Server.saveServerData();
  expect(told).toEqual(['Your login has expired. Please log in again.']);
  // A native shell can't end the game, so the page reloads.
  expect(reload).toHaveBeenCalledOnce();
});

it('sends the records of a deleted player as a JSON string inside JSON', async () => {
  start('android');
  await logInAs('device-7');
  const bodies: string[] = [];
  globalThis.fetch = (async (_url: string, { body }: RequestInit) => {
    bodies.push(String(body));
    return new Response('{"code":1}');
  }) as typeof fetch;
  const store = JSON.stringify(LocalStorage.cache);
  await Server.saveDelUser();
  expect(JSON.parse(JSON.parse(bodies[0]!).data)).toBe(store);
});

it.each([
  ['UMBRELLA', '2:50', {}, []],
  ['AB1001', '1:500,3:30', { 2208988800000: ['AB'] }, []],
  ['umbrella', null, {}, ['lang_redeemFail1']],
  ['SUMMER25', null, {}, ['lang_redeemFail2']],
  ['NEWCOMER', null, {}, ['lang_redeemFail4']],
])('checks the code %s, and accepts only one code of each series', async (code, reward, series, words) => {
  start('android');
  await logInAs('device-7');
  const used = {};
  expect(await Server.getCodeReward(code, used)).toBe(reward);
  expect([used, told]).toEqual([series, words]);
  if (code !== 'AB1001') return;
  expect(await Server.getCodeReward('AB1002', used)).toBeNull();
  expect(told).toEqual(['lang_redeemFail3']);
});

it('shows fewer ads in some cities, and everywhere if the lookup of the city fails', async () => {
  start('wx');
  const look = async (needed: boolean, reply: string): Promise<boolean> => {
    Object.assign(Global.ins, { isLockLocation: true, needLocation: needed, platformType: 1 });
    globalThis.deployment!.cityLookup = 'http://city.test';
    globalThis.fetch = (async () => new Response(reply)) as typeof fetch;
    await Server.getIp();
    return Global.ins.isLockLocation;
  };
  expect(await look(false, '')).toBe(false);
  expect(await look(true, '<html>')).toBe(true);
  expect(await look(true, '{"city":"上海市"}')).toBe(true);
  expect(await look(true, '{"city":"杭州市"}')).toBe(false);
});

it('answers all requests of the game', async () => {
  start('android');
  await logInAs('device-7');
  await Promise.all([
    Server.getUserEmail(),
    Server.getNotice(),
    Server.GetToken(),
    Server.addToSub(1),
    Server.adjustAdEvent('', 'g', 'a', 0.1, 'USD', 'n', 'u', 'p'),
    Server.checkException(),
    Server.saveServerName('Anna & Ben'),
    Server.NativeSaveData(),
    Server.getServerTime(),
    Server.getCtrlDataFromServer(),
  ]).then((answers) => expect(answers.filter((it) => it === null || it === false)).toEqual([]));
  expect(await UserManager.ins.serverGetUserNamer()).toBe('Anna & Ben');
  start('android');
  await logInAs('device-7');
  expect(DataManager.inst.getDataRecorde('local_user')).toMatchObject({ new_user: 1 });
});
