import { currentDeployment } from '../core/deployment';
import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { input } from '../engine/input';
import { PanelManager } from '../ui/panel_manager';

/** Key codes that open the panel if they are pressed one after the other: K and P, or 3 twice. K and 3, and 3 and P, work too. */
const usualKeys = '75,80|51,51';

/** Opens the testers' panel on web pages. */
export class GMManager {
  static readonly ins = new GMManager();
  private armed = false;
  private keys: readonly (readonly number[])[] = [];

  initGM(): void {
    if (Global.ins.platformType !== EnumPlatformType.Web) return;
    const { testerKeys = usualKeys } = currentDeployment();
    this.keys = testerKeys.split('|').map((pair) => pair.split(',').map(Number));
    input.events.off('keyUp', this, this.onKey);
    input.events.on('keyUp', this, this.onKey);
  }

  private onKey(code: number): void {
    const [[arming, opening] = [], [both] = []] = this.keys;
    const opens = this.armed && (code === opening || code === both);
    this.armed = code === arming || code === both;
    if (opens && !PanelManager.ins.isShowing('GMPanel')) PanelManager.ins.openPanel('gm', 'GMPanel');
  }
}
