import { noon } from '../../src/board/fixture';
import type { Save } from './game';

/** Board of a player's twelfth evening, from a version in which producers gave parts of each other. `oldSave` has the other records. */
export const oldBoard = `
  -          203701 200808.web 202802 200502 -      200304
  203401     200102 201003     202101 100602 203202 -
  200403     203402 200306     201604 204001 200103 200306
  100601     100000 203403     202804 201403 -      200504
  204003     201307 200104     200402 201504 200405 200306
  203703     202403 200105     202104 200404 200106 204002
  203203     200406 201104     201306 201706 201304 200306
  204005     200805 200707     203407 202105 202106 202805
  200407     203206 200908     202405 202406 203706 200107
`;
const bag = [
  200208, 200209, 200305, 200306, 200510, 200604, 200605, 200606, 200607, 201006, 201007, 201008, 201105, 201107, 201406, 201409,
];
const waiting = [473, 478, 483, 485, 486, 489];
const orders = Array.from({ length: waiting.at(-1)! }, (_, index) => index + 1);

const records = {
  local_bag: { bagData: bag.map((itemID) => ({ itemID, itemId: itemID })), m_bagSpace: 24 },
  local_chapter: { mainChapterID: 13, chapterTaskIdArr: [1, 2, 3, 4, 5, 6], taskOpenIdArr: [7, 8] },
  local_order: { orderMap: Object.fromEntries(orders.map((id) => [id, waiting.includes(id) ? 1 : -1])) },
  local_common: { _coinItemNumById: { 1: 475, 2: 70, 3: 0, 4: 0, 5: 3, 6: 0, 7: 0, 8: 0, 9: 0 } },
  local_lv: { level: 17, exp: 352 },
};

export const oldSave: Save = {
  now: noon + 11.5 * 86_400_000,
  storage: Object.fromEntries(Object.entries(records).map(([key, record]) => [key, JSON.stringify(record)])),
};
