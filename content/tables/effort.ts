import { type Chain, chains } from '../items/chains';
import { outputsOf } from '../items/outputs';
import { wells } from '../items/producers';

/**
 * First-level items of a chain that a tap gives on average, from the producer that gives most of them. `risen` is how far the
 * player's producers are above the first level that gives anything.
 */
export function bestYield(chain: number, risen: number): number {
  const key = `${chain} ${risen}`;
  const known = yields.get(key);
  if (known !== undefined) return known;
  const best = Math.max(0, ...[...wells.keys()].map((producer) => yieldOf(chains.get(producer)!, chain, risen)));
  yields.set(key, best);
  return best;
}

const yields = new Map<string, number>();

function yieldOf(producer: Chain, chain: number, risen: number): number {
  const first = Math.min(...producer.taps.map((one) => one.fromLevel));
  const outputs = outputsOf(producer, Math.min(first + risen, producer.levels), producer.taps);
  const entries = Object.entries(outputs ?? {}).map(([id, weight]) => ({ id: Number(id), weight: Number(weight) || 1 }));
  const total = entries.reduce((sum, one) => sum + one.weight, 0);
  const wanted = entries.filter((one) => Math.floor(one.id / 100) === chain);
  return wanted.reduce((sum, one) => sum + firstLevels(one.id) * one.weight, 0) / total;
}

/** First-level items that it takes to merge this one. */
export function firstLevels(item: number): number {
  return 2 ** ((item % 100) - 1);
}

/** About one star for every doubling of the taps. */
export function starsFor(taps: number): number {
  return Math.min(8, Math.max(1, Math.round(Math.log2(taps))));
}
