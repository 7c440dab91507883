import type { Sample } from '../inspect/samples';
import { CommonManager } from '../items';
import { StoreManager } from './shop';

export const samples: Readonly<Record<string, Sample>> = {
  ShopPanel: { layer: 'mid', data: visitor },
  RestoreBuyPanel: { layer: 'mid', data: () => [2, [{ order: '100101sample', token: 'sample' }]] },
};

/** Gives the player some gems and gold to spend. */
function visitor(): [] {
  StoreManager.ins.initMarketStoreTimer();
  for (const [currency, amount] of [
    [1, 2000],
    [2, 300],
  ] as const)
    CommonManager.ins.addCoinItem(currency, amount);
  return [];
}
