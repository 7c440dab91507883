import type { FestivalLevelRow, FestivalRow } from '../../src/core/tables/coin_config';
import { table } from '../../tools/content/table';

interface Festival {
  tag: FestivalRow['subtable'];
  /** Month and day. */
  from: string;
  until: string;
  suit: number;
  levels: number;
  /** The suit's pieces and the festival's furniture, from the first prize to the last. */
  prizes: readonly number[];
}

const festivals: readonly Festival[] = [
  {
    tag: 'christmas',
    from: '12-21',
    until: '1-4',
    suit: 24,
    levels: 16,
    prizes: [803023, 805027, 807025, 802034, 801034, 804034],
  },
  { tag: 'spring', from: '2-5', until: '2-24', suit: 30, levels: 20, prizes: [803026, 807028, 802040, 801040, 804040] },
  { tag: 'labour', from: '4-25', until: '5-12', suit: 43, levels: 24, prizes: [805042, 802055, 801052, 804052] },
  {
    tag: 'duanwu',
    from: '6-6',
    until: '6-23',
    suit: 48,
    levels: 24,
    prizes: [805047, 700444, 803042, 700442, 807041, 700443, 802060, 801057, 700446, 804057],
  },
  { tag: 'sun', from: '7-10', until: '7-24', suit: 45, levels: 24, prizes: [805044, 807039, 802057, 801054, 804054] },
  { tag: 'love', from: '8-5', until: '8-20', suit: 50, levels: 24, prizes: [803044, 805048, 807043, 700494, 802062, 801059, 804059] },
  {
    tag: 'moon',
    from: '9-16',
    until: '10-16',
    suit: 54,
    levels: 38,
    prizes: [803047, 700535, 807047, 700533, 700497, 802066, 700542, 801063, 700495, 804063],
  },
  {
    tag: 'halloween',
    from: '10-20',
    until: '11-19',
    suit: 55,
    levels: 37,
    prizes: [803048, 700564, 805051, 700565, 807048, 700568, 700557, 802067, 700555, 801064, 700563, 804064],
  },
];

/** What the levels between the prizes pay: board items and how many, in turns. */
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
          bulletin_ID: festival.prizes.slice(-4).map(String),
          suit_ID: festival.suit,
          noticeDse: [`coin_notice_${id}_1`, `coin_notice_${id}_2`],
        },
      ];
    }),
  ),
);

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

/** Gold to collect at a level: 50, 100, 160, 230 … At Christmas it is a hundred more each time. */
function goldAt(level: number, tag: string): number {
  return tag === 'christmas' ? 100 * level : 5 * level * level + 35 * level + 10;
}

function levels({ tag, levels: count, prizes }: Festival): Record<number, FestivalLevelRow> {
  const rows: Record<number, FestivalLevelRow> = {};
  for (let id = 1, prize = 0, treat = 0; id <= count; id++) {
    const prizeIsDue = id >= Math.round(((prize + 1) * count) / prizes.length);
    const [item, amount] = prizeIsDue ? [prizes[prize++]!, 1] : treats[treat++ % treats.length]!;
    rows[id] = { id, nub: goldAt(id, tag), reward: { [item]: String(amount) } };
  }
  return rows;
}
