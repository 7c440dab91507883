import { DataManager } from '../core/records';
import type { GuideRecord } from './guide_record';

/** What is remembered of the tutorials. */
export const guide = {
  get record(): GuideRecord {
    return DataManager.inst.getDataRecorde<GuideRecord>('local_guide');
  },
  /** A tutorial runs that the player can't leave. */
  IsInGuide: false,
  /** The one that runs. Those that chapters end keep it until then. */
  curGuideSettingId: undefined as number | undefined,
  /** 1 while a hand points at a task on the map. */
  MenuWeakGuideTask: 0,
};
