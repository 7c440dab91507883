import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { joined } from '../core/joined';
import { LangManager } from '../core/lang_manager';
import { LocalStorage } from '../core/local_storage';
import { DataManager } from '../core/records';
import { isContainer } from '../core/watched';
import { timers } from '../engine/clock';
import { HttpWWW } from '../platform/http_www';
import { SDKManager } from '../platform/sdk_manager';
import { UserEventManager } from '../platform/user_event_manager';
import { TipsManager } from '../ui/tips_manager';
import { deviceCopy } from './device_copy';
import { leaveGame } from './leave_game';
import { visitor } from './login_kinds';
import { decodeSave, encrypt, type Save, saveKey } from './save_code';
import { serverClock } from './server_clock';
import { days } from './server_days';
import { bindAccount, changeBinding, requests } from './server_requests';
import { type Status, session } from './server_session';

/** The server's own status within a reply. */
const done = 1;
const tokenExpired = -2;
const loginExpired = -3;
const accountFlagged = -10;

/** Frames until a reward is in the store. */
const rewardFrames = 10;

/** How the load of the foreign markets' builds numbers what `Send` answers. */
const foreignFailures: Readonly<Record<number, Status>> = { [-1]: -2, [-2]: -3, [-3]: -1 };

/** Keeps the save: the whole local store, on the device and on the server. */
class ServerSaves {
  /** The login id of whose save the store holds. Nobody else's login may send it. */
  private holder: string | undefined;
  /** The login id whose key saves get since an account was bound or unbound; otherwise that of this login. */
  private keyId: string | undefined;
  private sending = false;
  private sendAgain = false;

  // Upload

  /** Sends the save. One at a time, or else an older one might arrive last. */
  async saveServerData(): Promise<void> {
    this.sendAgain = true;
    if (this.sending) return;
    this.sending = true;
    try {
      while (this.sendAgain) {
        this.sendAgain = false;
        await this.upload();
      }
    } finally {
      this.sending = false;
    }
  }

  /** Sends the save a moment after a reward or a purchase. */
  saveRewardData(): void {
    timers.frameOnce(rewardFrames, this, this.saveServerData);
  }

  /** A failed one is forgotten: the next carries everything again. A new token allows one more try. */
  private async upload(renewed = false): Promise<void> {
    const { gameServer, SercretCode, LoginSession } = Global.ins;
    if (requests.isClearData || !this.holder || this.holder !== session.loginId) return;
    const text = JSON.stringify(LocalStorage.cache);
    if (!gameServer) {
      MDebug.log('no server takes the save');
      return;
    }
    const events = UserEventManager.inst.carriedEvents();
    // What happens from now on is newer than what leaves.
    const record = features.user?.record;
    if (record?.user_lastOnlineTime) record.user_lastOnlineTime += 1;
    const data = encrypt(text, '', SercretCode ?? saveKey());
    const sealedFor = this.keyId ?? session.loginId;
    const body = { ...session.signedBody(), data, userSession: LoginSession };
    const { data: reply } = await HttpWWW.Send(`${gameServer}/saveNewH5User`, body, 'POST');
    if (!isContainer(reply) || requests.isClearData || body.openid !== session.curOpenId) return;
    if (reply.code === done) {
      deviceCopy.sealedFor = sealedFor;
      UserEventManager.inst.delSuccEvent(events);
    } else if (reply.code === tokenExpired && typeof reply.token === 'string') {
      Global.ins.H5Token = reply.token;
      if (!renewed) await this.upload(true);
    } else if (reply.code === loginExpired) this.endLogin();
    else if (reply.code === accountFlagged) this.suspend();
  }

  /** The player has logged in elsewhere. */
  private endLogin(): void {
    days.stopLoops();
    const [title, message, button] = ['lang_loginerrornotice', 'lang_loginExpired', 'lang_yes'].map((id) =>
      LangManager.ins.getTextById(id),
    );
    TipsManager.ins.showAlertTip(leaveGame, null, 1, button!, '', message!, title!);
  }

  private suspend(): void {
    Global.ins.loginType = visitor;
    this.clearData();
    void requests.addException();
    TipsManager.ins.showAccountError(session.openID ?? '');
  }

  // Load

  /** Of builds that log in through their host. 1 the save is there; below 0 nothing has changed. */
  async getServerData(): Promise<Status> {
    if (!Global.ins.gameServer) return -1;
    EventManager.ins.emit(EventType.OPEN_ID_SUCC);
    return this.load();
  }

  /** Of the foreign markets' builds. */
  LoginHw(_oldID?: string): Promise<Status> {
    return this.load(foreignFailures);
  }

  private async load(failures?: Readonly<Record<number, Status>>): Promise<Status> {
    this.holder = this.keyId = undefined;
    const answer = await HttpWWW.Send(`${Global.ins.gameServer}/getNewH5User`, session.signedBody({ openid: session.curOpenId }), 'POST');
    if (answer.errorCode) return failures?.[answer.errorCode] ?? answer.errorCode;
    const reply = isContainer(answer.data) ? answer.data : {};
    if (reply.code === tokenExpired) {
      await session.GetH5Token();
      return tokenExpired;
    }
    let save: Save | null;
    try {
      save = decodeSave(reply.data, this.saveKeys());
      if (!(Number(reply.time) > 0)) throw new Error('no time');
      if (!save && reply.code !== done) throw new Error('neither a save nor word that there is none');
    } catch (error) {
      MDebug.error("the server's reply can't be read", error);
      return -1;
    }
    session.initServerTime(Number(reply.time));
    Global.ins.isTester = Boolean(reply.tester);
    Global.ins.exchange = Boolean(reply.exchange);
    this.merge(save);
    return 1;
  }

  /** Chooses between the server's save and the device's copy. Only a finished choice makes the copy somebody's. */
  private merge(save: Save | null): void {
    const ownCopy = this.isOwnCopy();
    if (ownCopy && (!save || isNewerOnDevice(save))) DataManager.inst.cacheLocalData();
    else if (save) this.takeOver(save);
    else this.beginAnew();
    if (!save) this.register();
    this.holder = deviceCopy.owner = session.loginId;
    deviceCopy.givenUp = false;
    if (ownCopy && !save) void this.saveServerData();
  }

  /** The save may have been sent after another login to the same account, and has its key then. */
  private saveKeys(): string[] {
    const { SercretCode, bindMsg = {} } = Global.ins;
    const others = [deviceCopy.owner, deviceCopy.sealedFor, ...Object.values(bindMsg)].filter((id) => typeof id === 'string');
    return [SercretCode ?? saveKey(), ...others.map(saveKey)];
  }

  /** Several logins may lead to one account, and a login may change to another. Where accounts have ids, those decide. */
  private isOwnCopy(): boolean {
    const { owner } = deviceCopy;
    const account = deviceCopy.record('local_user')?.user_openID;
    if (owner && session.openID && account) return account === session.openID;
    return owner !== undefined && owner === session.loginId;
  }

  /** Nothing of what was there before stays, but for a language where the save has none. */
  private takeOver(save: Save): void {
    const { openID } = session;
    const { language } = LangManager.ins;
    LocalStorage.clear();
    LocalStorage.cache = { ...(language && { language }), ...save, ...(openID && { openid: openID }) };
  }

  /** For a new player. The device keeps its settings. */
  private beginAnew(): void {
    LocalStorage.clear();
    DataManager.inst.renewLocalData();
    for (const [key, value] of Object.entries(LocalStorage.cache)) if (!isContainer(value)) LocalStorage.setItem(key, value, true);
  }

  // The player

  /** Makes who plays a player, unless that has happened already. */
  register(): void {
    const record = features.user?.record;
    if (!record || record.user_register_time) {
      MDebug.log('the player is registered');
      return;
    }
    record.new_user = 1;
    record.user_register_time = serverClock.now;
    if (session.openID) record.user_openID = session.openID;
    Global.ins.newUser = true;
    SDKManager.ins.registerOp();
    features.business?.opRegister(serverClock.now);
    DataManager.inst.saveLocalData();
  }

  /** Deletes the player's data, here and on the server. The game plays on in memory. */
  clearData(): void {
    requests.isClearData = true;
    if (Global.ins.gameServer) {
      void requests.saveDelUser();
      void requests.delUser();
    }
    days.stopTimer();
    LocalStorage.closed = true;
  }

  // Accounts

  async bindUser(userID: string | undefined, id: string, type: number): Promise<Status | null> {
    const status = await bindAccount(userID, id, type);
    if (status === 1 || status === -2) this.changeKey(id);
    return status;
  }

  async unBindUser(userID: string | undefined, type: number): Promise<Status | null> {
    const status = await changeBinding('/unBindUserID', { userID, type });
    if (status === 1) this.changeKey(session.curOpenId);
    return status;
  }

  /** The next login comes with this id, perhaps on another device, and has to read the save. */
  private changeKey(loginId: string | undefined): void {
    Global.ins.SercretCode = saveKey(loginId);
    this.keyId = loginId;
    void this.saveServerData();
  }
}

function isNewerOnDevice(save: Save): boolean {
  if (deviceCopy.givenUp) return false;
  const here = deviceCopy.record('local_user')?.user_lastOnlineTime;
  const there = (save.local_user as { user_lastOnlineTime?: unknown } | undefined)?.user_lastOnlineTime;
  return deviceCopy.record('local_lv') !== undefined && Number(here) > (Number(there) || 0);
}

/** The game's client of its server. */
export const Server = joined(serverClock, session, requests, days, new ServerSaves());

declare module '../core/features' {
  interface Features {
    server?: typeof Server;
  }
}

features.server = Server;
