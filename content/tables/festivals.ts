import type { FestivalLevelRow, FestivalRow } from '../../src/core/tables/coin_config';
import { table } from '../../tools/content/table';

interface Festival {
  tag: FestivalRow['subtable'];
  /** Month and day. */
  from: string;
  until: string;
  suit: number;
  levels: number;
  /** The suit's pieces, the dress last. */
  clothes: readonly number[];
  furniture?: readonly number[];
}

const festivals: readonly Festival[] = [
  {
    tag: 'christmas',
    from: '12-21',
    until: '1-4',
    suit: 24,
    levels: 16,
    clothes: [803023, 805027, 807025, 802034, 801034, 804034],
  },
  { tag: 'spring', from: '2-5', until: '2-24', suit: 30, levels: 20, clothes: [803026, 807028, 802040, 801040, 804040] },
  { tag: 'labour', from: '4-25', until: '5-12', suit: 43, levels: 24, clothes: [805042, 802055, 801052, 804052] },
  {
    tag: 'duanwu',
    from: '6-6',
    until: '6-23',
    suit: 48,
    levels: 24,
    clothes: [805047, 803042, 807041, 802060, 801057, 804057],
    furniture: [700444, 700442, 700443, 700446],
  },
  { tag: 'sun', from: '7-10', until: '7-24', suit: 45, levels: 24, clothes: [805044, 807039, 802057, 801054, 804054] },
  {
    tag: 'love',
    from: '8-5',
    until: '8-20',
    suit: 50,
    levels: 24,
    clothes: [803044, 805048, 807043, 802062, 801059, 804059],
    furniture: [700494],
  },
  {
    tag: 'moon',
    from: '9-16',
    until: '10-16',
    suit: 54,
    levels: 38,
    clothes: [803047, 807047, 802066, 801063, 804063],
    furniture: [700535, 700533, 700497, 700542, 700495],
  },
  {
    tag: 'halloween',
    from: '10-20',
    until: '11-19',
    suit: 55,
    levels: 37,
    clothes: [803048, 805051, 807048, 802067, 801064, 804064],
    furniture: [700564, 700565, 700568, 700557, 700555, 700563],
  },
];

/** Board items and their counts, which the levels between the prizes give in turn. */
const treats: readonly (readonly [item: number, count: number])[] = [
  [100501, 1],
  [100303, 1],
  [100203, 2],
  [100701, 1],
  [109501, 1],
  [100601, 1],
  [100304, 1],
  [109101, 1],
  [100103, 1],
  [100702, 1],
];

export const festivalTable = table<FestivalRow>(
  'config/coin',
  Object.fromEntries(
    festivals.map((festival, index) => {
      const id = index + 1;
      return [
        id,
        {
          id,
          name: `coin_name_${id}`,
          subtable: festival.tag,
          start: `${festival.from} 00:00:00`,
          end: `${festival.until} 00:00:00`,
          unlocklv: 4,
          bulletin_ID: shownOf(festival).map(String),
          suit_ID: festival.suit,
          noticeDse: [`coin_notice_${id}_1`, `coin_notice_${id}_2`],
        },
      ];
    }),
  ),
);

/** Returns the four best pieces, which the notice board shows. */
function shownOf({ clothes, furniture = [] }: Festival): readonly number[] {
  const pieces = furniture.slice(-2);
  return [...pieces, ...clothes.slice(pieces.length - 4)];
}

const levelTable = (tag: FestivalRow['subtable']) =>
  table<FestivalLevelRow>(`config/${tag}`, levels(festivals.find((one) => one.tag === tag)!));

export const christmasTable = levelTable('christmas');
export const springTable = levelTable('spring');
export const labourTable = levelTable('labour');
export const duanwuTable = levelTable('duanwu');
export const sunTable = levelTable('sun');
export const loveTable = levelTable('love');
export const moonTable = levelTable('moon');
export const halloweenTable = levelTable('halloween');

/** Returns the gold that a level needs: 50, 100, 160, 230 and so on. At Christmas each level needs 100 more than the one before. */
function goldAt(level: number, tag: string): number {
  return tag === 'christmas' ? 100 * level : 5 * level * level + 35 * level + 10;
}

/**
 * Returns the prizes by level. Furniture is on every second level, so that a player who plays once a day gets all of it. The suit is spread
 * over the whole festival.
 */
function prizesOf({ levels: count, clothes, furniture = [] }: Festival): ReadonlyMap<number, number> {
  const prizes = new Map(furniture.map((piece, index) => [2 * (index + 1), piece]));
  for (const [index, piece] of clothes.entries()) {
    const level = Math.round(((index + 1) * count) / clothes.length);
    prizes.set(prizes.has(level) ? level + 1 : level, piece);
  }
  return prizes;
}

function levels(festival: Festival): Record<number, FestivalLevelRow> {
  const prizes = prizesOf(festival);
  const rows: Record<number, FestivalLevelRow> = {};
  for (let id = 1, treat = 0; id <= festival.levels; id++) {
    const prize = prizes.get(id);
    const [item, amount] = prize ? [prize, 1] : treats[treat++ % treats.length]!;
    rows[id] = { id, nub: goldAt(id, festival.tag), reward: { [item]: String(amount) } };
  }
  return rows;
}
