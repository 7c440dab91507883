import '../../src/engine/node';
import '../../src/items';
import { decodeSave, saveKey } from '../../src/boot/save_code';
import { Server } from '../../src/boot/server';
import { subResUrls } from '../../src/core/config_base';
import { Global } from '../../src/core/global';
import { LocalStorage } from '../../src/core/local_storage';
import { DataManager, DataProxy, data_bind } from '../../src/core/records';
import { dice } from '../../src/core/seeded';
import { clock, timers } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { type HostStorage, storage } from '../../src/engine/storage';
import { failureOf, questionOf, servers } from './fixture';
import { GameServer, type Question } from './game_server';
import { nonsense } from './listen';
import type { Disk } from './players';

/*
 * Tests the save with random trials. Players take turns on two devices. The game and the server end at any time. Requests and replies get
 * lost, come late or are broken. After each login the game must have the newest progress that the server or the device still has.
 */

/**
 * Progress in the game. `step` grows during the whole trial, so a higher step is newer. Two records contain it, so that a mixture of two
 * saves is noticed.
 */
class Progress extends DataProxy {
  step = 0;
  player = '';
}
data_bind('local_trial_a')(class extends Progress {});
data_bind('local_trial_b')(class extends Progress {});

const players = ['anna', 'ben', 'carl'];
const roads = ['wx', 'android'] as const;
const networkPatience = [8000, 5000];

interface Copy {
  /** Id of the player on the server. */
  account: string | undefined;
  step: number;
  /** Whether the game ended while another player's save was replacing this copy. */
  torn?: boolean;
}

interface Device {
  texts: Map<string, string>;
  copy?: Copy | undefined;
}

/** One run of the game. After its end it neither writes nor gets replies. */
interface Life {
  ended: boolean;
  /** Number of writes after which the game ends unexpectedly. */
  writesLeft: number;
}

const firstDay = Date.UTC(2026, 5, 1);
let now = firstDay;

/** Ends the current request, as the game's own timeout would. The trial decides when this happens. */
let giveUp: () => void = () => {};

/** Runs a number of trials, each with its own seed. Throws at the first failure, with the events that led to it. */
export async function runTrials(count: number, firstSeed = 1): Promise<void> {
  const real = { setTimeout: globalThis.setTimeout, fetch: globalThis.fetch, deployment: globalThis.deployment };
  const { host } = storage;
  const [clockOfDay, clockOfRun, log, error] = [Date.now, performance.now, console.log, console.error];
  await loader.load(subResUrls);
  const wait = ((action: () => void, delay?: number) => {
    if (!networkPatience.includes(delay ?? 0)) return real.setTimeout(action, delay);
    giveUp = action;
    return undefined;
  }) as typeof setTimeout;
  Object.assign(globalThis, { setTimeout: wait });
  Date.now = performance.now = () => now;
  console.log = console.error = () => {};
  try {
    for (let seed = firstSeed; seed < firstSeed + count; seed++) await new Trial(seed).run();
  } finally {
    Object.assign(globalThis, real);
    storage.host = host;
    Object.assign(Date, { now: clockOfDay });
    performance.now = clockOfRun;
    Object.assign(console, { log, error });
  }
}

class Trial {
  private readonly devices: Device[] = [{ texts: new Map() }, { texts: new Map() }];
  private written: string | undefined;
  private diskFails = false;
  private readonly disk: Disk = {
    read: () => this.written,
    write: (text) => {
      if (this.diskFails) throw new Error('the server ended');
      this.written = text;
    },
  };
  private server = new GameServer(this.disk, () => now);
  private life: Life = { ended: true, writesLeft: 0 };
  private device = this.devices[0]!;
  private player = '';
  private step = 0;
  private readonly road: (typeof roads)[number];
  /** Ids that the server gave the players, by name. */
  private readonly accounts: Record<string, string> = {};
  private waiting: (() => void)[] = [];
  private calm = false;
  readonly story: string[] = [];

  private readonly draw: (below: number) => number;

  constructor(private readonly seed: number) {
    this.draw = dice(seed);
    now = firstDay;
    this.road = roads[this.draw(2)]!;
    const { road } = this;
    globalThis.deployment = { runtime: road, settings: { [road]: servers } };
    Object.assign(globalThis, {
      wx: { login: ({ success }: { success: (codes: object) => void }) => success({ code: `${this.player}.${this.draw(1e9)}` }) },
    });
    Global.ins.initPlatform();
    globalThis.fetch = ((url: string, options: RequestInit) => this.fetch(url, options)) as typeof fetch;
  }

  async run(): Promise<void> {
    for (let games = 3 + this.draw(6); games > 0; games--) {
      this.start();
      if (await this.logIn()) await this.play();
      this.end();
    }
    // Without faults, all players can log in and have their newest progress.
    this.calm = true;
    for (const player of players) {
      this.start(player);
      if (!(await this.logIn())) this.fail('the login failed although everything works');
      this.end();
    }
  }

  // The game

  private start(player = players[this.draw(players.length)]!): void {
    now += 2000;
    this.player = player;
    this.device = this.devices[this.draw(2)]!;
    this.life = { ended: false, writesLeft: this.calm || this.draw(4) ? Number.POSITIVE_INFINITY : this.draw(80) };
    this.waiting = [];
    this.tell(`${player} starts on device ${this.devices.indexOf(this.device)}`);
    storage.host = hostOf(this.device, this.life);
    forget();
  }

  /** Ends the game: from now on it neither writes nor gets replies. */
  private end(): void {
    this.life.ended = true;
    this.tell('the game ends');
  }

  private async logIn(): Promise<boolean> {
    for (let tries = 0; tries < 6; tries++) {
      const server = this.onServer(this.player)?.step;
      const before = this.footprint();
      const status = await this.answered(this.road === 'wx' ? this.wxLogin() : this.nativeLogin());
      if (this.life.writesLeft <= 0) {
        this.tell('the game ends while logging in');
        const { copy } = this.device;
        if (copy && !(this.isOwn(copy) && copy.step > (server ?? -1))) copy.torn = true;
        return false;
      }
      if (status === 1) {
        this.life.writesLeft = Number.POSITIVE_INFINITY;
        this.check(server);
        return true;
      }
      if (this.footprint() !== before) this.fail(`a failed login (status ${status}) changed the save on the device or on the server`);
    }
    return false;
  }

  private async wxLogin(): Promise<number> {
    const status = await Server.getServerOpenID();
    return status === 1 ? Server.getServerData() : status;
  }

  private async nativeLogin(): Promise<number> {
    Server.curOpenId = `facebook-${this.player}`;
    Global.ins.SercretCode = saveKey(Server.curOpenId);
    const id = await Server.getUserID(Server.curOpenId, 2, Server.curOpenId);
    if (!id) return -1;
    this.accounts[this.player] = id;
    Server.openID = id;
    Global.ins.hwUserId = id;
    return Server.LoginHw();
  }

  private async play(): Promise<void> {
    const [a, b] = records();
    Server.stayOnline();
    for (let moves = this.draw(12); moves > 0 && !this.life.ended; moves--) {
      const passed = this.draw(3) ? this.draw(900) : this.draw(200_000);
      now += passed;
      if (passed >= 1000 || this.draw(2)) Server.onLoopOneSec();
      this.step += 1;
      for (const record of [a, b]) Object.assign(record, { player: this.player, step: this.step });
      if (!this.draw(3)) void Server.saveServerData();
      // Some games end before a frame has saved the last change.
      if (moves > 1 || this.draw(2)) this.frame();
      if (this.draw(2)) await this.settle();
      if (!this.draw(40)) this.deleteAccount();
    }
  }

  /** Runs a frame, which saves the changed records. */
  private frame(): void {
    clock.step();
    this.device.copy = { account: this.accountOf(this.player), step: this.step };
  }

  private deleteAccount(): void {
    this.tell('the account is deleted');
    Server.clearData();
    this.frame();
    if (this.device.texts.size) this.fail('the device has records again after the account was deleted');
    delete this.device.copy;
    this.life.ended = true;
  }

  // Checks

  private accountOf(player: string): string | undefined {
    return this.road === 'wx' ? `host-${player}` : this.accounts[player];
  }

  private isOwn(copy: Copy | undefined): boolean {
    return copy !== undefined && copy.account === this.accountOf(this.player);
  }

  private onServer(player: string): Progress | undefined {
    const id = this.accountOf(player);
    const text = this.server.saves().find(([owner]) => owner === id)?.[1];
    if (!text) return undefined;
    const save = decodeSave(text, [this.road === 'wx' ? saveKey() : saveKey(`facebook-${player}`)]);
    return (save?.local_trial_a as Progress | undefined) ?? new Progress();
  }

  /** Checks that the game has the newest progress: that of the server before the login, or that of the player's own copy on this device. */
  private check(server = 0): void {
    const [a, b] = records();
    const { copy } = this.device;
    const device = copy && this.isOwn(copy) ? copy.step : 0;
    const newest = Math.max(server, device);
    this.tell(`logged in: the server had ${server}, the device ${device}, the game has ${a.step}`);
    if (a.step !== newest && !(copy?.torn && a.step === server))
      this.fail(`the game has step ${a.step}, but the newest progress is step ${newest}`);
    if (a.step !== b.step) this.fail(`the loaded save is a mixture of two saves, with the steps ${a.step} and ${b.step}`);
    if (a.player && a.player !== this.player) this.fail(`${this.player} has the progress of ${a.player}`);
    this.device.copy = { account: this.accountOf(this.player), step: a.step };
    for (const player of players) {
      const owner = this.onServer(player)?.player;
      if (owner && owner !== player) this.fail(`the account of ${player} has the progress of ${owner}`);
    }
  }

  /** Returns the data that a failed login must not change. */
  private footprint(): string {
    const { texts } = this.device;
    const saves = this.server.saves().filter(([, save]) => save);
    return JSON.stringify([texts.get('local_trial_a'), texts.get('local_trial_b'), texts.get('saveOwner'), saves]);
  }

  // The network

  private async fetch(url: string, options: RequestInit): Promise<Response> {
    const { life } = this;
    const end = giveUp;
    const luck = this.calm ? 99 : this.draw(100);
    const text = luck < 8 ? undefined : this.ask(questionOf(url, options), luck);
    if (this.draw(3)) await new Promise<void>((resolve) => this.waiting.push(resolve));
    if (life.ended) return new Promise(() => {});
    if (luck < 4 || (luck >= 8 && luck < 12)) end();
    if (text === undefined || luck < 16) throw new Error('no answer');
    if (luck < 19) return new Response('', { status: 502 });
    return new Response(luck < 24 ? nonsense[this.draw(nonsense.length)] : text);
  }

  /** Asks the server. It may end before, during or after the request, and then restarts with the content of its disk. */
  private ask(question: Question, luck: number): string | undefined {
    this.diskFails = luck >= 24 && luck < 28;
    // Lets the token expire.
    if (luck >= 34 && luck < 37) now += 3_700_000;
    let text: string | undefined;
    try {
      text = this.server.answer(question);
    } catch {
      this.server = new GameServer(this.disk, () => now);
    }
    this.diskFails = false;
    if (luck >= 28 && luck < 34) this.server = new GameServer(this.disk, () => now);
    return text;
  }

  private async answered<Answer>(answer: Promise<Answer>): Promise<Answer> {
    let result: { answer: Answer } | undefined;
    void answer.then((it) => {
      result = { answer: it };
    });
    while (!result) await this.settle();
    return result.answer;
  }

  private async settle(): Promise<void> {
    for (const resolve of this.waiting.splice(0)) resolve();
    await new Promise((resolve) => setImmediate(resolve));
  }

  // Log of events

  private tell(event: string): void {
    this.story.push(event);
  }

  private fail(what: string): never {
    throw new Error(failureOf(this.seed, this.road, what, this.story.slice(-20)));
  }
}

function records(): [Progress, Progress] {
  return [DataManager.inst.getDataRecorde('local_trial_a'), DataManager.inst.getDataRecorde('local_trial_b')];
}

/** Returns the storage of a device, which ignores writes after the game has ended. */
function hostOf({ texts }: Device, life: Life): HostStorage {
  const write = (action: () => void): void => {
    if (!life.ended && life.writesLeft-- > 0) action();
  };
  return {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, value) => write(() => texts.set(key, value)),
    removeItem: (key) => write(() => texts.delete(key)),
    clear: () => write(() => texts.clear()),
    key: (index) => [...texts.keys()][index] ?? null,
    get length() {
      return texts.size;
    },
  };
}

/** Resets everything that a new start of the game would not know. */
function forget(): void {
  timers.clearAll(Server);
  Object.assign(Server, { curOpenId: undefined, haveServerTime: false, isGetingTime: false, isClearData: false });
  Object.assign(Server, { holder: undefined, sending: false, sendAgain: false });
  const unknown = { H5Token: undefined, tokenRefreshTime: undefined, LoginSession: undefined, SercretCode: undefined, bindMsg: undefined };
  Object.assign(Global.ins, unknown, { hwUserId: undefined });
  LocalStorage.closed = false;
  // Changes that were not written yet are lost.
  LocalStorage.events.emit('cleared');
  LocalStorage.cache = {};
}
