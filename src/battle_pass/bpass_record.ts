import { DataProxy, data_bind } from '../core/records';

/** Progress in the battle pass, and the player's permanent privileges. */
@data_bind('local_passport')
export class BpassRecord extends DataProxy {
  /** Id of the current season. */
  bpassID: number | undefined;
  bpassEndTime: number | undefined;
  /** Ids of all seasons that have ever begun, and of those whose golden rewards were bought. */
  bpassTrigger: number[] = [];
  bpassBuyIdArr: number[] = [];
  passLv = 0;
  passExp = 0;
  /** Whether the free and the golden reward were claimed, by level. */
  bpassRewardState: Record<string, [free: 0 | 1, golden: 0 | 1]> = {};
  /** Number of videos watched for the golden reward, by level. */
  bpassGoldAdTimes: Record<string, number> = {};
  /** Whether the player has gone from the season's announcement to its rewards. */
  bpassHasGo: 0 | 1 = 0;
  nextBpassID: number | undefined;
  nextBpassOpenTime: number | undefined;
  /** Level and experience that the season's screen showed last, if they have changed since. */
  beforeLv: number | undefined;
  beforeExp: number | undefined;
  guideStep = 0;
  guideCompeltePassID: number[] = [];
  /** Number of permanent privileges, by item id. */
  privilegeItem: Record<number, number> = {};
}
