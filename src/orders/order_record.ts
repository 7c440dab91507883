import { DataProxy, data_bind } from '../core/records';

/** States by order id: 1 for an opened order, -1 for a completed one. */
export type OrderStates = Record<string, 1 | -1>;

/** Saved state of the orders. Fields that end in 2 belong to the event's board. */
@data_bind('local_order')
export class OrderRecord extends DataProxy {
  orderMap: OrderStates = {};
  orderMap2: OrderStates = {};
  /** Granted items that the player has not placed on the board yet, newest first. */
  extraOrderArr: number[] = [];
  extraOrderArr2: number[] = [];
  /** All stars that the player has ever received, from any source. */
  declare orderStarNum?: number;
}
