import { BUY_TYPE } from '../core/enums';
import { features } from '../core/features';
import { CommonManager, CurrencyAddSource, ItemManager, payReward } from '../items';

/** Returns whether the player has paid. The price is in US cents. */
export function payFor(goodsId: number | string, price: number): Promise<boolean> {
  return ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.CASH, price, null, Number(goodsId));
}

/** Grants bought items, and saves them. The caller shows the rewards, and the counters change at that time. */
export function handOver(content: readonly string[], goodsId: number | string): void {
  const kind = `90${Number(goodsId)}` as const;
  const kinds = { gold: kind, gems: kind, energy: kind };
  payReward(CommonManager.ins.strToArr(content), { source: CurrencyAddSource.gift, show: 'flights', kinds });
  features.server?.saveRewardData();
}
