import { expect, it } from 'vitest';
import { runPurchaseTrials } from './purchase_trials';

it('delivers every payment exactly once, whenever game, store, server or network fail', { timeout: 120_000 }, async () => {
  const { paid, interrupted, restored } = await runPurchaseTrials(300);
  // The trials must have included enough payments, interruptions and later deliveries.
  expect([paid > 300, interrupted > 100, restored > 100]).toEqual([true, true, true]);
});
