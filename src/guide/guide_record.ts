import { DataProxy, data_bind } from '../core/records';

@data_bind('local_guide')
export class GuideRecord extends DataProxy {
  /** Ids of the completed lessons and hints, in the order of their completion. */
  guideComplete: number[] = [];
  /** Lesson and step at which the game continues after a restart. */
  declare curSettingId?: number | undefined;
  declare curStepId?: number | undefined;
  /** Step of each hint that continues after a restart, by the id of the hint. */
  curWeakGuideObj: Record<string, number> = {};
  /** Version of the lessons when this record was last updated. */
  curVersion = 0;
  /** Whether the player wants hints. */
  declare weakGuideOpen?: 0 | 1;
}
