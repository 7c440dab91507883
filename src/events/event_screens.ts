import { ComposeManager } from '../board';
import { timers } from '../engine/clock';
import { PanelManager } from '../ui/panel_manager';

const eventBoard = 2;
/** By then the home stands where the main board was. */
const changingBoards = 1500;

/** The board closes, and its shop with it. */
export function closeSubPanel(): void {
  PanelManager.ins.closePanel('ComposePanel');
  PanelManager.ins.closePanel('ShopPanel', false);
}

/** From wherever the player is to the event's board. */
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

/** What the party has paid: what waits to be taken when it is over, else what comes next too. */
export function showParty(state: 1 | 2 | 3): void {
  PanelManager.ins.openPanel('top', 'SubsidiaryRewardPanel', { panelData: [-1, state] });
}
