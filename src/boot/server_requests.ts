import { EnumItemId, EnumPlatformType } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { isContainer } from '../core/watched';
import { type Reply, request } from '../engine/http';
import { HttpWWW, queryOf } from '../platform/http_www';
import { TipsManager } from '../ui/tips_manager';
import { apple, facebook, googlePlay } from './login_kinds';
import { deletion } from './server_keys';
import { type Status, session } from './server_session';

declare module '../core/deployment' {
  interface Deployment {
    /** URLs of external services: one looks up the player's city, the other logs purchases. A service without a URL is not used. */
    cityLookup?: string;
    purchaseLog?: string;
  }
}

/** Names of the accounts in `bindMsg`, by login type. */
const accountNames: Readonly<Record<number, string>> = { [facebook]: 'facebook', [googlePlay]: 'googleplay', [apple]: 'apple' };

/** Error code: the account belongs to another player. */
const boundElsewhere = -3;

const shortPatience = 5000;

const controlFlags = { privacyOpen: 'showPrivacy', showAdCtrl: 'showAdCtrl', needLocation: 'needLocation' } as const;

const refusedCodes: Readonly<Record<number, string>> = {
  [-1]: 'lang_redeemFail1',
  [-2]: 'lang_redeemFail2',
  [-3]: 'lang_redeemFail3',
  [-4]: 'lang_redeemFail4',
};

type Fields = Record<string, unknown>;

/** Further requests to the game server: accounts, flags, mails, codes and reports. They never reject. */
class ServerRequests {
  /** Whether the player's data were deleted. No save is sent after that. */
  isClearData = false;
  /** Subscriptions to messages, by type: the server's answer, and whether `checkSub` can skip the request. */
  readonly sub: Record<number, unknown> = { 1: false, 2: false, 3: false, 4: false };
  readonly hasSub: Record<number, boolean> = { 1: false, 2: false, 3: false, 4: false };

  // Accounts

  /** Sends the last save of a player who deletes the account. */
  async saveDelUser(): Promise<void> {
    await direct(`${Global.ins.gameServer}/setUserDelTime${queryOf({ id: Global.ins.hwUserId })}`, 'POST', wholeStore());
  }

  /** Sends the save without encryption. */
  async NativeSaveData(): Promise<void> {
    if (this.isClearData) return;
    await direct(`${Global.ins.gameServer}/saveUser${queryOf({ id: Global.ins.hwUserId })}`, 'POST', wholeStore());
  }

  async delUser(): Promise<void> {
    const query = queryOf({ id1: session.curOpenId, id2: features.user?.record.user_openID, id: deletion });
    await direct(`${Global.ins.gameServer}/delUser${query}`);
  }

  /** Reports the account as flagged. */
  async addException(): Promise<void> {
    await HttpWWW.Send(`${Global.ins.funcServer}/addException`, { id: session.openID }, 'POST');
  }

  // Flags

  async getCtrlDataFromServer(name = 'ctrl'): Promise<boolean> {
    const flags = await ask(`${Global.ins.funcServer}/getCtrl${queryOf({ name })}`);
    if (!flags) return false;
    for (const [flag, field] of Object.entries(controlFlags)) {
      if (flags[flag] !== undefined) Global.ins[field as 'showPrivacy'] = Boolean(flags[flag]);
    }
    return true;
  }

  /** Looks up the player's city, because some cities see fewer ads. Until the city is known, it is treated as one of them. */
  async getIp(): Promise<void> {
    const global = Global.ins;
    if (!global.needLocation || global.platformType !== EnumPlatformType.QQ) {
      global.isLockLocation = false;
      return;
    }
    const address = globalThis.deployment?.cityLookup;
    if (!address) return;
    const reply = await direct(address, 'POST', '{}', 'application/x-www-form-urlencoded');
    const city = reply.outcome === 'ok' && LocalStorage.isJSON(reply.text) ? (JSON.parse(reply.text) as Fields | null)?.city : undefined;
    if (typeof city === 'string') global.isLockLocation = global.lockLocations.some((name) => city.includes(name));
  }

  // Mails, codes and messages

  async getUserEmail(): Promise<readonly unknown[] | null> {
    const fields = { uid: features.user?.record.user_openID, version: Global.systemInfo.system, registerTime: 0 };
    if (!Global.ins.gameServer) return null;
    const reply = await ask(`${Global.ins.gameServer}/getUserEmail`, fields);
    return Array.isArray(reply?.list) ? reply.list : null;
  }

  /**
   * Returns the reward of a code as "id:count" pairs joined by commas, or null after a refusal, which is shown to the player. `getTypeArr`
   * stores the series of codes that the player has used, by their end time.
   */
  async getCodeReward(codeStr: string, getTypeArr: Record<string, string[]>): Promise<string | null> {
    const fields = { codeStr, getTypeArr, registerTime: features.user?.record.user_register_time };
    const reply = await ask(`${Global.ins.funcServer}/getCodeRewardNew`, fields);
    if (reply?.code !== 1 || typeof reply.data !== 'string') {
      const words = reply ? refusedCodes[Number(reply.errroCode)] : 'lang_loginerror';
      if (words) TipsManager.ins.showBuoyancyTips(words);
      return null;
    }
    if (reply.type === 2) {
      const end = String(reply.endTime);
      if (!Object.hasOwn(getTypeArr, end)) getTypeArr[end] = [];
      getTypeArr[end]!.push(codeStr.slice(0, 2));
    }
    return reply.data;
  }

  /** Returns a token for the host's text check. */
  async GetToken(): Promise<unknown> {
    return (await ask(`${Global.ins.gameServer}/getToken`, ''))?.token ?? null;
  }

  /** Subscribes the player to messages of this type. */
  async addToSub(type: number): Promise<void> {
    await HttpWWW.Send(`${Global.ins.gameServer}/addToSub${queryOf({ id: session.openID, type })}`, '', 'POST');
  }

  async checkSub(type: number): Promise<void> {
    const { platformType, gameServer } = Global.ins;
    if ((platformType !== EnumPlatformType.WX && platformType !== EnumPlatformType.QQ) || this.hasSub[type]) return;
    this.sub[type] = await HttpWWW.Send(`${gameServer}/checkSub${queryOf({ id: session.openID, type })}`);
  }

  async getNotice(): Promise<readonly unknown[] | null> {
    const reply = await ask(`${Global.ins.funcServer}/getNotice`, { code: 1 });
    return Array.isArray(reply?.list) ? reply.list : null;
  }

  // Reports

  async adjustAdEvent(
    idfa: string,
    gps_adid: string,
    adid: string,
    revenue: number | string,
    currency: string,
    ad_revenue_network: string,
    ad_revenue_unit: string,
    ad_revenue_placement: string,
  ): Promise<void> {
    const ad = { idfa, gps_adid, adid, revenue, currency, ad_revenue_network, ad_revenue_unit, ad_revenue_placement };
    await HttpWWW.Send(`${Global.ins.gameServer}/adjustAdEvent${queryOf({ ...ad, environment: 'production' })}`, { time: 1 }, 'POST');
  }

  /** Logs a purchase, with its price in US cents. */
  async LogPurchase(revenue: number | string): Promise<void> {
    const address = globalThis.deployment?.purchaseLog;
    const { channel, GADID, country, st, ct } = Global.systemInfo;
    const purchase = { pkg: channel, system: 1, identify: GADID, country, st, ct, revenue };
    if (address) await HttpWWW.Send(`${address}/log/logPurchaseUser`, purchase, 'POST');
  }

  /** Returns 1 if the server finds nothing unusual in the player's balances. Otherwise returns the action that it demands. */
  async checkException(): Promise<unknown> {
    const amount = (id: number): number | undefined => features.common?.getCoinItemNumById(id);
    const reply = await ask(`${Global.ins.funcServer}/checkException`, {
      id: session.curOpenId,
      registerTime: features.user?.record.user_register_time,
      diamond: amount(EnumItemId.Diamond),
      gold: amount(EnumItemId.Gold),
      videoTime: features.purchases?.record.watch_video_times,
      energy: amount(EnumItemId.Power),
      bagNum: features.bag?.getBagSpace(),
      starNum: amount(EnumItemId.Star),
      level: features.levels?.level,
    });
    return reply?.code === 1 ? 1 : (reply?.deal ?? null);
  }

  async saveServerName(name: string): Promise<void> {
    await direct(`${Global.ins.funcServer}/saveServerName${queryOf({ id: this.accountId, name })}`);
  }

  async getUserName(): Promise<boolean> {
    const reply = await direct(`${Global.ins.funcServer}/getUserName${queryOf({ id: this.accountId })}`);
    if (reply.outcome !== 'ok') return false;
    Global.ins.User_name = reply.text;
    return true;
  }

  private get accountId(): string | undefined {
    return Global.foreignMarket() ? Global.ins.hwUserId : session.openID;
  }
}

export const requests = new ServerRequests();

/** Returns the reply if it is an object. After a failure and for all other replies, returns null. */
async function ask(url: string, data?: string | Fields): Promise<Fields | null> {
  const { data: reply } = await (data === undefined ? HttpWWW.Send(url) : HttpWWW.Send(url, data, 'POST'));
  return isContainer(reply) ? reply : null;
}

function direct(url: string, method = 'GET', body = '', type = 'application/json'): Promise<Reply> {
  return request(url, { method, body, headers: { 'Content-Type': type }, timeout: shortPatience });
}

/** Returns the request body for a save without encryption. The server expects the store's JSON to be encoded as JSON a second time. */
function wholeStore(): string {
  return JSON.stringify({ data: JSON.stringify(JSON.stringify(LocalStorage.cache)) });
}

/** Returns 1 if the account is now bound, -2 if it already was, -3 if it belongs to another player. */
export function bindAccount(userID: string | undefined, id: string, type: number): Promise<Status | null> {
  return changeBinding('/bindUserID', { userID, id, type }, ({ data, errcode }) => {
    const name = accountNames[type];
    if (data && name && errcode !== boundElsewhere) Global.ins.bindMsg = { ...Global.ins.bindMsg, [name]: id };
  });
}

export async function changeBinding(path: string, fields: Fields, refused?: (reply: Fields) => void): Promise<Status | null> {
  const reply = await ask(Global.ins.gameServer + path, fields);
  if (reply?.code === 1) {
    Global.ins.bindMsg = (reply.data ?? {}) as Global['bindMsg'];
    return 1;
  }
  if (reply?.code !== -1) return null;
  refused?.(reply);
  return Number(reply.errcode);
}
