import { DataProxy, data_bind } from '../../core/records';

/** Number of goods that are left, by row. Rows that are not on offer are missing. */
export type Stock = Record<string, number>;

/** Data of the main shop. Times are server times in milliseconds. */
@data_bind('local_store')
export class StoreRecord extends DataProxy {
  /** Whether the market has not had its first goods yet. */
  isInit = true;
  dailyGoodsNum: Stock = {};
  marketGoodsNum: Stock = {};
  specialGoodsNum: Stock = {};
  /** Remaining claims of the free packs: those that cost a video, and the daily one without a video. */
  freeGiftNum: Stock = {};
  freeGiftFreeNum: Stock = {};
  freeGiftCDTimer: Record<string, number | null> = {};
  /** Times when new goods arrive, and prices for getting them earlier, by section. */
  limitStoreTimer: Record<string, number> = {};
  limitStoreRefreshPrice: Record<string, number> = {};
  /** How often the player has paid for each with a video. The analytics number the videos with these counts. */
  buyDiamondTimes = 0;
  buyGoldTimes = 0;
  buyPowerBallTimes = 0;
  /** End of the monthly card, and whether today's reward can be claimed. */
  monthlyEndTime: number | null = null;
  dailyCanGet = false;
}
