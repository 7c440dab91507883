import { DataProxy, data_bind } from '../../core/records';

/** How many are left, by the number of the goods row. A row that isn't on offer is missing. */
export type Stock = Record<string, number>;

/** The main shop of a player. Times are those of the server in milliseconds. */
@data_bind('local_store')
export class StoreRecord extends DataProxy {
  /** The market's first stock has not been laid out yet. */
  isInit = true;
  dailyGoodsNum: Stock = {};
  marketGoodsNum: Stock = {};
  specialGoodsNum: Stock = {};
  /** Free packs: claims for a video, and the one claim of the day without any. */
  freeGiftNum: Stock = {};
  freeGiftFreeNum: Stock = {};
  freeGiftCDTimer: Record<string, number | null> = {};
  /** When new goods come, and what they cost before that, by section. */
  limitStoreTimer: Record<string, number> = {};
  limitStoreRefreshPrice: Record<string, number> = {};
  /** They number the player's videos for the analytics. */
  buyDiamondTimes = 0;
  buyGoldTimes = 0;
  buyPowerBallTimes = 0;
  /** The monthly card. */
  monthlyEndTime: number | null = null;
  dailyCanGet = false;
}
