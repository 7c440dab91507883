import { ComposeManager, dropItem, LockType, salePriceOf, sellItem } from '../../src/board';
import { BagConfig } from '../../src/board_view/bag/bag_config';
import { BagManager } from '../../src/board_view/bag/bag_manager';
import { EnumItemId, EnumParticularItem } from '../../src/core/enums';
import { CommonManager } from '../../src/items';
import { canMerge, crowded } from './crafting';
import { chainOf, firstLevelItems, outputsOf } from './outputs';
import { bestOf, type Cell, emptyCells, firstUsable, rowOf, usable } from './sight';
import type { Wishes } from './wishes';

const pace = { bag: 2, sell: 2, move: 1.4 };
/** Level from which an item is worth keeping. Lower ones are quickly made again. */
const worthKeeping = 3;
/** With fewer free cells than this, items that can wait go into the bag or are sold. */
const comfortable = 12;
/** How much more producers, and items that lead to an order, are worth than others when one must be sold. */
const [dear, needed] = [64, 64];

/** Takes an item out of the bag if an order needs it or if it can now be merged. */
export function unpack(wishes: Wishes): number | undefined {
  if (!wishes.room) return undefined;
  const bag = BagManager.inst;
  const slot = bag.getBagItem().findIndex((entry) => {
    const item = bag.getItemID(entry)!;
    return wishes.lacks(item) || (canMerge(item) && (wishes.spare(item) > 0 || isCaught(item)));
  });
  return slot >= 0 && bag.deleteBagItem(false, slot) ? pace.bag : undefined;
}

/** Puts an item into the bag if it took long to make and isn't needed now. */
export function pack(wishes: Wishes): number | undefined {
  const bag = firstUsable(({ itemID }) => itemID === EnumParticularItem.bag);
  if (!bag || wishes.room >= comfortable || (BagManager.inst.getBagFull() && (wishes.room > crowded || !buySlot()))) return undefined;
  const packed = BagManager.inst.getBagItem().map((entry) => BagManager.inst.getItemID(entry));
  const idle = usable(({ itemID: item }) => {
    const isNeeded = wishes.leadsTo(item!) || !wishes.spare(item!) || outputsOf(item!).size > 0;
    return item !== bag.itemID && !isNeeded && !packed.includes(item) && item! % 100 >= worthKeeping;
  });
  const best = bestOf(idle, ({ itemID }) => itemID! % 100);
  return best && dropItem(best, bag) ? pace.bag : undefined;
}

/** Sells finished pieces and low items that no order needs. On a crowded board, sells the item that is easiest to make again. */
export function sell(wishes: Wishes): number | undefined {
  if (wishes.room >= comfortable) return undefined;
  const isCrumb = (item: number) => item % 100 < worthKeeping && !wishes.leadsTo(item);
  const idle = usable(({ itemID: item }) => !outputsOf(item!).size && wishes.spare(item!) > 0 && (rowOf(item!).full || isCrumb(item!)));
  const dearest = bestOf(idle, (cell) => salePriceOf(cell) ?? 0);
  if (dearest) return sellItem(dearest) ? pace.sell : undefined;
  if (wishes.room >= crowded) return undefined;
  const goods = usable((cell) => salePriceOf(cell) && wishes.spare(cell.itemID!) > 0);
  const least = bestOf(goods, ({ itemID: item }) => {
    if (hasBetterProducer(item!)) return Number.POSITIVE_INFINITY;
    const gives = outputsOf(item!).size || rowOf(item!).only;
    return 1 / (firstLevelItems(item!) * (gives ? dear : 1) * (wishes.leadsTo(item!) ? needed : 1));
  });
  return least && sellItem(least) ? pace.sell : undefined;
}

/** Checks if the board has the highest producer of this item's chain. A lower one is then useless. */
function hasBetterProducer(item: number): boolean {
  const { only, full } = rowOf(item);
  return Boolean(only && !full && firstUsable(({ itemID: other }) => chainOf(other!) === chainOf(item) && rowOf(other!).full));
}

/** Moves a producer that drops items by itself to a cell beside an empty one. */
export function giveRoom(): number | undefined {
  const producer = firstUsable((cell) => cell.autoExtraData?.capacity);
  const empty = producer ? emptyCells() : [];
  const place = empty.find((cell) => empty.some((other) => areNeighbours(cell, other)));
  return producer && place && dropItem(producer, place) ? pace.move : undefined;
}

function buySlot(): boolean {
  const price = BagConfig.ins.getCostById(BagManager.inst.getNormalBagSpace() + 1);
  if (price < 0 || !CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Gold, price)) return false;
  CommonManager.ins.removeCoinItem(EnumItemId.Gold, price);
  BagManager.inst.addBagSpace();
  return true;
}

function isCaught(item: number): boolean {
  return ComposeManager.inst.firstCellWhere((cell) => cell.itemID === item && cell.lockType === LockType.cobweb) !== undefined;
}

function areNeighbours(a: Readonly<Cell>, b: Readonly<Cell>): boolean {
  const [down, right] = [Math.abs(a.row - b.row), Math.abs(a.val - b.val)];
  return down <= 1 && right <= 1 && down + right > 0;
}
