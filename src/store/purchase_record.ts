import { DataProxy, data_bind } from '../core/records';

/** Payments of the player. Times are server times in milliseconds. */
@data_bind('local_pruchase')
export class PuechaseRecord extends DataProxy {
  purchase_total = 0;
  /** Goods ids in the order in which they were bought. */
  recharge_list: number[] = [];
  /** Serial numbers of the delivered orders. They are saved together with the goods, so that no order is delivered twice. */
  delivered_orders: string[] = [];
  declare first_time?: number;
  declare last_time?: number;

  // Today
  declare day_purchase?: boolean;
  declare day_video?: boolean;
  /** Whether the player has played long enough today to see ads. */
  declare day_first_protect?: boolean;
  declare day_pay_time?: number;

  /** Number of all videos that the player has watched to the end. */
  declare watch_video_times?: number;
}
