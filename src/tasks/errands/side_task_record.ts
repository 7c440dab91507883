import { DataProxy, data_bind } from '../../core/records';

@data_bind('local_sideTask')
export class SideTaskRecord extends DataProxy {
  /** Ids of the completed errands. */
  completeID: number[] = [];
  /** Id of each errand's current task. */
  curTaskIDByBeanID: Record<string, number> = {};
  /** Ids of the errands that are open and not completed, and of those among them that were accepted. */
  curOpenBeanIDArr: number[] = [];
  activatingSideTaskID: number[] = [];
}
