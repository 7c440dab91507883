import { type Ease, ease } from './ease';
import type { NumberKey } from './skeleton_data';

const step: Ease = (t) => (t < 1 ? 0 : 1);

/** Computes a number at any time between its keys. */
export class NumberTrack {
  private readonly times: Float64Array;
  private readonly values: Float64Array;
  /** Slope of the smooth curve at each key, per millisecond. */
  private readonly slopes: Float64Array;
  private readonly eases: (Ease | undefined)[];

  /** `toValue` converts the values of the keys to those of the figure. */
  constructor(keys: readonly NumberKey[], duration: number, toValue: (value: number) => number) {
    this.times = Float64Array.from(keys, ([time]) => time);
    this.values = Float64Array.from(keys, ([, value]) => toValue(value));
    this.eases = keys.map(([, , name]) => (name === 'step' ? step : name && ease[name]));
    this.slopes = this.times.map((_, index) => this.slope(index, duration));
  }

  at(time: number): number {
    const { times, values, slopes } = this;
    const last = times.length - 1;
    if (last < 0) return 0;
    if (time <= times[0]!) return values[0]!;
    if (time >= times[last]!) return values[last]!;
    let index = 0;
    while (times[index + 1]! <= time) index += 1;
    const length = times[index + 1]! - times[index]!;
    const t = (time - times[index]!) / length;
    const from = values[index]!;
    const way = values[index + 1]! - from;
    const curve = this.eases[index];
    if (curve) return from + way * curve(t);
    const rest = 1 - t;
    return from + way * t * t * (3 - 2 * t) + length * t * rest * (rest * slopes[index]! - t * slopes[index + 1]!);
  }

  /**
   * Returns 0 where the movement reverses or ends; otherwise a slope between those before and after the key, so that the curve never
   * overshoots.
   */
  private slope(index: number, duration: number): number {
    const last = this.times.length - 1;
    const isRound = last > 1 && this.times[0] === 0 && this.times[last] === duration && this.values[0] === this.values[last];
    const isEnd = index === 0 || index === last;
    if (isEnd && !isRound) return 0;
    const before = this.steepness(isEnd ? last - 1 : index - 1);
    const after = this.steepness(isEnd ? 0 : index);
    return before * after > 0 ? (2 * before * after) / (before + after) : 0;
  }

  private steepness(index: number): number {
    const length = this.times[index + 1]! - this.times[index]!;
    return length > 0 ? (this.values[index + 1]! - this.values[index]!) / length : 0;
  }
}

/** Returns the name that is valid at a time. */
export class NameTrack {
  constructor(private readonly keys: readonly [number, string | null][]) {}

  /** Returns `otherwise` before the first key. */
  at(time: number, otherwise: string | null): string | null {
    const { keys } = this;
    let next = 0;
    while (next < keys.length && keys[next]![0] <= time) next += 1;
    return next ? keys[next - 1]![1] : otherwise;
  }
}
