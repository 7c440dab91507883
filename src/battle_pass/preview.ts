import { HandbookManager } from '../collection';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import type { ItemData } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { BpassManager } from './bpass_manager';

type Action = () => void;

/** The house shows a piece of furniture. The season makes room for that, and comes back as it was. */
export async function bpassPriview(item: ItemData): Promise<void> {
  let comeBack: Action | undefined;
  const shown = await features.map?.priviewFurniture(item.id, () => comeBack?.());
  if (!shown) return;
  PanelManager.ins.openCurrency();
  const layer = PanelManager.ins.getPanelInfoById('BpassNewMainPanel')?.layer ?? 'mid';
  const notices = leave('NoticePanel');
  const season = leave('BpassNewMainPanel');
  comeBack = () => {
    if (notices) features.store?.openNoticeUI?.(notices);
    if (season) BpassManager.ins.openBpassMain(season, layer, false);
  };
}

/** Closes a panel without telling who waits for it, and answers how to tell them later. */
function leave(id: PanelId): Action | undefined {
  if (!PanelManager.ins.isShowing(id)) return undefined;
  const opening = PanelManager.ins.getPanelInfoById(id)?.panelArgs;
  const closed = opening?.onCloseHandler ?? (() => {});
  if (opening) opening.onCloseHandler = undefined;
  PanelManager.ins.closePanel(id, false);
  return closed;
}

/** What a tap on a reward tells about it. */
export function showDetails(item: ItemData | undefined): void {
  if (item?.table === 'prop') PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item.id] });
  else if (item?.table === 'mapitem') void bpassPriview(item);
  else if (item?.table === 'cloth') HandbookManager.ins.priviewCloth(item.id);
}
