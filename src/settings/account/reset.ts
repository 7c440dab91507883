import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';

const guest = 1;

/** Asks for confirmation, then deletes the player's data on the device and on the server. */
export function askToReset(): void {
  const reset = (): void => {
    Global.ins.loginType = guest;
    features.server?.clearData();
    TipsManager.ins.showBuoyancyTips('lang_del_tips');
  };
  const words = ['lang_yes', 'lang_cancel', 'lang_deluserTips', 'lang_deluserTitle'].map((id) => LangManager.ins.getTextById(id));
  PanelManager.ins.openPanel('alert', 'DelUserPanel', { panelData: [reset, null, ...words] });
}
