import type { ValueOf } from '../core/value_of';

/** Reasons for which an item leaves a cell. The numbers are stored in the logs of the save. */
export const EnumSellRecord = {
  destoryHourglass: 1,
  destoryScissors: 2,
  destoryAddCapacity: 3,
  destoryFiller: 4,
  destoryDailyItem: 5,
  destoryCharger: 6,
  /** An empty producer disappears. */
  destoryClickItem: 7,
  destoryFillItem: 8,
  destoryAutoItem: 9,
  sellItem: 10,
  /** A piece of currency was collected. */
  ClaimItem: 11,
  destoryOrderItem: 12,
  destoryUnlimitedPower: 13,
  destoryTimeTunnel: 14,
  destoryLimitDiscount: 15,
  /** The item was cut by scissors: 1 if both halves found an empty cell, 2 if one half took the item's own cell. */
  destoryForScissors1: 16,
  destoryForScissors2: 17,
  destoryWishLamp: 18,
  destoryDoubleCoin: 19,
  destoryItemForDoubleCoin: 20,
  destorySideItem: 21,
  intoBag: 22,
  composeHourglass: 23,
  destoryLimitDiscountInInit: 24,
  destoryItemById: 25,
  /** The dragged item of a merge, and the one that it was dropped on. */
  composeItem1: 26,
  composeItem2: 27,
  /** Only used in reports: a joker turned into another item, or an hourglass gave some of its time. */
  destoryFlexible: 28,
  useHourglass: 29,
  /** The event's board was deleted. */
  disappear: 30,
} as const;
export type EnumSellRecord = ValueOf<typeof EnumSellRecord>;

/** Reasons for which an item appears in a cell. */
export const PlacedFor = {
  layout: 'layout',
  merge: 'merge',
  /** Output of a producer, after a tap or without one. */
  tap: 'tap',
  drop: 'drop',
  /** Gold for a merge into a high level. */
  bonus: 'bonus',
  bubble: 'bubble',
  /** Half of a cut item. */
  half: 'half',
  /** Item that a used-up item leaves behind. */
  remains: 'remains',
  bag: 'bag',
  /** Reward or other item that the player was given. */
  granted: 'granted',
  undo: 'undo',
} as const;
export type PlacedFor = ValueOf<typeof PlacedFor>;

/** Reasons for which an item turns into another one in its cell. */
export type TurnedFor = 'bubbleBurst' | 'joker';
