import type { ValueOf } from '../core/value_of';

/** Why an item leaves a cell. The numbers go into the save's logs. */
export const EnumSellRecord = {
  destoryHourglass: 1,
  destoryScissors: 2,
  destoryAddCapacity: 3,
  destoryFiller: 4,
  destoryDailyItem: 5,
  destoryCharger: 6,
  /** A producer is empty and goes. */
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
  /** Cut in two, with room for both halves or for one. */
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
  /** These two are only noted: a joker has become another item, an hourglass gave some of its time. */
  destoryFlexible: 28,
  useHourglass: 29,
  /** The event's board has gone. */
  disappear: 30,
} as const;
export type EnumSellRecord = ValueOf<typeof EnumSellRecord>;

/** Why an item comes into a cell. */
export const PlacedFor = {
  layout: 'layout',
  merge: 'merge',
  /** Out of a producer by a tap, or by itself. */
  tap: 'tap',
  drop: 'drop',
  /** Gold for merging into a high level. */
  bonus: 'bonus',
  bubble: 'bubble',
  /** Half of a cut item. */
  half: 'half',
  /** What a used-up item leaves. */
  remains: 'remains',
  bag: 'bag',
  /** From the player's granted items. */
  granted: 'granted',
  undo: 'undo',
} as const;
export type PlacedFor = ValueOf<typeof PlacedFor>;

/** Why an item turned into another one in its cell. */
export type TurnedFor = 'bubbleBurst' | 'joker';
