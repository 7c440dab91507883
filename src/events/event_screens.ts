import { ComposeManager } from '../board';
import { timers } from '../engine/clock';
import { PanelManager } from '../ui/panel_manager';

const eventBoard = 2;
/** Milliseconds until the house has replaced the main board. */
const changingBoards = 1500;

/** Closes the board and its shop. */
export function closeSubPanel(): void {
  PanelManager.ins.closePanel('ComposePanel');
  PanelManager.ins.closePanel('ShopPanel', false);
}

/** Opens the event's board, from the house or from the main board. */
export function openEventBoard(): void {
  const { inst: board } = ComposeManager;
  if (board.inSubBoard()) return;
  if (!board.inMainBoard()) {
    board.openComposePanel(eventBoard);
    return;
  }
  PanelManager.ins.closePanel('ComposePanel');
  timers.once(changingBoards, openEventBoard, board.openComposePanel, [eventBoard]);
}

/** Opens the panel of the party. 1 is the state before the party, 2 while it runs, and 3 when it is over and its rewards can be claimed. */
export function showParty(state: 1 | 2 | 3): void {
  PanelManager.ins.openPanel('top', 'SubsidiaryRewardPanel', { panelData: [-1, state] });
}
