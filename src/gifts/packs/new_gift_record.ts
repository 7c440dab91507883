import { DataProxy, data_bind } from '../../core/records';

type GoodsId = string | number;

/** Gifts that something in the game has triggered. Times are those of the server's clock. */
@data_bind('local_newgift')
export class NewGiftRecord extends DataProxy {
  /** Until then it is not triggered again. */
  giftPopCD: Record<GoodsId, number> = {};
  giftPopTimes: Record<GoodsId, number> = {};
  /** The end of those on sale. */
  giftLimitTime: Record<GoodsId, number> = {};
}
