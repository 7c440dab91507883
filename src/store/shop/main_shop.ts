import { EnumStoreGoods } from '../../core/enums';
import { EventType } from '../../core/event_type';
import type { ItemData } from '../../items';
import type { UIObject } from '../../toolkit';
import { StoreConfig } from '../store_config';
import type { Shop } from './shop';
import { StoreManager } from './store_manager';

type Deliver = (row: number, item: ItemData, picture: UIObject) => void;

const store = (): StoreManager => StoreManager.ins;

const deliveries: Readonly<Record<number, Deliver>> = {
  [EnumStoreGoods.Daily]: (...paid) => store().getDailyReward(...paid),
  [EnumStoreGoods.Market]: (...paid) => store().getMarketReward(...paid),
  [EnumStoreGoods.Special]: (...paid) => store().getSpecialReward(...paid),
  [EnumStoreGoods.Diamond]: (...paid) => store().getDiamondReward(...paid),
  [EnumStoreGoods.Gold]: (...paid) => store().getGoldReward(...paid),
};

/** Mike's stall, by the main board. */
const mainShop: Shop = {
  get sections() {
    return StoreConfig.ins.sortStoreCfg;
  },
  goodsOf: (section) => store().getStoreGoodCfgById(section),
  onOffer: (section) => Object.keys(store().getStock(section)).map(Number),
  left: (section, row) => store().getStock(section)[row],
  isSpecial: (section) => store().checkIsSpeicalStore(0, section),
  endOf: (section) => store().getStoreLimitTime(section),
  refreshPrice: (section) => store().record.limitStoreRefreshPrice[section],
  refresh: (section) => store().manualRefresh(section),
  deliver: (section, row, item, picture) => deliveries[section]?.(row, item, picture),
  goodsEvent: (section, row) => `${EventType.STORE_GOODS_BASE}${section}_${row}`,
  refreshedEvent: EventType.PLAY_MARKET_STORE_TRAN,
};

/** By the store's id. */
const shops: Readonly<Record<number, Shop>> = { 0: mainShop };

export function shopOf(id: number): Shop {
  return shops[id] ?? mainShop;
}
