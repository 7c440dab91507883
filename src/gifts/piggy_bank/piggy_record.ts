import { DataProxy, data_bind } from '../../core/records';

export interface PiggyRecordData {
  id: number;
  /** 1: opened because of the player's progress, 2: opened by the purchase of the previous bottle. */
  openType: 1 | 2;
  /** -1: not finished yet, 1: given up or expired, 2: bought. */
  closeType: -1 | 1 | 2;
}

@data_bind('local_piggy')
export class PiggyRecord extends DataProxy {
  nowPoint = 0;
  /** Id of the current bottle, or -1 if there is none, and id of the last finished bottle, or 0. */
  nowEvent = -1;
  completeEvent = 0;
  /** Fill stage that the bottle's card showed last, and number of points that its panel showed last. */
  numFlag = 0;
  oldDisplay = 0;
  /** Server time until which a full bottle can be bought, or -1 if the bottle isn't full. */
  deadline = -1;
  piggyDataMap?: Record<string, PiggyRecordData>;
}
