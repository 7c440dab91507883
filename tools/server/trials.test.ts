import { expect, it } from 'vitest';
import { runTrials } from './trials';

it('never loses a save or gives it to another player, whenever game, server or network fail', { timeout: 120_000 }, async () => {
  await expect(runTrials(250)).resolves.toBeUndefined();
});
