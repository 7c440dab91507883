import type { Point } from './curve';
import type { FillDefinition } from './definition';

/**
 * Returns the part of a unit square that a fill shows: first the common point of a triangle fan, then the outline. Radial fills start at
 * the top and run clockwise.
 */
export function fillShape({ method, reversed = false, amount = 1 }: FillDefinition): Point[] {
  const share = Math.max(0, Math.min(amount, 1));
  if (!share) return [];
  if (method === 'radial' && share < 1) return sector(share, reversed);
  const [from, to] = reversed ? [1 - share, 1] : [0, share];
  const [left, right] = method === 'horizontal' ? [from, to] : [0, 1];
  const [top, bottom] = method === 'vertical' ? [from, to] : [0, 1];
  return [
    [left, top],
    [left, top],
    [right, top],
    [right, bottom],
    [left, bottom],
  ];
}

const CORNERS: readonly { at: number; point: Point }[] = [
  { at: 1 / 8, point: [1, 0] },
  { at: 3 / 8, point: [1, 1] },
  { at: 5 / 8, point: [0, 1] },
  { at: 7 / 8, point: [0, 0] },
];

function sector(share: number, reversed: boolean): Point[] {
  const outline = [[0.5, 0] as const, ...CORNERS.filter((it) => it.at < share).map((it) => it.point), onEdge(share)];
  return [[0.5, 0.5], ...outline.map(([x, y]): Point => (reversed ? [1 - x, y] : [x, y]))];
}

/** Returns the point where a clock hand meets the edge of the square after a share of a full turn. */
function onEdge(share: number): Point {
  const angle = share * 2 * Math.PI;
  const [x, y] = [Math.sin(angle), -Math.cos(angle)];
  const reach = 0.5 / Math.max(Math.abs(x), Math.abs(y));
  return [0.5 + x * reach, 0.5 + y * reach];
}
