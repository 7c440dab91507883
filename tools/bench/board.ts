/** Measures the board's rules and its queries. Prints a JSON line for each figure. */

import '../../src/engine/node';
// Must come before the fixture, which loads the tables of all modules that have been imported so far.
import '../../src/events';
import { draw } from '../../src/board/fixture';
import { managers } from '../../src/board/managers';
import { RandomPlay } from '../../src/board/random_play';

console.log = () => {};

function report(name: string, value: number, unit: string): void {
  console.info(JSON.stringify({ name, value: Number(value.toPrecision(3)), unit }));
}

/** Returns the milliseconds of one run in the fastest of five rounds. */
function fastest(runs: number, work: () => unknown): number {
  const rounds = Array.from({ length: 5 }, () => {
    const start = performance.now();
    for (let run = 0; run < runs; run++) work();
    return (performance.now() - start) / runs;
  });
  return Math.min(...rounds);
}

const moves = 10_000;
const play = new RandomPlay(1);
play.run(moves);
report('moves at random, checks included', (1000 / fastest(1, () => play.run(moves))) * moves, 'per second');

// Searching for hints takes longest on a full board without a pair.
const items = [200201, 200202, 200203, 200301, 200302, 200801, 200802];
draw(Array.from({ length: 9 }, (_, row) => items.map((item) => item + (row % 3) * 100).join(' ')).join('\n'));
const { compose, timers } = managers;
const goals = [200201, 200301, 200302, 200801];
const orders = Array.from({ length: 8 }, (_, index) => goals.map((goal) => goal + (index % 2)));
const queries: Readonly<Record<string, () => unknown>> = {
  'goals of 8 orders': () => orders.map((order) => compose.checkOrderItemInBoard(order)),
  'two items to merge': () => compose.mergeTips(),
  'cells with wanted items': () => compose.findGridDataById(goals),
  'nearest empty cell': () => compose.findEmptyGrid(4, 3, true),
  'one-second tick': () => timers.tick(),
};
for (const [name, query] of Object.entries(queries)) report(name, fastest(2000, query), 'ms');
