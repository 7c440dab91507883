import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface OrderSpaceRow {
  /** Orders shown at once … */
  id: number;
  /** … from this player level on. */
  unlock: number;
}

/** How many orders the main board shows. */
export class OrderSpaceConfig extends ConfigBase {
  static get ins(): OrderSpaceConfig {
    return this.instance();
  }

  @res_assign('config/order_space') declare private readonly _orderSpaceCfg: Rows<OrderSpaceRow>;

  _init_(): void {}

  getOrderSpaceCfg(): Rows<OrderSpaceRow> {
    return this._orderSpaceCfg;
  }
}
