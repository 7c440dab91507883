import { type Chain, chains } from '../items/chains';
import { outputsOf } from '../items/outputs';
import { wells } from '../items/producers';

/** Chains, and how many items of their first level a tap gives on average. */
type Yields = ReadonlyMap<number, number>;

/**
 * What a tap gives, from the producer that gives most of this chain; nothing where none does. `risen` is how far the player's producers
 * are above the first level that gives anything.
 */
export function bestTap(chain: number, risen: number): Yields {
  const key = `${chain} ${risen}`;
  const known = taps.get(key);
  if (known) return known;
  const all = [...wells.keys()].map((producer) => yieldsOf(chains.get(producer)!, risen));
  const best = all.reduce((most, one) => ((one.get(chain) ?? 0) > (most.get(chain) ?? 0) ? one : most), new Map<number, number>());
  taps.set(key, best);
  return best;
}

export function bestYield(chain: number, risen: number): number {
  return bestTap(chain, risen).get(chain) ?? 0;
}

const taps = new Map<string, Yields>();

function yieldsOf(producer: Chain, risen: number): Yields {
  const first = Math.min(...producer.taps.map((one) => one.fromLevel));
  const outputs = outputsOf(producer, Math.min(first + risen, producer.levels), producer.taps);
  const entries = Object.entries(outputs ?? {}).map(([id, weight]) => ({ id: Number(id), weight: Number(weight) || 1 }));
  const total = entries.reduce((sum, one) => sum + one.weight, 0);
  const yields = new Map<number, number>();
  for (const { id, weight } of entries) {
    const chain = Math.floor(id / 100);
    yields.set(chain, (yields.get(chain) ?? 0) + (firstLevels(id) * weight) / total);
  }
  return yields;
}

/** First-level items that it takes to merge this one. */
export function firstLevels(item: number): number {
  return 2 ** ((item % 100) - 1);
}

/** About one star for every doubling of the taps. */
export function starsFor(taps: number): number {
  return Math.min(8, Math.max(1, Math.round(Math.log2(taps))));
}
