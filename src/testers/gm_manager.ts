import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { input } from '../engine/input';
import { PanelManager } from '../ui/panel_manager';

/** Two keys one after the other open the testers' panel. Each pair may be mixed with the other. */
const [[arming, opening], [both]] = [[75, 80], [51]] as const;

/** Opens the testers' panel on web pages: in development by keys alone, in a shipped build only for testers. */
export class GMManager {
  static readonly ins = new GMManager();
  private armed = false;

  initGM(): void {
    if (Global.ins.platformType !== EnumPlatformType.Web) return;
    input.events.off('keyUp', this, this.onKey);
    input.events.on('keyUp', this, this.onKey);
  }

  private onKey(code: number): void {
    const opens = this.armed && (code === opening || code === both);
    this.armed = code === arming || code === both;
    const mayOpen = import.meta.env.MODE !== 'production' || Global.ins.isTester;
    if (opens && mayOpen && !PanelManager.ins.isShowing('GMPanel')) PanelManager.ins.openPanel('gm', 'GMPanel');
  }
}
