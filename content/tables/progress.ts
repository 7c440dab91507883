import { tasks } from '../world/sheets';
import { levelTable } from './levels';
import { starPrice } from './story_balance';

/** Follows a player who spends every star on the house at once. */
export class Progress {
  level = 1;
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

  get chapter(): number | undefined {
    return tasks[this.nextTask]?.chapter;
  }

  private get needed(): number {
    return levelTable.rows[this.level]!.exp;
  }

  private learn(reward: readonly string[]): void {
    for (const entry of reward) if (entry.startsWith('4:')) this.experience += Number(entry.slice(2));
    for (let needed = this.needed; this.experience >= needed; needed = this.needed) {
      this.experience -= needed;
      this.level++;
    }
  }
}
