import { DataProxy, data_bind } from '../../core/records';

/** Videos that were watched today, and the rewards claimed for them. */
@data_bind('local_freegift')
export class FreeGiftRecord extends DataProxy {
  /** Number of videos by `EnumFreeTaskType`. */
  dailyTaskTypePro: Record<string, number> = {};
  /** Claimed rewards by their id: 1 if claimed. */
  dailyMainTaskGet: Record<string, 0 | 1> = {};
  /** Whether the player has not opened the panel of the tasks today. */
  dailyRed = true;
}
