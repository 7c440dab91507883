/*
 * Gives typed access to the fund table under `config/grow`, keyed by fund id.
 */
import { ConfigBase, res_assign } from '../../core/config_base';
import type { FundRow } from '../../core/tables/offer_rows';
import type { Rows } from '../../core/tables/rows';

/** Table of the growth funds. */
export class GrowConfig extends ConfigBase {
  static get ins(): GrowConfig {
    return this.instance();
  }

  /**
   * `declare` creates no field of its own, so nothing overwrites what the decorator provides.
   */
  @res_assign('config/grow') declare readonly config: Rows<FundRow>;

  _init_(): void {}
}
