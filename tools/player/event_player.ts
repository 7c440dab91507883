import '../../src/engine/node';
import '../../src/events';
import { BoardType, dropItem } from '../../src/board';
import { SubsidiaryManager } from '../../src/events';
import { CommonManager, LevelManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import { beginBox, collect, crowded, emptyBox, merge, produce, squeezeBox, takeGift } from './crafting';
import { Game } from './game';
import { serve } from './helping';
import { chainOf } from './outputs';
import { firstUsable, rowOf } from './sight';
import { giveRoom, sell } from './tidying';
import { Wishes } from './wishes';

const [minute, day] = [60_000, 86_400_000];
const pace = { fill: 1.4, wait: 5 };
/** Seconds without anything to do after which the player leaves the party. In the challenge the player stays, because its time runs on. */
const patience = 30;
const habits = [serve, merge, fill, collect, takeGift, beginBox, emptyBox, giveRoom, produce, squeezeBox, sell];

/** Hours of the day at which the player visits the party, and the longest time of a visit in minutes. */
const visits = { hours: [8, 13, 20], minutes: 20 };

/** Merges items only up to the highest level that an order has asked for, and further only on a crowded board. Never merges pots. */
class EventWishes extends Wishes {
  /** The highest item of each chain that an order has asked for. */
  static readonly asked = new Map<number, number>();

  static look(): EventWishes {
    const { asked } = EventWishes;
    for (const goal of OrderManager.ins.getAllOrderItem()) asked.set(chainOf(goal), Math.max(goal, asked.get(chainOf(goal)) ?? 0));
    return new EventWishes();
  }

  override spare(item: number): number {
    if (rowOf(item).fill) return 0;
    const isEnough = item >= (EventWishes.asked.get(chainOf(item)) ?? Number.POSITIVE_INFINITY);
    return isEnough && this.room >= crowded ? 0 : super.spare(item);
  }
}

/** Simulates a player of an event, who has only the energy that refills over time. */
export class EventPlayer {
  orders = 0;
  energy = 0;
  /** Minutes after which the levels of the party were reached. */
  readonly levels: number[] = [];
  private readonly game: Game;
  private readonly begun: number;

  constructor(
    seed: number,
    private readonly event: 1 | 2,
  ) {
    const { inst: events } = SubsidiaryManager;
    this.game = new Game(seed);
    EventWishes.asked.clear();
    LevelManager.ins.record.level = events.getOpenLvl(event);
    events.prepareEventId = event;
    if (event === 1) events.openEvent(event);
    this.game.changeBoard(BoardType.event);
    events.openEvent(event);
    this.begun = this.game.now;
  }

  /** Minutes since the event started. */
  get played(): number {
    return (this.game.now - this.begun) / minute;
  }

  /** Whether all customers have been served. */
  get isDone(): boolean {
    return OrderManager.ins.getOrder().size === 0;
  }

  /** Plays until all customers have been served or the event's time is over. */
  async play(): Promise<void> {
    const { inst: events } = SubsidiaryManager;
    if (this.event === 2) this.sitDown(60, Number.POSITIVE_INFINITY);
    const midnight = this.begun - visits.hours[0]! * 60 * minute;
    for (let visit = 0; this.event === 1 && !this.isDone; visit++) {
      const hour = visits.hours[visit % visits.hours.length]!;
      const time = midnight + Math.floor(visit / visits.hours.length) * day + hour * 60 * minute;
      if (visit) await this.game.comeBack(time);
      if (!events.getCountDown(this.event)) return;
      this.sitDown(visits.minutes, patience);
    }
  }

  private sitDown(minutes: number, longestPause: number): void {
    const end = this.game.now + minutes * minute;
    for (let idle = 0; this.game.now < end && idle < longestPause && !this.isDone; ) {
      const seconds = this.doSomething();
      idle = seconds ? 0 : idle + pace.wait;
      this.game.pass(seconds ?? pace.wait);
    }
  }

  private doSomething(): number | undefined {
    const wishes = EventWishes.look();
    for (const habit of habits) {
      const before = CommonManager.ins.power;
      const seconds = habit(wishes);
      if (!seconds) continue;
      this.energy += Math.max(before - CommonManager.ins.power, 0);
      if (habit === serve) this.noteServed();
      return seconds;
    }
    return undefined;
  }

  private noteServed(): void {
    this.orders += 1;
    while (this.levels.length + 1 < SubsidiaryManager.inst.getNowLvl(1)) this.levels.push(this.played);
  }
}

/** Drops a filler on a pot that still needs one of its kind. */
function fill(): number | undefined {
  const filler = firstUsable(({ itemID }) => potFor(itemID!));
  const pot = filler && potFor(filler.itemID!);
  return pot && dropItem(filler, pot)?.[0] === 'fill' ? pace.fill : undefined;
}

function potFor(filler: number) {
  return firstUsable((cell) => {
    const slot = rowOf(cell.itemID!).fill?.[filler] && cell.subExtraData?._fillData?.[filler];
    return slot && slot.count1 < slot.count2 && cell.recoverExtraData?.capacity === 0;
  });
}
