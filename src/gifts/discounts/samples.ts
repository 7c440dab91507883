import { ComposeManager, EnumSellRecord } from '../../board';
import type { Sample } from '../../inspect/samples';
import { LimitDiscountManager } from './limit_discount_manager';

export const samples: Readonly<Record<string, Sample>> = {
  LimitDiscountPanel: { data: opened },
};

/** Opens the shop and buys one of the goods. */
function opened(): [] {
  const shop = LimitDiscountManager.ins;
  const { inst: board } = ComposeManager;
  const [cell] = board.findEmptyGrid(-1, -1, true) ? [] : board.getAllAvailableItems2();
  if (cell) board.sellGridData(cell, EnumSellRecord.destoryOrderItem);
  shop.addOnGM();
  void shop.buy(1);
  return [];
}
