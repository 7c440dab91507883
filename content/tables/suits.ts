import type { SuitRow } from '../../src/wardrobe/suit_config';
import { table } from '../../tools/content/table';
import { type Cloth, clothes, positionOf } from '../items/clothes';

/** Position of dresses. A suit has the name of its dress, which comes first. */
const dress = 4;
const number = 55;

/** Sources that are only available at certain times: seasons, festivals and the Wish Recorder. */
const limitedSources: readonly Cloth['from'][] = [
  ...(['season1', 'season2', 'season3', 'season4', 'season5', 'season6'] as const),
  ...(['christmas', 'spring', 'labour', 'duanwu', 'sun', 'love', 'moon', 'halloween'] as const),
  'wish',
];
/** Ids of further suits that are marked as limited. They are sold as a whole. */
const rare: readonly number[] = [10, 35, 39];

const gems: Readonly<Record<number, string>> = { 1: '5', 2: '5', 17: '20' };

function suitRow(id: number): SuitRow {
  const own = clothes.filter((cloth) => cloth.suit === id);
  const ids = own.map((cloth) => cloth.id).sort((a, b) => Number(positionOf(b) === dress) - Number(positionOf(a) === dress) || a - b);
  const isLimited = rare.includes(id) || own.every(({ from }) => limitedSources.includes(from));
  return {
    id,
    name: `item_${ids[0]}`,
    suit: ids.map(String),
    reward: { 2: gems[id] ?? '10' },
    ...(isLimited && { limited: 1 }),
  };
}

export const suitTable = table<SuitRow>(
  'config/suit',
  Object.fromEntries(Array.from({ length: number }, (_, index) => [index + 1, suitRow(index + 1)])),
);
