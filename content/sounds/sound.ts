/** Sounds are made of samples between -1 and 1. What is here works on them; `instruments.ts` makes them. */
export const RATE = 32_000;

export type Samples = Float32Array;

/** A sound that begins so many seconds after the start. */
export type Placed = readonly [start: number, sound: Samples, loudness?: number];

export const silence = (seconds: number): Samples => new Float32Array(Math.round(seconds * RATE));

/** Lays sounds over each other. */
export function mix(...parts: readonly Placed[]): Samples {
  const end = Math.max(...parts.map(([start, sound]) => Math.round(start * RATE) + sound.length));
  const mixed = new Float32Array(end);
  for (const part of parts) add(mixed, part);
  return mixed;
}

/** Adds a sound to a longer one; what would go past the end goes on at the beginning, as a loop needs it. */
export function add(target: Samples, [start, sound, loudness = 1]: Placed): void {
  let at = Math.round(start * RATE) % target.length;
  for (const value of sound) {
    target[at] = target[at]! + value * loudness;
    at = at + 1 === target.length ? 0 : at + 1;
  }
}

/** Changes the loudness on the way: pairs of seconds and loudness, joined by straight lines. */
export function shape(sound: Samples, ...points: readonly (readonly [second: number, loudness: number])[]): Samples {
  let next = 0;
  return sound.map((value, index) => {
    const second = index / RATE;
    while (next < points.length && points[next]![0] <= second) next += 1;
    const [before, after] = [points[next - 1] ?? points[0]!, points[next] ?? points.at(-1)!];
    const share = after[0] > before[0] ? (second - before[0]) / (after[0] - before[0]) : 0;
    return value * (before[1] + (after[1] - before[1]) * share);
  });
}

/** Random numbers from -1 to 1 that are the same in every build. */
export function randoms(seed: number): () => number {
  let state = seed * 2_654_435_761;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2_147_483_648 - 1;
  };
}

/** Lets a band of frequencies through. `width` is its share of the middle; the middle may move from `from` to `to`. */
export function band(sound: Samples, from: number, to = from, width = 1): Samples {
  let [low, middle] = [0, 0];
  return sound.map((value, index) => {
    const frequency = from * (to / from) ** (index / sound.length);
    const speed = 2 * Math.sin((Math.PI * Math.min(frequency, RATE / 6)) / RATE);
    low += speed * middle;
    const high = value - low - width * middle;
    middle += speed * high;
    return middle * width;
  });
}

/** Takes off what lies above a frequency. */
export function soften(sound: Samples, frequency: number): Samples {
  const share = 1 - Math.exp((-2 * Math.PI * frequency) / RATE);
  let level = 0;
  return sound.map((value) => {
    level += share * (value - level);
    return level;
  });
}

const combs = [0.0297, 0.0371, 0.0411, 0.0437];
const blurs = [0.005, 0.0017];

/** The answer of a small room with wooden walls. `spread` moves the walls a little, for the other ear. */
export function room(sound: Samples, seconds = 0.7, spread = 0): Samples {
  let answer = new Float32Array(sound.length);
  for (const comb of combs) {
    const size = Math.round((comb + spread) * RATE);
    const feedback = 10 ** ((-3 * comb) / seconds);
    const line = new Float32Array(size);
    let soft = 0;
    for (let index = 0; index < sound.length; index++) {
      const heard = line[index % size]!;
      soft += 0.45 * (heard - soft);
      line[index % size] = sound[index]! + soft * feedback;
      answer[index] = answer[index]! + heard / combs.length;
    }
  }
  for (const blur of blurs) {
    const size = Math.round((blur + spread / 3) * RATE);
    const line = new Float32Array(size);
    answer = answer.map((value, index) => {
      const heard = line[index % size]!;
      line[index % size] = value + heard * 0.6;
      return heard - value * 0.6;
    });
  }
  return answer;
}
