import { EnumGoldCostType, EnumGoldGetType, EnumItemId, EnumSpecialItemType as Special } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { copyOf } from '../core/watched';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, CurrencyUseSource, ItemManager } from '../items';
import { BoardType, type GridDataArgs } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';
import { refuse } from './reports';

type Cell = GridDataArgs;
const challenge = 2;

/** Returns the price of an item in gold, or undefined if it can't be sold now. */
export function salePriceOf(cell: Readonly<Cell>): number | undefined {
  const { compose } = managers;
  const price = compose.getBean(cell)?.price;
  return price && compose.isAvailable(cell) && compose.canSell(cell) ? price : undefined;
}

/** Sells an item, and returns the gold that it brought. `undoSale` can undo the last sale. */
export function sellItem(cell: Cell): number | undefined {
  const { compose, timers } = managers;
  const price = salePriceOf(cell);
  if (!price) return undefined;
  timers.continueCdForCharger(cell);
  const sold = copyOf(cell);
  if (!compose.sellGridData(cell, Left.sellItem)) return undefined;
  ItemManager.inst.m_deletedItem = sold;
  earn(price, CurrencyAddSource.sell);
  if (compose.getBoardType() === BoardType.event) features.subsidiary?.checkTimeoutStep(challenge, true);
  compose.updateOrdersFor((sold as Cell).itemID);
  return price;
}

/** Undoes the last sale: restores the item and takes back the gold. Returns the item's new cell. */
export function undoSale(): Cell | undefined {
  const { compose } = managers;
  const sold = ItemManager.inst.m_deletedItem as Cell | undefined;
  const price = sold && compose.getBean(sold)?.price;
  if (!sold || !price) return undefined;
  if (!CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Gold, price)) {
    refuse('lang_goldShortage');
    return undefined;
  }
  const cell = compose.addUndoItem(sold);
  if (!cell) return undefined;
  ItemManager.inst.m_deletedItem = undefined;
  ItemManager.inst.removeItem(EnumItemId.Gold, price);
  noteUndo(cell, price);
  compose.settle();
  EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  return cell;
}

/** Returns the gold for an item that is sold with this price tag, or undefined if the tag can't be used on it. */
export function taggedPriceOf(tag: Readonly<Cell>, item: Readonly<Cell>): number | undefined {
  const { compose, specials } = managers;
  const isTag = specials.getType(tag.itemID ?? 0) === Special.DoubleCoin && compose.isAvailable(tag);
  return isTag && compose.worksOn(tag, item) ? specials.getSpecialPower(tag.itemID!) * compose.getBean(item)!.price! : undefined;
}

/** Sells an item for the price on the tag that was dropped on it, and removes both. Returns the price. */
export function sellTagged(tag: Cell, item: Cell): number | undefined {
  const { compose } = managers;
  const price = taggedPriceOf(tag, item);
  if (!price) return undefined;
  const sold = item.itemID;
  compose.recordDoubleCoinInfo(tag.itemID!, item.itemID!, price);
  compose.sellGridData(tag, Left.destoryDoubleCoin);
  compose.sellGridData(item, Left.destoryItemForDoubleCoin);
  earn(price, CurrencyAddSource.DoubleCoin);
  compose.updateOrdersFor(sold);
  return price;
}

function earn(gold: number, source: number): void {
  ItemManager.inst.addItem(EnumItemId.Gold, gold, false, true, true, false, source);
  if (source === CurrencyAddSource.sell) features.operation?.setCoinGetEvent(EnumGoldGetType.SELL_PROP, gold);
  SoundManager.ins.playSound('gold');
}

function noteUndo(cell: Cell, price: number): void {
  const { operation, userEvents } = features;
  const item = cell.itemID;
  userEvents?.addEvent({ currency: COMMON_ITEM.GOLD, type: -1, source: CurrencyUseSource.sell, num: price });
  if (managers.compose.checkSourceId(item)) {
    userEvents?.addEvent({ currency: COMMON_ITEM.COMPOSE_ITEM, type: 1, source: CurrencyAddSource.undoItem, num: 1, itemID: item });
  }
  operation?.setGoldCostEvent(EnumGoldCostType.COMMON, price);
}
