import { readTsv } from '../../tools/content/tsv';
import { type MapPoint, mapPoint } from './places';

/** A rectangle of the floor plan, in metres. */
interface Area {
  u: number;
  v: number;
  wide: number;
  deep: number;
}

interface Standing extends Area {
  slot: string;
  room: string;
  high: number;
  lift: number;
}

type Point = readonly [u: number, v: number];

/** Metres above the floor from which on people can walk under a piece. */
const overhead = 1.8;
/** Height in metres up to which people can walk on a piece, such as a floor, a rug or a step. */
const flat = 0.2;
/** Higher pieces that people can stand on. */
const stages = new Set([
  'mainRoad_porch',
  'mainRoad_bridge0',
  'mainhall_blanket0',
  'gardenA_boat',
  'gardenA_bridge',
  'gardenA_jetty',
  'gardenC_bridge0',
  'gardenC_deck0',
  'swimpool_boat0',
  'wutai0',
]);
/** Flat pieces on which people can't stand. */
const holes = new Set(['gardenA_pool', 'swimpool_petal0', 'gardenC_lily0', 'gardenB_digpit']);
/**
 * Round pieces with the areas of their pictures: the pool is drawn larger than in the table, because it reaches under the boat and the
 * petals.
 */
export const round: Readonly<Record<string, Area>> = { swimpool_pool0: { u: 44.86, v: 20.96, wide: 4.48, deep: 3.88 } };
const seat = /bench|chair|restbox|seat|sofa|stool|throne/;
/** Largest distance in metres between the middle of a new piece and the person who speaks about it. */
const closeBy = 2.5;
/** Height in metres of the smallest person, and the largest share of them that may be hidden. */
const [child, seen] = [1.35, 0.15];
/** Smallest distances in metres between people and pieces: usually, and while they look at a new piece. */
const [shoe, body] = [0.1, 0.25];

const area = (u: number, v: number, wide: number, deep: number): Area => ({ u, v, wide, deep });
const holds = (it: Area, [u, v]: Point, more = 0): boolean =>
  u >= it.u - more && u <= it.u + it.wide + more && v >= it.v - more && v <= it.v + it.deep + more;

/** Returns whether a point is less than `distance` metres away from a piece. */
function touches(piece: Standing, [u, v]: Point, distance: number): boolean {
  const { wide, deep } = piece;
  if (!round[piece.slot]) return holds(piece, [u, v], distance);
  return Math.hypot((u - piece.u - wide / 2) / (wide / 2 + distance), (v - piece.v - deep / 2) / (deep / 2 + distance)) < 1;
}

const rows = readTsv('content/world/rooms.tsv', ['room', 'slot', 'u', 'v', 'wide', 'deep', 'high', 'lift', 'more'], ['room', 'slot']);

const rooms = rows
  .filter((row) => !row.slot)
  .map((row) => ({
    name: row.room,
    floors: [[row.u, row.v, row.wide, row.deep], ...row.more.split('; ').map((text) => text.split(' '))]
      .filter((numbers) => numbers.length === 4)
      .map((numbers) => area(...(numbers.map(Number) as [number, number, number, number]))),
  }));

const pieces = rows
  .filter((row) => row.slot)
  .map(
    (row): Standing => ({
      ...area(Number(row.u), Number(row.v), Number(row.wide), Number(row.deep)),
      ...round[row.slot],
      slot: row.slot,
      room: row.room,
      high: Number.parseFloat(row.high) || 0,
      lift: Number(row.lift) || 0,
    }),
  );

/** Returns whether a piece is wallpaper: it is as large as the floor of its room. */
const isWall = (piece: Standing): boolean =>
  piece.high > 1 && rooms.some(({ floors: [floor] }) => floor?.wide === piece.wide && floor.deep === piece.deep);
const obstacles = pieces.filter(
  (piece) => !stages.has(piece.slot) && (holes.has(piece.slot) || (piece.high > flat && piece.lift < overhead && !isWall(piece))),
);

/** Offsets along u and v in metres, the shortest first. */
const steps: readonly Point[] = Array.from({ length: 41 * 41 }, (_, at): Point => [(at % 41) / 5 - 4, Math.floor(at / 41) / 5 - 4]).sort(
  ([a, b], [c, d]) => Math.hypot(a, b) - Math.hypot(c, d),
);

function roomAt(point: Point): string | undefined {
  const room = rooms.find(({ floors }) => floors.some((floor) => holds(floor, point)));
  return room?.name ?? stageAt(point)?.room;
}

function stageAt(point: Point): Standing | undefined {
  return pieces.find((piece) => stages.has(piece.slot) && holds(piece, point, shoe));
}

/** Returns the piece that blocks the place of a person on the map, "no floor" outside of rooms, or undefined for a free place. */
export function inTheWay({ x, y }: MapPoint, sits = false): string | undefined {
  const [across, down] = [(x - 4616) / 155.885, (y + 2700) / 90];
  const point: Point = [(down + across) / 2, (down - across) / 2];
  if (!roomAt(point)) return 'no floor';
  if (stageAt(point)) return undefined;
  return obstacles.find((piece) => touches(piece, point, shoe) && !(sits && seat.test(piece.slot)))?.slot;
}

/**
 * Returns the map point at which a person stands to speak about a new piece: the nearest one in front of the piece where furniture hides
 * almost nothing of the person.
 */
export function spotBefore(slot: string): MapPoint | undefined {
  const piece = pieces.find((it) => it.slot === slot);
  if (!piece) return undefined;
  const { u, v, wide, deep, room } = piece;
  const near = obstacles.filter((it) => it.room === room);
  const isFree = (point: Point): boolean =>
    roomAt(point) === room && (stageAt(point) !== undefined || !near.some((it) => touches(it, point, body)));
  // People look at floors, rugs and wallpaper from the middle of the piece.
  const isGround = !near.includes(piece);
  const before = isGround ? 0 : 0.3;
  // The piece would hide a person behind it.
  const isBehind = ([right, left]: Point): boolean => !isGround && right < u + wide && left < v + deep;
  let best: { spot: MapPoint; share: number } | undefined;
  for (const [right, left] of steps) {
    // From further away it would not be clear which piece is meant.
    if (best && Math.hypot(right, left) > closeBy) break;
    const point: Point = [u + wide / 2 + before + right, v + deep / 2 + before + left];
    if (isBehind(point) || !isFree(point)) continue;
    const spot = mapPoint(...point);
    const { share } = hiddenAt(spot, child);
    if (share < seen) return spot;
    if (!best || share < best.share) best = { spot, share };
  }
  return best?.spot;
}

type Box = Standing & { top: number };

/** The back walls of all rooms. They hide what stands on their other side. */
const walls: readonly Box[] = rows
  .filter((row) => !row.slot)
  .flatMap((row): Box[] => {
    const [u, v, wide, deep] = [Number(row.u), Number(row.v), Number(row.wide), Number(row.deep)];
    const [right = 0, left = right] = row.high.split('/').map((high) => Number.parseFloat(high) || 0);
    const wall = (side: string, place: Area, high: number): Box => ({
      ...place,
      slot: `${row.room}'s ${side} wall`,
      room: row.room,
      high,
      lift: 0,
      top: high,
    });
    const thick = 0.15;
    return [wall('right', area(u, v - thick, wide, thick), right), wall('left', area(u - thick, v, thick, deep), left)].filter(
      (it) => it.high,
    );
  });
/** Returns whether a piece is a narrow one that hangs overhead, such as a string of bottles. Such pieces hide no people. */
const isString = (piece: Standing): boolean => piece.lift > overhead && Math.min(piece.wide, piece.deep) < 0.5;
const screens: readonly Box[] = [
  ...walls,
  ...pieces.filter((it) => it.high > 0.5 && !isWall(it) && !isString(it)).map((it) => ({ ...it, top: it.lift + it.high })),
];

/** Returns the share of a person at a point of the map that is hidden, and the names of the pieces and walls that hide it. */
export function hiddenAt({ x, y }: MapPoint, tall: number): { share: number; by: string[] } {
  const [across, down] = [(x - 4616) / 155.885, (y + 2700) / 90];
  const by = new Set<string>();
  let [hidden, all] = [0, 0];
  for (const aside of [-0.12, 0, 0.12]) {
    for (let z = 0.1; z < tall; z += 0.2) {
      const [u, v] = [(down + across) / 2 + aside, (down - across) / 2 - aside];
      // The camera looks along the diagonal of the three axes.
      const screen = screens.find((it) => {
        const near = Math.max(0.05, it.u - u, it.v - v, it.lift - z);
        return near < Math.min(it.u + it.wide - u, it.v + it.deep - v, it.top - z);
      });
      all += 1;
      if (!screen) continue;
      hidden += 1;
      by.add(screen.slot);
    }
  }
  return { share: hidden / all, by: [...by] };
}
