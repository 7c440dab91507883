import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import { ItemManager } from '../items';
import { PanelManager } from '../ui/panel_manager';
import type { Action } from '../ui/run';
import { LuckyDrawManager } from './lucky_draw_manager';

/** Shows the details of a reward. For clothes and furniture, closes the panels of the lucky draw and opens them again afterwards. */
export function jumpDetails(id: number): void {
  const item = ItemManager.inst.getItemByID(id);
  if (item?.table === 'prop') PanelManager.ins.openPanel('top1', 'SynthesisDetailsPanel', { panelData: [id] });
  else if (item?.table === 'mapitem') void showInHouse(id);
  else if (item?.table === 'cloth' && features.handbook?.getSuitIdByClothId(id)) features.handbook.priviewCloth(id, leaveDraw());
}

async function showInHouse(id: number): Promise<void> {
  let comeBack: Action | undefined;
  const shown = await features.map?.priviewFurniture(id, () => comeBack?.());
  // The place in the house can still be locked. The player has then seen a message about it.
  if (!shown) return;
  const backToNotices = leaveNotices();
  const backToDraw = leaveDraw();
  comeBack = () => {
    backToNotices();
    backToDraw();
  };
}

function leaveDraw(): Action {
  const { ins } = PanelManager;
  const hadPreview = ins.isShowing('LuckyDrawPreviewPanel');
  for (const id of ['LuckyDrawPreviewPanel', 'LuckyDrawPanel'] satisfies PanelId[]) if (ins.isShowing(id)) ins.closePanelById(id, false);
  return () => {
    const draw = LuckyDrawManager.ins;
    draw.openLucyDrawUI();
    if (hadPreview && draw.checkLuckyDrawOpen()) draw.openLuckyDrawPrivewUI();
  };
}

/**
 * Closes the notice board, and returns a function that opens it again. The close handler only runs when the player closes the board after
 * that.
 */
function leaveNotices(): Action {
  const { ins } = PanelManager;
  if (!ins.isShowing('NoticePanel')) return () => {};
  const opening = ins.getPanelInfoById('NoticePanel')?.panelArgs;
  const closed = opening?.onCloseHandler ?? undefined;
  if (opening) opening.onCloseHandler = undefined;
  ins.closePanelById('NoticePanel', false);
  return () => features.store?.openNoticeUI(closed ?? (() => {}));
}
