import type * as board from './features/board';
import type * as events from './features/events';
import type * as home from './features/home';
import type * as offers from './features/offers';
import type * as platform from './features/platform';
import type * as player from './features/player';
import type * as screens from './features/screens';
import type * as store from './features/store';

/**
 * How code calls features that may be absent. An absent feature means closed, and the caller goes on:
 *
 *     features.guide?.checkGuide('LvUp');
 *
 * Each manager has one entry, and its interface in `features/` lists all that others ask of it. Whoever asks for more adds it
 * there. Whoever builds a manager enters it when its module loads; the compiler tells what is missing:
 *
 *     enterFeature('sign', () => SignManager.ins);
 */
export const features: Features = {};

/** The features of the game. */
export interface Features {
  // Screens
  /** `PanelManager` */
  panels?: screens.PanelsFeature;
  /** `TipsManager` */
  tips?: screens.TipsFeature;

  // Server, host and logs
  /** `Server` */
  server?: platform.ServerFeature;
  /** `SDKManager` */
  sdk?: platform.SdkFeature;
  /** `GMManager` */
  gm?: platform.GmFeature;
  /** `UserEventManager` */
  userEvents?: platform.UserEventsFeature;
  /** `AndroidSDK` or `IOSSDK`: the native shell that the game runs in; absent on pages and mini-game hosts. */
  shell?: platform.ShellFeature;
  /** `OpManager` */
  operation?: platform.OperationFeature;
  /** `BIManager` */
  business?: platform.BusinessFeature;
  /** `WxScene` */
  stay?: platform.StayFeature;

  // The player and the player's goods
  /** `UserManager` */
  user?: player.UserFeature;
  /** `ItemManager` */
  items?: player.ItemsFeature;
  /** `CommonManager` */
  common?: player.CommonFeature;
  /** `LevelManager` */
  levels?: player.LevelsFeature;
  privileges?: player.PrivilegesFeature;
  /** `WardrobeManager` */
  wardrobe?: home.WardrobeFeature;

  /** `HeadFrameManager` */
  headFrames?: player.HeadFramesFeature;
  /** `SettingManager` */
  setting?: player.SettingFeature;

  // The board
  /** `ComposeManager` */
  compose?: board.ComposeFeature;
  /** `BagManager` */
  bag?: board.BagFeature;
  /** `OrderManager` */
  orders?: board.OrdersFeature;

  // Shops and payments
  /** `StoreManager` */
  store?: store.StoreFeature;
  /** `StoreConfig` */
  storeConfig?: store.StoreConfigFeature;
  /** `PurchaseManager` */
  purchases?: store.PurchasesFeature;
  /** `NativePayServer` */
  nativePay?: store.NativePayFeature;

  // The home, its story and its people
  /** `ChapterManager` */
  chapters?: home.ChaptersFeature;
  /** `GuideManager` */
  guide?: home.GuideFeature;

  // Offers
  /** `GiftManager` */
  gifts?: offers.GiftsFeature;
  /** `NewGiftManager` */
  newGifts?: offers.NewGiftsFeature;
  /** `FreeGiftManager` */
  freeGifts?: offers.FreeGiftsFeature;
  /** `GrowManager` */
  grow?: offers.GrowFeature;
  /** `PiggyBankManager` */
  piggyBank?: offers.PiggyBankFeature;
  /** `LimitDiscountManager` */
  limitDiscount?: offers.LimitDiscountFeature;

  // Events and tasks
  /** `BpassManager` */
  bpass?: offers.BpassFeature;
  /** `SubsidiaryManager` */
  subsidiary?: events.SubsidiaryFeature;
  /** `SubsidiaryConfig` */
  subsidiaryConfig?: events.SubsidiaryConfigFeature;
  /** `CoinManager` */
  coinEvent?: events.CoinEventFeature;
  /** `LuckyDrawManager` */
  luckyDraw?: events.LuckyDrawFeature;
  /** `SignManager` */
  sign?: events.SignFeature;
  /** `SideTaskManager` */
  sideTasks?: events.SideTasksFeature;
  /** `DailyTaskManager` */
  dailyTasks?: events.DailyTasksFeature;
  /** `MapManager` */
  map?: home.MapFeature;
  /** `HandbookManager` */
  handbook?: home.HandbookFeature;
  /** `ClothMallManager` */
  clothMall?: home.ClothMallFeature;
}

/** Managers read their tables when they are made, and so the first who asks makes them. */
export function enterFeature<Name extends keyof Features>(name: Name, manager: () => Features[Name]): void {
  const set = (value: Features[Name]): void => void Object.defineProperty(features, name, { value, writable: true });
  Object.defineProperty(features, name, { configurable: true, enumerable: true, get: manager, set });
}
