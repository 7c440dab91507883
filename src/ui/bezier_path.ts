import type { Pair, Point } from '../core/geometry';

/** Curves through which things fly: from the first control point to the last, drawn towards those between. */
export class BezierPath {
  /** The point at t, from 0 to 1. */
  static MultiPointBezier(points: readonly Point[], t: number): Point {
    const last = points.length - 1;
    let [x, y] = [0, 0];
    for (const [index, point] of points.entries()) {
      const share = BezierPath.erxiangshi(last, index) * (1 - t) ** (last - index) * t ** index;
      x += point.x * share;
      y += point.y * share;
    }
    return { x, y };
  }

  /** In how many ways k of n can be chosen. */
  static erxiangshi(n: number, k: number): number {
    let ways = 1;
    for (let i = 0; i < k; i++) ways = (ways * (n - i)) / (i + 1);
    return ways;
  }

  /** Points at equal steps of t. The first is the start; the end is not among them. */
  static CreateBezierPoints(points: readonly Point[], count: number): Point[] {
    return Array.from({ length: count }, (_, index) => BezierPath.MultiPointBezier(points, index / count));
  }

  /** The same points for a smooth line through all of them. */
  static CreateBezierPoints1(points: readonly Point[], count: number): Pair[] {
    return BezierPath.CreateBezierPoints(points, count).map(({ x, y }) => [x, y]);
  }
}
