import type { BoardRow } from '../../src/core/tables/board_config';
import type { FillItemRow, PartyLevelRow } from '../../src/core/tables/event_board_rows';
import type { OrderRow } from '../../src/core/tables/order_config';
import { table } from '../../tools/content/table';
import { boardLayout } from './board_layout';
import { eventOrders } from './event_orders';

/** Board of the birthday banquet, which lasts three days. The trucks in the corners bring the ingredients for pot and oven. */
export const partyBoardTable = table<BoardRow>(
  'config/board1',
  boardLayout(`
  206704.crate 205603.crate 205504.crate 205702.box 205503.crate 205604.crate 206704.crate
  205602.crate 205803.crate 205703.crate 205602.box 205704.crate 205803.crate 205503.crate
  205502.box   205701.box   205601.box   205501.box 205601.box   205702.box   205502.box
  205702.box   205601.box   205501.box   205803     205701.box   205502.box   205601.box
  205503.box   205502.box   205803       205501     205501       205601.box   205602.box
  205601.box   205701.box   205601.box   205501.box 205501.box   205702.box   205501.box
  205502.box   205602.box   205701.box   205502.box 205601.box   205602.box   205703.box
  205603.crate 205802.crate 205504.crate 205701.box 205703.crate 205802.crate 205604.crate
  206704.crate 205703.crate 205602.crate 205603.box 205503.crate 205704.crate 206704.crate
`),
);

/**
 * Orders that ask for stew or gateau instead, by id. These need ingredients from trucks, so there are only as many as the trucks on the
 * board can supply.
 */
const dishes: Record<number, number> = { 90: 206501, 120: 206601, 150: 206501, 175: 206601 };
/** Chains that orders ask for: food, drinks and fun, in the proportion in which the party table gives them. */
const wishes = [2055, 2056, 2057, 2055, 2056, 2055, 2057, 2055, 2056];
const presents: Record<number, number> = { 1: 109501, 2: 109501, 3: 109501, 4: 109501, 56: 109403 };

/**
 * Experience that all orders together pay. It is exactly what the levels need. Players reach it with three visits a day and the energy that
 * refills by itself: `npm run days -- --event party`.
 */
const partyExperience = 3120;

export const partyOrderTable = table<OrderRow>('config/order1', partyOrders());

function partyOrders(): Record<number, OrderRow> {
  const orders = eventOrders({ count: 178, chains: wishes, firstPieces: 2, lastPieces: 6.5, dishes });
  const allPieces = orders.reduce((sum, order) => sum + order.pieces, 0);
  let soFar = 0;
  let paid = 0;
  return Object.fromEntries(
    orders.map(({ id, goal, customer, pieces }) => {
      soFar += pieces;
      const experience = Math.round((partyExperience * soFar) / allPieces) - paid;
      paid += experience;
      const present = presents[id];
      const reward = { 8: String(experience), ...(present && { [present]: '1' }) };
      return [id, { ID: id, goal, bone: customer, ulock: 1, reward, only: 1 }];
    }),
  );
}

/** Bags of candy that the levels give. All together are worth exactly one candy tower. */
const candy: readonly Record<number, number>[] = [
  { 205101: 1 },
  { 205102: 1 },
  { 205101: 1, 205102: 1 },
  { 205102: 2 },
  { 205101: 1, 205102: 2 },
  { 205102: 3 },
  { 205101: 1, 205102: 3 },
  { 205104: 1 },
  { 205101: 1, 205104: 1 },
  { 205102: 1, 205104: 1 },
  { 205101: 3, 205104: 1 },
  { 205102: 2, 205104: 1 },
  { 205102: 3, 205104: 1 },
  { 205104: 2 },
  { 205103: 1, 205104: 2 },
  { 205102: 3, 205104: 2 },
  { 205101: 7, 205104: 2 },
  { 205102: 1, 205104: 3 },
  { 205101: 3, 205104: 3 },
  { 205102: 3, 205104: 3 },
  { 205104: 4 },
  { 205103: 1, 205104: 5 },
  { 205103: 1, 205104: 6 },
  { 205103: 1, 205104: 7 },
  { 205103: 1, 205104: 8 },
];

export const partyLevelTable = table<PartyLevelRow>('config/level1', {
  ...Object.fromEntries(candy.map((bags, id) => [id, partyLevel(id, bags)])),
  25: { id: 25, exp: 255 },
});

function partyLevel(id: number, bags: Record<number, number>): PartyLevelRow {
  return {
    id,
    ...(id && { exp: 5 + 10 * id }),
    rewards: Object.fromEntries(Object.entries(bags).map(([bag, count]) => [bag, String(count)])),
    unlock: Math.min(3, Math.max(1, id)),
  };
}

export const fillItemTable = table<FillItemRow>('config/activity', {
  206101: { id: 206101, type: 1, parameter: [4] },
  206103: { id: 206103, type: 1, parameter: [4] },
});
