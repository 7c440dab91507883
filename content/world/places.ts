import { type MapPoint, type Piece, pieces, scenesOf } from './sheets';

export type { MapPoint };

/** Where a point of the floor plan, `height` metres above the floor, stands on the map. */
export function mapPoint(u: number, v: number, height = 0): MapPoint {
  return { x: Math.round(4616 + 155.885 * (u - v)), y: Math.round(90 * (u + v) - 2700 - 180 * height) };
}

/** The middle of a piece's upper side, where its marker stands. */
export function topOf(piece: Piece): MapPoint {
  return mapPoint(piece.u + piece.wide / 2, piece.v + piece.deep / 2, piece.lift + piece.high);
}

const headHeight = 180;

/** Above the first person whom the story puts on the map. */
export function sceneSpot(chapter: number, story: number): MapPoint {
  const scene = scenesOf(chapter)
    .split(/^## /m)
    .find((part) => part.startsWith(`Story ${story}:`));
  const spot = /^> character_create \w+,(\d+),(\d+)/m.exec(scene ?? '');
  if (!spot) throw new Error(`scenes-${chapter}.md: story ${story} puts nobody on the map`);
  return { x: Number(spot[1]), y: Number(spot[2]) - headHeight };
}

/** Numbers of a room's furniture begin here. Saves hold them, so they never change. */
const firstNumber: Record<string, number> = {
  bedroom: 0,
  doorhall: 10_000,
  bedroomHallway: 20_000,
  dininghall: 30_000,
  kitchen: 40_000,
  gardenDown: 50_000,
  mainRoad: 60_000,
  gardenA: 70_000,
  gardenB: 80_000,
  Study: 90_000,
  gardenTop: 100_000,
  gardenE: 110_000,
  mainhall: 140_000,
  lobby: 150_000,
  gardenC: 160_000,
  balcony: 170_000,
  lounge: 180_000,
  magic: 190_000,
  collection: 200_000,
  gardenD: 210_000,
  master: 220_000,
  bathroom: 230_000,
  sewingroom: 240_000,
  swimpool: 250_000,
};

/** The number of each piece of furniture: its own, or its place in the room. */
export const slotNumbers: ReadonlyMap<string, number> = numberSlots();

export function slotNumber(slot: string): number {
  const number = slotNumbers.get(slot);
  if (number === undefined) throw new Error(`rooms.tsv has no piece ${slot}`);
  return number;
}

/**
 * Further numbers of a piece stand for what changes with it: another piece, or something that moves beside it.
 * The latter have names of their own, which this tells with their numbers.
 */
export function companions(slot: string): [name: string, number: number][] {
  const [, ...others] = pieces.find((piece) => piece.slot === slot)?.numbers ?? [];
  const alone = others.filter((number) => !pieces.some(({ numbers }) => numbers[0] === number));
  return alone.map((number, index) => [`${slot}_${index + 1}`, number]);
}

/** The piece with which this one changes. */
export function leaderOf({ numbers: [own] }: Piece): Piece | undefined {
  return pieces.find(({ numbers: [, ...others] }) => own !== undefined && others.includes(own));
}

function numberSlots(): Map<string, number> {
  const numbers = new Map<string, number>();
  const placeInRoom = new Map<string, number>();
  for (const piece of pieces) {
    if (!piece.slot) continue;
    const place = (placeInRoom.get(piece.room) ?? 0) + 1;
    placeInRoom.set(piece.room, place);
    numbers.set(piece.slot, piece.numbers[0] ?? firstNumber[piece.room]! + place);
  }
  return numbers;
}
