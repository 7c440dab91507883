import { EnumParticularItem } from '../core/enums';
import { features } from '../core/features';
import { atTime, boardTime } from './board_time';
import { Chargers } from './chargers';
import { checkFillItemComplete } from './fill_items';
import type { GridDataArgs } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';

type Cell = GridDataArgs;

/** The clocks of the board. They tick while its screen is open; all else is made up for when it opens. */
export class ComposeTimerManager extends Chargers {
  private static made: ComposeTimerManager | undefined;

  static get inst(): ComposeTimerManager {
    ComposeTimerManager.made ??= new ComposeTimerManager();
    return ComposeTimerManager.made;
  }

  /** The one-second tick: every timer that has run out by this time does its work. */
  tick(time = boardTime()): void {
    atTime(time, () => {
      managers.specials.checkInfinityPower();
      for (const cell of managers.compose.cellsWhere(({ itemID }) => itemID !== undefined))
        if (cell.itemID !== undefined) this.tickCell(cell);
    });
  }

  private tickCell(cell: Cell): void {
    if (cell.bubbleExtraData) this.tickBubble(cell);
    else if (cell.itemID === EnumParticularItem.limitStore) this.tickFlashSale(cell);
    else if (cell.subExtraData) this.tickFillItem(cell);
    else if (this.isWaiting(cell) || managers.specials.checkChargerOn(cell)) this.getCdAndAmount(cell, true);
    else if (cell.recoverExtraData?.inRecoverCd && this.isLongCdComplete(cell)) this.completeRecover(cell);
  }

  private tickBubble(cell: Cell): void {
    const held = cell.pause || managers.compose.checkSameItem(cell, this.m_inBubbleVideo);
    if (!held && !(cell.bubbleExtraData!.bubbleTime! >= boardTime())) this.bubbleTimeout(cell);
  }

  private tickFlashSale(cell: Cell): void {
    if (features.limitDiscount?.checkDuration() === false) managers.compose.sellGridData(cell, Left.destoryLimitDiscount);
  }

  /** Works from the tick after its last filler. */
  private tickFillItem(cell: Cell): void {
    const filled = cell.recoverExtraData?.capacity === 0 && checkFillItemComplete(cell);
    if (filled && managers.compose.isAvailable(cell)) this.completeRecover(cell);
  }
}
