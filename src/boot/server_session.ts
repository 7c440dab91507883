import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { createUUID } from '../core/utils';
import { timers } from '../engine/clock';
import { HttpWWW, queryOf } from '../platform/http_www';
import { SDKManager } from '../platform/sdk_manager';
import { deviceCopy } from './device_copy';
import { serverClock } from './server_clock';
import { clientKey } from './server_keys';
import { createSign, randomStr } from './signing';

/** 1 for success. Negative values are failures that may be retried. */
export type Status = number;

/** Login function of a mini-game host. */
interface LoginHost {
  login?(options: { force?: boolean; success: (codes: { code?: string; anonymousCode?: string }) => void; fail: () => void }): void;
}

interface AccountReply {
  code?: number;
  userID?: string;
  adCfg?: Global['adCfg'];
  bindMsg?: Global['bindMsg'];
  token?: string;
  saveUserEvent?: boolean;
}

const shortestRenewal = 30_000;
const longestPause = 600_000;

/** The login of the current player, and the token that signs its requests. */
class ServerSession {
  /** Login id that the host, the device or a platform's account has provided. */
  curOpenId: string | undefined;
  private renewalPause = shortestRenewal;

  /** Account id on the game server. Part of the save. */
  get openID(): string | undefined {
    return LocalStorage.getItem<string>('openid');
  }

  set openID(id: string | undefined) {
    LocalStorage.setItem('openid', id);
  }

  /** "true" if the host has only provided an anonymous id. */
  get IsAnonymous(): string | undefined {
    return LocalStorage.getItem<string>('anonymous');
  }

  set IsAnonymous(value: string | undefined) {
    LocalStorage.setItem('anonymous', value);
  }

  /** Id that distinguishes players: the login id, or else the account id. */
  get loginId(): string | undefined {
    return this.curOpenId ?? this.openID;
  }

  /** Determines the login id in builds that log in through their host. */
  async getServerOpenID(): Promise<Status> {
    switch (Global.ins.platformType) {
      case EnumPlatformType.WX:
      case EnumPlatformType.QQ: {
        const codes = await hostLogin();
        return codes?.code ? this.getWxOpenID(codes.code) : -1;
      }
      case EnumPlatformType.TT: {
        const codes = await hostLogin(false);
        return codes ? this.getTTOpenid(codes.code, codes.anonymousCode) : -1;
      }
      case EnumPlatformType.IOS:
        this.curOpenId = (await SDKManager.ins.getUUID()) || undefined;
        return this.curOpenId ? 1 : -1;
      // OPPO and vivo have logged in before the loading began, and Baidu has no login. Players without any id get one for this device.
      default:
        if (!this.openID) this.curOpenId ||= deviceCopy.owner ?? createUUID(Date.now());
        return 1;
    }
  }

  async getWxOpenID(code: string): Promise<Status> {
    const answer = await HttpWWW.Send(`${Global.ins.gameServer}/auth${queryOf({ code })}`);
    const reply = answer.data as { openid?: string } | null | undefined;
    if (!reply?.openid) return answer.errorCode ?? -1;
    this.curOpenId = reply.openid;
    return 1;
  }

  async getTTOpenid(code: string | undefined, code2: string | undefined): Promise<Status> {
    const answer = await HttpWWW.Send(`${Global.ins.gameServer}/auth${queryOf({ code, code2 })}`);
    const reply = answer.data as { openid?: string; anonymous_openid?: string } | null | undefined;
    const id = reply?.openid || reply?.anonymous_openid;
    if (!id) return answer.errorCode ?? -1;
    this.curOpenId = id;
    this.IsAnonymous = reply?.openid ? undefined : 'true';
    return 1;
  }

  /** Returns the account id for a login of a type from `login_kinds`. Also stores the server's settings for the account. */
  async getUserID(deviceID: string, type: number, otherID?: string): Promise<string | null> {
    const global = Global.ins;
    global.LoginSession ??= sessionId();
    const fields = { deviceID, type, otherID, userSession: global.LoginSession };
    const answer = await HttpWWW.Send(`${global.gameServer}/getUserID2`, fields, 'POST');
    const reply = answer.data as AccountReply | null | undefined;
    if (reply?.code !== 1 || !reply.userID) return null;
    global.adCfg = reply.adCfg;
    global.bindMsg = reply.bindMsg;
    global.H5Token = reply.token;
    global.saveUserEvent = Boolean(reply.saveUserEvent);
    return reply.userID;
  }

  /** Requests a new token, and schedules the next request before that token expires. */
  async GetH5Token(): Promise<Status> {
    const answer = await HttpWWW.Send(`${Global.ins.gameServer}/GetH5Token`, { code: 1 }, 'POST');
    const reply = answer.data as { token?: string; refreshTime?: number } | null | undefined;
    if (!reply?.token) {
      this.renewTokenIn(this.renewalPause);
      this.renewalPause = Math.min(this.renewalPause * 2, longestPause);
      return answer.errorCode ?? -1;
    }
    this.renewalPause = shortestRenewal;
    Global.ins.H5Token = reply.token;
    Global.ins.tokenRefreshTime = reply.refreshTime;
    if (reply.refreshTime) this.renewTokenIn(reply.refreshTime - serverClock.now);
    return 1;
  }

  /** Sets the clock to the time in a login reply, and renews the token if necessary. */
  initServerTime(time: number): void {
    serverClock.setTime(time);
    SDKManager.ins.initTime = time;
    const { tokenRefreshTime } = Global.ins;
    if (tokenRefreshTime === undefined || time >= tokenRefreshTime) void this.GetH5Token();
    else this.renewTokenIn(tokenRefreshTime - time);
  }

  /** Returns the common fields of all requests for the save. The token is signed but not sent, because the server knows it. */
  signedBody(signedToo: Readonly<Record<string, unknown>> = {}) {
    const id = this.openID ?? null;
    const fields = { ...signedToo, id, token: Global.ins.H5Token };
    return {
      id,
      openid: this.curOpenId,
      sign: createSign(fields, clientKey),
      time: Date.now(),
      notice: createSign(fields, Global.ins.secret),
      secret: randomStr(15),
    };
  }

  /** Schedules the next request for a token. Replaces a request that is already scheduled. */
  private renewTokenIn(delay: number): void {
    timers.once(Math.max(delay, shortestRenewal), this, this.GetH5Token);
  }
}

export const session = new ServerSession();

function hostLogin(force?: boolean): Promise<{ code?: string; anonymousCode?: string } | undefined> {
  const host = Global.ins.platformInst as LoginHost | undefined;
  return new Promise((resolve) => {
    if (!host?.login) resolve(undefined);
    else host.login({ ...(force !== undefined && { force }), success: resolve, fail: () => resolve(undefined) });
  });
}

/** Returns a random id of 40 hexadecimal digits. */
function sessionId(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(20)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}
