import { enterFeature } from '../core/features';
import { SideTaskManager } from './errands/side_task_manager';
import { DailyTaskManager } from './exchange/daily_task_manager';

export { DailyTaskManager, SideTaskManager };

declare module '../core/features' {
  interface Features {
    sideTasks?: SideTaskManager;
    dailyTasks?: DailyTaskManager;
  }
}

enterFeature('sideTasks', () => SideTaskManager.ins);
enterFeature('dailyTasks', () => DailyTaskManager.ins);
