import { DataProxy, data_bind } from '../core/records';

/** What the player has paid. Times are those of the server in milliseconds. */
@data_bind('local_pruchase')
export class PuechaseRecord extends DataProxy {
  purchase_total = 0;
  /** Goods ids in the order in which they were bought. */
  recharge_list: number[] = [];
  /** Serials of the orders whose goods the player has. It is saved together with the goods, and so no order is delivered twice. */
  delivered_orders: string[] = [];
  declare first_time?: number;
  declare last_time?: number;

  // Today
  declare day_purchase?: boolean;
  declare day_video?: boolean;
  /** So much was played that ads may show. */
  declare day_first_protect?: boolean;
  declare day_pay_time?: number;

  /** Videos of a lifetime that were watched to their end. */
  declare watch_video_times?: number;
}
