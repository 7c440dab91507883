import { bass, brush, celesta, coin, drop, kalimba, marimba, pad, rustle, slide, string, wood } from './instruments';
import { mix, type Samples, shape, soften } from './sound';
import { frequencyOf, play } from './tune';

export interface Effect {
  make(): Samples;
  /** Louder or softer than most, in decibels: what is heard often is soft. */
  level?: number;
  /** Share of the room that is heard with it; 0.15 unless told otherwise. */
  room?: number;
}

/** Merging climbs a scale that has no wrong tones; the drop falls into the right bucket. */
const mergeScale = ['c5', 'd5', 'e5', 'g5', 'a5', 'c6', 'd6'];

function merge(level: number): Effect {
  const tone = mergeScale[level - 1]!;
  const before = mergeScale[level - 2] ?? 'a4';
  return {
    make: () =>
      mix([0, drop(frequencyOf(tone) / 2), 0.5], ...play(marimba, `${before}/.5 ${tone}`, 0.12, 0.9), [
        0.06,
        celesta(frequencyOf(tone, 12)),
        0.12 + 0.02 * level,
      ]),
  };
}

const merges = Object.fromEntries(mergeScale.map((_, index) => [`merge${index + 1}`, merge(index + 1)]));

const knock = (strength: number): Samples =>
  mix([0, wood(310), strength], [0, bass(95), strength * 0.7], [0, brush(0.05, 1900), strength * 0.25]);

/** One rocket over the village: it rises, opens with a soft thump, and rains light. */
function firework(seed: number, height: number): Effect {
  const sparks = ['g6', 'e6', 'a6', 'c6', 'd6', 'g5', 'e6', 'a5', 'c6'];
  return {
    level: -5,
    room: 0.35,
    make: () =>
      mix(
        [0, slide(height * 0.6, height, 0.35), 0.12],
        [0.3, bass(62), 1],
        [0.3, soften(rustle(0.7, 900, 250, 1.2, seed), 1400), 0.9],
        ...sparks.map((tone, index) => [0.42 + ((index * 7 + seed * 3) % 9) * 0.075, celesta(frequencyOf(tone, seed)), 0.09] as const),
      ),
  };
}

export const effects: Record<string, Effect> = {
  // Taps
  click: { level: -7, room: 0.05, make: () => mix([0, wood(740), 0.7], [0, kalimba(frequencyOf('g5')).subarray(0, 3200), 0.16]) },
  close: { level: -7, room: 0.08, make: () => mix([0, wood(620), 0.6], [0.07, wood(465), 0.7]) },
  work: { level: -6, room: 0.12, make: () => mix([0, knock(0.6)], [0.1, wood(523), 0.6], [0.02, rustle(0.25, 700, 1500), 0.2]) },
  error: { level: -5, room: 0.08, make: () => mix(...play(marimba, 'eb4 d4', 0.11, 0.9), [0, wood(330), 0.3], [0.11, wood(294), 0.3]) },

  // The workbench
  ...merges,
  create: { level: -3, make: () => mix([0, drop(420), 0.9], [0.05, marimba(frequencyOf('e5')), 0.45]) },
  backpack: { level: -4, make: () => mix([0, rustle(0.2, 900, 500), 0.7], [0.13, bass(130), 0.6], [0.13, wood(240), 0.35]) },
  jiandao: {
    level: -4,
    make: () =>
      mix(...[0, 0.17].flatMap((at) => [[at, rustle(0.08, 2400, 3600, 0.6), 0.8] as const, [at + 0.06, coin(1900), 0.28] as const])),
  },
  speed: {
    level: -2,
    make: () =>
      mix(
        [0, rustle(0.9, 400, 2600, 0.5), 0.35],
        ...Array.from({ length: 9 }, (_, tick) => [0.9 * (1 - (1 - tick / 9) ** 1.8), wood(500 + 70 * tick), 0.25 + 0.04 * tick] as const),
        ...play(celesta, 'c6/.5 g6', 0.1, 0.4, 0.86),
      ),
  },
  zengjiarl: {
    make: () =>
      mix(...[330, 392, 466, 554, 659].map((tone, index) => [index * 0.085, drop(tone), 0.8] as const), [
        0.44,
        marimba(frequencyOf('e5')),
        0.6,
      ]),
  },

  // Goods
  gold: { level: -2, make: () => mix(...[1320, 1570, 1480, 1760].map((tone, index) => [index * 0.055, coin(tone), 0.5] as const)) },
  gem: { level: -2, make: () => mix(...play(celesta, 'e6 b6 g#6 e7', 0.06, 0.6)) },
  energy: { level: -2, make: () => mix([0, slide(392, 784, 0.22), 0.25], ...play(kalimba, 'g4 d5 g5', 0.07, 0.8)) },
  goldadd: { level: -10, room: 0.05, make: () => coin(1568).subarray(0, 4800) },
  gemadd: { level: -10, room: 0.05, make: () => celesta(frequencyOf('b6')).subarray(0, 4800) },
  energyadd: { level: -10, room: 0.05, make: () => kalimba(frequencyOf('d6')).subarray(0, 4800) },
  star: { level: -3, make: () => mix(...play(celesta, 'g5/.6 d6', 0.1, 0.8), [0, wood(880), 0.15]) },

  // Rewards
  reward: {
    make: () =>
      mix(
        ...play(string, 'c4+g4/.5 e4/.5 g4/.5 c5/.5', 0.17, 0.55),
        ...play(marimba, './2 c5/.5 e5/.5 g5/.5 c6', 0.17, 0.8),
        ...play(celesta, './3.5 e6+g6', 0.17, 0.3),
      ),
  },
  getreward: { make: () => mix(...play(marimba, 'g4 c5 e5 g5', 0.065, 0.8), ...play(celesta, './3 c6+e6', 0.065, 0.35)) },
  chapterreward1: {
    level: -3,
    make: () =>
      mix(...[0, 0.13, 0.26, 0.42].map((at, index) => [at, wood([260, 310, 260, 330][index]!), 0.7] as const), [
        0.05,
        rustle(0.4, 500, 700),
        0.25,
      ]),
  },
  chapterreward2: {
    make: () =>
      mix(
        [0, knock(0.7)],
        [0.05, rustle(0.4, 800, 2800), 0.35],
        ...play(marimba, './1.5 c5 e5 g5 b5 d6', 0.075, 0.75),
        ...play(celesta, './6.5 g6+d6', 0.075, 0.4),
      ),
  },

  // Orders
  ordernotice: { level: -2, make: () => mix(...play(celesta, 'e6 c6', 0.16, 0.7)) },
  ordercomplete: {
    make: () =>
      mix([0, wood(660), 0.3], ...play(marimba, 'c5 e5/.5 g5/.5 c6', 0.13, 0.85), ...play(bass, 'c3/2 g2', 0.13, 0.5), [
        0.27,
        coin(1760),
        0.22,
      ]),
  },

  // The house
  taskcomplete: {
    make: () => mix(...play(string, 'd4+f4+a4 g3+f4+b4 c4+e4+g4', 0.24, 0.4), ...play(marimba, 'a5/.5 f5/.5 d5/.5 b5/.5 c6', 0.24, 0.75)),
  },
  hammer: { level: -2, make: () => mix(...[0.12, 0.44, 0.76, 1.0].map((at, index) => [at, knock([0.8, 0.85, 0.9, 1][index]!)] as const)) },
  sweep: {
    level: -5,
    make: () =>
      mix(...[0, 0.5, 1, 1.5].map((at, index) => [at, rustle(0.48, 1500, index % 2 ? 1100 : 2600, 0.9, index + 1), 0.8] as const)),
  },
  twinkle: { level: -4, room: 0.3, make: () => mix(...play(celesta, 'g6 e6 a6 d6 c7', 0.075, 0.5)) },
  furcomplete: {
    make: () =>
      mix(
        ...play(kalimba, 'c5/.5 g5/.5 e5/.5 c6', 0.16, 0.8),
        ...play(string, 'c4+e4+g4/2', 0.16, 0.4),
        ...play(celesta, './2 e6/.5 g6', 0.16, 0.3),
      ),
  },
  newfunc: {
    make: () =>
      mix(
        [0, slide(260, 520, 0.3), 0.15],
        ...play(marimba, 'g4/.5 c5/.5 d5/.5 g5/1.5 e5/.5 g5', 0.15, 0.8),
        ...play(celesta, './3.5 g6+d6', 0.15, 0.35),
      ),
  },
  levelup: {
    level: 1,
    make: () =>
      mix(
        ...play(string, 'f4+a4+c5/1.5 g4+b4+d5/1.5 c4+e4+g4+c5/3', 0.22, 0.45),
        ...play(marimba, 'c5/.5 f5/.5 a5/.5 b5/.5 d6/.5 b5/.5 c6/.5 g5/.5 c6/2', 0.22, 0.8),
        ...play(bass, 'f2/1.5 g2/1.5 c3', 0.22, 0.7),
        ...play(celesta, './4 e6+g6', 0.22, 0.35),
      ),
  },

  // Chapters
  newchapter: {
    room: 0.25,
    make: () =>
      mix(
        [0, pad(frequencyOf('f3'), 1.4), 0.4],
        [0, pad(frequencyOf('c4'), 1.4), 0.35],
        ...play(kalimba, 'g4/.5 c5/.5 e5 d#5/.5 e5/1.5 g5/.5 a5/.5 g5', 0.25, 0.8),
        ...play(string, 'f3+a3/2 c4+e4/2 g3+d4 c4+g4', 0.25, 0.35),
      ),
  },
  chapterend: {
    level: 1,
    room: 0.25,
    make: () =>
      mix(
        ...play(string, 'c4+e4+g4/2 a3+c4+f4/2 g3+b3+f4/2 c4+e4+g4+c5/3', 0.23, 0.45),
        ...play(marimba, 'g5/.5 e5/.5 g5 a5/.5 f5/.5 a5 b5/.5 a5/.5 b5 c6/3', 0.23, 0.8),
        ...play(bass, 'c3/2 f2/2 g2/2 c3/2', 0.23, 0.7),
        ...play(celesta, './6 e6/.5 g6/.5 c7', 0.23, 0.35),
      ),
  },
  contract: {
    level: -1,
    room: 0.3,
    make: () =>
      mix([0, rustle(0.35, 1800, 900), 0.25], ...play(string, 'a3 e4 a4 c5 e5 a5', 0.13, 0.6), [0.3, pad(frequencyOf('a3'), 0.9), 0.3]),
  },
  signname: {
    level: -6,
    make: () =>
      mix(
        ...[0, 0.13, 0.24, 0.42, 0.52, 0.7].map(
          (at, index) =>
            [at, rustle([0.12, 0.09, 0.16, 0.08, 0.16, 0.3][index]!, 3400, index % 2 ? 2500 : 4300, 0.5, index + 1), 0.8] as const,
        ),
      ),
  },
  usecontract: {
    level: -3,
    make: () => mix([0, rustle(0.5, 700, 2400, 0.8), 0.7], [0.42, rustle(0.25, 2600, 1200), 0.3], ...play(kalimba, './3 e5 a5', 0.14, 0.5)),
  },

  // The wish recorder
  cardstart: {
    level: -2,
    make: () =>
      mix(
        [0, brush(0.06, 2400), 0.5],
        [0.05, shape(rustle(1.1, 600, 900, 0.4), [0, 0.2], [1.1, 0.5])],
        ...play(celesta, 'd5 e5 f#5 a5 b5 d6 e6 f#6', 0.12, 0.45, 0.1),
      ),
  },
  carddrop: {
    level: -3,
    make: () =>
      mix(
        ...[0, 0.09, 0.18].map((at, index) => [at, rustle(0.1, 2200, 1100, 0.8, index + 1), 0.7] as const),
        [0.26, wood(392), 0.6],
        [0.26, kalimba(frequencyOf('a5')), 0.4],
      ),
  },

  // The golden row of a season
  flash: {
    room: 0.3,
    make: () => mix([0, rustle(0.7, 1200, 5000, 0.4), 0.25], ...play(celesta, 'c5 e5 g5 b5 d6 g6 b6', 0.06, 0.5), [0.4, coin(1976), 0.25]),
  },
  pushdown: {
    level: -4,
    make: () => mix([0, slide(520, 260, 0.45), 0.25], [0, rustle(0.45, 900, 400), 0.3], [0.44, coin(880), 0.35], [0.44, wood(294), 0.5]),
  },

  firework1: firework(0, 620),
  firework2: firework(2, 740),
  firework3: firework(5, 560),
};
