export type Point = readonly [x: number, y: number];

/** Returns the point at a share, from 0 to 1, of a smooth curve through all given points. */
export function alongCurve(points: readonly Point[], share: number): Point {
  const ways = points.length - 1;
  const at = Math.min(Math.max(share, 0), 1) * ways;
  const index = Math.min(Math.floor(at), ways - 1);
  const point = (offset: number): Point => points[Math.min(Math.max(index + offset, 0), ways)]!;
  const [before, start, end, after] = [point(-1), point(0), point(1), point(2)];
  const t = at - index;
  const bend = (axis: 0 | 1): number => {
    const [a, b, c, d] = [before[axis], start[axis], end[axis], after[axis]];
    return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
  };
  return [bend(0), bend(1)];
}
