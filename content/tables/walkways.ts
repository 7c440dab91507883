import type { WalkwayRow } from '../../src/home/walking/walkway_config';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { readTsv } from '../../tools/content/tsv';
import { mapPoint } from '../world/places';

/* Where people can walk on the map: the floors of the rooms, and the doors between them. */

/** Rectangle on the floor plan, in metres. */
interface Floor {
  u: number;
  v: number;
  wide: number;
  deep: number;
}

type Place = [u: number, v: number];

const sheet = 'content/world/rooms.tsv';
const outside = 'Mavlen';
/** Distance in metres between a wall and a character who is about to go through its door. */
const inside = 0.35;

const rooms = readTsv(sheet, ['room', 'slot', 'u', 'v', 'wide', 'deep', 'more', 'doors'], ['room', 'slot']).filter((row) => !row.slot);

const floors = new Map<string, Floor[]>(
  rooms.map(({ room, u, v, wide, deep, more }) => {
    const others = more ? more.split(';').map((part) => part.trim().split(' ').map(Number)) : [];
    return [room, [[u, v, wide, deep].map(Number), ...others].map(([left, top, width, depth]) => floor(left!, top!, width!, depth!))];
  }),
);

function floor(u: number, v: number, wide: number, deep: number): Floor {
  return { u, v, wide, deep };
}

function nearestOn(room: string, [u, v]: Place): Place {
  const clamp = (value: number, from: number, length: number) => Math.min(Math.max(value, from + inside), from + length - inside);
  const places = floors.get(room)!.map((it): Place => [clamp(u, it.u, it.wide), clamp(v, it.v, it.deep)]);
  return places.reduce((best, place) => (distance(place, [u, v]) < distance(best, [u, v]) ? place : best));
}

const onMap = ([u, v]: Place): [number, number] => {
  const { x, y } = mapPoint(u, v);
  return [x, y];
};

interface Exit {
  to: string;
  at: Place;
}

const exits = new Map<string, Exit[]>(
  rooms.map(({ room, doors }) => {
    const all = doors.split(';').map((text) => text.trim().split(' '));
    const known = all.filter(([to]) => to && to !== outside);
    for (const [to = ''] of known) if (!floors.has(to)) throw new Problem(sheet, room, `has a door to "${to}", but there is no such room`);
    return [room, known.map(([to = '', u, v]) => ({ to, at: [Number(u), Number(v)] }))];
  }),
);

const distance = ([u, v]: Place, [toU, toV]: Place): number => Math.hypot(toU - u, toV - v);

const isOn = (room: string, [u, v]: Place): boolean =>
  floors.get(room)!.some((it) => u >= it.u && u <= it.u + it.wide && v >= it.v && v <= it.v + it.deep);

/**
 * Returns the points on both sides of an exit. Stairs begin in one room and end in the other. All other exits are crossed where the rooms
 * are closest.
 */
function sidesOf(room: string, { to, at }: Exit): [from: Place, there: Place] {
  const back = exits.get(to)!.find((exit) => exit.to === room);
  if (back && isOn(room, at) && isOn(to, back.at)) return [at, back.at];
  const there = nearestOn(to, nearestOn(room, nearestOn(to, at)));
  return [nearestOn(room, there), there];
}

/** Returns whether an exit belongs to the room. An exit that lies in a third room is reached through the doors of that room. */
const isOwn = (room: string, { to, at }: Exit): boolean =>
  ![...floors.keys()].some((other) => other !== room && other !== to && isOn(other, at));

const doorsOf = (room: string): WalkwayRow['doors'] =>
  exits
    .get(room)!
    .filter((exit) => isOwn(room, exit))
    .map((exit) => {
      const [from, there] = sidesOf(room, exit);
      return { to: exit.to, from: onMap(from), there: onMap(there) };
    });

const cornersOf = ({ u, v, wide, deep }: Floor): [number, number][] =>
  [[u, v] as Place, [u + wide, v] as Place, [u + wide, v + deep] as Place, [u, v + deep] as Place].map(onMap);

export const walkwayTable = table<WalkwayRow>(
  'config/walkway',
  Object.fromEntries(
    rooms.map(({ room }, index) => [index + 1, { id: index + 1, room, floors: floors.get(room)!.map(cornersOf), doors: doorsOf(room) }]),
  ),
);
