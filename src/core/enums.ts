import type { ValueOf } from './value_of';

export * from './analytics_enums';

/** Design size of the stage, and how the stage fits a screen. */
export const GameConfig = {
  width: 826,
  height: 1468,
  scaleMode: 'fixedauto',
  screenMode: 'none',
  alignV: 'middle',
  alignH: 'center',
  debug: false,
  stat: false,
  physicsDebug: false,
  exportSceneToJson: false,
} as const;

/** Platforms that can run the game. */
export const EnumPlatformType = {
  WX: 0,
  QQ: 1,
  OPPO: 2,
  VIVO: 3,
  Ali: 4,
  XM: 5,
  BaiDu: 6,
  TT: 7,
  Web: 8,
  IOS: 9,
  Android: 10,
} as const;
export type EnumPlatformType = ValueOf<typeof EnumPlatformType>;

/** Item ids of the currencies. */
export const EnumItemId = {
  Gold: 1,
  Diamond: 2,
  Power: 3,
  Exp: 4,
  Star: 5,
  AdTickets: 7,
  XP: 8,
  TKT: 9,
} as const;
export type EnumItemId = ValueOf<typeof EnumItemId>;

const currencies: ReadonlySet<number> = new Set(Object.values(EnumItemId));

/** Checks whether an item is a currency. Coupons (item 6) are not. */
export function isCurrency(id: number): id is EnumItemId {
  return currencies.has(id);
}

/** Board items that open a panel: the bag and the limited discount shop. */
export const EnumParticularItem = {
  bag: 100000,
  limitStore: 199991,
} as const;
export type EnumParticularItem = ValueOf<typeof EnumParticularItem>;

/** Effects of the special board items. */
export const EnumSpecialItemType = {
  InfinityPower: 1,
  Scissors: 2,
  Increase: 3,
  WishLamp: 4,
  Flexible: 5,
  TimeTunnel: 6,
  DoubleCoin: 7,
  Charger: 8,
  BonusFreeTime: 9,
} as const;
export type EnumSpecialItemType = ValueOf<typeof EnumSpecialItemType>;

/** Ways to pay for an offer. */
export const BUY_TYPE = {
  FREE: 0,
  VIODE: 1,
  DIAMOND: 2,
  GOLD: 3,
  CASH: 4,
} as const;
export type BUY_TYPE = ValueOf<typeof BUY_TYPE>;

/** Pictures that fly to the currency bar when the player gains a currency. */
export const EnumFlyIcon = {
  Gold: 'ui://Common/Coin',
  Diamond: 'ui://Common/Diamond',
  Star: 'ui://Common/star',
  Power: 'ui://Common/Lightning',
  XP: 'ui://8ex6fclarigh1iqh4fi',
} as const;
export type EnumFlyIcon = ValueOf<typeof EnumFlyIcon>;

/** Keys of flying icons that don't belong to an item. */
export const EnumFlyIconId = {
  video: 10000001,
} as const;
export type EnumFlyIconId = ValueOf<typeof EnumFlyIconId>;

/** Sections of the main shop. */
export const EnumStoreGoods = {
  Daily: 1,
  Market: 2,
  Diamond: 3,
  Gold: 4,
  Free: 5,
  Special: 6,
} as const;
export type EnumStoreGoods = ValueOf<typeof EnumStoreGoods>;

/** Sections of the first event shop. */
export const EnumStore1Goodskey = {
  gem: 1,
  gold: 2,
  free: 3,
} as const;
export type EnumStore1Goodskey = ValueOf<typeof EnumStore1Goodskey>;

/** Sections of the second event shop. */
export const EnumStore2Goodskey = {
  market: 1,
  specialstore: 2,
  gem: 3,
  gold: 4,
  pay: 5,
  free: 6,
} as const;
export type EnumStore2Goodskey = ValueOf<typeof EnumStore2Goodskey>;

/** Sections of the other event shops. */
export const EnumNewStoreGoodsKey = {
  market: 1,
  special: 2,
  gem: 3,
  gold: 4,
  free: 5,
} as const;
export type EnumNewStoreGoodsKey = ValueOf<typeof EnumNewStoreGoodsKey>;

/** Video tasks of the daily free gift. */
export const EnumFreeTaskType = {
  videoEnergy: 1,
  shopGold: 2,
  shopGem: 3,
  shopSpeical: 4,
  shopEnergyBall: 5,
} as const;
export type EnumFreeTaskType = ValueOf<typeof EnumFreeTaskType>;

/** Kinds of limited discounts. */
export const EnumDiscountType = {
  store: 'store',
  gift: 'gift',
} as const;
export type EnumDiscountType = ValueOf<typeof EnumDiscountType>;

/** Packs offered when energy, gems or gold run short. */
export const EnumRespackType = {
  EneryGift: 1,
  GemGift: 2,
  GlodGift: 3,
} as const;
export type EnumRespackType = ValueOf<typeof EnumRespackType>;

/** Kinds of triggered gifts. */
export const EnumNewGiftWay = {
  LuckyBubble: '1',
  Order: '2',
  Gold: '3',
  Gem: '4',
  Power: '5',
} as const;
export type EnumNewGiftWay = ValueOf<typeof EnumNewGiftWay>;

/** Conditions that unlock a triggered gift. */
export const EnumUnlockType = {
  lv: 1,
  addOrder: 2,
  finishOrder: 3,
  addProp: 4,
  userActionValue: 5,
  userValue: 6,
  petLv: 7,
  noCoin: 8,
} as const;
export type EnumUnlockType = ValueOf<typeof EnumUnlockType>;

/** Events that trigger a gift. */
export const EnumNewTrigger = {
  lv: 1,
  addOrder: 2,
  finishOrder: 3,
  addProp: 4,
  noCoin: 8,
} as const;
export type EnumNewTrigger = ValueOf<typeof EnumNewTrigger>;

/** Gift entries of the main screen. */
export const EnumMenuGiftBtn = {
  newbiepack: 'newbipack',
  orderpack: 'orderpack',
} as const;
export type EnumMenuGiftBtn = ValueOf<typeof EnumMenuGiftBtn>;

/** Entries of the list of standing offers. */
export const EnumEquityCenterList = {
  levelpack: 'levelpack',
  orderpack: 'orderpack',
  adCardPack: 'adCardPack',
  grow: 'grow',
} as const;
export type EnumEquityCenterList = ValueOf<typeof EnumEquityCenterList>;

/** Discount that each card offer shows. */
export const EnumSaleTips = {
  monthly: '90%',
  AdSkip: '90%',
  grow: '90%',
  invite: '90%',
  bpass: '90%',
  cloth: '90%',
  vip_bag: '90%',
} as const;
export type EnumSaleTips = ValueOf<typeof EnumSaleTips>;

/** Buttons of the main screen's left column. */
export const MenuLeftBtnType = {
  exclusive: 'exclusive',
  park: 'park',
  freegift: 'freegift',
  event: 'event',
  piggy: 'piggy',
} as const;
export type MenuLeftBtnType = ValueOf<typeof MenuLeftBtnType>;

/** Event entries of the main screen. */
export const EnumMenuEventBtn = {
  newyear: 'newyear',
  bpass: 'bpass',
  labour: 'labour',
  piggy: 'piggy',
  duanwu: 'duanwu',
  sun: 'sun',
  love: 'love',
  moon: 'moon',
  halloween: 'halloween',
  christmas: 'christmas',
} as const;
export type EnumMenuEventBtn = ValueOf<typeof EnumMenuEventBtn>;

/** Festivals that have a coin event. */
export const EnumCoinEvent = {
  christmas: 'christmas',
  spring: 'spring',
  labour: 'labour',
  duanwu: 'duanwu',
  sun: 'sun',
  love: 'love',
  moon: 'moon',
  halloween: 'halloween',
} as const;
export type EnumCoinEvent = ValueOf<typeof EnumCoinEvent>;

/** States of a coin event. */
export const EnumCoinEventState = {
  prepare: 'prepare',
  open: 'open',
  timeout: 'timeout',
  close: 'close',
} as const;
export type EnumCoinEventState = ValueOf<typeof EnumCoinEventState>;

/** Entries of the notice board. */
export const EnumNoticeType = {
  bpass: '0',
  monthCard: '1',
  labour: '2',
  piggy: '3',
  notice: '4',
  luckyDraw: '5',
  duanwu: '6',
  sun: '7',
  love: '8',
  weekly: '9',
  moon: '10',
  halloween: '11',
  christmas: '12',
  spring: '13',
} as const;
export type EnumNoticeType = ValueOf<typeof EnumNoticeType>;

/** Events that have their own board. */
export const EnumSubsidiaryEvent = {
  birthDay: 1,
  challenge: 2,
} as const;
export type EnumSubsidiaryEvent = ValueOf<typeof EnumSubsidiaryEvent>;

/** Quality of a lucky-draw card. */
export const enumQuality = {
  normal: 1,
  rare: 2,
  senior: 3,
} as const;
export type enumQuality = ValueOf<typeof enumQuality>;

/** Component URLs of the entries in the order list. */
export const EnumOrderItemUrl = {
  MainOrder: 'ui://Compose/MainOrderItem',
  SideOrder: 'ui://Compose/ExtraItem3',
  ExtarItem: 'ui://Compose/ExtraItem',
  NoMainOrder: 'ui://Compose/NoOrderItem',
  OrderItem: 'ui://Compose/OrderItem',
  BpassEnter: 'ui://8ex6fclaqe1c9e1ng',
  OrderPackEnterComp: 'ui://8q66xlm7t0qi6k',
  ChristmasItem: 'ui://Compose/ChristmasItem',
  SubItem: 'ui://Compose/SubsidiaryOrderItem',
  CoinEventItem: 'ui://Compose/CoinEventItem',
  PiggyItem: 'ui://Compose/OrderPiggyItem',
  Newbipack: 'ui://Compose/NewbipackEnterComp',
} as const;
export type EnumOrderItemUrl = ValueOf<typeof EnumOrderItemUrl>;

/** Special entries of the order list. Each is also the key of its component in `EnumOrderItemUrl`. */
export const EnumSpecialOrderType = {
  SideOrder: 'SideOrder',
  ExtarItem: 'ExtarItem',
  BpassEnter: 'BpassEnter',
  OrderPackEnterComp: 'OrderPackEnterComp',
  ChristmasItem: 'ChristmasItem',
  SubItem: 'SubItem',
  CoinEventItem: 'CoinEventItem',
  PiggyItem: 'PiggyItem',
  Newbipack: 'Newbipack',
} as const;
export type EnumSpecialOrderType = ValueOf<typeof EnumSpecialOrderType>;

/** Guide ids of the hints that are shown during normal play. */
export const EnumWeakGuideIDType = {
  ExtraItemClick: 10,
  MainTaskBtnClick: 11,
  OrderCompleteBtnClcik: 12,
  MotherPropClick: 13,
  BoxOrUsePropClick: 16,
  BoxOrUsePropClick1: 21,
} as const;
export type EnumWeakGuideIDType = ValueOf<typeof EnumWeakGuideIDType>;

/** Reasons for an hourglass entry in the log: two were merged, or one was used. */
export const EnumHourglassRecord = {
  compose: 'compose',
  use: 'use',
} as const;
export type EnumHourglassRecord = ValueOf<typeof EnumHourglassRecord>;

/** Screens that the task list suggests to players who need stars. */
export const EnumTaskJumpType = {
  clothmall: 0,
  piggy: 1,
} as const;
export type EnumTaskJumpType = ValueOf<typeof EnumTaskJumpType>;

/** Targets that the camera of the home map can follow. */
export const MapType = {
  ROLE: 1,
  ROOM: 2,
  FURNITURE: 3,
} as const;
export type MapType = ValueOf<typeof MapType>;

/** Sides of the dialogue on which a speaker can stand. */
export const DialogueDirection = {
  LEFT: 'left',
  RIGHT: 'right',
} as const;
export type DialogueDirection = ValueOf<typeof DialogueDirection>;

/** Types of red notification dots. Values that end in "_" are completed with an id. */
export const EnumRedTip = {
  ChapterTask: 'chapterTask',
  TotalCustomize: 'TotalCustomize',
  TotalClothmall: 'TotalClothmall',
  customizeId: 'customizeId_',
  clothmallMutex: 'clothmallMutex_',
  clothmallClothNew: 'clothmallClothNew_',
  clothmallFree: 'clothmallFree_',
  WardrobeClothMall: 'WardrobeClothMall',
  BpassRed: 'BpassRed',
} as const;
export type EnumRedTip = ValueOf<typeof EnumRedTip>;

/** Kinds of floating tips. */
export const EnumTips = {
  BUOYANCY: 0,
  STREAMER: 1,
  BUOYANCY_ITEM: 2,
  FLY_ITEM: 3,
  FLY_ITEM1: 4,
} as const;
export type EnumTips = ValueOf<typeof EnumTips>;

/** Entries of the settings list. */
export const EnumInstallPopType = {
  contactUs: 'ContactUs',
  sign: 'sign',
  delUser: 'delUser',
  saveUser: 'saveUser',
  exchange: 'exchange',
  language: 'language',
  shoot: 'shoot',
  notice: 'notice',
} as const;
export type EnumInstallPopType = ValueOf<typeof EnumInstallPopType>;

/** Switches of the settings panel. */
export const EnumInstallSwitchType = {
  music: 'music',
  sound: 'sound',
  finger: 'finger',
  shake: 'shake',
} as const;
export type EnumInstallSwitchType = ValueOf<typeof EnumInstallSwitchType>;
