import { type ColorFilter, colorFilter } from '../engine/filters';

/** Multiplies red, green and blue, and keeps alpha. */
function brightness(factor: number): ColorFilter {
  return colorFilter([factor, 0, 0, 0, 0, 0, factor, 0, 0, 0, 0, 0, factor, 0, 0, 0, 0, 0, 1, 0]);
}

export class ColorUtils {
  /** Those who listen while somebody speaks. */
  static readonly ColorMatrix5 = brightness(0.8);
  /** A black silhouette. */
  static readonly ColorMatrix6 = brightness(0);
  private static readonly colosFilter = new Map<string, readonly ColorFilter[]>();

  /** Filters that brighten step by step, from `start` on and below `end`. */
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
