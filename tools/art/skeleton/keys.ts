import type { NumberKey } from '../../../src/engine/skeleton_data';
import { NumberTrack } from '../../../src/engine/skeleton_tracks';

/** Time between two samples of a movement, in milliseconds. */
export const STEP = 20;

/** As few keys as draw the sampled curve again to within the tolerance; none when it never leaves `rest`. */
export function keysOf(samples: readonly number[], duration: number, tolerance: number, rest: number): NumberKey[] | undefined {
  if (samples.every((value) => Math.abs(value - rest) < tolerance)) return;
  const last = samples.length - 1;
  const timeOf = (index: number): number => (index === last ? duration : index * STEP);
  const digits = tolerance < 0.01 ? 1000 : 10;
  const value = (index: number): number => Math.round(samples[index]! * digits) / digits;
  const chosen = new Set([0, last]);
  for (;;) {
    const keys = [...chosen].sort((a, b) => a - b).map((index): NumberKey => [Math.round(timeOf(index)), value(index)]);
    const track = new NumberTrack(keys, duration, (it) => it);
    let worst = -1;
    let most = tolerance;
    for (const [index, sample] of samples.entries()) {
      const off = Math.abs(track.at(timeOf(index)) - sample);
      if (off <= most || chosen.has(index)) continue;
      most = off;
      worst = index;
    }
    if (worst < 0) return keys;
    chosen.add(worst);
  }
}
