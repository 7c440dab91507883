import { features } from '../../core/features';
import { UnlockState } from '../grid_data';
import { managers } from '../managers';
import { getUnlockState } from './cell_states';
import { cellsWhere } from './cells';
import { readyCell } from './placing';

/** Opens the screen of a board. */
export function openComposePanel(type: number): void {
  const onOpenHandler = (): void => features.sdk?.playInterstitialAd(type);
  features.handbook?.putAway();
  features.panels?.openPanel('stage', 'ComposePanel', { panelData: [type], onOpenHandler });
}

/** Restarts the timers when the board opens, and catches up on the time while it was closed. */
export function initItemState(): void {
  for (const cell of cellsWhere(({ itemID }) => itemID !== undefined)) {
    readyCell(cell);
    if (managers.timers.checkRecoverOn(cell)) managers.timers.continueRecoverCd(cell);
    if (cell.pause) continue;
    if (getUnlockState(cell) === UnlockState.unlocking) managers.timers.continueUnlockCd(cell);
    if (!cell.autoExtraData) continue;
    managers.timers.checkAutoStockOffline(cell);
    managers.timers.checkAutoItem(cell);
  }
}
