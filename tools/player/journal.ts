import { ChapterManager } from '../../src/chapters';
import { EnumItemId } from '../../src/core/enums';
import { CommonManager, LevelManager } from '../../src/items';

/** Amounts that the player has used and earned, in total or for one level. */
export interface Sums {
  minutes: number;
  energy: number;
  taps: number;
  merges: number;
  orders: number;
  tasks: number;
  stars: number;
  experience: number;
}

export interface LevelNote extends Sums {
  level: number;
  /** Days since the start of the game, and the chapter, when the level was completed. */
  days: number;
  chapter: number;
}

const nothing: Sums = { minutes: 0, energy: 0, taps: 0, merges: 0, orders: 0, tasks: 0, stars: 0, experience: 0 };
const names = Object.keys(nothing) as (keyof Sums)[];

/** The amount that each action of the player increases by 1. */
const counted: Readonly<Record<string, keyof Sums>> = {
  serve: 'orders',
  merge: 'merges',
  produce: 'taps',
  emptyBox: 'taps',
  squeezeBox: 'taps',
};

/** Records the time, the energy and the actions that each level took. */
export class Journal {
  readonly total: Sums = { ...nothing };
  readonly levels: LevelNote[] = [];
  private atLastLevel: Sums = { ...nothing };
  private before = standing();

  /** Records an action. Must be called right after it. */
  note(habit: string, days: number): void {
    const { total, before } = this;
    const now = standing();
    if (counted[habit]) total[counted[habit]] += 1;
    total.energy += Math.max(before.energy - now.energy, 0);
    total.stars += Math.max(now.stars - before.stars, 0);
    total.tasks += now.tasks - before.tasks;
    total.experience += now.experience - before.experience;
    if (now.level > before.level) this.endLevel(before.level, days);
    this.look();
  }

  /** Notes the present amounts before an action, because energy comes back with time. */
  look(): void {
    this.before = standing();
  }

  private endLevel(level: number, days: number): void {
    const sums = Object.fromEntries(names.map((name) => [name, this.total[name] - this.atLastLevel[name]])) as unknown as Sums;
    this.levels.push({ level, days, chapter: ChapterManager.ins.record.mainChapterID, ...sums });
    this.atLastLevel = { ...this.total };
  }
}

function standing() {
  const { exp, level } = LevelManager.ins;
  const chapters = ChapterManager.ins;
  const earlier = (last: number): number[] => Array.from({ length: last - 1 }, (_, index) => index + 1);
  const tasksBefore = earlier(chapters.record.mainChapterID).map((chapter) => chapters.getAllChapterTaskById(chapter)!.length);
  const experienceBefore = earlier(level).map((finished) => LevelManager.ins.getLevelCfgById(finished)!.exp);
  return {
    level,
    energy: CommonManager.ins.power,
    stars: CommonManager.ins.getCoinItemNumById(EnumItemId.Star),
    tasks: sum(tasksBefore) + chapters.record.chapterTaskIdArr.length,
    experience: sum(experienceBefore) + exp,
  };
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
