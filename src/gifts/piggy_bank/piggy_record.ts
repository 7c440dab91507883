import { DataProxy, data_bind } from '../../core/records';

export interface PiggyRecordData {
  id: number;
  /** 2: it came with the purchase of the one before. */
  openType: 1 | 2;
  /** -1 while it fills or waits, 1 given up, 2 bought. */
  closeType: -1 | 1 | 2;
}

@data_bind('local_piggy')
export class PiggyRecord extends DataProxy {
  nowPoint = 0;
  /** The bottle that is there, -1 for none, and the one that was the last before it. */
  nowEvent = -1;
  completeEvent = 0;
  /** How full its card and its screen have shown it. */
  numFlag = 0;
  oldDisplay = 0;
  /** Until when a full one can be had; -1 while it isn't full. */
  deadline = -1;
  piggyDataMap?: Record<string, PiggyRecordData>;
}
