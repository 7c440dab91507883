import { EnumSpecialItemType as Type } from '../../src/core/enums';
import type { SpecialRow } from '../../src/core/tables/item_config';
import { table } from '../../tools/content/table';
import { chainOf, chains, isMainGood } from '../items/chains';

/** Charms of the main board: the effect, its strength at each level, and whether the player drops the charm on an item. */
const charms: readonly { chain: number; type: Type; powers: readonly number[]; dropped?: true }[] = [
  { chain: 1090, type: Type.InfinityPower, powers: [60, 150, 350] },
  { chain: 1091, type: Type.Scissors, powers: [4, 8, 14], dropped: true },
  { chain: 1092, type: Type.Increase, powers: [5, 11, 25], dropped: true },
  { chain: 1094, type: Type.Flexible, powers: [4, 8, 14], dropped: true },
  { chain: 1095, type: Type.TimeTunnel, powers: [3600, 10800, 28800] },
  { chain: 1096, type: Type.DoubleCoin, powers: [5, 10, 20], dropped: true },
  { chain: 1097, type: Type.Charger, powers: [7200, 21600, 57600] },
  { chain: 1098, type: Type.BonusFreeTime, powers: [7200], dropped: true },
];

/** Returns the item of a chain at this level, or the highest item of a shorter chain. */
const itemOf = (chain: number, level: number): number => chain * 100 + Math.min(level, chainOf(chain).levels);

const mainGoods = [...chains.values()].filter(isMainGood).map(({ id }) => id);
const tooShort = [2019, 2036];
const partyGoods = [2055, 2056, 2057];

/**
 * Returns the items that a party lamp can offer. Party items are listed twice, so that they are more frequent than the extras for pot and
 * oven.
 */
function partyWishes(levelsOf: (chain: number) => number[], extras: number[]): number[] {
  const wishes = partyGoods.flatMap((chain) => levelsOf(chain).map((level) => itemOf(chain, level)));
  return [...wishes, ...wishes, ...extras];
}

const highestFour = (chain: number): number[] => [3, 2, 1, 0].map((below) => chainOf(chain).levels - below);

const wishes: Readonly<Record<number, number[]>> = {
  109301: mainGoods.map((chain) => itemOf(chain, 3)),
  109302: mainGoods.map((chain) => itemOf(chain, 5)),
  109303: mainGoods.filter((chain) => !tooShort.includes(chain)).map((chain) => itemOf(chain, 7)),
  109901: partyWishes(() => [1, 2, 3, 4], [205301, 205401, 206701]),
  109902: partyWishes(() => [3, 4, 5, 6], [205301, 205401, 206702]),
  109903: partyWishes(highestFour, [206501, 206601, 206703]),
};

const charmRows = charms.flatMap(({ chain, type, powers, dropped }) =>
  powers.map((power, index): SpecialRow => {
    const row = { id: chain * 100 + index + 1, type, parameter: [power] };
    return dropped ? { ...row, draggable: true } : row;
  }),
);
const lampRows = Object.entries(wishes).map(
  ([id, items]): SpecialRow => ({ id: Number(id), type: Type.WishLamp, parameter: items.map(String) }),
);

export const specialTable = table<SpecialRow>(
  'config/special',
  Object.fromEntries([...charmRows, ...lampRows].map((row) => [row.id, row])),
);
