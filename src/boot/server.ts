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

/** Status codes in the server's replies. */
const done = 1;
const tokenExpired = -2;
const loginExpired = -3;
const accountFlagged = -10;

/** Frames until a reward is in the store. */
const rewardFrames = 10;

/** Status codes of `LoginHw` for the error codes of `Send`. */
const foreignFailures: Readonly<Record<number, Status>> = { [-1]: -2, [-2]: -3, [-3]: -1 };

/** Manages the save on the device and on the server. The save is the whole local store. */
class ServerSaves {
  /** Login id of the player whose save is in the store. Other logins must not send this save. */
  private saveOwnerId: string | undefined;
  /** Login id whose key encrypts the save after an account was bound or unbound. Otherwise undefined, for the id of this login. */
  private keyId: string | undefined;
  private sending = false;
  private sendAgain = false;

  // Upload

  /** Sends the save. Runs one upload at a time, because otherwise an older save might arrive last. */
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

  /** Sends the save a few frames after a reward or a purchase. */
  saveRewardData(): void {
    timers.frameOnce(rewardFrames, this, this.saveServerData);
  }

  /** Uploads the save. Failures are not retried, because the next upload contains everything. Only a new token allows another try. */
  private async upload(renewed = false): Promise<void> {
    const { gameServer, SercretCode, LoginSession } = Global.ins;
    if (requests.isClearData || !this.saveOwnerId || this.saveOwnerId !== session.loginId) return;
    const text = JSON.stringify(LocalStorage.cache);
    if (!gameServer) {
      MDebug.log('the save is not uploaded, because there is no server');
      return;
    }
    const events = UserEventManager.inst.carriedEvents();
    // All later changes must count as newer than the save that is being sent.
    const record = features.user?.record;
    if (record?.user_lastOnlineTime) record.user_lastOnlineTime += 1;
    const data = encrypt(text, '', SercretCode ?? saveKey());
    const encryptedFor = this.keyId ?? session.loginId;
    const body = { ...session.signedBody(), data, userSession: LoginSession };
    const { data: reply } = await HttpWWW.Send(`${gameServer}/saveNewH5User`, body, 'POST');
    if (!isContainer(reply) || requests.isClearData || body.openid !== session.curOpenId) return;
    if (reply.code === done) {
      deviceCopy.encryptedFor = encryptedFor;
      UserEventManager.inst.delSuccEvent(events);
    } else if (reply.code === tokenExpired && typeof reply.token === 'string') {
      Global.ins.H5Token = reply.token;
      if (!renewed) await this.upload(true);
    } else if (reply.code === loginExpired) this.endLogin();
    else if (reply.code === accountFlagged) this.suspend();
  }

  /** Ends the game because the player has logged in elsewhere. */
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

  /** Loads the save in builds that log in through their host. Returns 1 for success. After a failure, nothing has changed. */
  async getServerData(): Promise<Status> {
    if (!Global.ins.gameServer) return -1;
    EventManager.ins.emit(EventType.OPEN_ID_SUCC);
    return this.load();
  }

  /** Loads the save in builds for foreign markets. */
  LoginHw(_oldID?: string): Promise<Status> {
    return this.load(foreignFailures);
  }

  private async load(failures?: Readonly<Record<number, Status>>): Promise<Status> {
    this.saveOwnerId = this.keyId = undefined;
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
      if (!(Number(reply.time) > 0)) throw new Error('the reply has no time');
      if (!save && reply.code !== done) throw new Error('the reply has neither a save nor the code for success');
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

  /** Chooses between the server's save and the copy on the device. The copy gets its owner last, when it is complete. */
  private merge(save: Save | null): void {
    const ownCopy = this.isOwnCopy();
    if (ownCopy && (!save || isNewerOnDevice(save))) DataManager.inst.cacheLocalData();
    else if (save) this.takeOver(save);
    else this.clearForNewPlayer();
    if (!save) this.register();
    this.saveOwnerId = deviceCopy.owner = session.loginId;
    deviceCopy.givenUp = false;
    if (ownCopy && !save) void this.saveServerData();
  }

  /** Returns all keys that may fit the server's save. It may have been encrypted after another login to the same account. */
  private saveKeys(): string[] {
    const { SercretCode, bindMsg = {} } = Global.ins;
    const others = [deviceCopy.owner, deviceCopy.encryptedFor, ...Object.values(bindMsg)].filter((id) => typeof id === 'string');
    return [SercretCode ?? saveKey(), ...others.map(saveKey)];
  }

  /**
   * Checks whether the copy on the device belongs to this player. Compares account ids if both are known, because an account can have
   * several logins, and these can change.
   */
  private isOwnCopy(): boolean {
    const { owner } = deviceCopy;
    const account = deviceCopy.record('local_user')?.user_openID;
    if (owner && session.openID && account) return account === session.openID;
    return owner !== undefined && owner === session.loginId;
  }

  /** Replaces the whole store with the server's save. Only the language is kept, if the save has none. */
  private takeOver(save: Save): void {
    const { openID } = session;
    const { language } = LangManager.ins;
    LocalStorage.clear();
    LocalStorage.cache = { ...(language && { language }), ...save, ...(openID && { openid: openID }) };
  }

  /** Clears the store for a new player, but keeps the settings of the device. */
  private clearForNewPlayer(): void {
    LocalStorage.clear();
    DataManager.inst.renewLocalData();
    for (const [key, value] of Object.entries(LocalStorage.cache)) if (!isContainer(value)) LocalStorage.setItem(key, value, true);
  }

  // The player

  /** Registers the player, unless that has already happened. */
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

  /** Deletes the player's data on the device and on the server. The game continues in memory. */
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

  /** Encrypts the save for another login id. The next login uses that id, perhaps on another device, and must be able to read the save. */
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

/** Client of the game server. */
export const Server = joined(serverClock, session, requests, days, new ServerSaves());

declare module '../core/features' {
  interface Features {
    server?: typeof Server;
  }
}

features.server = Server;
