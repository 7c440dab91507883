import { createHash, randomBytes } from 'node:crypto';
import { clientKey, deletion } from '../../src/boot/server_keys';
import { Global } from '../../src/core/global';
import { adCfg, codes, flags, mails, notices } from './offers';
import { finishOrder, openOrder, payOrder, undelivered } from './orders';
import { type Disk, Players } from './players';

type Fields = Readonly<Record<string, unknown>>;
type Reply = Fields | string | number;

export interface Question {
  method: string;
  /** Last part of the path, such as "getCtrl". */
  name: string;
  query: Readonly<Record<string, string>>;
  body: string;
}

const tokenLife = 3_600_000;

/** Kinds of login and their names in `bindMsg`. */
const accounts = { 2: 'facebook', 3: 'googleplay', 4: 'apple' } as const;

/** Answers the game's requests to its two servers. Needs no network, so that tests can call it directly. */
export class GameServer {
  private readonly players: Players;

  constructor(
    disk: Disk,
    private readonly now: () => number = Date.now,
  ) {
    this.players = new Players(disk);
    Global.ins.init();
  }

  /** Returns the text of the reply, or nothing for unknown requests. Throws if it can't read the request. */
  answer({ method, name, query, body }: Question): string | undefined {
    const route = `${method} ${name}`;
    if (!Object.hasOwn(this.routes, route)) return undefined;
    // One host sends its orders as form data, not as JSON.
    const fields = /^\w+=/.test(body) ? Object.fromEntries(new URLSearchParams(body)) : body ? JSON.parse(body) : {};
    if (typeof fields !== 'object' || fields === null) throw new Error('the body must be a JSON object');
    return JSON.stringify(this.routes[route]!(query, fields));
  }

  /** Suspends the player's account. */
  flag(id: string): void {
    this.players.get(id).flagged = true;
    this.players.keep();
  }

  /** Returns the players' ids with their saves, as the game sent them. */
  saves(): [id: string, save: string][] {
    return [...this.players.byId].map(([id, { save }]) => [id, save]);
  }

  private readonly routes: Readonly<Record<string, (query: Readonly<Record<string, string>>, fields: Fields) => Reply>> = {
    // Login and accounts
    'GET auth': ({ code = '', code2 }) => {
      const id = code.split('.')[0];
      if (id) return { openid: `host-${id}` };
      return code2 ? { anonymous_openid: `guest-${code2.split('.')[0]}` } : {};
    },
    'POST GetH5Token': () => ({ token: this.token(), refreshTime: this.players.tokenEnds }),
    'POST getUserID2': (_query, { deviceID, type, userSession }) => this.logIn(textOf(deviceID), Number(type), textOf(userSession)),
    'POST bindUserID': (_query, { userID, id, type }) => this.bind(textOf(userID), textOf(id), Number(type)),
    'POST unBindUserID': (_query, { userID }) => this.unbind(textOf(userID)),

    // Saves
    'POST getNewH5User': (_query, fields) => this.load(fields),
    'POST saveNewH5User': (_query, fields) => this.save(fields),
    'POST saveUser': ({ id = '' }, { data }) => {
      this.players.get(textOf(id)).save = JSON.parse(textOf(data));
      this.players.keep();
      return { code: 1 };
    },
    'POST setUserDelTime': (_query, { data }) => ({ code: JSON.parse(JSON.parse(textOf(data))) ? 1 : -1 }),
    'GET delUser': ({ id, id1, id2 }) => {
      if (id !== deletion) return { code: -1 };
      for (const player of [id1, id2]) if (player) this.players.delete(player);
      this.players.keep();
      return { code: 1 };
    },

    // Orders: the game opens and finishes them, the store reports their payment
    'POST createOrder': (_query, { userId, uid, productId }) => {
      const order = openOrder(this.players.get(textOf(userId ?? uid)), textOf(productId));
      this.players.keep();
      return { code: 1, order };
    },
    'POST orderPaid': (_query, { order, token }) => {
      const known = payOrder(this.players.byId.values(), textOf(order), textOf(token));
      this.players.keep();
      return { code: known ? 1 : -1 };
    },
    'POST checkOrder': (_query, { userId }) => ({ code: 1, list: undelivered(this.players.get(textOf(userId))) }),
    'POST finishOrder': (_query, { userId, order }) => {
      const known = finishOrder(this.players.get(textOf(userId)), textOf(order));
      this.players.keep();
      return { code: known ? 1 : -1 };
    },

    // Analytics events, and the log of purchases
    'POST upload': () => ({ code: 1 }),
    'POST logPurchaseUser': () => ({ code: 1 }),

    'GET time': () => this.now(),

    // Other requests
    'GET getCtrl': () => flags,
    'POST addException': (_query, { id }) => {
      if (id) this.flag(textOf(id));
      return { code: 1 };
    },
    'POST checkException': () => ({ code: 1 }),
    'POST getToken': () => ({ token: randomBytes(16).toString('hex') }),
    'POST addToSub': ({ id, type }) => {
      if (id) this.players.get(id).subscriptions.push(Number(type));
      this.players.keep();
      return { code: 1 };
    },
    'GET checkSub': ({ id = '', type }) => ({ code: 1, sub: this.players.byId.get(id)?.subscriptions.includes(Number(type)) ?? false }),
    'POST adjustAdEvent': () => ({ code: 1 }),
    'POST getUserEmail': () => ({ code: 1, list: mails }),
    'POST getNotice': () => ({ code: 1, list: notices }),
    'POST getCodeRewardNew': (_query, fields) => this.redeem(fields),
    'GET saveServerName': ({ id, name }) => {
      if (id) this.players.get(id).name = name ?? '';
      this.players.keep();
      return { code: 1 };
    },
    'GET getUserName': ({ id = '' }) => this.players.byId.get(id)?.name ?? '',
  };

  /** Returns the token, which is the same for all players until it expires. */
  private token(): string {
    const { players } = this;
    if (!players.token || this.now() >= players.tokenEnds) {
      players.token = randomBytes(16).toString('hex');
      players.tokenEnds = this.now() + tokenLife;
      players.keep();
    }
    return players.token;
  }

  private logIn(loginId: string, type: number, session: string): Reply {
    const login = `${type}:${loginId}`;
    const id = this.players.logins.get(login) ?? `p${randomBytes(6).toString('hex')}`;
    this.players.logins.set(login, id);
    const player = this.players.get(id);
    player.session = session;
    this.players.keep();
    const account = accounts[type as keyof typeof accounts];
    return {
      code: 1,
      userID: id,
      adCfg,
      bindMsg: { ...(account && { [account]: loginId }), ...player.bound },
      token: this.token(),
      saveUserEvent: true,
      bannerType: 1,
      purchaseType: 1,
    };
  }

  private bind(id: string, account: string, type: number): Reply {
    const player = this.players.byId.get(id);
    const name = accounts[type as keyof typeof accounts];
    if (!player || !name) return { code: -1, errcode: -1 };
    const login = `${type}:${account}`;
    const owner = this.players.logins.get(login);
    if (owner) return { code: -1, errcode: owner === id ? -2 : -3, data: account };
    player.bound[name] = account;
    this.players.logins.set(login, id);
    this.players.keep();
    return { code: 1, data: player.bound };
  }

  private unbind(id: string): Reply {
    const player = this.players.byId.get(id);
    if (!player) return { code: -1, errcode: -1 };
    for (const [type, name] of Object.entries(accounts)) this.players.logins.delete(`${type}:${player.bound[name]}`);
    player.bound = {};
    this.players.keep();
    return { code: 1, data: {} };
  }

  private load(fields: Fields): Reply {
    const { id, openid } = fields;
    const time = this.now();
    // A game that has just been started has no token yet.
    const known = [this.token(), undefined].some((token) => isSigned(fields, { openid, id, token }));
    if (!known) return { code: -2, time };
    const player = this.players.get(textOf(id ?? openid));
    this.players.keep();
    return { code: 1, time, tester: false, exchange: true, data: player.save };
  }

  private save(fields: Fields): Reply {
    const { id, openid, data, userSession } = fields;
    const token = this.token();
    if (!isSigned(fields, { id, token })) return { code: -2, token };
    const player = this.players.byId.get(textOf(id ?? openid));
    if (!player || (player.session && player.session !== userSession)) return { code: -3 };
    if (player.flagged) return { code: -10 };
    player.save = textOf(data);
    this.players.keep();
    return { code: 1 };
  }

  private redeem({ codeStr, getTypeArr, registerTime }: Fields): Reply {
    const text = textOf(codeStr);
    const code = Object.hasOwn(codes, text) ? codes[text] : undefined;
    const used = Object.values((getTypeArr ?? {}) as Record<string, string[]>).flat();
    const refuse = (errroCode: number): Reply => ({ code: -1, errroCode });
    if (!code) return refuse(-1);
    if (code.endTime <= this.now()) return refuse(-2);
    if (code.type === 2 && used.includes(text.slice(0, 2))) return refuse(-3);
    if (code.registeredFrom && Number(registerTime) < code.registeredFrom) return refuse(-4);
    return { code: 1, type: code.type, endTime: code.endTime, data: code.data };
  }
}

/** Checks that a value, such as an id, a key or a save, is a string and not empty. */
function textOf(value: unknown): string {
  if (typeof value !== 'string' || !value) throw new Error('a required field is missing, empty or not a string');
  return value;
}

/** Checks both signatures of a request: one is made with the client's own key, the other with the key of this deployment. */
function isSigned({ sign, notice }: Fields, signed: Fields): boolean {
  const text = Object.entries(signed)
    .map(([name, value]) => `${name}=${value}`)
    .sort()
    .join('&');
  const digest = (key: string): string =>
    createHash('sha1')
      .update(text + key, 'latin1')
      .digest('hex');
  return sign === digest(clientKey) && notice === digest(Global.ins.secret);
}
