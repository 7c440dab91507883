import { BagManager } from '../../src/board_view/bag/bag_manager';
import {
  ComposeManager,
  ComposeTimerManager,
  dropItem,
  type GridDataArgs,
  LockType,
  salePriceOf,
  sellItem,
  speedUp,
  startUnlocking,
  tapItem,
  UnlockState,
  useEndlessEnergy,
} from '../../src/board';
import { ChapterManager } from '../../src/chapters';
import { ItemConfig } from '../../src/core/tables/item_config';
import { CommonManager, LevelManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import type { Game } from './game';
import { Journal } from './journal';
import { chainOf, outputsOf } from './outputs';
import { Wishes } from './wishes';

type Cell = GridDataArgs;

/** Seconds that a player takes, with what moves on the screen meanwhile. */
const pace = { tap: 0.9, merge: 1.4, collect: 0.7, place: 1, sell: 2, serve: 3.5, hurry: 2, task: 12, scene: 40, chapter: 60 };
const bag = 100000;

export class Player {
  readonly journal = new Journal();
  idle = 0;
  lastOrder = 0;
  longestWait = 0;
  sold = 0;
  ages: any[] = [];
  seen = new Map<number, number>();
  soldIds: Record<string, number> = {};
  why: Record<string, number> = {};

  constructor(private readonly game: Game, private readonly patience = 40) {
    this.lastOrder = game.now;
  }

  /** Plays until there is nothing left to do, or the time is over. Answers the seconds played. */
  async play(minutes: number): Promise<number> {
    const begun = this.game.now;
    const end = begun + minutes * 60_000;
    let waited = 0;
    while (this.game.now < end && waited < this.patience) {
      const before = this.game.now;
      if (await this.act()) {
        waited = 0;
      } else {
        this.game.pass(5);
        waited += 5;
        this.idle += 5;
      }
      this.journal.count('minutes', (this.game.now - before) / 60_000);
    }
    return (this.game.now - begun) / 1000;
  }

  private async act(): Promise<boolean> {
    const wishes = new Wishes();
    for (const { orderId } of OrderManager.ins.getOrder().values()) if (!this.seen.has(orderId)) this.seen.set(orderId, this.game.now);
    return (
      this.serve() ||
      (await this.restore()) ||
      this.merge(wishes) ||
      this.collect() ||
      this.takeGift(wishes) ||
      this.openBox(wishes) ||
      this.tap(wishes) ||
      this.hurry(wishes) ||
      this.makeRoom(wishes)
    );
  }

  private serve(): boolean {
    const orders = OrderManager.ins;
    const order = [...orders.getOrder().values()].find(({ orderId }) => orders.canServe(orderId));
    if (!order) return false;
    const stars = CommonManager.ins.getCoinItemNumById(5);
    const card = { placeOfGoal: nowhere, placeOfReward: nowhere, getOrderPiggyItem: () => undefined };
    if (!orders.serveOrder(order.orderId, card)) return false;
    this.ages.push([order.orderId, OrderManager.ins.getGoalArr(order).join(), (this.game.now - (this.seen.get(order.orderId) ?? 0)) / 3600e3]);
    this.journal.count('orders');
    this.journal.count('stars', CommonManager.ins.getCoinItemNumById(5) - stars);
    this.longestWait = Math.max(this.longestWait, this.game.now - this.lastOrder);
    this.game.pass(pace.serve);
    this.lastOrder = this.game.now;
    return true;
  }

  /** Goes home with enough stars for a task. */
  private async restore(): Promise<boolean> {
    const chapters = ChapterManager.ins;
    const state = chapters.checkTaskType();
    if (state === 2) return false;
    const level = LevelManager.ins.level;
    if (state === 1) {
      void chapters.openNewChapter();
      await this.game.showScreens();
      this.game.pass(pace.chapter);
    } else if (chapters.checkChapterFinish()) {
      chapters.getChapterReward();
      await this.game.showScreens();
      this.game.pass(pace.chapter / 2);
    } else {
      chapters.updateCanTriggerIdArr();
      const task = chapters.canTriggerIdArr[0];
      if (task === undefined) return false;
      const scene = chapters.getNowChapterTaskById(task)!.story;
      const gain = chapters.getNowChapterTaskById(task)!.rewards.find((reward) => reward.startsWith('4:'));
      chapters.triggerTask(task);
      await this.game.showScreens();
      this.journal.count('tasks');
      this.journal.count('experience', Number(gain?.slice(2) ?? 0));
      this.game.pass(scene ? pace.scene : pace.task);
    }
    if (LevelManager.ins.level > level) {
      LevelManager.ins.openLvUpReward();
      await this.game.showScreens();
      this.journal.endLevel(level, (this.game.now - this.game.start) / 3_600_000);
    }
    this.game.openBoard();
    return true;
  }

  /** Two alike, and best where one of them lies under a cobweb. */
  private merge(wishes: Wishes): boolean {
    const cells = ComposeManager.inst.cellsWhere((cell) => cell.itemID !== undefined && (cell.lockType === 1 || cell.lockType === -1));
    const alike = new Map<number, Cell[]>();
    for (const cell of cells) alike.set(cell.itemID!, [...(alike.get(cell.itemID!) ?? []), cell]);
    let best: [Cell, Cell] | undefined;
    let most = 0;
    for (const [item, same] of alike) {
      const free = same.filter((cell) => cell.lockType === LockType.free);
      const row = ItemConfig.ins.getPropCfgById(item)!;
      if (same.length < 2 || !free.length || row.full || row.state === 1 || row.state === 4) continue;
      const caught = same.find((cell) => cell.lockType === LockType.cobweb);
      if (free.length + (caught ? 1 : 0) - (wishes.kept.get(item) ?? 0) < 2) continue;
      const worth = (caught ? 100 : 0) + (item % 100);
      if (worth > most) [best, most] = [[free[0]!, caught ?? free[1]!], worth];
    }
    if (!best || dropItem(...best)?.[0] !== 'compose') return false;
    this.journal.count('merges');
    this.game.pass(pace.merge);
    return true;
  }

  private collect(): boolean {
    const piece = this.find((cell) => cell.itemID! < 100400 && cell.itemID! > 100100);
    if (!piece || tapItem(piece) !== 'collected') return false;
    this.game.pass(pace.collect);
    return true;
  }

  private takeGift({ room }: Wishes): boolean {
    const orders = OrderManager.ins;
    if (!orders.extraOrderSpace || room < 4) return false;
    void orders.extraOrder;
    ComposeManager.inst.addGridData(orders.reduceExtraOrder()!, LockType.free, null, null, false);
    this.game.pass(pace.place);
    return true;
  }

  private openBox({ room }: Wishes): boolean {
    const locked = this.find((cell) => cell.unlockExtraData?.unlockState === UnlockState.locked);
    if (locked && !ComposeManager.inst.haveBoxUnlocking() && startUnlocking(locked)) {
      if (this.priceToHurry(locked) === 0) speedUp(locked);
      this.game.pass(pace.hurry);
      return true;
    }
    if (room < 3) return false;
    const open = this.find((cell) => {
      const store = cell.unlockExtraData?.unlockState === UnlockState.open ? cell.unlockExtraData : cell.recoverExtraData;
      return store?.capacity && ItemConfig.ins.getPropCfgById(cell.itemID!)?.consume;
    });
    return open !== undefined && this.tapOn(open);
  }

  /** What gives most of what is wanted. */
  private tap(wishes: Wishes): boolean {
    if (!wishes.room) return false;
    const ready = ComposeManager.inst.cellsWhere((cell) => cell.lockType === 1 && cell.recoverExtraData?.capacity);
    const best = bestOf(ready, (cell) => wishes.worthOf(cell));
    if (!best || (wishes.worthOf(best) < 0.05 && wishes.room < 8)) return false;
    return this.tapOn(best);
  }

  private tapOn(cell: Cell): boolean {
    const energy = CommonManager.ins.power;
    const result = tapItem(cell);
    if (result === 'endlessEnergy') useEndlessEnergy(cell);
    else if (result !== 'given') {
      this.why[result] = (this.why[result] ?? 0) + 1;
      return false;
    }
    this.journal.count('taps');
    this.journal.count('energy', energy - CommonManager.ins.power);
    this.game.pass(pace.tap);
    return true;
  }

  /** Ends the wait of a producer that is needed. */
  private hurry(wishes: Wishes): boolean {
    if (CommonManager.ins.power < 5) return false;
    const waiting = ComposeManager.inst.cellsWhere((cell) => cell.lockType === 1 && cell.recoverExtraData?.capacity === 0);
    const best = bestOf(waiting, (cell) => wishes.worthOf(cell));
    if (!best || this.priceToHurry(best) > CommonManager.ins.getCoinItemNumById(2) || !speedUp(best)) return false;
    this.game.pass(pace.hurry);
    return true;
  }

  private priceToHurry(cell: Cell): number {
    ComposeTimerManager.inst.updateItemTime(cell);
    const price = ComposeTimerManager.inst.getSpeedCost();
    return price < 0 ? Number.POSITIVE_INFINITY : price;
  }

  /** Sells what is easiest to make again. */
  private makeRoom(wishes: Wishes): boolean {
    if (wishes.room) return false;
    const items = ComposeManager.inst.cellsWhere((cell) => salePriceOf(cell) !== undefined && !wishes.kept.has(cell.itemID!));
    const least = bestOf(items, (cell) => {
      const giver = outputsOf(cell.itemID!).size || ItemConfig.ins.getPropCfgById(cell.itemID!)?.only;
      return 1 / (2 ** (cell.itemID! % 100) * (giver ? 16 : 1) * (1 + 4 * (wishes.chains.get(chainOf(cell.itemID!)) ?? 0)));
    });
    if (least) this.soldIds[least.itemID!] = (this.soldIds[least.itemID!] ?? 0) + 1;
    if (!least || sellItem(least) === undefined) return false;
    this.sold++;
    this.game.pass(pace.sell);
    return true;
  }

  private find(test: (cell: Readonly<Cell>) => unknown): Cell | undefined {
    return ComposeManager.inst.firstCellWhere((cell) => cell.itemID !== undefined && cell.lockType === LockType.free && test(cell));
  }
}

function nowhere(): { x: number; y: number } {
  return { x: 0, y: 0 };
}

/** The one that is worth most, if any is worth anything. */
function bestOf<Thing>(things: readonly Thing[], worth: (thing: Thing) => number): Thing | undefined {
  let best: Thing | undefined;
  let most = 0;
  for (const thing of things) {
    const value = worth(thing);
    if (value > most) [best, most] = [thing, value];
  }
  return best;
}
