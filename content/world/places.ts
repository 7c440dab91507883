import { Problem } from '../../tools/content/step';
import { type MapPoint, type Piece, pieces, scenesOf } from './sheets';

export type { MapPoint };

/** Converts a point of the floor plan, `height` metres above the floor, to map pixels. */
export function mapPoint(u: number, v: number, height = 0): MapPoint {
  return { x: Math.round(4616 + 155.885 * (u - v)), y: Math.round(90 * (u + v) - 2700 - 180 * height) };
}

/** Returns the middle of a piece's upper side, where the map shows its marker. */
export function topOf(piece: Piece): MapPoint {
  return mapPoint(piece.u + piece.wide / 2, piece.v + piece.deep / 2, piece.lift + piece.high);
}

const headHeight = 180;

/** Returns the map point above the head of the first person in a scene. */
export function sceneSpot(chapter: number, story: number): MapPoint {
  const scene = scenesOf(chapter)
    .split(/^## /m)
    .find((part) => part.startsWith(`Story ${story}:`));
  const spot = /^> character_create \w+,(\d+),(\d+)/m.exec(scene ?? '');
  if (!spot)
    throw new Problem(`content/world/scenes-${chapter}.md`, `story ${story}`, 'must put a character on the map with "> character_create"');
  return { x: Number(spot[1]), y: Number(spot[2]) - headHeight };
}

/** Numbers of each room's furniture start after these. Saves contain them, so they must never change. */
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

/** Number of each piece of furniture: the one in the table or, without one, the room's first number plus the place in the room. */
export const slotNumbers: ReadonlyMap<string, number> = numberSlots();

export function slotNumber(slot: string): number {
  const number = slotNumbers.get(slot);
  if (number === undefined) throw new Error(`there is no piece ${slot} in content/world/rooms.tsv`);
  return number;
}

/**
 * Returns names and numbers of objects that change together with a piece but are no pieces themselves, such as an effect that moves beside
 * it. The table lists their numbers after the piece's own.
 */
export function companions(slot: string): [name: string, number: number][] {
  const [, ...others] = pieces.find((piece) => piece.slot === slot)?.numbers ?? [];
  const alone = others.filter((number) => !pieces.some(({ numbers }) => numbers[0] === number));
  return alone.map((number, index) => [`${slot}_${index + 1}`, number]);
}

/** Returns the piece that this one changes with, if the table lists it there. */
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
