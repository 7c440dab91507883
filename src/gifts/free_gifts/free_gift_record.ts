import { DataProxy, data_bind } from '../../core/records';

/** Today's videos. */
@data_bind('local_freegift')
export class FreeGiftRecord extends DataProxy {
  /** How many there were, by what they were for. */
  dailyTaskTypePro: Record<string, number> = {};
  /** By aim: 1 once it has paid. */
  dailyMainTaskGet: Record<string, 0 | 1> = {};
  /** The player has not looked at the tasks today. */
  dailyRed = true;
}
