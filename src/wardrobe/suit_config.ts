import { ConfigBase, res_assign } from '../core/config_base';
import type { ItemCounts, Rows } from '../core/tables/rows';

export interface SuitRow {
  id: number;
  /** The key of its text. */
  name: string;
  /** The clothes, in the order in which they are shown. */
  suit: readonly string[];
  /** For having them all. */
  reward: ItemCounts;
  /** Sold or won for a while only. */
  limited?: 1;
  /** Left out of the collection book. */
  hide?: boolean;
}

/** Clothes that belong together. */
export class SuitConfig extends ConfigBase {
  static get ins(): SuitConfig {
    return this.instance();
  }

  @res_assign('config/suit') declare private readonly _suitCfg: Rows<SuitRow>;

  _init_(): void {}

  getSuitCfg(): Rows<SuitRow> {
    return this._suitCfg;
  }

  isLimited(id: number): 1 | undefined {
    return this._suitCfg[id]?.limited;
  }
}
