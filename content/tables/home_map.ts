import type { Animation, CloudRow, MapRow, SlotRow } from '../../src/home/map_config';
import { table } from '../../tools/content/table';
import { furnitureItems } from '../items/furniture';
import { companions, mapPoint, slotNumber } from '../world/places';
import { type Piece, pieces, tasks } from '../world/sheets';

/* The furniture of the house as the map shows it. Its pictures are named by room, piece and number: 0 as found, then its styles. */

/** With which tool it is restored, and how the new piece comes. */
type Manner = Pick<SlotRow, 'effect' | 'type_show' | 'starEffect' | 'chooseAnim'>;

const recipe = (number: number, duration = ''): Animation => [String(number), '', duration];
const standing: Manner = { effect: 'hammer', starEffect: true, chooseAnim: true };
const manners = {
  surface: { effect: 'broom', type_show: recipe(15, '600') },
  rug: { effect: 'broom', type_show: recipe(21), chooseAnim: true },
  plant: { effect: 'broom', type_show: recipe(21), starEffect: true, chooseAnim: true },
  hanging: { ...standing, type_show: recipe(12) },
  large: { ...standing, type_show: recipe(7) },
  small: { ...standing, type_show: recipe(10) },
} satisfies Record<string, Manner>;

/** The old look fades away. */
const leaving = recipe(16, '300');

const rooms = new Map(pieces.filter(({ slot }) => !slot).map((room) => [room.room, room]));

function mannerOf(piece: Piece): Manner {
  const room = rooms.get(piece.room)!;
  const fillsRoom = piece.u === room.u && piece.v === room.v && piece.wide === room.wide;
  if (fillsRoom) return manners.surface;
  if (piece.high <= 0.05) return manners.rug;
  if (/plant|tree|flower|herb|lemon|hedge|palm/i.test(piece.slot)) return manners.plant;
  if (piece.lift >= 0.5) return manners.hanging;
  return piece.wide * piece.deep * piece.high > 1 ? manners.large : manners.small;
}

/** Styles that are won are there for whoever has won them; all others are free. */
function priceOf(slot: string, style: number): string {
  const item = furnitureItems.find((it) => it.slot === slot && it.style === style);
  return item ? `4:${item.id}` : '0:0';
}

function slotRow(piece: Piece): SlotRow {
  const { room, slot, u, v, wide, deep, high, lift, styles } = piece;
  const { x, y } = mapPoint(u + wide / 2, v + deep / 2, lift + high / 2);
  const looks = styles.map((_, style) => `${room}/${slot}-${style + 1}`);
  // What no task restores isn't there before it is won.
  const asFound = tasks.some((task) => task.slot === slot) ? { itemID: `${room}/${slot}-0` } : {};
  return {
    ...{ id: slotNumber(slot), ui_name: slot, state: 1 },
    ...asFound,
    itemIDArr: looks,
    price: looks.map((_, style) => priceOf(slot, style)),
    coordinate: [String(x), String(y)],
    type_hide: leaving,
    ...mannerOf(piece),
  };
}

/** A piece, and what moves beside it: that shows nothing by itself and is restored with the piece. */
function withCompanions(head: SlotRow, { slot, numbers, styles }: Piece): SlotRow[] {
  if (numbers.length < 2) return [head];
  const combination = numbers.map(String);
  const others = companions(slot).map((ui_name, index) => ({
    ...{ id: numbers[index + 1]!, ui_name, state: 1 },
    itemIDArr: styles.map(() => ''),
    combination,
  }));
  return [{ ...head, combination }, ...others];
}

const slots = pieces.filter(({ slot }) => slot).flatMap((piece) => withCompanions(slotRow(piece), piece));

export const mapTable = table<MapRow>('config/map', {
  1: { id: 1, res: 'map1', map: Object.fromEntries(slots.map((row) => [row.id, row])) },
});

/** The chapter that lifts the fog from where it takes place, by cloud. */
const chapters: Readonly<Record<number, number>> = {
  ...{ 0: 5, 1: 3, 2: 15, 3: 13, 4: 23, 5: 8, 6: 29, 7: 10 },
  ...{ 8: 35, 9: 20, 11: 26, 13: 38, 14: 9, 15: 34, 16: 33 },
};
const clouds: CloudRow[] = [...Object.entries(chapters).map(([id, chapter]) => ({ id: Number(id), chapter })), { id: 10, lv: 10 }];

export const cloudTable = table<{ ID: number; cloud: Record<number, CloudRow> }>('config/cloud', {
  1: { ID: 1, cloud: Object.fromEntries(clouds.map((cloud) => [cloud.id, cloud])) },
});
