import type { GridDataArgs } from '../grid_data';

/** State of the board's timers that is not saved. The times themselves are stored in the cells. */
export const timerState = {
  /** Price in gems for ending the timer that was checked last: 0 if it is free, -1 if it can't be ended for gems. */
  m_speedCost: 0,
  /** Bubble for which a video plays. It doesn't burst during the video. */
  m_inBubbleVideo: undefined as GridDataArgs | undefined,
  /** Producers that drop items by themselves, as of the last search. */
  arr_aotuItem: [] as GridDataArgs[],
  /** Cells beside running chargers, by `indexOf`. */
  m_chargingComps: new Set<number>(),
  /** Number for the id of the next charger that is started. */
  m_increaseNumber: 1,
};
