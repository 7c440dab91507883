import { DataProxy, data_bind } from '../../core/records';

/** One swap of the day. */
export interface DailyTaskData {
  isComplete: boolean;
  reward: number;
  demand: number;
}

@data_bind('local_daily')
export class DailyRecord extends DataProxy {
  /** By their ids; nothing before the first day. */
  arr_task: Record<string, DailyTaskData> | undefined;
  /** The weekday on which they were drawn, 0 for Sunday. */
  m_day = 0;
  /** The extra reward was taken. */
  m_receiveSumReward = false;
  dailyFuncOpen: boolean | undefined;
  /** What was handed in: "14_200207_203003" on the 14th. */
  succRecord: string[] = [];
}
