import { MDebug } from '../core/debug';
import { features } from '../core/features';

type Step = () => unknown;

/** Steps that run at midnight, in this order. */
export const atMidnight: readonly Step[] = [
  () => features.user?.acrossTheDay(),
  () => features.compose?.acrossTheDay(),
  () => features.gifts?.acrossTheDay(),
  () => features.sign?.acorssTheDay(),
  () => features.purchases?.acrossTheDay(),
  () => features.freeGifts?.arossTheDay(),
  () => features.luckyDraw?.arossTheDay(),
  () => {
    if (features.operation) features.operation.record.m_extraIndex = 0;
  },
  () => features.coinEvent?.checkCoinEvent(),
];

/** Steps that run at 5:00 in the morning. */
export const atFive: readonly Step[] = [() => features.store?.monthlyCardAcrossTheDay(), () => features.bag?.weeklyAcrossTheDay()];

/** Runs all steps, even if one of them throws. */
export function runAll(steps: readonly Step[]): void {
  for (const step of steps) {
    try {
      step();
    } catch (error) {
      MDebug.error('a step of the new day failed', error);
    }
  }
}
