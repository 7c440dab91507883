/**
 * Simulates a player with simple habits, and prints what each level took: npm run days -- --days 30 --seed 1
 * It also prints how full the board is in the evenings, and which finished pieces lie on it. Options:
 * --routine onceADay, --routine everyOtherDay: a player who comes less often.
 * --goods: also what became of all items that were made, counted in items of the first level.
 * --event party, --event challenge: plays that event instead.
 * --beginners 300: instead plays 300 new players for a quarter of an hour, who never sell anything.
 */
import { parseArgs } from 'node:util';
import { playBeginners } from './player/beginners';
import { EventPlayer } from './player/event_player';
import type { LevelNote } from './player/journal';
import { Player, routines } from './player/player';

const { values: options } = parseArgs({
  options: {
    days: { type: 'string', default: '30' },
    seed: { type: 'string', default: '1' },
    routine: { type: 'string', default: 'often' },
    event: { type: 'string' },
    beginners: { type: 'string' },
    goods: { type: 'boolean' },
  },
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

if (options.event) {
  await playEvent(options.event === 'party' ? 1 : 2);
  process.exit();
}

if (options.beginners) {
  const boards = await playBeginners(Number(options.beginners), 15);
  const full = [...boards].filter(([, minutes]) => Number.isFinite(minutes));
  for (const [seed, minutes] of full) console.info(`The board of beginner ${seed} was full after ${minutes.toFixed(1)} minutes.`);
  console.info(`${full.length} of ${boards.size} boards were full within a quarter of an hour.`);
  process.exit();
}

/** Days after which the state of the board is printed. */
const evenings = [1, 4, 7, 14, 30, 45, 60, 90, 120, 150];

const started = performance.now();
const player = new Player(Number(options.seed), routines[options.routine as keyof typeof routines]);
try {
  await player.play(Number(options.days));
} finally {
  const { levels, total } = player.journal;
  print([columns.map(([title]) => title), ...levels.map((note) => columns.map(([, text]) => text(note)))]);
  console.info(
    '\nThe board after the first visit, and in the evenings; each finished piece with the customers who come before somebody wants it:',
  );
  const boards = player.evenings.flatMap(({ days, free, producers, finished }, index) => {
    const day = Math.ceil(days);
    const pieces = finished.map(([item, customers]) => `${item}: ${customers}`).join(', ');
    return !index || evenings.includes(day) ? [[index ? day : 'first', free, producers, pieces]] : [];
  });
  print([['day', 'free fields', 'producers and parts', 'finished pieces'], ...boards]);
  console.info('\nOffers that came up, and were declined:');
  print([['offer', 'times', 'days', 'most a day', 'first on day'], ...player.game.offers.summary()]);
  console.info('\nEarned and spent a week:');
  const perWeek = (amount: number): number => Math.round((amount * 7) / player.game.days);
  print([['', 'gold', 'gems', 'energy'], ...player.purse.summary().map(([name, ...amounts]) => [name, ...amounts.map(perWeek)])]);
  const goods = player.goods.summary();
  if (options.goods) print([['chain', 'made', 'served', 'sold', 'on the board'], ...goods]);
  const [made, sold] = [1, 3].map((column) => goods.reduce((sum, line) => sum + line[column]!, 0));
  console.info(`\n${((100 * sold!) / made!).toFixed(1)} % of all that was made was sold.`);
  const rounded = Object.entries(total).map(([name, amount]) => `${Math.round(amount)} ${name}`);
  console.info(`In all ${rounded.join(', ')}.`);
  console.info(`The first pause came after ${player.firstPause.toFixed(1)} minutes.`);
  if (player.storyTook) console.info(`The story was over on day ${Math.ceil(player.storyTook)}.`);
  console.info(`No customer waited longer than ${player.longestWait.toFixed(1)} days.`);
  console.info(`Played in ${((performance.now() - started) / 1000).toFixed(1)} seconds.`);
}

async function playEvent(event: 1 | 2): Promise<void> {
  const player = new EventPlayer(Number(options.seed), event);
  await player.play();
  const { orders, energy, levels, played, isDone } = player;
  if (levels.length) console.info(`Levels were passed after ${levels.map((minutes) => Math.round(minutes / 60)).join(', ')} hours.`);
  console.info(
    `${orders} customers were served with ${energy} energy in ${Math.round(played)} minutes. ${isDone ? 'Nobody is left' : 'Others still wait'}.`,
  );
}

function print(lines: readonly (readonly (string | number)[])[]): void {
  const widths = lines[0]!.map((_, column) => Math.max(...lines.map((line) => String(line[column]).length)));
  for (const line of lines) console.info(line.map((text, column) => String(text).padStart(widths[column]!)).join('  '));
}
