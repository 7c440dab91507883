import { dropItem, salePriceOf, sellTagged, takeWish, tapItem } from '../../src/board';
import { worksOn } from '../../src/board/model/special_targets';
import { crowded } from './crafting';
import { chainOf, firstLevelItems } from './outputs';
import { bestOf, type Cell, usable } from './sight';
import type { Wishes } from './wishes';

const pace = 4;
/** Factor for the value of an item that a customer waits for. */
const needed = 1000;

/** Ways to use charms, by chain. Each uses the charm on the target that helps most, and returns whether that was possible. */
const uses: Readonly<Record<number, (charm: Cell, wishes: Wishes) => unknown>> = {
  // Scissors
  1091: (charm, wishes) => useOn(charm, ({ itemID: item }) => (wishes.spare(item!) > 0 ? nearestWish(item!, wishes) : 0)),
  // Refill charm
  1092: (charm, wishes) => useOn(charm, (cell) => wishes.worthOf(cell)),
  // Wish lamp
  1093: (lamp, wishes) => {
    const wish = bestOf(lamp.specialExtraData?.wishes ?? [], (item) => firstLevelItems(item) * (wishes.lacks(item) ? needed : 1));
    return wish && takeWish(lamp, wish);
  },
  // Joker charm
  1094: (charm, wishes) =>
    useOn(charm, ({ itemID: item }) => (wishes.leadsTo(item!) && wishes.spare(item!) > 0 ? firstLevelItems(item!) : 0)),
  // Time swirl: only used here on a crowded board, otherwise kept until `hurry` needs it
  1095: (swirl, wishes) => wishes.room < crowded && tapItem(swirl) === 'used',
  // Price tag charm
  1096: (tag, wishes) => {
    const dearest = bestOf(targetsOf(tag), (cell) => (isIdle(cell, wishes) ? salePriceOf(cell)! : 0));
    return dearest && sellTagged(tag, dearest);
  },
  // Electric stone
  1097: (stone) => tapItem(stone) === 'used',
  // Hourglass
  1098: (charm, wishes) => useOn(charm, (cell) => wishes.worthOf(cell)),
};

export function useCharm(wishes: Wishes): number | undefined {
  const charms = usable(({ itemID }) => uses[chainOf(itemID!)]);
  return charms.some((charm) => uses[chainOf(charm.itemID!)]!(charm, wishes)) ? pace : undefined;
}

/** Returns how useful it is to cut an item down to one that an order needs. Fewer cuts are better. */
function nearestWish(item: number, wishes: Wishes): number {
  const cuts = Array.from({ length: (item % 100) - 1 }, (_, index) => index + 1).find((below) => wishes.lacks(item - below));
  return cuts ? 1 / cuts : 0;
}

function useOn(charm: Cell, worthOf: (target: Cell) => number): boolean {
  const target = bestOf(targetsOf(charm), worthOf);
  return target !== undefined && dropItem(charm, target) !== null;
}

function targetsOf(charm: Cell): Cell[] {
  return usable((cell) => worksOn(charm, cell as Cell));
}

function isIdle({ itemID: item }: Cell, wishes: Wishes): boolean {
  return wishes.spare(item!) > 0 && !wishes.leadsTo(item!);
}
