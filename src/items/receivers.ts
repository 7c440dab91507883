import { MDebug } from '../core/debug';
import type { ItemTable } from '../core/tables/item_config';

/** An item that is granted to the player, with its count. */
export interface Grant {
  readonly id: number;
  readonly count: number;
  /** Source in the log of gains. Gains without one are not logged. */
  readonly source: number | undefined;
  /** Board that gets board items: true is the main board, a number the event's, false the one being played. */
  readonly board: boolean | number;
}

type Receiver = (grant: Grant) => void;

const receivers: { [Kind in ItemTable]?: Receiver } = {};

/** Registers the function that stores granted items of a kind. Each kind belongs to one feature. */
export function onGrant(kind: ItemTable, receive: Receiver): void {
  receivers[kind] = receive;
}

export function handOver(kind: ItemTable, grant: Grant): void {
  const receive = receivers[kind];
  if (receive) receive(grant);
  else MDebug.error(`no feature stores items of the kind ${kind}: ${grant.count} of ${grant.id} are lost`);
}
