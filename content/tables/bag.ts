import type { BagCardRow, SlotRow } from '../../src/board_view/bag/bag_config';
import { table } from '../../tools/content/table';

/** Gold for a slot, and the amount by which the price rises with each slot after it. */
const prices: readonly (readonly [slot: number, gold: number, step?: number])[] = [
  [1, 0],
  [6, 50],
  [7, 60],
  [8, 100],
  [9, 180],
  [10, 280],
  [11, 340, 60],
  [18, 780, 80],
  [25, 1360, 100],
  [32, 2080, 120],
  [38, 2820, 140],
  [44, 3680, 160],
  [52, 5440, 80],
  [101, 11360, 120],
];
const slots = 150;
const goldForGem = 20;

function slotRow(id: number): SlotRow {
  const [from, first, step = 0] = prices.findLast(([slot]) => slot <= id)!;
  const gold = first + (id - from) * step;
  return { id, gold, gem: Math.ceil(gold / goldForGem) };
}

export const slotTable = table<SlotRow>(
  'config/backpack',
  Object.fromEntries(Array.from({ length: slots }, (_, index) => [index + 1, slotRow(index + 1)])),
);

/** The cards for a week and for a day. In the lists, 2 is gems, 3 energy, 600003 no videos, and 600004 ten bag slots. */
export const bagCards = table<BagCardRow>('config/boxpack', {
  1: {
    id: 1,
    purchaseID: '200701',
    price: 199,
    limittime: 168,
    condition: 4,
    immediately: ['2:120', '3:120'],
    daily: ['2:50', '3:100'],
    content: ['2:470', '3:820', '600004:1'],
    discount: 75,
  },
  2: {
    id: 2,
    purchaseID: '200702',
    price: 49,
    limittime: 24,
    condition: 4,
    immediately: ['2:50', '3:100'],
    content: ['2:50', '3:100', '600003:1', '600004:1'],
    discount: 75,
  },
});
