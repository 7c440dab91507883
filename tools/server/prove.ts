import { wholeNumber } from '../options';
import { runPurchaseTrials } from './purchase_trials';
import { runTrials } from './trials';

/*
 * `npm run trials -- 10000` runs 10,000 random trials with the save, and as many with purchases. `npm run trials -- 1 7` only runs those
 * with seed 7.
 */

const [trials = '10000', seed = '1'] = process.argv.slice(2);
const count = wholeNumber('The number of trials', trials);
const firstSeed = wholeNumber('The seed', seed, 0);

async function prove(what: string, run: () => Promise<unknown>): Promise<void> {
  const begin = process.hrtime.bigint();
  await run();
  console.log(`${count} trials, ${what}, ${Number((process.hrtime.bigint() - begin) / 1_000_000n) / 1000} s`);
}

await prove('no save lost', () => runTrials(count, firstSeed));
await prove('every payment delivered once', () => runPurchaseTrials(count, firstSeed));
process.exit();
