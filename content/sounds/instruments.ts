import { band, mix, RATE, randoms, type Samples, shape, silence, soften } from './sound';

/** Plays a tone of a frequency. `seconds` matters only to those that can hold a tone. */
export type Instrument = (frequency: number, seconds?: number) => Samples;

/** A way in which a body swings: its frequency as a multiple, how loud it begins, and after how many seconds it has gone. */
type Mode = readonly [multiple: number, loudness: number, seconds: number];

/** A struck body. High tones fade sooner, and nothing begins with a click. */
function struck(frequency: number, modes: readonly Mode[], attack = 0.002): Samples {
  const fading = (440 / frequency) ** 0.4;
  const sound = silence(Math.max(...modes.map(([, , seconds]) => seconds)) * fading);
  for (const [multiple, loudness, seconds] of modes) {
    const turn = (2 * Math.PI * frequency * multiple) / RATE;
    if (turn > Math.PI * 0.9) continue;
    // A decaying sine needs only its last two values; it is gone at a thousandth.
    const decay = 10 ** (-3 / (seconds * fading * RATE));
    let [last, current] = [0, loudness * Math.sin(turn)];
    for (let index = 1; index < sound.length; index++) {
      sound[index] = sound[index]! + current;
      [last, current] = [current, 2 * Math.cos(turn) * decay * current - decay * decay * last];
    }
  }
  return faded(sound, attack);
}

/** Begins within `attack` seconds and ends softly. */
function faded(sound: Samples, attack: number): Samples {
  const end = sound.length / RATE;
  return shape(sound, [0, 0], [attack, 1], [Math.max(attack, end - 0.03), 1], [end, 0]);
}

export const marimba: Instrument = (frequency) =>
  struck(
    frequency,
    [
      [1, 0.8, 1.3],
      [3.98, 0.2, 0.35],
      [9.6, 0.05, 0.1],
    ],
    0.003,
  );

export const kalimba: Instrument = (frequency) =>
  struck(frequency, [
    [1, 0.75, 1.7],
    [2.01, 0.1, 0.7],
    [5.4, 0.09, 0.22],
    [8.2, 0.04, 0.09],
  ]);

export const celesta: Instrument = (frequency) =>
  struck(frequency, [
    [1, 0.6, 1.9],
    [2, 0.13, 1.2],
    [4.02, 0.1, 0.6],
    [6.8, 0.03, 0.2],
  ]);

/** A small metal thing that was not built for music. */
export const coin: Instrument = (frequency) =>
  struck(
    frequency,
    [
      [1, 0.4, 0.5],
      [1.51, 0.22, 0.4],
      [2.27, 0.2, 0.3],
      [2.9, 0.1, 0.2],
    ],
    0.001,
  );

export const wood: Instrument = (frequency) =>
  struck(
    frequency,
    [
      [1, 0.8, 0.13],
      [1.58, 0.35, 0.08],
      [2.8, 0.18, 0.05],
    ],
    0.0015,
  );

export const bass: Instrument = (frequency) =>
  struck(
    frequency,
    [
      [1, 0.9, 1],
      [2, 0.3, 0.5],
      [3, 0.12, 0.3],
      [4, 0.05, 0.2],
    ],
    0.006,
  );

/** A plucked gut string: a short noise that runs round and loses its edges. */
export const string: Instrument = (frequency) => {
  const random = randoms(Math.round(frequency));
  const length = RATE / frequency;
  const line = soften(silence(Math.ceil(length) / RATE).map(random), 2600);
  const sound = silence(1.1 * (330 / frequency) ** 0.3);
  const [whole, part] = [Math.floor(length - 0.5), (length - 0.5) % 1];
  for (let index = 0; index < sound.length; index++) {
    if (index < whole + 2) {
      sound[index] = line[index % line.length]!;
      continue;
    }
    const near = sound[index - whole]! + part * (sound[index - whole - 1]! - sound[index - whole]!);
    const far = sound[index - whole - 1]! + part * ((sound[index - whole - 2] ?? 0) - sound[index - whole - 1]!);
    sound[index] = 0.4975 * (near + far);
  }
  return faded(soften(sound, 3200), 0.002).map((value) => value * 1.5);
};

/** Breathes in, holds, breathes out. */
export const pad: Instrument = (frequency, seconds = 2) => {
  const voices = [0.997, 1, 1.004].map((detune, voice) =>
    silence(seconds + 0.8).map((_, index) => {
      const turn = (2 * Math.PI * frequency * detune * index) / RATE + voice;
      return 0.25 * (Math.sin(turn) + 0.22 * Math.sin(2 * turn) + 0.08 * Math.sin(3 * turn));
    }),
  );
  const choir = mix(...voices.map((voice) => [0, voice] as const));
  return shape(choir, [0, 0], [0.5, 1], [seconds, 0.9], [seconds + 0.8, 0]);
};

/** A drop that falls into a bucket. There are eleven of them, and they are tuned. */
export const drop: Instrument = (frequency) => {
  let turn = 0;
  const sound = silence(0.16).map((_, index) => {
    const second = index / RATE;
    turn += (2 * Math.PI * frequency * (0.6 + 0.4 * Math.min(1, second / 0.04))) / RATE;
    return Math.sin(turn) * Math.exp(-second * 30);
  });
  return faded(sound, 0.004);
};

/** A tone that slides from one frequency to another. */
export function slide(from: number, to: number, seconds: number): Samples {
  let turn = 0;
  const sound = silence(seconds).map((_, index, { length }) => {
    turn += (2 * Math.PI * from * (to / from) ** (index / length)) / RATE;
    return 0.7 * Math.sin(turn) + 0.12 * Math.sin(2 * turn);
  });
  return shape(sound, [0, 0], [seconds * 0.3, 1], [seconds, 0]);
}

/** Air, paper, cloth, a broom: noise of a colour that may change on the way. */
export function rustle(seconds: number, from: number, to = from, width = 0.8, seed = 1): Samples {
  const noise = band(silence(seconds).map(randoms(seed)), from, to, width);
  return shape(noise, [0, 0], [seconds * 0.35, 1], [seconds, 0]);
}

/** A touch of a brush or a shaker. */
export function brush(seconds: number, frequency: number, seed = 1): Samples {
  const noise = band(silence(seconds).map(randoms(seed)), frequency, frequency, 0.7);
  return shape(noise, [0, 0], [0.004, 1], [seconds * 0.3, 0.35], [seconds, 0]);
}
