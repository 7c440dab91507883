/**
 * Simulates a player with simple habits, and prints how much time, energy and so on each level took: npm run days -- --days 30 --seed 1
 * It also prints how full the board is in the evenings, and which finished pieces lie on it. Options:
 * --routine onceADay, --routine everyOtherDay: a player who comes less often.
 * --goods: also prints how many items of each chain were made, served and sold, counted in items of the first level.
 * --event party, --event challenge: plays that event instead.
 * --beginners 300: instead simulates the first quarter of an hour of 300 new players, who never sell anything.
 */
import { readOptions, stop, wholeNumber } from './options';
import { playBeginners } from './player/beginners';
import { EventPlayer } from './player/event_player';
import type { LevelNote } from './player/journal';
import { Player, routines } from './player/player';

const usage = 'npm run days -- [--days 30] [--seed 1] [--routine often] [--goods] [--event party] [--beginners 300]';
const { values: options } = readOptions(usage, {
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

const days = wholeNumber('--days', options.days);
const seed = wholeNumber('--seed', options.seed, 0);
const events = { party: 1, challenge: 2 } as const;

/** Returns the value that an option names, and ends the command if there is none of this name. */
function choose<Choices extends object>(option: string, name: string, choices: Choices): Choices[keyof Choices] {
  if (!Object.hasOwn(choices, name)) stop(`${option} must be ${Object.keys(choices).join(' or ')}, not "${name}".`);
  return choices[name as keyof Choices];
}

if (options.event !== undefined) {
  await playEvent(choose('--event', options.event, events));
  process.exit();
}

if (options.beginners !== undefined) {
  const boards = await playBeginners(wholeNumber('--beginners', options.beginners), 15);
  const full = [...boards].filter(([, minutes]) => Number.isFinite(minutes));
  for (const [seed, minutes] of full) console.info(`The board of beginner ${seed} was full after ${minutes.toFixed(1)} minutes.`);
  console.info(`${full.length} of ${boards.size} boards were full within a quarter of an hour.`);
  process.exit();
}

/** Days after which the state of the board is printed. */
const evenings = [1, 4, 7, 14, 30, 45, 60, 90, 120, 150];

const started = performance.now();
const player = new Player(seed, choose('--routine', options.routine, routines));
try {
  await player.play(days);
} finally {
  const { levels, total } = player.journal;
  print([columns.map(([title]) => title), ...levels.map((note) => columns.map(([, text]) => text(note)))]);
  console.info(
    '\nThe board after the first visit and in the evenings. After each finished item: the next customer who wants it (0 is waiting already, 1 comes next).',
  );
  const boards = player.evenings.flatMap(({ days, free, producers, finished }, index) => {
    const day = Math.ceil(days);
    const pieces = finished.map(([item, customers]) => `${item}: ${customers}`).join(', ');
    return !index || evenings.includes(day) ? [[index ? day : 'first', free, producers, pieces]] : [];
  });
  print([['day', 'free fields', 'producers and parts', 'finished items'], ...boards]);
  console.info('\nOffers that came up, and were declined:');
  print([['offer', 'times', 'days', 'most a day', 'first on day'], ...player.game.offers.summary()]);
  console.info('\nEarned and spent a week:');
  const perWeek = (amount: number): number => Math.round((amount * 7) / player.game.days);
  print([['', 'gold', 'gems', 'energy'], ...player.purse.summary().map(([name, ...amounts]) => [name, ...amounts.map(perWeek)])]);
  const goods = player.goods.summary();
  if (options.goods) print([['chain', 'made', 'served', 'sold', 'on the board'], ...goods]);
  const [made, sold] = [1, 3].map((column) => goods.reduce((sum, line) => sum + line[column]!, 0));
  console.info(`\n${((100 * sold!) / made!).toFixed(1)} % of all made items were sold (counted in items of the first level).`);
  const rounded = Object.entries(total).map(([name, amount]) => `${Math.round(amount)} ${name}`);
  console.info(`In all ${rounded.join(', ')}.`);
  console.info(`After ${player.firstPause.toFixed(1)} minutes there was nothing to do for the first time.`);
  if (player.storyTook) console.info(`The story was over on day ${Math.ceil(player.storyTook)}.`);
  console.info(`No customer waited longer than ${player.longestWait.toFixed(1)} days.`);
  console.info(`Played in ${((performance.now() - started) / 1000).toFixed(1)} seconds.`);
}

async function playEvent(event: 1 | 2): Promise<void> {
  const player = new EventPlayer(seed, event);
  await player.play();
  const { orders, energy, levels, played, isDone } = player;
  if (levels.length) console.info(`Levels were passed after ${levels.map((minutes) => Math.round(minutes / 60)).join(', ')} hours.`);
  console.info(
    `${orders} customers were served with ${energy} energy in ${Math.round(played)} minutes. ${isDone ? 'All customers were served' : 'Others are still waiting'}.`,
  );
}

function print(lines: readonly (readonly (string | number)[])[]): void {
  const widths = lines[0]!.map((_, column) => Math.max(...lines.map((line) => String(line[column]).length)));
  for (const line of lines) console.info(line.map((text, column) => String(text).padStart(widths[column]!)).join('  '));
}
