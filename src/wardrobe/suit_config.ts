import { ConfigBase, res_assign } from '../core/config_base';
import type { ItemCounts, Rows } from '../core/tables/rows';

export interface SuitRow {
  id: number;
  /** Text id. */
  name: string;
  /** Ids of the clothes, in the order of their display. */
  suit: readonly string[];
  /** Reward for owning all clothes of the suit. */
  reward: ItemCounts;
  /** Set if the suit is sold or won only at certain times. */
  limited?: 1;
  /** Whether the collection book leaves out the suit. */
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
