import { BUY_TYPE } from '../core/enums';
import { features } from '../core/features';
import { CommonManager, CurrencyAddSource, ItemManager, payReward } from '../items';

/** Answers whether the money was taken. The price is in US cents. */
export function payFor(goodsId: number | string, price: number): Promise<boolean> {
  return ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, price, null, Number(goodsId));
}

/** Hands over what was bought, and saves it. The screen that sold it shows it, and the counters rise then. */
export function handOver(content: readonly string[], goodsId: number | string): void {
  const kind = `90${Number(goodsId)}` as const;
  const kinds = { gold: kind, gems: kind, energy: kind };
  payReward(CommonManager.ins.strToArr(content), { source: CurrencyAddSource.gift, show: 'flights', kinds });
  features.server?.saveRewardData();
}
