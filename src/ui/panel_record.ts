import type { PanelId } from '../core/ids';
import { DataProxy, data_bind } from '../core/records';

@data_bind('local_panel')
export class PanelRecord extends DataProxy {
  static readonly key = 'local_panel';

  /** Number of times that each panel was opened. */
  openPanelTimes: Partial<Record<PanelId, number>> = {};
}
