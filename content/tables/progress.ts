import { wells } from '../items/producers';
import { tasks } from '../world/sheets';
import { firstGivingLevel, firstLevelItems } from './effort';
import { levelTable } from './levels';
import { starPrice } from './story_balance';

/**
 * Parts of each producer that every player gets from the opening board, the first parcel and level rewards, counted in first-level parts.
 */
const fromTheStart: readonly (readonly [chain: number, parts: number])[] = [
  [2001, 16],
  [2004, 8],
  [2007, 8],
  [2009, 7],
  [2013, 7],
  [2017, 8],
  [2024, 16],
  [2028, 1],
  [2034, 32],
];

export interface Standing {
  level: number;
  /** Producers that give items, and how many levels each is above its first level that gives any. */
  producers: ReadonlyMap<number, number>;
}

/** Simulates a player who immediately spends every star on the house. */
export class Progress {
  level = 1;
  private readonly parts = new Map(fromTheStart);
  private stars = 0;
  private experience = 0;
  private nextTask = 0;

  earn(stars: number): void {
    this.stars += stars;
    for (let task = tasks[this.nextTask]; task; task = tasks[++this.nextTask]) {
      const price = starPrice(task.chapter, task.id, task.stars);
      if (price > this.stars) return;
      this.stars -= price;
      this.learn(task.reward);
    }
  }

  get standing(): Standing {
    const risen = [...this.parts].map(([chain, parts]) => [chain, 1 + Math.floor(Math.log2(parts)) - firstGivingLevel(chain)] as const);
    return { level: this.level, producers: new Map(risen.filter(([, levels]) => levels >= 0)) };
  }

  get chapter(): number | undefined {
    return tasks[this.nextTask]?.chapter;
  }

  private get needed(): number {
    return levelTable.rows[this.level]!.exp;
  }

  private learn(reward: readonly string[]): void {
    for (const [item, count] of reward.map((entry) => entry.split(':').map(Number))) {
      const chain = Math.floor(item! / 100);
      if (item === 4) this.experience += count!;
      if (wells.has(chain)) this.parts.set(chain, (this.parts.get(chain) ?? 0) + count! * firstLevelItems(item!));
    }
    for (let needed = this.needed; this.experience >= needed; needed = this.needed) {
      this.experience -= needed;
      this.level++;
    }
  }
}
