import { ConfigBase, res_assign } from '../../core/config_base';
import { features } from '../../core/features';
import type { FundRow } from '../../core/tables/offer_rows';
import { type Rows, rowsOf } from '../../core/tables/rows';

/** The growth funds. They are for sale from the moment this table exists. */
export class GrowConfig extends ConfigBase {
  static get ins(): GrowConfig {
    return this.instance();
  }

  @res_assign('config/grow') declare readonly config: Rows<FundRow>;

  _init_(): void {
    for (const fund of rowsOf(this.config)) {
      if (fund.purchaseID) features.storeConfig?.addGoods(Number(fund.purchaseID), fund.price, fund);
    }
  }
}
