import type { PanelId } from '../core/ids';
import { DataProxy, data_bind } from '../core/records';

@data_bind('local_panel')
export class PanelRecord extends DataProxy {
  static readonly key = 'local_panel';

  /** How often each panel came onto the screen. */
  openPanelTimes: Partial<Record<PanelId, number>> = {};
}
