import { rowOf } from './sight';

/** Lowest id of an item that gives others. Pieces of currency have lower ids: they are exchanged for their amount. */
const firstGiver = 100400;
const known = new Map<number, ReadonlyMap<number, number>>();

/** Returns the chains that an item gives, with the average amount of a tap in items of the first level. */
export function outputsOf(item: number): ReadonlyMap<number, number> {
  const outputs = known.get(item) ?? readOutputs(item);
  known.set(item, outputs);
  return outputs;
}

function readOutputs(item: number): ReadonlyMap<number, number> {
  const outputs = new Map<number, number>();
  const { automatic, create = automatic } = rowOf(item);
  if (item < firstGiver || create === undefined) return outputs;
  const weights =
    typeof create === 'number'
      ? [[create, 1] as const]
      : Object.entries(create).map(([id, weight]) => [Number(id), Number(weight) || 1] as const);
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [id, weight] of weights) {
    const chain = chainOf(id);
    outputs.set(chain, (outputs.get(chain) ?? 0) + (firstLevelItems(id) * weight) / total);
  }
  return outputs;
}

export function chainOf(item: number): number {
  return Math.floor(item / 100);
}

/** Returns how many items of the first level must be merged to make this item. */
export function firstLevelItems(item: number): number {
  return 2 ** ((item % 100) - 1);
}
