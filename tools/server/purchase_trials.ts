import '../../src/engine/node';
import type { PurchaseOutcome, Script } from '../../hosts/script';
import { standIn } from '../../hosts/stand_in';
import type { ScriptedStore } from '../../hosts/store';
import { subResUrls } from '../../src/core/config_base';
import { BUY_TYPE, EnumItemId } from '../../src/core/enums';
import { pretend } from '../../src/core/features_fixture';
import { Global } from '../../src/core/global';
import { DataManager } from '../../src/core/records';
import { dice } from '../../src/core/seeded';
import type { CashPackRow } from '../../src/core/tables/shop_rows';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { CommonManager, ItemManager } from '../../src/items';
import { begin, noon } from '../../src/items/fixture';
import { AndroidSDK } from '../../src/platform/adapters/android_sdk';
import { IOSSDK } from '../../src/platform/adapters/ios_sdk';
import '../../src/store';
import { checkOrder, deliverOrders } from '../../src/store/restore';
import { StoreManager } from '../../src/store/shop';
import { StoreConfig } from '../../src/store/store_config';
import type { UIObject } from '../../src/toolkit';
import { memoryDisk, questionOf } from './fixture';
import { GameServer } from './game_server';
import { TrialTime } from './trial_time';

/*
 * Buys in random ways. The store refuses, answers late, twice or never; requests and answers get lost; the game and its server end at any
 * moment. What was paid must have come exactly once when all is well again.
 */

const outcomes: readonly PurchaseOutcome[] = ['paid', 'refused', 'cancelled', 'late', 'twice', 'vanishes'];
const shells = { android: AndroidSDK, ios: IOSSDK } as const;
const picture = { localToGlobal: () => ({ x: 0, y: 0 }) } as unknown as UIObject;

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
  console.log = console.error = () => {};
  try {
    for (let seed = firstSeed; seed < firstSeed + count; seed++) await new PurchaseTrial(seed, time, sum).run();
  } finally {
    time.end();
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
    begin();
    const before = wealth();
    for (let games = 1 + this.draw(4); games > 0; games--) {
      this.start();
      for (let purchases = this.draw(4); purchases > 0; purchases--) {
        this.script.purchase = outcomes[this.draw(outcomes.length)]!;
        void this.buy();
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
    const due = { ...before };
    for (const { goodsId } of this.store.charged) due[currencyOf(goodsId)]! += packOf(goodsId).rewardnum;
    if (JSON.stringify(wealth()) !== JSON.stringify(due)) this.fail(`has ${JSON.stringify(wealth())}, has paid for ${JSON.stringify(due)}`);
    if (this.store.undelivered.length) this.fail('the store still waits for a delivery');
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
      server: { curServerTime: noon, saveServerData, saveRewardData() {}, LogPurchase: async () => {} },
    });
    void checkOrder().then((orders) => {
      for (const { order } of orders) this.tell(`delivers ${order}`);
      this.sum.restored += orders.length;
      // The player may tap twice.
      for (let tap = 0; tap < 2; tap++) deliverOrders(orders, () => {});
    });
  }

  /** As the shop does. */
  private async buy(): Promise<void> {
    const { gemcfg, goldcfg } = StoreConfig.ins;
    const forGems = this.draw(2) === 0;
    const packs = Object.values(forGems ? gemcfg : goldcfg);
    const pack = packs[this.draw(packs.length)]!;
    this.tell(`buys ${pack.purchaseID}, which is ${this.script.purchase}`);
    if (!(await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, pack.pricenum, null, pack.purchaseID))) return;
    this.tell(`gets ${pack.purchaseID}`);
    const item = ItemManager.inst.createItemDataByIdAndNum(currencyOf(String(pack.purchaseID)), pack.rewardnum)!;
    const { ins: shop } = StoreManager;
    if (forGems) shop.getDiamondReward(pack.id, item, picture);
    else shop.getGoldReward(pack.id, item, picture);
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

/** Gems and gold, by their ids. */
function wealth(): Record<number, number> {
  return Object.fromEntries([EnumItemId.Diamond, EnumItemId.Gold].map((id) => [id, CommonManager.ins.getCoinItemNumById(id)]));
}

function packOf(goodsId: string): CashPackRow {
  return StoreConfig.ins.allConfig[goodsId] as CashPackRow;
}

function currencyOf(goodsId: string): number {
  return goodsId.startsWith('1001') ? EnumItemId.Diamond : EnumItemId.Gold;
}
