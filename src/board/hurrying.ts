import { EnumDiamondType, EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { COMMON_ITEM, CommonManager, CurrencyUseSource, ItemManager, UserManager } from '../items';
import { type GridDataArgs, UnlockState } from './grid_data';
import { managers } from './managers';
import { boardReports, refuse } from './reports';

type Cell = GridDataArgs;
type FreeTimes = 'motherPropAddSpeedFreeTimes' | 'boxFreeTimes' | 'bubbleFreeTimes';

/** Highest price in gems of a bubble that a free use can open. */
const dearestFreeBubble = 10;

/** Ends the cell's timer at once, for gems or a free use. Returns whether it was paid for. */
export function speedUp(cell: Cell): boolean {
  const { compose, grid, timers } = managers;
  timers.updateItemTime(cell);
  const price = timers.getSpeedCost();
  const end = endOfWait(cell, grid.getCapacityCfg(cell));
  if (!end || price < 0) return false;
  const paid = payGems(price, CurrencyUseSource.cd, EnumDiamondType.CLEANCD + cell.itemID, end.free);
  if (paid) end.run();
  compose.setPause(cell, false);
  features.guide?.updateComposeWeakGuide();
  return paid;
}

/** Ends the cell's timer at once after the player has watched a video. */
export function speedUpForVideo(cell: Cell): boolean {
  const { compose, grid } = managers;
  const { advert, video } = compose.getBean(cell) ?? {};
  const byItself = !grid.checkZeroCapacity(cell.recoverExtraData) && cell.autoExtraData;
  const end = (byItself ? advert : video) ? endOfWait(cell, video) : undefined;
  if (!end) return false;
  end.run();
  compose.setPause(cell, false);
  features.guide?.updateComposeWeakGuide();
  return true;
}

/** Starts the timer that opens a box. Only one box can open at a time. */
export function startUnlocking(cell: Cell): boolean {
  const { compose, timers } = managers;
  if (!compose.isAvailable(cell) || compose.getUnlockState(cell) !== UnlockState.locked) return false;
  if (compose.haveBoxUnlocking()) {
    refuse('lang_tips10');
    return false;
  }
  compose.setUnlockState(cell, UnlockState.unlocking);
  timers.unlockItem(cell);
  managers.grid.checkCharger();
  boardReports.tell('changed', cell);
  return true;
}

/** Returns the price of the item in a bubble, in gems. Cheap bubbles cost 0 while free uses are left. */
export function bubblePriceOf(cell: Readonly<Cell>): number {
  const price = managers.compose.getBean(cell)?.bubble ?? 0;
  return UserManager.ins.record.bubbleFreeTimes && price <= dearestFreeBubble ? 0 : price;
}

export function openBubble(cell: Cell): boolean {
  if (!cell.bubbleExtraData) return false;
  const price = bubblePriceOf(cell);
  const free = price === 0 ? 'bubbleFreeTimes' : undefined;
  if (!payGems(price, CurrencyUseSource.pop, EnumDiamondType.BUYBUBBLE + cell.itemID, free)) return false;
  managers.timers.bubbleUnlock(cell);
  return true;
}

interface EndOfWait {
  /** Counter of the free uses that can pay for this action. */
  free?: FreeTimes;
  run(): void;
}

/** Returns the action that ends the cell's timer: refill a producer, drop an item or open a box. */
function endOfWait(cell: Cell, outputs: number | undefined): EndOfWait | undefined {
  const { compose, grid, timers } = managers;
  if (!compose.isAvailable(cell) || cell.subExtraData) return undefined;
  if (grid.checkZeroCapacity(cell.recoverExtraData)) {
    if (!(outputs! > 0)) return undefined;
    const excluded = UserManager.ins.excludeFreeMotherProp.includes(cell.itemID!);
    return { ...(excluded ? {} : { free: 'motherPropAddSpeedFreeTimes' }), run: () => grid.setItemCapacity(cell, outputs) };
  }
  if (grid.checkZeroCapacity(cell.autoExtraData)) return { run: () => timers.completeAuto(cell) };
  if (compose.getUnlockState(cell) !== UnlockState.unlocking) return undefined;
  return { free: 'boxFreeTimes', run: () => timers.completeUnlock(cell) };
}

function spendFree(times: FreeTimes | undefined): boolean {
  const { record } = UserManager.ins;
  const left = (times && record[times]) ?? 0;
  if (!times || left <= 0) return false;
  record[times] = left - 1;
  return true;
}

/** Pays with a free use or with gems. A free use is reported as a payment of 0 gems. */
function payGems(amount: number, source: number, kind: string, free: FreeTimes | undefined): boolean {
  const price = spendFree(free) ? 0 : amount;
  if (!CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Diamond, price, true)) return false;
  if (price > 0) {
    ItemManager.inst.removeItem(EnumItemId.Diamond, price);
    features.userEvents?.addEvent({ currency: COMMON_ITEM.DIAMOND, type: -1, source, num: price });
  }
  features.operation?.setDiamondEvent(kind, price);
  return true;
}
