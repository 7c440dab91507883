/** Triggers of lessons and hints, by their names in the table of lessons. */
export const triggers = {
  /** The game has started. */
  Type_1: 'gameTimes',
  /** A lesson is done. */
  Type_2: 'guideComplete',
  /** A task of a chapter is done. The argument is its key, such as "1_4". */
  Type_3: 'mainScript',
  /** Fires every few seconds while a lesson waits for it. */
  Type_4: 'guideHadComplete',
  Type_5: 'mainOrder',
  Type_6: 'LvUp',
  /** A producer is empty for the first time. */
  Type_7: 'FristMotherPropCD',
  Type_8: 'FristBubble',
  Type_9: 'FirstBox',
  /** The board has opened. */
  Type_10: 'merge_mainTask',
  Type_11: 'FirstPowerEmpty',
  /** Rewards wait for room on the board. */
  Type_12: 'ManyRewardToGet',
  /** A task can be paid. */
  Type_13: 'TaskBtnRed',
  /** An order can be served. */
  Type_14: 'completeBtnClick',
  /** A producer can give an item that an order wants. */
  Type_15: 'motherPropClick',
  Type_16: 'mainChapter',
  /** The board has an item that can be opened or used. */
  Type_17: 'UsePropClick',
  /** The player has got the bag. */
  Type_18: 'FirstPack',
  Type_19: 'bpassGuide',
  /** The same as `Type_17`, but fires only if no producer is worth pointing at. */
  Type_20: 'AfterMotherUseProp',
  Type_21: 'FirstReward',
  Type_22: 'FristExtraReward',
  Type_23: 'FristFunReward',
  Type_24: 'FristChallenge',
} as const;
