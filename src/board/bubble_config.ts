import { ConfigBase, res_assign } from '../core/config_base';
import type { Rows } from '../core/tables/rows';

/** A chance and a minimum player level for bubbles. Chances are out of 10,000. */
export interface BubbleRow {
  id: number;
  /** Row 1: chance that a merge creates a bubble. Row 2: chance that the bubble holds the merged item instead of a special item. */
  probability: number;
  /** Row 2: player level from which merges create bubbles. Row 3: player level from which bubbles can hold special items. */
  lv?: number;
}

export class BubbleConfig extends ConfigBase {
  static get ins(): BubbleConfig {
    return this.instance();
  }

  @res_assign('config/bubble') declare private readonly _bubblefg: Rows<BubbleRow>;

  _init_(): void {}

  getBubbleCfg(): Rows<BubbleRow> {
    return this._bubblefg;
  }

  getProbabilityById(id: number): number {
    return this._bubblefg[id]?.probability ?? 0;
  }

  /** Returns infinity if the row has no level, so that no player reaches it. */
  getLvlById(id: number): number {
    return this._bubblefg[id]?.lv ?? Number.POSITIVE_INFINITY;
  }
}
