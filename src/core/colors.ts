import { type ColorFilter, colorFilter } from '../engine/filters';

/** Creates a filter that multiplies red, green and blue, and keeps alpha. */
function brightness(factor: number): ColorFilter {
  return colorFilter([factor, 0, 0, 0, 0, 0, factor, 0, 0, 0, 0, 0, factor, 0, 0, 0, 0, 0, 1, 0]);
}

export class ColorUtils {
  /** Darkens the characters in a dialogue who are not speaking. */
  static readonly ColorMatrix5 = brightness(0.8);
  /** Turns a figure into a black silhouette. */
  static readonly ColorMatrix6 = brightness(0);
  private static readonly colosFilter = new Map<string, readonly ColorFilter[]>();

  /** Returns filters of increasing brightness, from `start` up to but not including `end`. */
  static filterArr(start: number, end: number, step: number): readonly ColorFilter[] {
    const key = `${start}_${end}_${step}`;
    const known = ColorUtils.colosFilter.get(key);
    if (known) return known;
    const filters: ColorFilter[] = [];
    for (let factor = start; factor < end; factor += step) filters.push(brightness(factor));
    ColorUtils.colosFilter.set(key, filters);
    return filters;
  }
}
