import { MDebug } from '../core/debug';
import { calculateWeight, random } from '../core/random';
import type { ClothBoxRow } from '../core/tables/item_config';

/** Draws from a box what it holds at a time, nothing twice. What the player has found already comes only when all else is found. */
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
  MDebug.error('a box has broken weights', weights);
  return random(0, weights.length);
}
