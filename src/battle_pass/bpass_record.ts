import { DataProxy, data_bind } from '../core/records';

/** The player's battle pass. What has no value here is filled when it is first asked for. */
@data_bind('local_passport')
export class BpassRecord extends DataProxy {
  /** The season that runs. */
  bpassID: number | undefined;
  bpassEndTime: number | undefined;
  /** All seasons that have ever run, and those whose golden side was bought. */
  bpassTrigger: number[] = [];
  bpassBuyIdArr: number[] = [];
  passLv = 0;
  passExp = 0;
  /** By level: whether the free and the golden reward were taken. */
  bpassRewardState: Record<string, [free: 0 | 1, golden: 0 | 1]> = {};
  /** By level: videos watched for its golden reward. */
  bpassGoldAdTimes: Record<string, number> = {};
  /** The player has gone from the season's announcement to its rewards. */
  bpassHasGo: 0 | 1 = 0;
  nextBpassID: number | undefined;
  nextBpassOpenTime: number | undefined;
  /** Where the player stood when the screen was last seen. */
  beforeLv: number | undefined;
  beforeExp: number | undefined;
  guideStep = 0;
  guideCompeltePassID: number[] = [];
  /** Lasting advantages by item id, with how many of each. */
  privilegeItem: Record<number, number> = {};
}
