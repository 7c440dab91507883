import { type Chain, chainOf, type Yield } from './chains';

/** Percentages of goods of level 1, 2, 3 and so on, by how many levels their producer is above the first that gives them. */
const shares = [[100], [70, 30], [20, 70, 10], [0, 60, 40], [0, 20, 80]] as const;

/** Chain of teapots. Higher levels give more drinks, but not better ones. */
const teapots = 2025;

/**
 * Extra levels for the choice of outputs: for boxes, which have few levels of their own, and for the hen house, because a bird takes eight
 * eggs.
 */
const extraLevels: Readonly<Record<number, number>> = {
  1004: 2,
  1005: 2,
  1006: 2,
  1008: 3,
  1010: 3,
  1015: 3,
  1016: 3,
  1017: 3,
  1018: 3,
  1019: 3,
  1020: 3,
  1021: 3,
  1022: 3,
  2017: 1,
  [teapots]: 2,
};

/** Returns whether items of a chain are always given at level 1: producers, boxes and items that drop others without a tap. */
function startsAtLevelOne({ kind, taps }: Chain): boolean {
  return kind === 'producer' || kind === 'box' || kind === 'automatic' || (kind === 'event' && taps.length > 0);
}

const greatestDivisor = (a: number, b: number): number => (b ? greatestDivisor(b, a % b) : a);

/** Returns the ids of the items that a producer of this level gives, with their weights. A single item needs no weight. */
export function outputsOf(producer: Chain, level: number, yields: readonly Yield[]): Record<string, string> | undefined {
  const weights = new Map<number, number>();
  for (const { chain, weight, fromLevel } of yields) {
    if (fromLevel > level) continue;
    const given = chainOf(chain);
    if (startsAtLevelOne(given)) {
      weights.set(chain * 100 + 1, weight * 100);
      continue;
    }
    const above = (producer.id === teapots ? 0 : level - fromLevel) + (extraLevels[producer.id] ?? 0);
    for (const [index, share] of shares[Math.min(above, shares.length - 1)]!.entries()) {
      if (!share) continue;
      const id = chain * 100 + Math.min(index + 1, given.levels);
      weights.set(id, (weights.get(id) ?? 0) + weight * share);
    }
  }
  if (!weights.size) return undefined;
  const ids = [...weights.keys()].sort((a, b) => a - b);
  if (ids.length === 1) return { [ids[0]!]: '' };

  const divisor = greatestDivisor(100, [...weights.values()].reduce(greatestDivisor));
  return Object.fromEntries(ids.map((id) => [id, String(weights.get(id)! / divisor)]));
}
