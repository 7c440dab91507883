import type { BpassLevelRow, BpassRow } from '../core/tables/bpass_config';
import { rowsOf } from '../core/tables/rows';

export type Reward = readonly [item: number, count: number];
export type Side = 'free' | 'golden';

/** Reads levels and rewards of a season from its table row. */
export class Season {
  readonly levels: readonly BpassLevelRow[];
  /** Golden reward of level 0: permanent privileges and gems. */
  readonly extra: readonly Reward[];

  constructor(readonly row: BpassRow) {
    this.levels = rowsOf(row.rewards);
    this.extra = row.extrarewards.map((text): Reward => {
      const [item = 0, count = 0] = text.split(':').map(Number);
      return [item, count];
    });
  }

  get maxLv(): number {
    return this.levels.at(-1)?.id ?? 0;
  }

  /** Returns the number of merges that lead from the level below to this one. */
  needOf(level: number): number {
    return this.row.rewards[level]?.mergetime ?? 0;
  }

  rewardsOf(level: number, side: Side): readonly Reward[] {
    if (side === 'golden' && level === 0) return this.extra;
    const { freerewardID, freerewardnum, goldrewardID, goldrewardnum } = this.row.rewards[level] ?? {};
    const [item, count] = side === 'free' ? [freerewardID, freerewardnum] : [goldrewardID, goldrewardnum];
    return item && count ? [[item, count]] : [];
  }
}
