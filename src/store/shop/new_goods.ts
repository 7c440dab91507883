import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { CommonManager, CurrencyUseSource, ItemManager } from '../../items';
import { TipsManager } from '../../ui/tips_manager';

/** Code for new goods in the analytics. */
const newGoods = '3';

/** Asks whether the player wants new goods immediately, for gems. `lay` runs after the payment. */
export function offerNewGoods(price: number, lay: () => void): void {
  const canPay = (): boolean => CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Diamond, price, true);
  if (!canPay()) return;
  const pay = (): void => {
    if (!canPay()) return;
    ItemManager.inst.removeItem(EnumItemId.Diamond, price);
    features.userEvents?.sendUseEvent(EnumItemId.Diamond, price, CurrencyUseSource.shopUpdate);
    features.operation?.setDiamondEvent(newGoods, price);
    lay();
  };
  const texts = ['lang_refreshShop', 'lang_refreshShopTips', 'lang_refreshNow', 'lang_cancel'].map((id) => LangManager.ins.getTextById(id));
  const [title, tips, sure, cancel] = texts as [string, string, string, string];
  TipsManager.ins.showTipsPanel(1, title, tips, sure, cancel, pay, null, [EnumItemId.Diamond, price]);
}
