import { random1 } from '../../core/random';
import { SaleStoreConfig } from '../../core/tables/sale_store_config';
import { ItemManager } from '../../items';
import { OrderManager } from '../../orders';

export interface DiscountItemState {
  readonly itemID: number;
  isBuy: boolean;
  /** In gems. */
  readonly originalCost: number;
  readonly discountCost: number;
  /** Saving in percent. */
  readonly showDiscount: number;
}

const open = 1;

/** Chooses goods for the current orders of the board in use, and then for the orders that follow. */
export function chooseGoods(): DiscountItemState[] {
  const capacity = SaleStoreConfig.ins.getCapacity();
  const wanted = wantedNow();
  if (wanted.length < capacity) wanted.push(...wantedNext(capacity - wanted.length));
  return wanted.slice(0, capacity).map(priced);
}

function wantedNow(): number[] {
  const orders = OrderManager.ins;
  const isErrand = (id: string): boolean => orders.getOrder().get(id)?.sideTaskID !== undefined;
  const waiting = Object.entries(orders.getOrderList()).filter(([id, state]) => state === open && !isErrand(id));
  return waiting.flatMap(([id]) => goodsOf(id) ?? []);
}

/** Returns at least `count` goods, or fewer if there are no more orders. */
function wantedNext(count: number): number[] {
  const orders = OrderManager.ins;
  const wanted: number[] = [];
  for (let id = orders.getOrderListLastId() + 1; wanted.length < count && id <= orders.getOrderLasrId(); id++) {
    const goods = goodsOf(id);
    if (!goods) break;
    wanted.push(...goods);
  }
  return wanted;
}

/** Returns the goals of an order that the shop may sell, or undefined if the order doesn't exist. */
function goodsOf(order: number | string): number[] | undefined {
  const goal = OrderManager.ins.getOrderById(order)?.goal;
  return goal?.map(Number).filter((item) => ItemManager.inst.getDiscount(item));
}

function priced(itemID: number): DiscountItemState {
  const { minsale, maxsale } = SaleStoreConfig.ins.getSaleStoreCfg();
  const originalCost = ItemManager.inst.getPropCfgById(itemID)?.diamondprice ?? 0;
  const discountCost = Math.floor((originalCost * random1(minsale, maxsale)) / 100);
  const showDiscount = Math.floor(((originalCost - discountCost) * 100) / originalCost);
  return { itemID, isBuy: false, originalCost, discountCost, showDiscount };
}
