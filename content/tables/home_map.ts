import type { Animation, CloudRow, MapRow, SlotRow } from '../../src/home/map_config';
import { table } from '../../tools/content/table';
import { furnitureItems } from '../items/furniture';
import { companions, leaderOf, type MapPoint, mapPoint, slotNumber } from '../world/places';
import { fogChapters, type Piece, pieces, tasks } from '../world/sheets';

/* Furniture on the map. Pictures are named by room, piece and number: 0 for the old piece, then the styles. */

/** Tool that restores a piece, and the animations that hide the old piece and show the new one. */
type Manner = Pick<SlotRow, 'effect' | 'type_hide' | 'type_show' | 'starEffect' | 'chooseAnim'>;

const recipe = (number: number, duration = '', wait = ''): Animation => [String(number), wait, duration];
/** The old picture fades out in the dust of the last stroke. Then the new one appears. */
const swept: Manner = { effect: 'broom', type_hide: recipe(16, '300', '1500') };
const standing: Manner = { effect: 'hammer', type_hide: recipe(16, '180', '1000'), starEffect: true, chooseAnim: true };
const manners = {
  // Floors and walls never disappear: the old one stays until the new one covers it.
  surface: { ...swept, type_hide: recipe(0, '', '1650') },
  rug: { ...swept, type_show: recipe(21), chooseAnim: true },
  plant: { ...swept, type_show: recipe(21), starEffect: true, chooseAnim: true },
  hanging: { ...standing, type_show: recipe(12) },
  large: { ...standing, type_show: recipe(7) },
  small: { ...standing, type_show: recipe(10) },
} satisfies Record<string, Manner>;

const rooms = new Map(pieces.filter(({ slot }) => !slot).map((room) => [room.room, room]));

function fillsRoom({ room, u, v, wide }: Piece): boolean {
  const whole = rooms.get(room)!;
  return u === whole.u && v === whole.v && wide === whole.wide;
}

function mannerOf(piece: Piece): Manner {
  if (fillsRoom(piece)) return manners.surface;
  if (piece.high <= 0.05) return manners.rug;
  if (/plant|tree|flower|herb|lemon|hedge|palm/i.test(piece.slot)) return manners.plant;
  if (piece.lift >= 0.5) return manners.hanging;
  return piece.wide * piece.deep * piece.high > 1 ? manners.large : manners.small;
}

/** Returns the point where the tools work: in the corner of walls, in the middle of flat and hanging pieces, and in front of all others. */
function workplaceOf(piece: Piece): MapPoint {
  const { u, v, wide, deep, high, lift } = piece;
  if (fillsRoom(piece) && high > 0.05) return mapPoint(u + wide / 4, v + deep / 4, high / 3);
  const forwards = high > 0.3 && lift < 0.5 ? Math.min(wide, deep) / 2 : 0;
  return mapPoint(u + wide / 2 + forwards, v + deep / 2 + forwards, lift);
}

/** Returns the price of a style. Styles that players must win cost the item that they have won. All others are free. */
function priceOf(slot: string, style: number): string {
  const item = furnitureItems.find((it) => it.slot === slot && it.style === style);
  return item ? `4:${item.id}` : '0:0';
}

function slotRow(piece: Piece): SlotRow {
  const { room, slot, styles } = piece;
  const { x, y } = workplaceOf(piece);
  const looks = styles.map((_, style) => `${room}/${slot}-${style + 1}`);
  const leader = leaderOf(piece);
  // Pieces that no task restores are missing until the player wins them.
  const asFound = tasks.some((task) => task.slot === (leader ?? piece).slot) ? { itemID: `${room}/${slot}-0` } : {};
  return {
    ...{ id: slotNumber(slot), ui_name: slot, state: 1 },
    ...asFound,
    itemIDArr: looks,
    price: looks.map((_, style) => priceOf(slot, style)),
    coordinate: [String(x), String(y)],
    ...mannerOf(piece),
    // Show the tools only at the leading piece.
    ...(leader && { effect: undefined, combination: leader.numbers.map(String) }),
  };
}

/**
 * Returns the rows of a piece and of the objects that move beside it. These have no pictures of their own, and are restored with the piece.
 */
function withCompanions(head: SlotRow, { slot, numbers, styles }: Piece): SlotRow[] {
  if (numbers.length < 2) return [head];
  const combination = numbers.map(String);
  const others = companions(slot).map(([ui_name, id]) => ({
    ...{ id, ui_name, state: 1 },
    itemIDArr: styles.map(() => ''),
    combination,
  }));
  return [{ ...head, combination }, ...others];
}

const slots = pieces.filter(({ slot }) => slot).flatMap((piece) => withCompanions(slotRow(piece), piece));

export const mapTable = table<MapRow>('config/map', {
  1: { id: 1, res: 'map1', map: Object.fromEntries(slots.map((row) => [row.id, row])) },
});

/** Player levels that remove a cloud, instead of a chapter. */
const byLevel: Readonly<Record<number, number>> = { 10: 10 };
const clouds = [...fogChapters].map(([id, chapter]): CloudRow => (byLevel[id] ? { id, lv: byLevel[id] } : { id, chapter }));

export const cloudTable = table<{ ID: number; cloud: Record<number, CloudRow> }>('config/cloud', {
  1: { ID: 1, cloud: Object.fromEntries(clouds.map((cloud) => [cloud.id, cloud])) },
});
