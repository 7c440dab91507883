import { DataProxy, data_bind } from '../../core/records';

type GoodsId = string | number;

/** Gifts that events in the game have triggered. All times are server times. */
@data_bind('local_newgift')
export class NewGiftRecord extends DataProxy {
  /** Times until which a gift isn't triggered again. */
  giftPopCD: Record<GoodsId, number> = {};
  giftPopTimes: Record<GoodsId, number> = {};
  /** End times of the gifts on sale. */
  giftLimitTime: Record<GoodsId, number> = {};
}
