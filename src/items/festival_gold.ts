import { features } from '../core/features';

/** During a festival the gold of the main board has other pictures and names. */
export function festivalRuns(): boolean {
  return features.coinEvent?.unlockAndInTime === true && !features.compose?.inSubBoard();
}
