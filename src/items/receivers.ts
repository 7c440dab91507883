import { MDebug } from '../core/debug';
import type { ItemTable } from '../core/tables/item_config';

/** So many of an item for the player. */
export interface Grant {
  readonly id: number;
  readonly count: number;
  /** None worth a name: the gain is not logged. */
  readonly source: number | undefined;
  /** For board items: true the main board, a number the event's, false the one being played. */
  readonly board: boolean | number;
}

type Receiver = (grant: Grant) => void;

const receivers: { [Kind in ItemTable]?: Receiver } = {};

/** Each kind of item is kept by one feature, which enters here what it does with a grant. */
export function onGrant(kind: ItemTable, receive: Receiver): void {
  receivers[kind] = receive;
}

export function handOver(kind: ItemTable, grant: Grant): void {
  const receive = receivers[kind];
  if (receive) receive(grant);
  else MDebug.error(`nobody keeps items of the kind ${kind}: ${grant.count} of ${grant.id} are lost`);
}
