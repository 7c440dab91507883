import { type Chain, chains } from '../items/chains';
import { outputsOf } from '../items/outputs';
import { wells } from '../items/producers';

/** Average number of first-level items that a tap gives, by chain. */
type Yields = ReadonlyMap<number, number>;

/** Returns the yields of a tap. `risen` is the number of levels above the producer's first level that gives anything. */
export function tapOn(producer: number, risen: number): Yields {
  const key = `${producer} ${risen}`;
  const yields = taps.get(key) ?? yieldsOf(chains.get(producer)!, risen);
  taps.set(key, yields);
  return yields;
}

/** Returns the producer that gives most of a chain, at the lowest level at which any producer gives some. */
export function makerOf(chain: number): number | undefined {
  const given = (producer: number, risen: number): number => tapOn(producer, risen).get(chain) ?? 0;
  const makers = [0, 1, 2, 3].map((risen) => [...wells.keys()].sort((a, b) => given(b, risen) - given(a, risen))[0]!);
  return makers.find((maker, risen) => given(maker, risen) > 0);
}

export function bestYield(chain: number, risen: number): number {
  return Math.max(...[...wells.keys()].map((producer) => tapOn(producer, risen).get(chain) ?? 0));
}

const taps = new Map<string, Yields>();

function yieldsOf(producer: Chain, risen: number): Yields {
  const outputs = outputsOf(producer, Math.min(firstGivingLevel(producer.id) + risen, producer.levels), producer.taps);
  const entries = Object.entries(outputs ?? {}).map(([id, weight]) => ({ id: Number(id), weight: Number(weight) || 1 }));
  const total = entries.reduce((sum, one) => sum + one.weight, 0);
  const yields = new Map<number, number>();
  for (const { id, weight } of entries) {
    const chain = Math.floor(id / 100);
    yields.set(chain, (yields.get(chain) ?? 0) + (firstLevelItems(id) * weight) / total);
  }
  return yields;
}

export function firstGivingLevel(producer: number): number {
  return Math.min(...chains.get(producer)!.taps.map((one) => one.fromLevel));
}

/** Returns how many first-level items must be merged into an item. */
export function firstLevelItems(item: number): number {
  return 2 ** ((item % 100) - 1);
}
