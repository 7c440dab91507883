import '../../src/engine/node';
import { ChapterManager } from '../../src/chapters';
import { OrderManager } from '../../src/orders';
import { useCharm } from './charms';
import { beginBox, collect, emptyBox, hurry, merge, produce, squeezeBox, takeFirstCup, takeGift } from './crafting';
import { type Evening, lookAtBoard } from './evening';
import { buyEnergy, claim, swap } from './free_gifts';
import { Game, type Save } from './game';
import { Goods } from './goods';
import { advanceStory, serve } from './helping';
import { Journal } from './journal';
import { Purse } from './purse';
import { giveRoom, pack, sell, unpack } from './tidying';
import { Wishes } from './wishes';

/** Does one kind of action, if it is possible now. Returns the seconds that it took, or nothing if it wasn't possible. */
type Habit = (wishes: Wishes) => number | undefined | Promise<number | undefined>;

/** The player's actions. The first one that is possible is done. */
const habits: Readonly<Record<string, Habit>> = {
  serve,
  advanceStory,
  merge,
  unpack,
  collect,
  takeGift,
  beginBox,
  emptyBox,
  giveRoom,
  swap,
  useCharm,
  takeFirstCup,
  buyEnergy,
  produce,
  hurry,
  squeezeBox,
  pack,
  sell,
};

const [minute, day] = [60_000, 86_400_000];
/** Seconds for the opening scene, and for reading what the first lessons say. */
const [opening, lessons] = [60, 80];
/** Seconds without anything to do after which a player leaves. */
const patience = 30;
const storyIsOver = 2;
/** Milliseconds without a served customer after which the player counts as stuck. */
const despair = 4 * day;

/** Hours of the day at which a player visits the game, and the longest time of a visit in minutes. */
export interface Routine {
  hours: readonly number[];
  minutes: number;
  /** Days from one visited day to the next. Default: 1. */
  days?: number;
}

export const routines = {
  often: { hours: [8, 12.5, 18, 22], minutes: 12 },
  onceADay: { hours: [8], minutes: 30 },
  everyOtherDay: { hours: [8], minutes: 30, days: 2 },
} satisfies Record<string, Routine>;

/** Packs or sells items that no order needs, at the end of a visit. */
function tidyUp(): number | undefined {
  const wishes = new Wishes();
  return pack(wishes) ?? sell(wishes);
}

/** Simulates a player with simple habits, who plans nothing, buys nothing and watches no videos. */
export class Player {
  readonly journal: Journal;
  /** Minutes since the start of the game after which there was nothing to do for the first time. */
  firstPause = 0;
  /** The longest time that a customer has waited, in days. */
  longestWait = 0;
  readonly game: Game;
  readonly purse = new Purse();
  readonly goods = new Goods();
  /** Days after which the story was complete. */
  storyTook: number | undefined;
  /** State of the board after the first visit, and after the last one of each day. */
  readonly evenings: Evening[] = [];
  private readonly since = new Map<string, number>();
  private lastServed: number;

  constructor(
    private readonly seed: number,
    private readonly routine: Routine = routines.often,
    save?: Save,
  ) {
    this.game = new Game(seed, save);
    this.journal = new Journal();
    this.lastServed = this.game.now;
  }

  /** Throws when the player is stuck. */
  async play(days: number): Promise<void> {
    const { hours, minutes, days: step = 1 } = this.routine;
    const midnight = new Date(this.game.start).setHours(0, 0, 0, 0);
    this.game.pass(opening + lessons);
    for (let today = 0; today < days; today += step) {
      for (const hour of hours) {
        const time = midnight + today * day + hour * 60 * minute;
        if (time < this.game.start) continue;
        if (time > this.game.start) await this.game.comeBack(time);
        await this.sitDown(time > this.game.start ? minutes : 2 * minutes);
        if (ChapterManager.ins.checkTaskType() === storyIsOver) this.storyTook ??= this.game.days;
        this.firstPause ||= (this.game.now - this.game.start) / minute - patience / 60;
        if (time === this.game.start || hour === hours.at(-1)) this.evenings.push(lookAtBoard(this.game.days));
      }
    }
  }

  private async sitDown(minutes: number): Promise<void> {
    const begun = this.game.now;
    const end = begun + minutes * minute;
    for (let seconds = await claim(); seconds; seconds = await claim()) this.game.pass(seconds);
    let idleSince = this.game.now;
    while (this.game.now < end && this.game.now - idleSince < patience * 1000) {
      if (await this.doSomething()) idleSince = this.game.now;
      else this.game.pass(5);
    }
    for (let seconds = tidyUp(); seconds; seconds = tidyUp()) this.game.pass(seconds);
    this.journal.total.minutes += (this.game.now - begun) / minute;
    if (this.game.now - this.lastServed > despair)
      throw new Error(
        `With seed ${this.seed}, no customer was served for ${despair / day} days. Items of the open orders: ${this.wanted()}`,
      );
  }

  private async doSomething(): Promise<boolean> {
    this.watchCustomers();
    const wishes = new Wishes();
    this.journal.look();
    for (const [name, habit] of Object.entries(habits)) {
      const seconds = await habit(wishes);
      if (!seconds) continue;
      this.journal.note(name, this.game.days);
      if (name === 'serve') this.lastServed = this.game.now;
      this.game.pass(seconds);
      return true;
    }
    return false;
  }

  private watchCustomers(): void {
    for (const [order, { sideTaskID }] of OrderManager.ins.getOrder()) {
      if (sideTaskID) continue;
      if (!this.since.has(order)) this.since.set(order, this.game.now);
      this.longestWait = Math.max(this.longestWait, (this.game.now - this.since.get(order)!) / day);
    }
  }

  private wanted(): string {
    return [...OrderManager.ins.getOrder().values()].map((order) => OrderManager.ins.getGoalArr(order).join(' and ')).join(', ');
  }
}
