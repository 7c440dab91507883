import { features } from '../core/features';

/** Checks whether gold has the pictures and names of a festival. It never has them on an event's board. */
export function festivalRuns(): boolean {
  return features.coinEvent?.unlockAndInTime === true && !features.compose?.inSubBoard();
}
