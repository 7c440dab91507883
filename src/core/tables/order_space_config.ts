import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface OrderSpaceRow {
  /** Number of orders that are shown at the same time. */
  id: number;
  /** Player level from which this number applies. */
  unlock: number;
}

/** Number of orders on the main board, by player level. */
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
