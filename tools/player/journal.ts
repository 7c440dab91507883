import { CommonManager, LevelManager } from '../../src/items';
import { ChapterManager } from '../../src/chapters';

/** What it took to finish a player level. */
export interface LevelNote {
  level: number;
  /** Hours since the game was begun, and minutes played since then, at the end of the level. */
  hours: number;
  minutes: number;
  energy: number;
  taps: number;
  merges: number;
  orders: number;
  stars: number;
  tasks: number;
  experience: number;
  chapter: number;
}

const counted = ['energy', 'taps', 'merges', 'orders', 'stars', 'tasks', 'experience', 'minutes'] as const;
type Counted = (typeof counted)[number];

export class Journal {
  readonly levels: LevelNote[] = [];
  readonly total: Record<Counted, number> = { energy: 0, taps: 0, merges: 0, orders: 0, stars: 0, tasks: 0, experience: 0, minutes: 0 };
  private since: Record<Counted, number> = { ...this.total };

  count(what: Counted, amount = 1): void {
    this.total[what] += amount;
  }

  /** The player has a new level. */
  endLevel(level: number, hours: number): void {
    const { total, since } = this;
    const parts = Object.fromEntries(counted.map((name) => [name, total[name] - since[name]])) as Record<Counted, number>;
    this.levels.push({ ...parts, level, hours, chapter: ChapterManager.ins.record.mainChapterID });
    this.since = { ...total };
  }
}
