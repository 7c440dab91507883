import type { ValueOf } from './value_of';

/** Names of the records in the analytics upload. */
export const BILogType = {
  ACTIVE: 'active',
  REGISTER: 'register',
  LOGIN: 'login',
  ADVIEW: 'ad_view',
  ADSUC: 'adsuc',
  PURCHASE: 'purchase',
  PURCHASE_OVER: 'purchase_over',
  ENERGY_GET: 'energyget',
  AD_INSERT: 'adinsert',
  GEM_GET: 'gemget',
  GEM_COST: 'gemcost',
  GEM_REMAIND: 'gemremaind',
  GOLD_GET: 'goldget',
  GOLD_COST: 'goldcost',
  GOLD_REMAIND: 'goldremaind',
  BATTLE_PASS: 'battlepass',
  BATTLE_PASS_LV: 'battlepassLv',
  MAIN_ORDER: 'mainorder',
  MAIN_STORY: 'mainstory',
  LEVEL: 'level',
} as const;
export type BILogType = ValueOf<typeof BILogType>;

/** States of a rewarded video. */
export const EnumOpState = {
  start: 0,
  success: 1,
  fail: 9,
} as const;
export type EnumOpState = ValueOf<typeof EnumOpState>;

/** Places where the player can request a rewarded video. */
export const EnumVideoType = {
  COMMON: '0',
  videoPowerBuy: '1',
  shopDiamondBuy: '2',
  shopPowerBuy: '3',
  videoMotherPropAddSpeed: '4',
  videoBoxAddSpeed: '5',
  videoFurnitureBuy: '6',
  videoBubbleBuy: '7',
  videoAutoProp: '8',
  reflashDailyTask: '9',
  extraReword: '10',
  newGift: '11',
  clothGift: '12',
  passLevel: '13',
  videoBuyGold: '14',
  videoBuySpecial: '15',
} as const;
export type EnumVideoType = ValueOf<typeof EnumVideoType>;

/** Sources of gold, as reported to analytics. */
export const EnumGoldGetType = {
  COMMON: '0',
  INIT: '1',
  EMAIL: '2',
  TASK_REWARD: '3',
  LEVEL_REWARD: '4',
  PASS_REWARD: '5',
  SELL_PROP: '6',
  ITEM_HANDBOOK: '7',
  SIGN_REWARD: '8',
  SHARE_REWARD: '9',
  VIDEO: '10',
  GROW_REWARD: '11',
  ITEM: '80',
  PURCHAS: '90',
} as const;
export type EnumGoldGetType = ValueOf<typeof EnumGoldGetType>;

/** Uses of gold, as reported to analytics. */
export const EnumGoldCostType = {
  COMMON: '0',
  BACKPACK: '1',
  DAILY_TASK_REFRESH: '2',
  BUY_FURNITURE: '10',
  MARKET: '20',
  CLOTHMALL: '30',
} as const;
export type EnumGoldCostType = ValueOf<typeof EnumGoldCostType>;

/** Sources of gems, as reported to analytics. */
export const EnumGemGetType = {
  COMMON: '0',
  INIT: '1',
  EMAIL: '2',
  TASK_REWARD: '3',
  LEVEL_REWARD: '4',
  PASS_REWARD: '5',
  VIDEO: '6',
  ITEM_HANDBOOK: '7',
  ROLE_HANDBOOK: '8',
  CLOTH_HANDBOOK: '9',
  SIGN_REWARD: '10',
  SUB_REWARD: '11',
  INVITE_REWARD: '12',
  SHARE_REWARD: '13',
  EXTRA_REWARD: '14',
  GROW_REWARD: '15',
  MONTH_CARD: '16',
  WEEKLY_CARD: '17',
  TRIAL_CARD: '18',
  ITEM: '80',
  PURCHAS: '90',
} as const;
export type EnumGemGetType = ValueOf<typeof EnumGemGetType>;

/** Sources of energy, as reported to analytics. */
export const EnumEnergyGetType = {
  COMMON: '0',
  RECOVER: '1',
  EMAIL: '2',
  TASK_REWARD: '3',
  LEVEL_REWARD: '4',
  PASS_REWARD: '5',
  VIDEO: '6',
  HANDBOOK: '7',
  SIGN_REWARD: '8',
  SHARE_REWARD: '9',
  GROW_REWARD: '10',
  WEEKLY_CARD: '11',
  TRIAL_CARD: '12',
  DIAMOND: '60',
  ITEM: '80',
  PURCHAS: '90',
} as const;
export type EnumEnergyGetType = ValueOf<typeof EnumEnergyGetType>;

/** Uses of gems, as reported to analytics. */
export const EnumDiamondType = {
  COMMON: '0',
  BAG: '1',
  BUYENERGY: '2',
  REFRESHMARKET: '3',
  DAILYTASK: '4',
  BUYFURNITURE: '10',
  MARKET: '20',
  CLEANCD: '30',
  BUYBUBBLE: '40',
  LIMITDISCOUNT: '50',
  CLOTHMALL: '60',
} as const;
export type EnumDiamondType = ValueOf<typeof EnumDiamondType>;

/** Sources of stars, as reported to analytics. */
export const EnumStarGetType = {
  common: '0',
  order: '1',
  clothmall: '2',
  custmoize: '3',
  piggy: '4',
} as const;
export type EnumStarGetType = ValueOf<typeof EnumStarGetType>;

/** Steps of an offer's funnel. */
export const EnumGiftActiveState = {
  START: '0',
  SHOW: '1',
  CLICK: '6',
  BUYSUC: '8',
} as const;
export type EnumGiftActiveState = ValueOf<typeof EnumGiftActiveState>;

/** Screens that report their first opening. */
export const EnumOpLoadingUIType = {
  GUIDECOMPOSEUI: '1',
} as const;
export type EnumOpLoadingUIType = ValueOf<typeof EnumOpLoadingUIType>;
