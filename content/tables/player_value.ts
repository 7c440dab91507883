import type { GratisPlatform, GratisRow } from '../../src/items/tables/gratis_config';
import type { ActionRow, PurchaseValueRow, StatusRow, UserValueRow } from '../../src/items/tables/user_value_config';
import { table } from '../../tools/content/table';

const numbered = <Row extends { id: number }>(rows: readonly Omit<Row, 'id'>[]): Record<number, Row> =>
  Object.fromEntries(rows.map((row, index) => [index + 1, { id: index + 1, ...row } as Row]));

/** Number of uses that are free instead of costing a video: refills of a producer, bubbles, boxes, and extra gems. */
const freeUses = [3, 1, 1, 4];
const platforms: readonly GratisPlatform[] = ['gp', 'wx'];

export const gratisTable = table<GratisRow>(
  'config/gratis',
  numbered(platforms.flatMap((platform) => freeUses.map((nub, index) => ({ platform, type: (index + 1) as GratisRow['type'], nub })))),
);

export const userValueTable = table<UserValueRow>('config/value', { 1: { id: 1, actionvalue: 1000, statusvalue: 0 } });

/** Goods id, and the points that a purchase adds to the player's status value and action value. */
const purchases: readonly (readonly [goods: number, status: number, action: number])[] = [
  ...([100101, 100201] as const).flatMap(
    (smallest) =>
      [
        [smallest, 12, 2],
        [smallest + 1, 30, 4],
        [smallest + 2, 68, 6],
        [smallest + 3, 128, 8],
        [smallest + 5, 648, 10],
      ] as const,
  ),
  [200103, 6, 1],
  [200302, 6, 1],
  [200303, 18, 2],
  [200304, 40, 4],
  [200305, 68, 6],
  [200306, 128, 8],
  [200502, 6, 1],
  [200503, 18, 2],
  [200504, 40, 4],
  [200505, 68, 6],
  [200506, 128, 8],
  [300001, 12, 3],
  [300002, 12, 3],
  [300003, 30, 3],
  [300004, 12, 3],
  [300005, 50, 3],
  [300006, 6, 3],
  [300007, 68, 3],
  [300008, 12, 3],
  [1900001, 45, 5],
  [1900002, 45, 5],
  [108101, 6, 2],
  [108102, 30, 4],
  [108103, 98, 6],
  [108201, 30, 4],
  [400001, 12, 3],
  [400002, 18, 3],
  [400003, 6, 3],
  [200203, 12, 1],
  [200204, 40, 2],
  [200205, 68, 4],
  [200206, 128, 6],
  [200207, 328, 8],
  [700001, 98, 7],
  ...Array.from({ length: 7 }, (_, index) => [2100001 + index, 18, 8] as const),
  ...Array.from({ length: 5 }, (_, index) => [2100008 + index, 12, 6] as const),
  [500001, 6, 1],
  [500002, 24, 3],
  [500003, 68, 4],
  [500004, 104, 6],
  [1900003, 45, 5],
  [2100013, 18, 8],
];

export const purchaseValueTable = table<PurchaseValueRow>(
  'config/valuenum',
  numbered(purchases.map(([purchaseID, statusV, actionV]) => ({ purchaseID, statusV, actionV }))),
);

/** Upper limits of the groups, in steps of 100 up to 1,000 and then of 1,000. */
const highest = [...Array.from({ length: 10 }, (_, index) => 100 * (index + 1)), ...[2000, 3000, 4000, 5000, 6000, 7000, 8000]];

export const actionTable = table<ActionRow>(
  'config/action',
  numbered(
    highest.map((top, index) => {
      const below = highest[index - 1];
      return { actionID: `action_${index + 1}`, action: [below === undefined ? '0' : String(below + 1), String(top)] };
    }),
  ),
);

export const statusTable = table<StatusRow>('config/status', {
  1: { id: 1, statusID: 'status_1', status: ['0', '100'] },
  2: { id: 2, statusID: 'status_2', status: ['100', '648'] },
  3: { id: 3, statusID: 'status_3', status: [648] },
});
