import { features } from '../core/features';
import { UserManager } from '../items';

type FirstTime = 'fristMotherPropCD' | 'fristBoxCD' | 'firstHandBubble';

/** Whether a tutorial still waits for this first time. Without tutorials nothing waits. */
export function isFirstTime(flag: FirstTime): boolean {
  return features.guide !== undefined && UserManager.ins.record[flag];
}

/** The same, and from now on it is no first time any more. */
export function takeFirstTime(flag: FirstTime): boolean {
  const first = isFirstTime(flag);
  if (first) UserManager.ins.record[flag] = false;
  return first;
}
