import { readTsv } from '../../tools/content/tsv';

/** A style of a piece of furniture that the player has to win. All other styles are free. */
export interface FurnitureItem {
  id: number;
  slot: string;
  /** Index in the slot's list of styles. */
  style: number;
  /** Source of the style: a season, a festival, the Wish Recorder's pool, or John's cake. */
  from: string;
}

export const furnitureItems: readonly FurnitureItem[] = readTsv('content/items/furniture.tsv', ['id', 'slot', 'style', 'from']).map(
  (row) => ({ id: Number(row.id), slot: row.slot, style: Number(row.style), from: row.from }),
);
