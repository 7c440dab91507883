/** What may start a lesson or a hint, by the names that the table of lessons has for it. */
export const triggers = {
  /** The game has started. */
  Type_1: 'gameTimes',
  /** A lesson is done. */
  Type_2: 'guideComplete',
  /** A task of a chapter is done: "1_4". */
  Type_3: 'mainScript',
  /** Comes every few seconds while a lesson waits for it. */
  Type_4: 'guideHadComplete',
  Type_5: 'mainOrder',
  Type_6: 'LvUp',
  /** A producer is empty for the first time. */
  Type_7: 'FristMotherPropCD',
  Type_8: 'FristBubble',
  Type_9: 'FirstBox',
  /** The board opens. */
  Type_10: 'merge_mainTask',
  Type_11: 'FirstPowerEmpty',
  /** Rewards wait for room on the board. */
  Type_12: 'ManyRewardToGet',
  /** A task can be paid. */
  Type_13: 'TaskBtnRed',
  /** An order can be served. */
  Type_14: 'completeBtnClick',
  /** A producer gives what an order wants. */
  Type_15: 'motherPropClick',
  Type_16: 'mainChapter',
  /** There is something to open or to use. */
  Type_17: 'UsePropClick',
  /** The bag has come. */
  Type_18: 'FirstPack',
  Type_19: 'bpassGuide',
  /** The same as 17, when no producer is worth pointing at. */
  Type_20: 'AfterMotherUseProp',
  Type_21: 'FirstReward',
  Type_22: 'FristExtraReward',
  Type_23: 'FristFunReward',
  Type_24: 'FristChallenge',
} as const;
