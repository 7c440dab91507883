import { DataProxy, data_bind } from '../core/records';

/** By order id: 1 it was opened, -1 it is done. */
export type OrderStates = Record<string, 1 | -1>;

/** What ends in 2 belongs to the board of the event. */
@data_bind('local_order')
export class OrderRecord extends DataProxy {
  orderMap: OrderStates = {};
  orderMap2: OrderStates = {};
  /** Granted board items that wait for a free cell. The newest stands first. */
  extraOrderArr: number[] = [];
  extraOrderArr2: number[] = [];
  /** Stars of a lifetime, from wherever they came. */
  declare orderStarNum?: number;
}
