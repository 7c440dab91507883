import { HandbookManager } from '../collection';
import { features } from '../core/features';
import type { ItemData } from '../items';
import { leavePanel } from '../ui/leave_panel';
import { PanelManager } from '../ui/panel_manager';
import type { Action } from '../ui/run';
import { BpassManager } from './bpass_manager';

/** Previews a piece of furniture in the house. The season's screen and the notice board close for that, and reopen afterwards. */
export async function bpassPriview(item: ItemData): Promise<void> {
  let comeBack: Action | undefined;
  const shown = await features.map?.priviewFurniture(item.id, () => comeBack?.());
  if (!shown) return;
  const layer = PanelManager.ins.getPanelInfoById('BpassNewMainPanel')?.layer ?? 'mid';
  const notices = leavePanel('NoticePanel');
  const season = leavePanel('BpassNewMainPanel');
  comeBack = () => {
    if (notices) features.store?.openNoticeUI(notices);
    if (season) BpassManager.ins.openBpassMain(season, layer, false);
  };
}

/** Opens the details of an item, or a preview of furniture and clothes. */
export function showDetails(item: ItemData | undefined): void {
  if (item?.table === 'prop') PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item.id] });
  else if (item?.table === 'mapitem') void bpassPriview(item);
  else if (item?.table === 'cloth') HandbookManager.ins.priviewCloth(item.id);
}
