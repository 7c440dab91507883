import { readTsv } from '../../tools/content/tsv';

export interface Cloth {
  id: number;
  /** Id of the suit, or 0 for none. */
  suit: number;
  from: keyof typeof clothSources;
}

/** Sources of clothes, with the number of the text `cloth_unlock_…` that names each. */
export const clothSources = {
  mall: 1,
  box: 2,
  season1: 3,
  christmas: 4,
  start: 5,
  suit: 6,
  chapter: 7,
  season2: 8,
  spring: 9,
  labour: 10,
  season3: 11,
  season4: 12,
  season5: 13,
  wish: 14,
  duanwu: 15,
  sun: 16,
  love: 17,
  season6: 18,
  moon: 19,
  halloween: 20,
} as const;

export const clothes: readonly Cloth[] = readTsv('content/items/clothes.tsv', ['id', 'suit', 'from']).map((row) => ({
  id: Number(row.id),
  suit: Number(row.suit),
  from: row.from as Cloth['from'],
}));

/** Returns the part of the body, which is the third digit of the id. */
export const positionOf = (cloth: number): number => Math.floor(cloth / 1000) % 10;
