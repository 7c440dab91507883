import { DataManager } from '../core/records';
import type { GuideRecord } from './guide_record';

/** State that the lessons and the hints share. */
export const guide = {
  get record(): GuideRecord {
    return DataManager.inst.getDataRecorde<GuideRecord>('local_guide');
  },
  /** Whether a lesson runs. The player can't leave it. */
  IsInGuide: false,
  /** Id of the current lesson. Lessons that a chapter completes keep it until then. */
  curGuideSettingId: undefined as number | undefined,
  /** 1 while a hand points at a task on the map. */
  MenuWeakGuideTask: 0,
};
