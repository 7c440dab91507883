import type { GridDataArgs } from '../grid_data';

/** What the clocks of the board remember while the game runs. All times lie in the cells. */
export const timerState = {
  /** Gems for the timer last looked at: 0 nothing to pay, -1 not for gems. */
  m_speedCost: 0,
  /** The bubble for which a video plays: it doesn't burst meanwhile. */
  m_inBubbleVideo: undefined as GridDataArgs | undefined,
  /** Producers that drop by themselves, as they were last found. */
  arr_aotuItem: [] as GridDataArgs[],
  /** Cells that the running chargers looked at, by `indexOf`. */
  m_chargingComps: new Set<number>(),
  /** Counts the chargers started in this run. */
  m_increaseNumber: 1,
};
