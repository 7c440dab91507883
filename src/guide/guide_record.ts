import { DataProxy, data_bind } from '../core/records';

@data_bind('local_guide')
export class GuideRecord extends DataProxy {
  /** Settings that are done, in the order in which that was noted. */
  guideComplete: number[] = [];
  /** From where a tutorial goes on after a restart. */
  declare curSettingId?: number | undefined;
  declare curStepId?: number | undefined;
  /** The step of each hint that runs. */
  curWeakGuideObj: Record<string, number> = {};
  /** Of the tutorials that the record was last matched with. */
  curVersion = 0;
  /** Whether the player wants hints. */
  declare weakGuideOpen?: 0 | 1;
}
