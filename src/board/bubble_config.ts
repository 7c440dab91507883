import { ConfigBase, res_assign } from '../core/config_base';
import type { Rows } from '../core/tables/rows';

/** Chances are parts of 10,000. */
export interface BubbleRow {
  id: number;
  /** 1: that a merge brings a bubble. 2: that it holds what was merged, else a special item. */
  probability: number;
  /** 2: the player level from which there are bubbles. 3: from which special items come in them. */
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

  /** Without a row no level is high enough. */
  getLvlById(id: number): number {
    return this._bubblefg[id]?.lv ?? Number.POSITIVE_INFINITY;
  }
}
