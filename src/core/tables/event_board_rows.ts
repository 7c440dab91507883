import type { ItemCounts } from './rows';

/** An event that has its own board. */
export interface SubsidiaryRow {
  id: number;
  name: string;
  describe: string;
  board: object;
  order: object;
  /** Player level that unlocks the event. */
  lv: number;
  /** Id of the item whose picture is the event's icon. */
  icon: number;
  explain: string;
  /** The event level from which bubbles appear. */
  bubble: number;
  /** Duration in seconds. */
  duration: number;
  /** Rewards for winning, and the number of tickets needed to win. */
  rewards?: ItemCounts;
  num?: number;
}

/** A level of the birthday party. */
export interface PartyLevelRow {
  id: number;
  exp?: number;
  rewards?: ItemCounts;
  /** Number of orders that are shown at the same time. */
  unlock?: number;
}

/** Number of orders (`unlock`) that the royal challenge shows at the same time after `num` completed orders. */
export interface ChallengeSlotsRow {
  id: number;
  num: number;
  unlock: number;
}

/** An item that must be filled with other items before it gives anything. */
export interface FillItemRow {
  id: number;
  type: number;
  /** The first value is the number of fillers after which the item disappears. */
  parameter: readonly number[];
}
