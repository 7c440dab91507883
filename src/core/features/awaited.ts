import type * as events from './events';
import type * as home from './home';
import type * as offers from './offers';

/** What others ask of features that the game does not have yet. Until then these are closed. */
export interface AwaitedFeatures {
  // The home, its story and its people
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
  /** `SideTaskManager` */
  sideTasks?: events.SideTasksFeature;
  /** `DailyTaskManager` */
  dailyTasks?: events.DailyTasksFeature;
  /** `SubsidiaryManager` */
  subsidiary?: events.SubsidiaryFeature;
  /** `SubsidiaryConfig` */
  subsidiaryConfig?: events.SubsidiaryConfigFeature;
}
