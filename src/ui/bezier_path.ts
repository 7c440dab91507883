import type { Pair, Point } from '../core/geometry';

/** Curves for flights. They lead from the first control point to the last one, and bend towards the points between them. */
export class BezierPath {
  /** Returns the point at `t`, from 0 for the start to 1 for the end. */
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

  /** Returns the binomial coefficient: the number of ways to choose k of n. */
  static erxiangshi(n: number, k: number): number {
    let ways = 1;
    for (let i = 0; i < k; i++) ways = (ways * (n - i)) / (i + 1);
    return ways;
  }

  /** Returns points at equal steps of `t`. They include the start, but not the end. */
  static CreateBezierPoints(points: readonly Point[], count: number): Point[] {
    return Array.from({ length: count }, (_, index) => BezierPath.MultiPointBezier(points, index / count));
  }

  /** Returns the same points as pairs. */
  static CreateBezierPoints1(points: readonly Point[], count: number): Pair[] {
    return BezierPath.CreateBezierPoints(points, count).map(({ x, y }) => [x, y]);
  }
}
