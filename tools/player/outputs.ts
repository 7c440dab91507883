import { ItemConfig } from '../../src/core/tables/item_config';

/** What a tap on an item may bring: chains, and how much of them in items of their first level. */
export function outputsOf(item: number): ReadonlyMap<number, number> {
  const known = outputs.get(item);
  if (known) return known;
  const { create, automatic } = ItemConfig.ins.getPropCfgById(item) ?? {};
  const shares = new Map<number, number>();
  const entries = item < firstGiver ? [] : Object.entries({ ...automatic, ...create }).map(([id, weight]) => [Number(id), Number(weight) || 1] as const);
  const total = entries.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [id, weight] of entries) {
    const chain = chainOf(id);
    shares.set(chain, (shares.get(chain) ?? 0) + (2 ** ((id % 100) - 1) * weight) / total);
  }
  outputs.set(item, shares);
  return shares;
}

/** Below stand the pieces of currency, which pay instead. */
const firstGiver = 100400;
const outputs = new Map<number, ReadonlyMap<number, number>>();

export function chainOf(item: number): number {
  return Math.floor(item / 100);
}

/** Items of the first level that it takes to merge this one. */
export function firstLevels(item: number): number {
  return 2 ** ((item % 100) - 1);
}
