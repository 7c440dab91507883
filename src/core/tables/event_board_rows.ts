import type { ItemCounts } from './rows';

/** An event with a board of its own. */
export interface SubsidiaryRow {
  id: number;
  name: string;
  describe: string;
  board: object;
  order: object;
  /** Player level. */
  lv: number;
  /** The item whose picture stands for it. */
  icon: number;
  explain: string;
  /** The event level from which bubbles appear. */
  bubble: number;
  /** Seconds. */
  duration: number;
  /** What winning pays, and the tickets that it takes. */
  rewards?: ItemCounts;
  num?: number;
}

/** A level of the birthday party. */
export interface PartyLevelRow {
  id: number;
  exp?: number;
  rewards?: ItemCounts;
  /** Orders shown at once. */
  unlock?: number;
}

/** Orders shown at once after so many deliveries of the royal challenge. */
export interface ChallengeSlotsRow {
  id: number;
  num: number;
  unlock: number;
}

/** An item that takes others in before it gives something. */
export interface FillItemRow {
  id: number;
  type: number;
  /** How many it takes before it goes. */
  parameter: readonly number[];
}
