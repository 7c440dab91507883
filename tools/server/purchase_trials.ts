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
import { failureOf, memoryDisk, questionOf } from './fixture';
import { GameServer } from './game_server';
import { allProducts, amountOf, lasts, type Product } from './products';
import { TrialTime } from './trial_time';

/*
 * Buys all products in random sequences. The store refuses, answers late, twice or never. Requests and replies get lost. The game and its
 * server end at any time. When everything works again, each payment must have been delivered exactly once.
 */

const outcomes: readonly PurchaseOutcome[] = ['paid', 'refused', 'cancelled', 'late', 'twice', 'vanishes'];
const shells = { android: AndroidSDK, ios: IOSSDK } as const;

/** Numbers of purchases in all trials. */
export interface Purchases {
  paid: number;
  /** Purchases that the store still kept when the game ended. */
  interrupted: number;
  /** Purchases that a later start delivered. */
  restored: number;
}

/** Runs a number of trials, each with its own seed. Throws at the first failure, with the events that led to it. */
export async function runPurchaseTrials(count: number, firstSeed = 1): Promise<Purchases> {
  const sum: Purchases = { paid: 0, interrupted: 0, restored: 0 };
  const { log, error } = console;
  const { fetch, deployment } = globalThis;
  await loader.load(subResUrls);
  const time = new TrialTime(noon);
  const { openPanel } = PanelManager.ins;
  // Closes every panel shortly after it opens.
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
  /** Products that the player has tried to buy, the latest last. */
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
    this.store.onPaid = (purchase) => this.reportPayment(purchase);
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
    // Without faults, the first start delivers all goods, and the second one finds none to deliver.
    this.calm = true;
    for (let start = 0; start < 2; start++) {
      this.start();
      await this.play(15_000);
    }
    this.sum.paid += this.store.charged.length;
    this.check(before);
  }

  /**
   * Checks that all payments were delivered exactly once. A second payment for a product that can only be owned once stays undelivered: the
   * store refunds it.
   */
  private check(due: Map<number, number>): void {
    const { charged, undelivered } = this.store;
    for (const { goodsId, content, isHad } of this.products.flat()) {
      const ofThese = ({ order }: { order: string }): boolean => goodsOf(order) === goodsId;
      const payments = charged.filter(ofThese).length;
      if (payments > this.wishes.filter((wish) => wish.goodsId === goodsId).length)
        this.fail(`${goodsId} was paid more often than the player bought it: a double tap paid twice`);
      const deliveries = isHad ? Math.min(payments, 1) : payments;
      if (isHad && isHad() !== payments > 0)
        this.fail(`${goodsId} was paid ${payments} times, but the player ${isHad() ? 'has it' : "doesn't have it"}`);
      const [kept, refunds] = [undelivered.filter(ofThese).length, payments - deliveries];
      if (kept !== refunds) this.fail(`the store has ${kept} undelivered purchases of ${goodsId}, but should have ${refunds}`);
      for (const [item, count] of content) due.set(item, due.get(item)! + count * deliveries);
    }
    for (const [item, count] of due) {
      const expected = lasts(item) ? Math.min(count, 1) : count;
      if (amountOf(item) !== expected) this.fail(`the player has ${amountOf(item)} of the item ${item}, but should have ${expected}`);
    }
  }

  /** Starts the game with the records on the device, and delivers purchases of earlier starts. */
  private start(): void {
    this.tell('the game starts');
    this.time.forget();
    this.server = new GameServer(this.disk);
    // The store may report an old payment again.
    const old = this.store.charged[this.draw(this.store.charged.length + 1)];
    if (old) this.reportPayment(old);
    DataManager.inst.renewLocalData();
    const saveServerData = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, this.draw(900)));
    pretend({
      shell: new shells[this.system](),
      // After a restart, the game knows nothing of the payments that it was waiting for.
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

  /**
   * Buys a random product. All families of products are equally likely. Half of the players try the last product again, and some tap twice.
   */
  private buy(): void {
    const family = this.products[this.draw(this.products.length)]!;
    const last = this.wishes.at(-1);
    const product = last && this.draw(2) ? last : family[this.draw(family.length)]!;
    this.wishes.push(product);
    this.tell(`buys ${product.goodsId}, which is ${this.script.purchase}`);
    for (let taps = 1 + this.draw(2); taps > 0; taps--) void product.buy();
  }

  /** Lets time pass. Frames are sometimes left out, because some games end before a frame has saved the last change. */
  private play(milliseconds: number): Promise<void> {
    return this.time.pass(milliseconds, () => {
      if (this.calm || this.draw(2)) clock.step();
    });
  }

  private reportPayment({ order, token }: { order: string; token: string }): void {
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
    throw new Error(failureOf(this.seed, this.system, what, this.story));
  }
}
