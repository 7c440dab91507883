import { MDebug } from '../core/debug';
import { neighbours } from './neighbours';

type Step = () => unknown;

/** Who begins a new day at midnight, in this order. */
export const atMidnight: readonly Step[] = [
  () => neighbours.user?.acrossTheDay(),
  () => neighbours.compose?.acrossTheDay?.(),
  () => neighbours.gifts?.acrossTheDay?.(),
  () => neighbours.sign?.acorssTheDay?.(),
  () => neighbours.purchases?.acrossTheDay?.(),
  () => neighbours.freeGifts?.arossTheDay?.(),
  () => {
    if (neighbours.operation) neighbours.operation.record.m_extraIndex = 0;
  },
  () => neighbours.coinEvent?.checkCoinEvent?.(),
];

/** Whose day begins at five in the morning. */
export const atFive: readonly Step[] = [() => neighbours.shop?.monthlyCardAcrossTheDay?.(), () => neighbours.bag?.weeklyAcrossTheDay?.()];

/** Runs all of them; one that fails keeps nobody from the new day. */
export function runAll(steps: readonly Step[]): void {
  for (const step of steps) {
    try {
      step();
    } catch (error) {
      MDebug.error('a step of the new day failed', error);
    }
  }
}
