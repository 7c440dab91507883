import type { Point } from '../../core/geometry';

/** Map pixels between neighbouring points of the grid. */
export const space = 25;
const [columns, rows] = [Math.ceil(9232 / space), Math.ceil(8220 / space)];

export const snap = (value: number): number => Math.floor(value / space) * space;

/** The directions, in the order in which they are tried. */
const steps: readonly (readonly [x: number, y: number])[] = [
  [-1, -1],
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
];

export function SurroundPoint({ x, y }: Point): Point[] {
  return steps.map(([right, down]) => ({ x: x + right * space, y: y + down * space }));
}

/** Checks whether a character can step from `from` to the neighbouring point `to`. */
export type CanStep = (from: Point, to: Point) => boolean;

interface Open {
  at: number;
  /** Length of the path so far, plus the estimated rest. */
  cost: number;
  /** Of two points with equal costs, the one with the higher number is taken first. */
  turn: number;
}

/**
 * Returns the points from the start (excluded) to the end, or an empty path if there is none. Returns undefined if the search is still
 * undecided after `limit` points; 0 sets no limit.
 */
export function searchPath(start: Point, end: Point, canStep: CanStep, limit = 1000): Point[] | undefined {
  const goal = { x: snap(end.x), y: snap(end.y) };
  const first = indexOf({ x: snap(start.x), y: snap(start.y) });
  const last = indexOf(goal);
  const gone = new Map<number, number>([[first, 0]]);
  const parents = new Map<number, number>();
  const closed = new Set<number>();
  const queue = new Queue();
  queue.push({ at: first, cost: 0, turn: 0 });
  for (let expanded = 1, turn = 1, later = -1; ; expanded++) {
    const next = queue.take(closed);
    if (!next) return [];
    if (limit > 0 && expanded > limit) return undefined;
    const { at } = next;
    const from = pointOf(at);
    // The start stays open, because the path may return to it.
    if (at !== first) closed.add(at);
    const isOpen = (index: number): boolean => parents.has(index) && !closed.has(index);
    for (const to of SurroundPoint(from)) {
      if (to.x < 0 || to.y < 0 || to.x >= columns * space || to.y >= rows * space) continue;
      const index = indexOf(to);
      if (closed.has(index) || !canStep(from, to)) continue;
      const way = gone.get(at)! + (to.x === from.x || to.y === from.y ? 10 : 14);
      const known = isOpen(index);
      if (known && way >= gone.get(index)!) continue;
      gone.set(index, way);
      parents.set(index, at);
      const left = 10 * (Math.abs(goal.x - to.x) + Math.abs(goal.y - to.y));
      queue.push({ at: index, cost: way + left, turn: known ? later-- : turn++ });
    }
    if (isOpen(last)) return pathTo(last, first, parents);
  }
}

function pathTo(last: number, first: number, parents: ReadonlyMap<number, number>): Point[] {
  const path = [pointOf(last)];
  for (let at = parents.get(last); at !== undefined && at !== first; at = parents.get(at)) path.unshift(pointOf(at));
  return path;
}

const indexOf = ({ x, y }: Point): number => (y / space) * columns + x / space;
const pointOf = (index: number): Point => ({ x: (index % columns) * space, y: Math.floor(index / columns) * space });

/** Returns the cheapest point first. A point that has become cheaper is in the queue twice. */
class Queue {
  private readonly heap: Open[] = [];

  push(item: Open): void {
    const { heap } = this;
    let place = heap.push(item) - 1;
    while (place > 0) {
      const above = (place - 1) >> 1;
      if (!isBefore(item, heap[above]!)) break;
      heap[place] = heap[above]!;
      place = above;
    }
    heap[place] = item;
  }

  take(closed: ReadonlySet<number>): Open | undefined {
    for (;;) {
      const first = this.pop();
      if (!first || !closed.has(first.at)) return first;
    }
  }

  private pop(): Open | undefined {
    const { heap } = this;
    const [first] = heap;
    const item = heap.pop();
    if (!item || item === first) return first;
    let place = 0;
    for (;;) {
      let below = place * 2 + 1;
      if (below + 1 < heap.length && isBefore(heap[below + 1]!, heap[below]!)) below++;
      if (below >= heap.length || !isBefore(heap[below]!, item)) break;
      heap[place] = heap[below]!;
      place = below;
    }
    heap[place] = item;
    return first;
  }
}

function isBefore(a: Open, b: Open): boolean {
  return a.cost === b.cost ? a.turn > b.turn : a.cost < b.cost;
}
