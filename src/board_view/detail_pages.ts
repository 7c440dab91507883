import {
  bubblePriceOf,
  ComposeManager,
  ComposeTimerManager,
  type GridDataArgs,
  LockType,
  SpecialItemManager,
  salePriceOf,
  UnlockState,
} from '../board';
import type { PropRow } from '../core/tables/item_config';
import type { ValueOf } from '../core/value_of';

/** Pages of the details bar below the board. */
export const EnumDetailDisplay = {
  noItemDisplay: 0,
  sellDisplay: 1,
  speedDisplay: 2,
  undoDisplay: 3,
  unlockDisplay: 4,
  normalDisplay: 5,
  unlockBubbleDisplay: 6,
  speedGemDisplay: 7,
  unlockBubbleVideoDisplay: 8,
  speedSellDisplay: 9,
  chargerDisplay: 10,
  fillDisplay: 11,
} as const;
export type EnumDetailDisplay = ValueOf<typeof EnumDetailDisplay>;

const Page = EnumDetailDisplay;
type Cell = GridDataArgs;

/** Highest price in gems of a bubble that can also be opened with a video. */
const dearestForVideo = 8;
export const showTimeSelectIndexArr: readonly number[] = [
  Page.speedDisplay,
  Page.unlockBubbleDisplay,
  Page.speedGemDisplay,
  Page.unlockBubbleVideoDisplay,
  Page.speedSellDisplay,
  Page.chargerDisplay,
];
export const m_oneButton: readonly number[] = [
  Page.sellDisplay,
  Page.undoDisplay,
  Page.unlockDisplay,
  Page.unlockBubbleDisplay,
  Page.speedGemDisplay,
];

/** Returns the page for a cell. `updateItemTime` must have calculated the price of its timer before. */
export function pageOf(cell: Cell): EnumDetailDisplay {
  const row = ComposeManager.inst.getBean(cell);
  if (!row) return Page.noItemDisplay;
  if (cell.lockType === LockType.bubble) return pageOfBubble(cell);
  if (cell.lockType !== LockType.free) return Page.normalDisplay;
  if (cell.subExtraData) return cell.recoverExtraData?.capacity === 0 ? Page.fillDisplay : Page.normalDisplay;
  if (SpecialItemManager.ins.checkChargerOn(cell)) return Page.chargerDisplay;
  if (cell.unlockExtraData?.unlockState === UnlockState.locked) return Page.unlockDisplay;
  return pageOfWait(cell, row) ?? (salePriceOf(cell) ? Page.sellDisplay : Page.normalDisplay);
}

function pageOfBubble(cell: Cell): EnumDetailDisplay {
  const price = bubblePriceOf(cell);
  return price > 0 && price <= dearestForVideo ? Page.unlockBubbleVideoDisplay : Page.unlockBubbleDisplay;
}

/** Returns the page for a cell whose timer the player can end at once, or undefined for any other cell. */
function pageOfWait(cell: Cell, row: PropRow): EnumDetailDisplay | undefined {
  if (!ComposeTimerManager.inst.isWaiting(cell)) return undefined;
  const dropsItself = cell.autoExtraData?.capacity === 0 && cell.recoverExtraData?.capacity !== 0;
  const [gems, video] = dropsItself ? [row.recovery, row.advert] : [row.jewel, row.video];
  if (!gems) return undefined;
  if (video && ComposeTimerManager.inst.getSpeedCost() !== 0) return Page.speedDisplay;
  const box = cell.unlockExtraData !== undefined && !row.only;
  return !box && salePriceOf(cell) ? Page.speedSellDisplay : Page.speedGemDisplay;
}
