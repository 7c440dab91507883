/*
 * Supplies the inspector with data for two panels.
 */
import { EnumFreeTaskType } from '../../core/enums';
import type { Sample } from '../../inspect/samples';
import { FreeGiftManager } from './free_gift_manager';

export const samples: Readonly<Record<string, Sample>> = {
  VideoTaskPanel: { data: someVideos },
  freegiftPanel: {},
};

/**
 * Returns no arguments, because the panel reads its state from the manager. The changes to the
 * record are what matters here.
 */
function someVideos(): [] {
  const { ins: gifts } = FreeGiftManager;
  gifts.record.dailyMainTaskGet[1] = 1;
  gifts.addTaskPro(EnumFreeTaskType.videoEnergy, 3);
  gifts.addTaskPro(EnumFreeTaskType.shopGem, 6);
  return [];
}
