import { type BoardItem, type Chain, chains } from '../items/chains';
import { wells } from '../items/producers';
import { bestYield, firstLevels } from './effort';

/** Taps behind the first item of chains that no tap on a lasting producer gives. */
const rareChains: Readonly<Record<number, number>> = { 2019: 8, 2020: 16, 2026: 3, 2052: 4, 2053: 20, 2054: 20, 2065: 30, 2066: 30 };

/** How many taps the parts of a producer are worth, for each player level before it is due. */
const tapsOfParts = 17;

function tapsOfFirst(chain: Chain): number {
  if (wells.has(chain.id)) return chain.playerLevel * tapsOfParts;
  const rare = rareChains[chain.id];
  if (rare) return rare;
  const given = [0, 1, 2, 3].map((risen) => bestYield(chain.id, risen)).find((amount) => amount > 0);
  return given ? 1 / given : 1;
}

const firsts = new Map([...chains.values()].map((chain) => [chain.id, tapsOfFirst(chain)]));

/** Taps that a player needs for an item. */
function tapsFor({ id, chain }: BoardItem): number {
  return firsts.get(chain)! * firstLevels(id);
}

/** Gems for an item in a bubble. The dearer it is, the less a tap counts. */
export function bubblePrice(item: BoardItem): number {
  return Math.max(1, Math.round(0.75 * tapsFor(item) ** 0.6));
}

/** Gems in the discount shop, which then asks about two thirds of it. */
export function shopPrice(item: BoardItem): number {
  return Math.round(bubblePrice(item) * 1.5);
}

/** Gold for an item sold from the board. */
export function salePrice({ level }: BoardItem): number {
  return Math.floor(1.6 ** level);
}
