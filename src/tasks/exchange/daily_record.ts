import { DataProxy, data_bind } from '../../core/records';

/** Swap of the day: the player gives the item `demand` for the item `reward`. */
export interface DailyTaskData {
  isComplete: boolean;
  reward: number;
  demand: number;
}

@data_bind('local_daily')
export class DailyRecord extends DataProxy {
  /** Swaps by their ids; undefined before the first day. */
  arr_task: Record<string, DailyTaskData> | undefined;
  /** Weekday on which the swaps were drawn, 0 for Sunday. */
  m_day = 0;
  /** Whether the reward for completing all swaps was claimed. */
  m_receiveSumReward = false;
  dailyFuncOpen: boolean | undefined;
  /** Items that were handed in, one entry per day: "14_200207_203003" for the 14th. */
  succRecord: string[] = [];
}
