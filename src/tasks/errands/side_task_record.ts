import { DataProxy, data_bind } from '../../core/records';

@data_bind('local_sideTask')
export class SideTaskRecord extends DataProxy {
  /** Errands of which everything is done. */
  completeID: number[] = [];
  /** At which task each errand stands. */
  curTaskIDByBeanID: Record<string, number> = {};
  /** Errands that have opened and are not done, and those of them that stand among the orders. */
  curOpenBeanIDArr: number[] = [];
  activatingSideTaskID: number[] = [];
}
