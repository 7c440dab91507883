import { EnumCoinEvent } from '../../src/core/enums';
import { boardItem, item, keysOf, pairsOf, picture, type References, rowOf, tableName, text, within } from '../../tools/content/references';

const onBoard = within(/initial:(\d+)/, boardItem);
const boardColumns = Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((column) => [`column${column}`, onBoard]));
const character = rowOf('config/character');
const order = { goal: boardItem, bone: character, reward: keysOf(item) };
const profile = { age: text, height: text, like: text, food: text, suggest: text, unlock: text };
const festivalLooks = Object.values(EnumCoinEvent).map((tag) => ({ [tag]: picture, [`${tag}Name`]: text, [`${tag}Describe`]: text }));
const festivalLevels = Object.values(EnumCoinEvent).map((tag) => [`config/${tag}`, { reward: keysOf(item) }]);

/** What the columns of the tables refer to. A test follows them all, so that nothing asks for what doesn't exist. */
export const references: References = {
  'config/item': Object.assign({ name: text, icon: picture, table: tableName }, ...festivalLooks),
  'config/prop': {
    id: item,
    name: text,
    describe: text,
    source: boardItem,
    create: keysOf(item),
    automatic: keysOf(boardItem),
    generate: keysOf(boardItem),
    fill: keysOf(boardItem),
    reward: keysOf(item),
  },
  'config/special': { id: boardItem, parameter: within(/^(\d{6})$/, boardItem) },
  'config/nub': { prop: boardItem },
  'config/cloth': { id: item, name: text, icon: picture, unlock_condition: text },
  'config/clo_box': { id: item, cloth: item, showcloth: item },
  'config/bg': { id: item, name: text, icon: picture },
  'config/effect': { id: item, name: text, icon: picture },
  'config/suit': { name: text, suit: item, reward: keysOf(item) },
  'config/character': { name: text, ...profile, reward: keysOf(item) },
  'config/mapitem': { id: item },
  'config/privilege': { id: item },
  'config/head': { id: item, icon: picture },
  'config/level': { rewards: keysOf(item) },

  'config/board': boardColumns,
  'config/board1': boardColumns,
  'config/board2': boardColumns,
  'config/activity': { id: boardItem },
  'config/guding': { launcher: boardItem, Missile: boardItem },
  'config/disappear': { launcher: boardItem, Missile: boardItem },
  'config/order': order,
  'config/order1': order,
  'config/order2': order,

  'config/chapter': {
    name: text,
    describe: text,
    rewards: pairsOf(item),
    'tasks.*.name': text,
    'tasks.*.rewards': pairsOf(item),
    'tasks.*.addrole': character,
    'tasks.*.picture': picture,
  },
  'config/sidetask': {
    name: text,
    characte: character,
    'sideTasks.*.target': boardItem,
    'sideTasks.*.reward': pairsOf(item),
    'sideTasks.*.dialogue': text,
  },
  'config/guide': {
    'step.*.ui': rowOf('config/ui'),
    'step.*.dialog': text,
    'step.*.dragonbone': character,
    'step.*.startfunction': within(/(?:Prop:|_)(\d+)/, boardItem),
  },
  'config/boxpack': { immediately: pairsOf(item), daily: pairsOf(item), content: pairsOf(item) },
  'config/bpass': {
    name: text,
    suit_ID: rowOf('config/suit'),
    extrarewards: pairsOf(item),
    'rewards.*.freerewardID': item,
    'rewards.*.goldrewardID': item,
  },
  'config/coin': { name: text, subtable: tableName, noticeDse: text, bulletin_ID: item, suit_ID: rowOf('config/suit') },
  ...Object.fromEntries(festivalLevels),
  'config/subsidiary': {
    name: text,
    describe: text,
    explain: text,
    icon: boardItem,
    board: keysOf(tableName),
    order: keysOf(tableName),
    rewards: keysOf(item),
  },
  'config/level1': { rewards: keysOf(item) },
};
