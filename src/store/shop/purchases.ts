import { EnumVideoType } from '../../core/analytics_enums';
import { BUY_TYPE, EnumItemId, EnumStoreGoods } from '../../core/enums';
import { features } from '../../core/features';
import { CurrencyUseSource, type ItemData, ItemManager } from '../../items';
import { root, type UIObject } from '../../toolkit';
import { TipsManager } from '../../ui/tips_manager';
import type { Good, Shop } from './shop';
import { StoreManager } from './store_manager';

const energyBall = 100401;
/** Prefix of item ids in the analytics of spent gems and gold. */
const shopping = '20';

/** Returns the current price of a good, and how it is paid. */
export function priceOf(shop: Shop, section: number, good: Good): { type: BUY_TYPE; cost: number } {
  const { speicalGemTimes } = StoreManager.ins;
  const forGems = shop.isSpecial(section) && (shop.left(section, good.id) ?? 0) <= speicalGemTimes;
  const type = forGems ? BUY_TYPE.DIAMOND : good.pricetype;
  return { type, cost: type === BUY_TYPE.FREE || type === BUY_TYPE.VIODE ? 0 : good.pricenum };
}

/** Takes the price of a good, and delivers the good. */
export async function buyGood(shop: Shop, section: number, good: Good, item: ItemData, picture: UIObject): Promise<void> {
  const { type, cost } = priceOf(shop, section, good);
  const [video, detail] = type === BUY_TYPE.VIODE ? videoFor(item.id, shop.isSpecial(section)) : [];
  const source = CurrencyUseSource.shopItem;
  if (!(await ItemManager.inst.BuyItemByTypeAndAmount(type, cost, null, good.purchaseID, video, detail, source))) return;
  shop.deliver(section, good.id, item, picture);
  shop.noteSale(section, item.id, type);
  const { operation } = features;
  if (type === BUY_TYPE.GOLD) operation?.setGoldCostEvent(shopping + item.id, cost);
  if (type === BUY_TYPE.DIAMOND) operation?.setDiamondEvent(shopping + item.id, cost);
}

/** Claims a free pack. One claim a day is free, and each of the others costs a video. */
export async function takeFreePack(shop: Shop, pack: number, item: number): Promise<void> {
  root.touches.spendTap();
  const store = StoreManager.ins;
  if (store.checkFreePackFree(pack)) {
    store.getFreePackReward(pack);
    return;
  }
  if (store.getFreePackTypeById(pack) !== 0) {
    TipsManager.ins.showBuoyancyTips('lang_freepackClickTips');
    return;
  }
  const [video, detail] = videoFor(item, false);
  const paid = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.VIODE, 0, null, null, video, detail, CurrencyUseSource.shopItem);
  if (!paid) return;
  store.getFreePackReward(pack, true);
  shop.noteSale(EnumStoreGoods.Free, item, BUY_TYPE.VIODE);
}

/** Returns the type and number of a video for the analytics. */
function videoFor(item: number, isSpecial: boolean): [type?: EnumVideoType, detail?: string] {
  const { buyPowerBallTimes, buyDiamondTimes, buyGoldTimes } = StoreManager.ins.record;
  if (item === energyBall) return [EnumVideoType.shopPowerBuy, String(buyPowerBallTimes + 1)];
  if (item === EnumItemId.Diamond) return [EnumVideoType.shopDiamondBuy, String(buyDiamondTimes + 1)];
  if (item === EnumItemId.Gold) return [EnumVideoType.videoBuyGold, String(buyGoldTimes + 1)];
  return isSpecial ? [EnumVideoType.videoBuySpecial, String(item)] : [];
}
