import type { PropRow } from '../../src/core/tables/item_config';
import { table } from '../../tools/content/table';
import { type BoardItem, boardItems, bookChains, type Chain, chainOf, isFestivalLook } from '../items/chains';
import { outputsOf } from '../items/outputs';
import { ownRules, wellColumns, wells } from '../items/producers';
import { bubblePrice, salePrice, shopPrice } from './item_prices';

/** Amounts of a currency that the pieces of a chain give, by level. */
const currencyPieces: Readonly<Record<number, { currency: number; amounts: readonly number[] }>> = {
  1001: { currency: 2, amounts: [1, 3, 7, 16, 35] },
  1002: { currency: 1, amounts: [2, 5, 11, 25, 55, 120] },
  1003: { currency: 3, amounts: [4, 9, 19, 39, 80] },
};

/** Gems for opening a bubble with a charm of the first level. */
const charmBubbles: Readonly<Record<number, number>> = { 1090: 12, 1091: 6, 1092: 6, 1093: 10, 1095: 12, 1097: 12, 1098: 12 };

/** Codes of the events that give the items of a chain, as rewards or on their boards. */
const fromEvents: Readonly<Record<number, number>> = { 2051: -1, 2058: -1, 2059: -2 };

/** Levels of the items in the discount shop. Orders ask for items of these levels. */
const shopLevels = { lowest: 3, highest: 10 };

function sourcesOf(chain: Chain): number[] | undefined {
  const event = fromEvents[chain.id];
  if (event) return [event];
  // Players get boxes mainly as rewards. Some producers rarely give one too, but hints must not send players there.
  if (chain.kind === 'box') return undefined;
  const firstOfChain = new Map<number, number>();
  for (const id of chain.madeBy) {
    const maker = Math.floor(id / 100);
    firstOfChain.set(maker, Math.min(id, firstOfChain.get(maker) ?? id));
  }
  // Hints lead to the first source, so producers that refill come before boxes.
  const lasting = (id: number): number => Number(wells.has(Math.floor(id / 100)));
  const sources = [...firstOfChain.values()].sort((a, b) => lasting(b) - lasting(a) || a - b);
  return sources.length ? sources : undefined;
}

function productionOf(item: BoardItem, chain: Chain): Partial<PropRow> {
  const create = outputsOf(chain, item.level, chain.taps);
  const automatic = outputsOf(chain, item.level, chain.drops);
  const well = wells.get(chain.id);
  const firstGiving = Math.min(...chain.taps.map((one) => one.fromLevel));
  return {
    ...(well && create ? wellColumns(well, item.level - firstGiving) : {}),
    ...(create ? { create } : {}),
    ...(automatic ? { automatic } : {}),
    ...(ownRules[item.id] ?? {}),
  };
}

function priceColumns(item: BoardItem, chain: Chain): Partial<PropRow> {
  const charm = charmBubbles[chain.id];
  if (charm) return { bubble: charm * 3 ** (item.level - 1) };
  if (item.id < 200000) return {};
  const forSale =
    (chain.kind === 'goods' || chain.kind === 'event') &&
    !chain.taps.length &&
    item.level >= shopLevels.lowest &&
    item.level <= shopLevels.highest;
  return {
    price: salePrice(item),
    bubble: bubblePrice(item),
    ...(forSale ? { forsale: 1, diamondprice: shopPrice(item) } : {}),
  };
}

function propRow(item: BoardItem): PropRow {
  const chain = chainOf(item.chain);
  const row: PropRow = {
    id: item.id,
    name: `item_${item.id}`,
    level: item.level,
    chain: item.chain,
    describe: [`item_des_${item.id}`],
  };
  if (item.id === 100000) return row;
  if (item.id === 199991) return { ...row, forsale: 0 };

  const pieces = currencyPieces[chain.id];
  const alone = chain.levels === 1 && chain.kind !== 'event';
  if (item.level === chain.levels && !alone) row.full = 1;
  if (pieces) return { ...row, create: { [pieces.currency]: String(pieces.amounts[item.level - 1]) } };

  return {
    ...row,
    ...(chain.kind === 'special' ? { state: 3 } : {}),
    ...(wells.has(chain.id) && chain.kind !== 'automatic' ? { only: 1 } : {}),
    ...(bookChains.includes(chain.id) ? { reward: { 2: '1' } } : {}),
    source: sourcesOf(chain),
    ...productionOf(item, chain),
    ...priceColumns(item, chain),
  };
}

export const propTable = table<PropRow>(
  'config/prop',
  Object.fromEntries(boardItems.filter((item) => !isFestivalLook(item.chain)).map((item) => [item.id, propRow(item)])),
);
