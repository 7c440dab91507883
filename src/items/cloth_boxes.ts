import { MDebug } from '../core/debug';
import { calculateWeight, random } from '../core/random';
import type { ClothBoxRow } from '../core/tables/item_config';

/** Draws up to `box.number` different items from a box. Draws items that the player has already found only if there are no others. */
export function drawFrom(box: ClothBoxRow, isFound: (id: number) => boolean, qualityOf: (id: number) => number): number[] {
  const inside = box.cloth.map(Number);
  const unknown = inside.filter((id) => !isFound(id));
  const left = unknown.length ? unknown : inside;
  const weights = left.map((id) => Number(box.weight[qualityOf(id) - 1]));
  const drawn: number[] = [];
  while (drawn.length < box.number && left.length) {
    const index = pick(weights);
    weights.splice(index, 1);
    drawn.push(...left.splice(index, 1));
  }
  return drawn;
}

function pick(weights: readonly number[]): number {
  const index = calculateWeight(weights);
  if (index !== undefined) return index;
  MDebug.error('a box has invalid weights', weights);
  return random(0, weights.length);
}
