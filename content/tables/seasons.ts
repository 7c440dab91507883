import type { BpassLevelRow, BpassRow } from '../../src/core/tables/bpass_config';
import { table } from '../../tools/content/table';

interface Season {
  suit: number;
  /** The suit's pieces, the dress last. */
  clothes: readonly number[];
  /** Furniture of the season, the finest last. */
  furniture: readonly number[];
}

const seasons: readonly Season[] = [
  { suit: 11, clothes: [805019, 803016, 807016, 802021, 801021, 804021], furniture: [700005, 700012, 700006, 700004] },
  { suit: 33, clothes: [803027, 807029, 802042, 801042, 804042], furniture: [700208, 700212] },
  { suit: 41, clothes: [805040, 803038, 807037, 802053, 801050, 804050], furniture: [700308, 700319, 700312, 700318] },
  { suit: 40, clothes: [803037, 807036, 802052, 801049, 804049], furniture: [700435, 700416, 700429, 700418] },
  { suit: 47, clothes: [805046, 803041, 807040, 802059, 801056, 804056], furniture: [700472, 700450] },
  { suit: 51, clothes: [805049, 803045, 807044, 802063, 801060, 804060], furniture: [700507, 700504] },
];

const lastLevel = 50;

/** Videos that open the golden reward of each level, from 0 on. */
const videos = [
  10, 5, 2, 1, 1, 5, 3, 3, 3, 2, 5, 5, 4, 1, 2, 5, 1, 5, 1, 2, 5, 2, 1, 2, 3, 5, 1, 5, 4, 3, 5, 3, 3, 4, 2, 5, 1, 1, 3, 2, 5, 2, 2, 5, 1, 5,
  3, 5, 5, 5, 6,
];

/** An item, how many, and the frame that shows its worth. */
type Reward = readonly [item: number, count: number, grade: 1 | 2 | 3 | 4];

const freeRewards: readonly Reward[] = [
  [1, 100, 1],
  [100501, 1, 2],
  [3, 20, 1],
  [2, 3, 2],
  [100303, 1, 1],
  [100601, 1, 2],
  [1, 200, 1],
  [109001, 1, 3],
];

const goldenRewards: readonly Reward[] = [
  [3, 50, 2],
  [100601, 1, 2],
  [2, 10, 2],
  [109501, 1, 3],
  [100401, 1, 2],
  [100801, 1, 2],
  [109303, 1, 3],
  [100702, 1, 3],
  [2, 20, 3],
  [109002, 1, 3],
  [100901, 1, 2],
  [109403, 1, 3],
];

export const seasonTable = table<BpassRow>(
  'config/bpass',
  Object.fromEntries(seasons.map((season, index) => [index + 1, seasonRow(index + 1, season)])),
);

function seasonRow(id: number, season: Season): BpassRow {
  return {
    id,
    name: `bpass_${id}`,
    unlocklv: 5,
    time: 14,
    price: 699,
    goodsID: 1_900_000 + id,
    // The season's screens show these in this order and with these effects: more energy, more bag slots, gems.
    extrarewards: ['600001:1', '600002:1', '2:200'],
    suit_ID: season.suit,
    rewards: Object.fromEntries(Array.from({ length: lastLevel + 1 }, (_, level) => [level, levelRow(level, season)])),
  };
}

function levelRow(level: number, season: Season): BpassLevelRow {
  const free = freeReward(level, season);
  const golden = goldenReward(level, season);
  return {
    id: level,
    mergetime: mergesTo(level),
    ...(free && { freerewardID: free[0], freerewardnum: free[1] }),
    freerewardgrade: free?.[2] ?? 1,
    ...(golden ? { goldrewardID: golden[0], goldrewardnum: golden[1] } : { goldrewardnum: 1 }),
    goldrewardgrade: golden?.[2] ?? 4,
    ad: videos[level]!,
  };
}

function mergesTo(level: number): number {
  if (level === 0) return 0;
  return Math.min(100, 25 + 5 * level);
}

/** A first piece of the suit is everybody's; then three levels in four pay. */
function freeReward(level: number, season: Season): Reward | undefined {
  if (level === 0) return [season.clothes[0]!, 1, 4];
  if (level % 4 === 3) return undefined;
  return freeRewards[level % freeRewards.length];
}

/** The rest of the suit and the furniture, spread up to the dress on the last level. */
function goldenReward(level: number, season: Season): Reward | undefined {
  if (level === 0) return undefined;
  const prizes = [...season.furniture.slice(0, -1), ...season.clothes.slice(1, -1), season.furniture.at(-1)!, season.clothes.at(-1)!];
  const step = Math.floor(lastLevel / prizes.length);
  const prize = prizes.length - 1 - (lastLevel - level) / step;
  if (Number.isInteger(prize) && prize >= 0) return [prizes[prize]!, 1, 4];
  return goldenRewards[level % goldenRewards.length];
}
