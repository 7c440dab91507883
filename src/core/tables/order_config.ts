import { ConfigBase, res_assign } from '../config_base';
import { type ItemCounts, type Rows, rowsOf } from './rows';

export interface OrderRow {
  ID: number;
  /** Ids of the wanted items. An id that is listed twice is wanted twice. */
  goal: readonly string[];
  /** Id of the customer. */
  bone: string;
  /** The player level from which the order may open. */
  ulock: number;
  reward: ItemCounts;
  only: number;
}

/** Orders of the main board. They open in the order of their ids. */
export class OrderConfig extends ConfigBase {
  static get ins(): OrderConfig {
    return this.instance();
  }

  @res_assign('config/order') declare private readonly _orderCfg: Rows<OrderRow>;

  /** Shares equal values between rows to save memory: thousands of orders repeat a few customers, goals and rewards. */
  _init_(): void {
    const known = new Map<string, unknown>();
    const once = <Value>(value: Value): Value => {
      const key = JSON.stringify(value);
      if (!known.has(key)) known.set(key, value);
      return known.get(key) as Value;
    };
    for (const row of rowsOf(this._orderCfg)) {
      row.goal = once(row.goal);
      row.reward = once(row.reward);
      row.bone = once(row.bone);
    }
  }

  getOrderCfgById(id: number | string): OrderRow | undefined {
    return this._orderCfg[id];
  }

  getOrderCfg(): Rows<OrderRow> {
    return this._orderCfg;
  }
}
