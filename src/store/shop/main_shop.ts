import { BUY_TYPE, EnumFreeTaskType, EnumStoreGoods } from '../../core/enums';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import type { ItemData } from '../../items';
import type { UIObject } from '../../toolkit';
import { NewStoreManager } from '../event_shops';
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

/** The main shop, Mike's stall beside the main board. */
export const mainShop: Shop = {
  get sections() {
    return StoreConfig.ins.sortStoreCfg;
  },
  goodsOf: (section) => store().getStoreGoodCfgById(section),
  onOffer: (section) => Object.keys(store().getStock(section)).map(Number),
  left: (section, row) => store().getStock(section)[row],
  kindOf: (section) => section as EnumStoreGoods,
  isSpecial: (section) => store().checkIsSpeicalStore(0, section),
  visit: () => store().initMarketStoreTimer(),
  endOf: (section) => store().getStoreLimitTime(section),
  refreshPrice: (section) => store().record.limitStoreRefreshPrice[section],
  refresh: (section) => store().manualRefresh(section),
  deliver: (section, row, item, picture) => deliveries[section]?.(row, item, picture),
  noteSale: (section, item, paidWith) => {
    const forVideo = paidWith === BUY_TYPE.VIODE;
    if (forVideo && section === EnumStoreGoods.Special) features.freeGifts?.addTaskPro(EnumFreeTaskType.shopSpeical);
    if (forVideo || paidWith === BUY_TYPE.DIAMOND || paidWith === BUY_TYPE.GOLD)
      features.operation?.setMainStoreEvent(forVideo ? 0 : 1, item);
  },
  goodsEvent: (section, row) => `${EventType.STORE_GOODS_BASE}${section}_${row}`,
  refreshedEvent: () => EventType.PLAY_MARKET_STORE_TRAN,
};

/** Returns the shop of an event, or the main shop for the id 0. */
export function shopOf(id: number): Shop {
  return (id ? NewStoreManager.ins.getShop(id) : undefined) ?? mainShop;
}
