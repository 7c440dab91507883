import { EnumDiamondType, EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { COMMON_ITEM, CommonManager, CurrencyUseSource, ItemManager, UserManager } from '../items';
import { type GridDataArgs, UnlockState } from './grid_data';
import { managers } from './managers';
import { boardReports, refuse } from './reports';

type Cell = GridDataArgs;
type FreeTimes = 'motherPropAddSpeedFreeTimes' | 'boxFreeTimes' | 'bubbleFreeTimes';

/** Dearer bubbles never open for free. */
const dearestFreeBubble = 10;

/** Ends the cell's wait for gems, or for a free use. */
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

/** A video was watched for it. */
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

/** Begins to open a box. One at a time. */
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

/** Gems for the item in a bubble; 0 while there are free ones. */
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
  /** Uses that cost nothing. */
  free?: FreeTimes;
  run(): void;
}

/** What ends the wait of a cell: new outputs, a drop, an open box. */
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

/** A free use is counted like a payment, of nothing. */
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
