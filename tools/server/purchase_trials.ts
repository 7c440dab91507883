import '../../src/engine/node';
import type { PurchaseOutcome, Script } from '../../hosts/script';
import { standIn } from '../../hosts/stand_in';
import type { ScriptedStore } from '../../hosts/store';
import { subResUrls } from '../../src/core/config_base';
import { pretend } from '../../src/core/features_fixture';
import { Global } from '../../src/core/global';
import { DataManager } from '../../src/core/records';
import { dice } from '../../src/core/seeded';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { PiggyBankManager } from '../../src/gifts/piggy_bank';
import { begin, noon } from '../../src/items/fixture';
import { AndroidSDK } from '../../src/platform/adapters/android_sdk';
import { IOSSDK } from '../../src/platform/adapters/ios_sdk';
import { PurchaseManager } from '../../src/store';
import { checkOrder, deliverOrders, goodsOf } from '../../src/store/restore';
import type { PanelOpening } from '../../src/ui/panel_args';
import { PanelManager } from '../../src/ui/panel_manager';
import { memoryDisk, questionOf } from './fixture';
import { GameServer } from './game_server';
import { allProducts, amountOf, lasts, type Product } from './products';
import { TrialTime } from './trial_time';

/*
 * Buys all that is for sale in random ways. The store refuses, answers late, twice or never; requests and answers get lost; the game and its server end at any
 * moment. What was paid must have come exactly once when all is well again.
 */

const outcomes: readonly PurchaseOutcome[] = ['paid', 'refused', 'cancelled', 'late', 'twice', 'vanishes'];
const shells = { android: AndroidSDK, ios: IOSSDK } as const;

/** What the schedules went through. */
export interface Purchases {
  paid: number;
  /** The game ended before the store had forgotten them. */
  interrupted: number;
  /** Delivered by a later start. */
  restored: number;
}

/** Plays so many schedules, each with a seed of its own. Throws with the story of the first that fails. */
export async function runPurchaseTrials(count: number, firstSeed = 1): Promise<Purchases> {
  const sum: Purchases = { paid: 0, interrupted: 0, restored: 0 };
  const { log, error } = console;
  const { fetch, deployment } = globalThis;
  await loader.load(subResUrls);
  const time = new TrialTime(noon);
  const { openPanel } = PanelManager.ins;
  // Whatever opens is closed a moment later.
  PanelManager.ins.openPanel = (_layer, _id, { onCloseHandler }: PanelOpening = {}) => void setTimeout(() => onCloseHandler?.(), 50);
  console.log = console.error = () => {};
  try {
    for (let seed = firstSeed; seed < firstSeed + count; seed++) await new PurchaseTrial(seed, time, sum).run();
  } finally {
    time.end();
    PanelManager.ins.openPanel = openPanel;
    Object.assign(console, { log, error });
    Object.assign(globalThis, { fetch, deployment, nativeRuntime: undefined });
    pretend({ shell: undefined });
    Global.ins.initPlatform();
  }
  return sum;
}

class PurchaseTrial {
  private readonly system: keyof typeof shells;
  private readonly script: Script = { player: 'anna', milliseconds: 300, lateness: 20_000 };
  private readonly store: ScriptedStore;
  private readonly disk = memoryDisk();
  private server!: GameServer;
  private calm = false;
  private readonly story: string[] = [];
  private products: readonly (readonly Product[])[] = [];
  /** What the player wanted, the latest last. */
  private readonly wishes: Product[] = [];

  private readonly draw: (below: number) => number;

  constructor(
    private readonly seed: number,
    private readonly time: TrialTime,
    private readonly sum: Purchases,
  ) {
    this.draw = dice(seed);
    this.system = this.draw(2) ? 'android' : 'ios';
    this.store = standIn(this.system, this.script, 'http://game.test').shell!.store;
    this.store.onPaid = (purchase) => this.tellServer(purchase);
    globalThis.fetch = ((url: string, options: RequestInit) => this.fetch(url, options)) as typeof fetch;
    Global.ins.initPlatform();
    Global.ins.hwUserId = 'anna';
  }

  async run(): Promise<void> {
    this.time.forget();
    begin({ local_lv: { level: 30 } });
    PiggyBankManager.inst.openEventOnGM(1);
    this.products = allProducts();
    const before = new Map(this.products.flat().flatMap(({ content }) => content.map(([item]) => [item, amountOf(item)])));
    for (let games = 1 + this.draw(4); games > 0; games--) {
      this.start();
      for (let purchases = this.draw(4); purchases > 0; purchases--) {
        this.script.purchase = outcomes[this.draw(outcomes.length)]!;
        this.buy();
        await this.play(this.draw(5) ? this.draw(4000) : this.draw(25_000));
      }
      this.tell('the game ends');
    }
    this.sum.interrupted += this.store.undelivered.length;
    // When all is well again, one start delivers, and the next one finds nothing.
    this.calm = true;
    for (let start = 0; start < 2; start++) {
      this.start();
      await this.play(15_000);
    }
    this.sum.paid += this.store.charged.length;
    this.check(before);
  }

  /** All that was paid has come once, but for a second payment of what can be had only once: the store pays that back. */
  private check(due: Map<number, number>): void {
    const { charged, undelivered } = this.store;
    for (const { goodsId, content, isHad } of this.products.flat()) {
      const ofThese = ({ order }: { order: string }): boolean => goodsOf(order) === goodsId;
      const payments = charged.filter(ofThese).length;
      if (payments > this.wishes.filter((wish) => wish.goodsId === goodsId).length) this.fail(`a second tap has paid for ${goodsId}`);
      const deliveries = isHad ? Math.min(payments, 1) : payments;
      if (isHad && isHad() !== payments > 0) this.fail(`${goodsId} was paid ${payments} times, and is had: ${isHad()}`);
      if (undelivered.filter(ofThese).length !== payments - deliveries) this.fail(`the store still waits for a delivery of ${goodsId}`);
      for (const [item, count] of content) due.set(item, due.get(item)! + count * deliveries);
    }
    for (const [item, count] of due) {
      const expected = lasts(item) ? Math.min(count, 1) : count;
      if (amountOf(item) !== expected) this.fail(`has ${amountOf(item)} of ${item}, and should have ${expected}`);
    }
  }

  /** The game starts with what the device has kept, and shows what was not delivered. */
  private start(): void {
    this.tell('the game starts');
    this.time.forget();
    this.server = new GameServer(this.disk);
    // The store may tell of an old payment once more.
    const old = this.store.charged[this.draw(this.store.charged.length + 1)];
    if (old) this.tellServer(old);
    DataManager.inst.renewLocalData();
    const saveServerData = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, this.draw(900)));
    pretend({
      shell: new shells[this.system](),
      // Payments of an earlier game are none of this one.
      purchases: new PurchaseManager(),
      server: { curServerTime: noon, saveServerData, saveRewardData() {}, LogPurchase: async () => {} },
    });
    void checkOrder().then((orders) => {
      for (const { order } of orders) this.tell(`delivers ${order}`);
      this.sum.restored += orders.length;
      // The player may tap twice.
      for (let tap = 0; tap < 2; tap++) deliverOrders(orders, () => {});
    });
  }

  /** Any family of products is as likely as the others. Many players try again, and some fingers tap twice. */
  private buy(): void {
    const family = this.products[this.draw(this.products.length)]!;
    const last = this.wishes.at(-1);
    const product = last && this.draw(2) ? last : family[this.draw(family.length)]!;
    this.wishes.push(product);
    this.tell(`buys ${product.goodsId}, which is ${this.script.purchase}`);
    for (let taps = 1 + this.draw(2); taps > 0; taps--) void product.buy();
  }

  /** Some games end before their last frame is drawn. */
  private play(milliseconds: number): Promise<void> {
    return this.time.pass(milliseconds, () => {
      if (this.calm || this.draw(2)) clock.step();
    });
  }

  private tellServer({ order, token }: { order: string; token: string }): void {
    this.server.answer({ method: 'POST', name: 'orderPaid', query: {}, body: JSON.stringify({ order, token }) });
  }

  private async fetch(url: string, options: RequestInit): Promise<Response> {
    const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, this.draw(900)));
    const luck = this.calm ? 99 : this.draw(100);
    await pause();
    if (luck < 5) throw new Error('the request is lost');
    const text = this.server.answer(questionOf(url, options));
    await pause();
    if (luck < 10) throw new Error('the answer is lost');
    return new Response(text);
  }

  private tell(event: string): void {
    this.story.push(event);
  }

  private fail(what: string): never {
    throw new Error(`purchases ${this.seed} (${this.system}): ${what}\n${this.story.join('\n')}`);
  }
}
