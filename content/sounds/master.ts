import { effects } from './effects';
import { music, perform } from './music';
import { RATE, room, type Samples, shape } from './sound';

/** How loud things are, in LUFS. Effects stand a little before the music. */
const MUSIC = -18;
const EFFECT = -16;
const ROOM = 0.15;
/** Nothing is louder than this; what would be is bent, not cut. */
const CEILING = 0.89;

export const soundNames = [...Object.keys(music), ...Object.keys(effects)];

/** A finished sound: one channel for an effect, two for music. */
export function soundOf(name: string): Samples[] {
  const piece = music[name];
  if (piece) return finished(perform(piece), MUSIC, Number.POSITIVE_INFINITY);

  const { make, level = 0, room: share = ROOM } = effects[name]!;
  const dry = make();
  const sound = new Float32Array(dry.length + 0.3 * RATE);
  sound.set(dry);
  const answer = room(sound, 0.5);
  return finished([endedSoftly(sound.map((value, index) => value + share * answer[index]!))], EFFECT + level, 0.1);
}

function finished(channels: readonly Samples[], target: number, window: number): Samples[] {
  const gain = 10 ** ((target - loudness(channels, window)) / 20);
  return channels.map((channel) => channel.map((value) => bend(value * gain)));
}

function bend(value: number): number {
  const size = Math.abs(value);
  const free = 0.6 * CEILING;
  if (size <= free) return value;
  return Math.sign(value) * (free + (CEILING - free) * Math.tanh((size - free) / (CEILING - free)));
}

/** Leaves off the end that nobody hears. */
function endedSoftly(sound: Samples): Samples {
  const loudest = sound.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  const heard = sound.findLastIndex((value) => Math.abs(value) > loudest * 0.004);
  const end = (heard + 1) / RATE;
  return shape(sound.slice(0, heard + 1), [0, 1], [end - Math.min(0.05, end / 3), 1], [end, 0]);
}

/** The loudness of the loudest stretch of so many seconds, as an ear hears it. One channel counts for both ears. */
export function loudness(channels: readonly Samples[], window: number): number {
  const heard = channels.map((channel) => weighted(channel));
  const length = heard[0]!.length;
  const size = Math.min(length, Math.round(window * RATE));
  let [sum, most] = [0, 0];
  const energy = (index: number) => heard.reduce((total, channel) => total + channel[index]! ** 2, 0) * (heard.length === 1 ? 2 : 1);
  for (let index = 0; index < length; index++) {
    sum += energy(index) - (index >= size ? energy(index - size) : 0);
    if (index >= size - 1) most = Math.max(most, sum);
  }
  return -0.691 + 10 * Math.log10(most / size);
}

/** The two filters of ITU-R BS.1770: a head makes high tones louder, and the lowest are hardly heard. */
function weighted(sound: Samples): Samples {
  const shelf = (() => {
    const [k, q, high] = [Math.tan((Math.PI * 1681.97) / RATE), 0.7072, 10 ** (4 / 20)];
    const middle = high ** 0.4997;
    const scale = 1 + k / q + k * k;
    const front = [high + (middle * k) / q + k * k, 2 * (k * k - high), high - (middle * k) / q + k * k];
    return { front: front.map((it) => it / scale), back: [(2 * (k * k - 1)) / scale, (1 - k / q + k * k) / scale] };
  })();
  const low = (() => {
    const [k, q] = [Math.tan((Math.PI * 38.135) / RATE), 0.5003];
    const scale = 1 + k / q + k * k;
    return { front: [1, -2, 1], back: [(2 * (k * k - 1)) / scale, (1 - k / q + k * k) / scale] };
  })();
  return filtered(filtered(sound, shelf), low);
}

function filtered(sound: Samples, { front, back }: { front: number[]; back: number[] }): Samples {
  const [b0, b1, b2] = front as [number, number, number];
  const [a1, a2] = back as [number, number];
  let [x1, x2, y1, y2] = [0, 0, 0, 0];
  return sound.map((x) => {
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    [x2, x1, y2, y1] = [x1, x, y1, y];
    return y;
  });
}
