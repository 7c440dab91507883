import { isInPolygon, type Point } from '../../core/geometry';
import { type Obstacles, slotOf } from './obstacles';
import { searchPath, snap, space } from './path_search';
import type { WalkwayRow } from './walkway_config';

export interface WayPoint extends Point {
  /** Set if the character reaches the point unseen: through a slide, a lift or a spiral staircase. */
  through?: 'shortcut';
}

interface Door {
  from: Point;
  there: Point;
  to: Room;
  length: number;
}

interface Room {
  name: string;
  floors: readonly (readonly Point[])[];
  doors: Door[];
}

/** Length in map pixels above which a connection is not a door but a shortcut, such as a slide. */
const longestDoor = 700;
/** Number of points that are searched in a room before the search is given up. */
const patience = 12_000;
/** Map pixels from the middle of a character to its side. */
const halfBody = 50;

const pointOf = ([x, y]: readonly [number, number]): Point => ({ x, y });
const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

/** Finds paths through the house: from room to room through the doors, and around the obstacles in each room. */
export class Walkways {
  private readonly rooms: readonly Room[];
  /** Paths found so far, by their end points. */
  private readonly known = new Map<string, readonly WayPoint[]>();

  constructor(
    rows: readonly WalkwayRow[],
    private readonly obstacles: Obstacles,
  ) {
    this.rooms = rows.map(({ room, floors }) => ({ name: room, floors: floors.map((corners) => corners.map(pointOf)), doors: [] }));
    for (const { room, doors } of rows) {
      for (const { to, from, there } of doors) this.addDoor(this.roomOf(room), this.roomOf(to), pointOf(from), pointOf(there));
    }
  }

  /** Must be called when the obstacles have changed. */
  forget(): void {
    this.known.clear();
  }

  /** Returns the room whose floor contains the point, or else the nearest one. */
  roomAt(point: Point): string {
    return this.find(point)?.name ?? '';
  }

  /** Checks whether a character at this point is in front of the whole room and may overlap it. */
  isBefore(room: string, { x, y }: Point): boolean {
    const [floor = []] = this.rooms.find(({ name }) => name === room)?.floors ?? [];
    const corners = floor.toSorted((a, b) => a.x - b.x);
    const [left, right] = [corners[0], corners.at(-1)];
    const bottom = floor.reduce<Point | undefined>((low, it) => (low && low.y > it.y ? low : it), undefined);
    if (!left || !right || !bottom || x < left.x - halfBody || x > right.x + halfBody) return false;
    const side = x < bottom.x ? left : right;
    const share = Math.min(1, (x - bottom.x) / (side.x - bottom.x));
    return y > bottom.y + (side.y - bottom.y) * share;
  }

  /** Returns the path between two points, which are moved to the grid. It ends early at a room that can't be crossed. */
  way(start: Point, end: Point): WayPoint[] {
    const key = [start.x, start.y, end.x, end.y].map(snap).join('_');
    let way = this.known.get(key);
    if (!way) {
      way = this.findWay({ x: snap(start.x), y: snap(start.y) }, { x: snap(end.x), y: snap(end.y) });
      this.known.set(key, way);
    }
    return way.map((point) => ({ ...point }));
  }

  private findWay(start: Point, end: Point): WayPoint[] {
    const [first, last] = [this.find(start), this.find(end)];
    if (!first || !last) return [];
    const way: WayPoint[] = [];
    let here = start;
    let room = first;
    for (const door of [...this.route(start, first, end, last), undefined]) {
      const goal = door?.from ?? end;
      const leg = this.cross(room, here, goal);
      if (!leg) return way;
      way.push(...leg);
      if (!door) break;
      if (door.length > longestDoor) way.push({ ...door.there, through: 'shortcut' });
      else way.push(...stepsTo({ x: snap(door.there.x), y: snap(door.there.y) }, leg.at(-1)!));
      here = door.there;
      room = door.to;
    }
    return way;
  }

  /** Returns the path through a room. */
  private cross(room: Room, from: Point, to: Point): Point[] | undefined {
    const isFree = this.freeFloor(from, to);
    const near = (a: Point, b: Point): boolean => Math.abs(a.x - b.x) <= space && Math.abs(a.y - b.y) <= space;
    if (near(from, to)) return [{ x: snap(to.x), y: snap(to.y) }];
    // Both ends of the path may be beside the floor.
    const isFloor = (point: Point): boolean => holds(room, point) || near(point, from) || near(point, to);
    const way = searchPath(from, to, (_, next) => isFloor(next) && (isFree(next) || near(next, to)), patience);
    return way?.length ? way : undefined;
  }

  /** Returns the doors on the shortest route. Shortcuts count ten times their length, so that people prefer doors. */
  private route(start: Point, first: Room, end: Point, last: Room): Door[] {
    interface Stop {
      room: Room;
      at: Point;
      length: number;
      doors: Door[];
    }
    const reached = new Set<Room>();
    const stops: Stop[] = [{ room: first, at: start, length: 0, doors: [] }];
    while (stops.length) {
      stops.sort((a, b) => a.length - b.length);
      const { room, at, length, doors } = stops.shift()!;
      if (room === last) return doors;
      if (reached.has(room)) continue;
      reached.add(room);
      for (const door of room.doors) {
        const rest = door.to === last ? distance(door.there, end) : 0;
        const through = door.length > longestDoor ? 10 * door.length : door.length;
        stops.push({ room: door.to, at: door.there, length: length + distance(at, door.from) + through + rest, doors: [...doors, door] });
      }
    }
    return [];
  }

  /** Returns a check for free points. Obstacles at the ends of the path don't count, so that people can get up from a chair or sit down. */
  private freeFloor(start: Point, end: Point): (point: Point) => boolean {
    const { obstacles } = this;
    const used = new Set(
      [start, end].flatMap((point) =>
        obstacles
          .near(point.x, point.y)
          .filter((it) => obstacles.isBlocked([it], point))
          .map(slotOf),
      ),
    );
    return (point) => {
      const near = obstacles.near(point.x, point.y);
      return !obstacles.isBlocked(used.size ? near.filter((it) => !used.has(slotOf(it))) : near, point);
    };
  }

  private find(point: Point): Room | undefined {
    const room = this.rooms.find((it) => holds(it, point));
    if (room) return room;
    const reach = (it: Room): number => Math.min(...it.floors.map((corners) => distanceTo(corners, point)));
    return [...this.rooms].sort((a, b) => reach(a) - reach(b))[0];
  }

  private roomOf(name: string): Room {
    return this.rooms.find((room) => room.name === name)!;
  }

  private addDoor(room: Room, to: Room, from: Point, there: Point): void {
    const length = distance(from, there);
    const isKnown = room.doors.some((door) => door.to === to && distance(door.from, from) < longestDoor / 2);
    if (isKnown) return;
    room.doors.push({ from, there, to, length });
    to.doors.push({ from: there, there: from, to: room, length });
  }
}

function holds({ floors }: Room, point: Point): boolean {
  return floors.some((corners) => isInPolygon(point, corners));
}

function distanceTo(corners: readonly Point[], point: Point): number {
  return Math.min(
    ...corners.map((a, index) => {
      const b = corners[(index + 1) % corners.length]!;
      const [x, y] = [b.x - a.x, b.y - a.y];
      const share = ((point.x - a.x) * x + (point.y - a.y) * y) / (x * x + y * y);
      const at = Math.min(Math.max(share, 0), 1);
      return distance(point, { x: a.x + x * at, y: a.y + y * at });
    }),
  );
}

/** Returns the points of the way through a door, as far apart as those of the grid. */
function stepsTo(there: Point, from: Point): Point[] {
  const count = Math.ceil(distance(from, there) / space);
  return Array.from({ length: count }, (_, index) => {
    const share = (index + 1) / count;
    return { x: from.x + (there.x - from.x) * share, y: from.y + (there.y - from.y) * share };
  });
}
