import type { BoardRow } from '../../src/core/tables/board_config';
import type { ChallengeSlotsRow, SubsidiaryRow } from '../../src/core/tables/event_board_rows';
import type { OrderRow } from '../../src/core/tables/order_config';
import { table } from '../../tools/content/table';
import { boardLayout } from './board_layout';
import { eventOrders } from './event_orders';

/** Board of the royal challenge. It lasts only an hour, so there are free cells and a complete tent from the start. */
export const challengeBoardTable = table<BoardRow>(
  'config/board2',
  boardLayout(`
  206304.crate 206003.crate 206203.crate 206402.box 206303.crate 206203.crate 206403.crate
  206202.crate 205903.crate 206302.crate 206001.box 206002.crate 205903.crate 206302.crate
  206001.box   206301.box   206201.box   206401     206301.box   206001.box   206201.box
  206201.box   206401.box   206001       205904     206201       206401.box   206301.box
  206302.box   206001       206301       206201     206001       206301       206202.box
  206401.box   206201.box   206301       206401     206001       206201.box   206001.box
  206001.box   206301.box   206001.box   206201     206401.box   206301.box   206201.box
  206402.crate 205902.crate 206002.crate 206301.box 206202.crate 205902.crate 206002.crate
  206003.crate 206303.crate 206202.crate 206002.box 206402.crate 206003.crate 206204.crate
`),
);

/** The orders take about 90 energy and, because of the tent's cooldowns, most of the hour: `npm run days -- --event challenge`. */
const orderCount = 40;

export const challengeOrderTable = table<OrderRow>(
  'config/order2',
  Object.fromEntries(
    eventOrders({ count: orderCount, chains: [2060, 2062, 2063, 2064], firstPieces: 2, lastPieces: 4.6, dishes: {} }).map(
      ({ id, goal, customer }) => [id, { ID: id, goal, bone: customer, ulock: 1, reward: { 9: '1' }, only: 1 }],
    ),
  ),
);

export const challengeSlotsTable = table<ChallengeSlotsRow>(
  'config/num2',
  Object.fromEntries(Array.from({ length: 63 }, (_, done) => [done, { id: done, num: done, unlock: done < 9 ? 1 : done < 19 ? 2 : 3 }])),
);

export const boardEventTable = table<SubsidiaryRow>('config/subsidiary', {
  1: {
    id: 1,
    name: 'subsidiary_name_1',
    describe: 'subsidiary_des_1',
    board: { board1: 1 },
    order: { order1: 1 },
    lv: 10,
    icon: 205213,
    explain: 'subsidiary_explain_1',
    bubble: 2,
    duration: 72 * 3600,
  },
  2: {
    id: 2,
    name: 'subsidiary_name_2',
    describe: 'subsidiary_des_2',
    board: { board2: 1 },
    order: { order2: 1 },
    lv: 13,
    icon: 205213,
    explain: 'subsidiary_explain_2',
    bubble: 0,
    duration: 3600,
    rewards: { 900011: '1', 900012: '1' },
    num: orderCount,
  },
});
