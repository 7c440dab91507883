import type { PanelId } from '../core/ids';
import { PanelManager } from './panel_manager';
import type { Action } from './run';

/** Closes a panel without running its close handler, and returns the handler. Returns undefined if the panel doesn't show. */
export function leavePanel(id: PanelId): Action | undefined {
  if (!PanelManager.ins.isShowing(id)) return undefined;
  const opening = PanelManager.ins.getPanelInfoById(id)?.panelArgs;
  const closed = opening?.onCloseHandler ?? (() => {});
  if (opening) opening.onCloseHandler = undefined;
  PanelManager.ins.closePanel(id, false);
  return closed;
}
