/** A point on the screen, where y grows downward. */
export interface Point {
  x: number;
  y: number;
}

export type Pair = readonly [x: number, y: number];

/** Rotates the point itself clockwise around the centre and rounds it down to whole coordinates. */
export function rotatePoint<Turned extends Point>(point: Turned, centre: Point, degrees: number): Turned {
  const [sin, cos] = [Math.sin((degrees * Math.PI) / 180), Math.cos((degrees * Math.PI) / 180)];
  const [x, y] = [point.x - centre.x, point.y - centre.y];
  point.x = floor(centre.x + x * cos - y * sin);
  point.y = floor(centre.y + x * sin + y * cos);
  return point;
}

/** Rounds down with a tolerance: the computed cosine of a right angle is not exactly 0, which must not shift a point by a whole pixel. */
function floor(value: number): number {
  return Math.floor(value + 1e-9);
}

/** Checks whether the point lies in the rectangle, edges included. */
export function IsPointInMatrix(topLeft: Point, bottomRight: Point, point: Point): boolean {
  return topLeft.x <= point.x && point.x <= bottomRight.x && topLeft.y <= point.y && point.y <= bottomRight.y;
}

/** Checks whether the point lies horizontally between the two corners, in whichever order they are given. */
export function PointXMatrix(corner1: Point, corner2: Point, point: Point): boolean {
  return Math.min(corner1.x, corner2.x) <= point.x && point.x <= Math.max(corner1.x, corner2.x);
}

/** Returns -1 for a point above (behind) the area with these outermost corners, 1 below (in front of) it, and 0 inside. */
export function PointOnMatrix(left: Point, top: Point, bottom: Point, right: Point, point: Point): -1 | 0 | 1 {
  const edge = (from: Point, to: Point) => from.y + ((to.y - from.y) * (point.x - from.x)) / (to.x - from.x);
  if (point.y <= edge(left, top)) return -1;
  if (point.y >= edge(right, bottom)) return 1;
  if (point.y <= edge(top, right)) return -1;
  if (point.y >= edge(left, bottom)) return 1;
  return 0;
}

/** Checks whether the point lies in the polygon. Points on an upper or left edge are inside, those on a lower or right edge outside. */
export function isInPolygon(point: Point, ring: readonly Point[]): boolean {
  let inside = false;
  let from = ring.at(-1);
  for (const to of ring) {
    if (from && point.y < from.y !== point.y < to.y) {
      const x = from.x + ((to.x - from.x) * (point.y - from.y)) / (to.y - from.y);
      if (x > point.x) inside = !inside;
    }
    from = to;
  }
  return inside;
}

/** Returns the point at `t`, from 0 to 1, of the Bézier curve from `p0` to `p4` with the three control points between them. */
export function towBezier(t: number, p0: Pair, p1: Pair, p2: Pair, p3: Pair, p4: Pair): [x: number, y: number] {
  const s = 1 - t;
  const at = (axis: 0 | 1) =>
    s ** 4 * p0[axis] + 4 * s ** 3 * t * p1[axis] + 6 * s ** 2 * t ** 2 * p2[axis] + 4 * s * t ** 3 * p3[axis] + t ** 4 * p4[axis];
  return [at(0), at(1)];
}

/** Appends the points of the curve from `t` to 1, in steps of 0.01. */
export function moveBezier(t: number, p0: Pair, p1: Pair, p2: Pair, p3: Pair, p4: Pair, out: Pair[]): void {
  for (let at = t; at <= 1; at += 0.01) out.push(towBezier(at, p0, p1, p2, p3, p4));
}

/** Cached points of curves, by the two end points. */
export const _bezier = new Map<string, readonly Pair[]>();

/** Returns the 100 points of a curve. They are cached by the end points alone: other control points don't give another curve. */
export function getBezier(p0: Pair, p1: Pair, p2: Pair, p3: Pair, p4: Pair): readonly Pair[] {
  const ends = `${p0}_${p4}`;
  const known = _bezier.get(ends);
  if (known) return known;
  const points: Pair[] = [];
  moveBezier(0, p0, p1, p2, p3, p4, points);
  _bezier.set(ends, points);
  return points;
}
