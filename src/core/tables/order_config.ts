import { ConfigBase, res_assign } from '../config_base';
import type { ItemCounts, Rows } from './rows';

export interface OrderRow {
  ID: number;
  /** Wanted items; one that stands twice is wanted twice. */
  goal: readonly string[];
  /** The customer. */
  bone: string;
  /** The player level from which the order may open. */
  ulock: number;
  reward: ItemCounts;
  only: number;
}

/** The customers' orders on the main board, taken from the lowest id on. */
export class OrderConfig extends ConfigBase {
  static get ins(): OrderConfig {
    return this.instance();
  }

  @res_assign('config/order') declare private readonly _orderCfg: Rows<OrderRow>;

  _init_(): void {}

  getOrderCfgById(id: number | string): OrderRow | undefined {
    return this._orderCfg[id];
  }

  getOrderCfg(): Rows<OrderRow> {
    return this._orderCfg;
  }
}
