/** Plays the game for a while as somebody with simple habits, and tells what each level took: npm run days -- --days 30 --seed 1 */
import { parseArgs } from 'node:util';
import type { LevelNote } from './player/journal';
import { Player, routines } from './player/player';

const { values: options } = parseArgs({
  options: { days: { type: 'string', default: '30' }, seed: { type: 'string', default: '1' }, once: { type: 'boolean', default: false } },
});

const columns: readonly (readonly [title: string, text: (note: LevelNote) => string | number])[] = [
  ['level', (note) => note.level],
  ['done on day', (note) => (note.days + 1).toFixed(1)],
  ['chapter', (note) => note.chapter],
  ['hours', (note) => (note.minutes / 60).toFixed(1)],
  ['energy', (note) => note.energy],
  ['taps', (note) => note.taps],
  ['merges', (note) => note.merges],
  ['orders', (note) => note.orders],
  ['stars', (note) => note.stars],
  ['tasks', (note) => note.tasks],
  ['experience', (note) => note.experience],
];

const started = performance.now();
const player = new Player(Number(options.seed), options.once ? routines.onceADay : routines.often);
try {
  await player.play(Number(options.days));
} finally {
  const { levels, total } = player.journal;
  print([columns.map(([title]) => title), ...levels.map((note) => columns.map(([, text]) => String(text(note))))]);
  const rounded = Object.entries(total).map(([name, amount]) => `${Math.round(amount)} ${name}`);
  console.info(`\nIn all ${rounded.join(', ')}.`);
  console.info(`The first pause came after ${player.firstPause.toFixed(1)} minutes.`);
  console.info(`No customer waited longer than ${player.longestWait.toFixed(1)} days.`);
  console.info(`Played in ${((performance.now() - started) / 1000).toFixed(1)} seconds.`);
}

function print(lines: readonly (readonly string[])[]): void {
  const widths = columns.map((_, column) => Math.max(...lines.map((line) => line[column]!.length)));
  for (const line of lines) console.info(line.map((text, column) => text.padStart(widths[column]!)).join('  '));
}
