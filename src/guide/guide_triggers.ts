/** What may start a lesson or a hint, by the names that the table of lessons has for it. */
export abstract class GuideTriggers {
  /** The game has started. */
  static readonly Type_1 = 'gameTimes';
  /** A lesson is done. */
  static readonly Type_2 = 'guideComplete';
  /** A task of a chapter is done: "1_4". */
  static readonly Type_3 = 'mainScript';
  /** Comes every few seconds while a lesson waits for it. */
  static readonly Type_4 = 'guideHadComplete';
  static readonly Type_5 = 'mainOrder';
  static readonly Type_6 = 'LvUp';
  /** A producer is empty for the first time. */
  static readonly Type_7 = 'FristMotherPropCD';
  static readonly Type_8 = 'FristBubble';
  static readonly Type_9 = 'FirstBox';
  /** The board opens. */
  static readonly Type_10 = 'merge_mainTask';
  static readonly Type_11 = 'FirstPowerEmpty';
  /** Rewards wait for room on the board. */
  static readonly Type_12 = 'ManyRewardToGet';
  /** A task can be paid. */
  static readonly Type_13 = 'TaskBtnRed';
  /** An order can be served. */
  static readonly Type_14 = 'completeBtnClick';
  /** A producer gives what an order wants. */
  static readonly Type_15 = 'motherPropClick';
  static readonly Type_16 = 'mainChapter';
  /** There is something to open or to use. */
  static readonly Type_17 = 'UsePropClick';
  /** The bag has come. */
  static readonly Type_18 = 'FirstPack';
  static readonly Type_19 = 'bpassGuide';
  /** The same as 17, when no producer is worth pointing at. */
  static readonly Type_20 = 'AfterMotherUseProp';
  static readonly Type_21 = 'FirstReward';
  static readonly Type_22 = 'FristExtraReward';
  static readonly Type_23 = 'FristFunReward';
  static readonly Type_24 = 'FristChallenge';
}
