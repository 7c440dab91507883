import { runTrials } from './trials';

/*
 * `npm run trials -- 10000` plays that many random stories with the save; `-- 1 7` only the one with seed 7.
 */

const [count = 10_000, firstSeed = 1] = process.argv.slice(2).map(Number);
const begin = process.hrtime.bigint();
await runTrials(count, firstSeed);
console.log(`${count} trials, nothing lost, ${Number((process.hrtime.bigint() - begin) / 1_000_000n) / 1000} s`);
process.exit();
