import { Problem } from '../../tools/content/step';
import { readTsv } from '../../tools/content/tsv';

export type ChainKind = 'special' | 'currency' | 'producer' | 'box' | 'chest' | 'goods' | 'automatic' | 'event';

/** An output of a producer: a chain, its weight, and the level of the producer from which on it gives the chain. */
export interface Yield {
  chain: number;
  weight: number;
  fromLevel: number;
}

/** Items that merge into each other. */
export interface Chain {
  id: number;
  kind: ChainKind;
  levels: number;
  /** Outputs of a tap. `drops` need no tap. */
  taps: Yield[];
  drops: Yield[];
  /** Ids of the items that give items of this chain. */
  madeBy: number[];
  playerLevel: number;
}

/** Returns whether a chain contains only pictures and names of gold during a festival, and no items. */
export function isFestivalLook(chain: number): boolean {
  return chain > 3000;
}

const words = (text: string): string[] => text.split(' ').filter(Boolean);

function readYield(text: string): Yield {
  const [, chain, weight, level] = /^~?(\d+):(\d+)(?:@(\d+))?$/.exec(text) ?? [];
  return { chain: Number(chain), weight: Number(weight), fromLevel: Number(level ?? 1) };
}

export const chains: ReadonlyMap<number, Chain> = new Map(
  readTsv('content/items/chains.tsv', ['chain', 'kind', 'levels', 'makes', 'from player level']).map((row) => {
    const makes = words(row.makes);
    const chain: Chain = {
      id: Number(row.chain),
      kind: row.kind as ChainKind,
      levels: Number(row.levels),
      taps: makes.filter((text) => !text.startsWith('~')).map(readYield),
      drops: makes.filter((text) => text.startsWith('~')).map(readYield),
      madeBy: [],
      playerLevel: Number(row['from player level']),
    };
    return [chain.id, chain];
  }),
);

for (const { id, levels, taps, drops } of chains.values())
  for (const { chain, fromLevel } of [...taps, ...drops])
    for (let level = fromLevel; level <= levels; level++) chains.get(chain)?.madeBy.push(id * 100 + level);

for (const { id, taps, drops } of chains.values())
  for (const { chain } of [...taps, ...drops])
    if (!chains.has(chain))
      throw new Problem('content/items/chains.tsv', `chain ${id}`, `gives items of the chain ${chain}, which doesn't exist`);

/**
 * Returns whether a chain is goods of the main board: a producer gives it, directly or through other items, and tapping it gives nothing.
 */
export function isMainGood({ kind, taps, madeBy }: Chain): boolean {
  return (kind === 'goods' || kind === 'automatic') && !taps.length && madeBy.some(comesFromProducer);
}

function comesFromProducer(item: number): boolean {
  const { kind, madeBy } = chainOf(Math.floor(item / 100));
  return kind === 'producer' || (kind !== 'event' && madeBy.some(comesFromProducer));
}

const outsideTheBook = new Set([2018, 2027, 2051, 2055, 2056, 2057, 2058, 2059, 2060, 2062, 2063, 2064, 2067]);

/** Ids of the chains in the collection book: charms, and most chains of the main board. */
export const bookChains: readonly number[] = [...chains.keys()].filter(
  (id) => (id >= 1090 && id <= 1098) || (id > 2000 && !isFestivalLook(id) && !outsideTheBook.has(id)),
);

export interface BoardItem {
  id: number;
  chain: number;
  level: number;
}

export const boardItems: readonly BoardItem[] = readTsv('content/items/items.tsv', ['id', 'chain', 'level']).map((row) => ({
  id: Number(row.id),
  chain: Number(row.chain),
  level: Number(row.level),
}));

export function chainOf(id: number): Chain {
  const chain = chains.get(id);
  if (!chain) throw new Error(`there is no chain ${id} in content/items/chains.tsv`);
  return chain;
}
