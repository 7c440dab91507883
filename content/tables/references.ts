import { boardItem, item, keysOf, pairsOf, picture, type References, text, within } from '../../tools/content/references';

const onBoard = within(/initial:(\d+)/, boardItem);
const boardColumns = Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((column) => [`column${column}`, onBoard]));
const order = { goal: boardItem, reward: keysOf(item) };
const profile = { age: text, height: text, like: text, food: text, suggest: text, unlock: text };
const festivalLevels = { reward: keysOf(item) };

/** What the columns of the tables refer to. A test follows them all, so that nothing asks for what doesn't exist. */
export const references: References = {
  'config/item': { name: text, icon: picture, christmasName: text, christmasDescribe: text, christmas: picture },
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
  'config/special': { id: boardItem },
  'config/cloth': { id: item, name: text, unlock_condition: text },
  'config/clo_box': { id: item, cloth: item, showcloth: item },
  'config/bg': { id: item, name: text },
  'config/effect': { id: item, name: text },
  'config/suit': { name: text, suit: item, reward: keysOf(item) },
  'config/character': { name: text, ...profile, reward: keysOf(item) },
  'config/mapitem': { id: item },
  'config/privilege': { id: item },
  'config/head': { id: item },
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
  },
  'config/sidetask': {
    name: text,
    'sideTasks.*.target': boardItem,
    'sideTasks.*.reward': pairsOf(item),
    'sideTasks.*.dialogue': text,
  },
  'config/guide': { 'step.*.dialog': text },
  'config/boxpack': { immediately: pairsOf(item), daily: pairsOf(item), content: pairsOf(item) },
  'config/bpass': {
    name: text,
    extrarewards: pairsOf(item),
    'rewards.*.freerewardID': item,
    'rewards.*.goldrewardID': item,
  },
  'config/coin': { name: text, noticeDse: text, bulletin_ID: item },
  'config/christmas': festivalLevels,
  'config/spring': festivalLevels,
  'config/labour': festivalLevels,
  'config/duanwu': festivalLevels,
  'config/sun': festivalLevels,
  'config/love': festivalLevels,
  'config/moon': festivalLevels,
  'config/halloween': festivalLevels,
  'config/subsidiary': { name: text, describe: text, explain: text, icon: boardItem, rewards: keysOf(item) },
  'config/level1': { rewards: keysOf(item) },
};
