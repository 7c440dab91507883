import { features } from '../core/features';
import { UserManager } from '../items';

type FirstTime = 'fristMotherPropCD' | 'fristBoxCD' | 'firstHandBubble';

/** Checks whether the tutorial for this flag is still to come. Always false if there are no tutorials. */
export function isFirstTime(flag: FirstTime): boolean {
  return features.guide !== undefined && UserManager.ins.record[flag];
}

/** Like `isFirstTime`, but also clears the flag, so that it returns true only once. */
export function takeFirstTime(flag: FirstTime): boolean {
  const first = isFirstTime(flag);
  if (first) UserManager.ins.record[flag] = false;
  return first;
}
