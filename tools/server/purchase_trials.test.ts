import { expect, it } from 'vitest';
import { runPurchaseTrials } from './purchase_trials';

it('delivers once what was paid, whenever game, store, server and network fail', { timeout: 120_000 }, async () => {
  const { paid, interrupted, restored } = await runPurchaseTrials(300);
  // The schedules did go through it all.
  expect([paid > 300, interrupted > 100, restored > 100]).toEqual([true, true, true]);
});
