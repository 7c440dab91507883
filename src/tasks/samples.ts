import { ComposeManager, LockType } from '../board';
import type { Sample } from '../inspect/samples';
import { SideTaskManager } from './errands/side_task_manager';
import { DailyTaskManager } from './exchange/daily_task_manager';

export const samples: Readonly<Record<string, Sample>> = {
  SideTaskPanel: { data: errands },
  DailyTaskPanel: { data: halfADay },
};

/** Three people ask for something, and one of them can have it. */
function errands(): [number] {
  const tasks = SideTaskManager.ins;
  for (const errand of [991, 992]) {
    if (!tasks.record.curOpenBeanIDArr.includes(errand)) tasks.record.curOpenBeanIDArr.push(errand);
    tasks.activateSideTaskOrder(errand, false);
  }
  lay(200_804);
  return [991];
}

/** One swap is done, and another can be. */
function halfADay(): [] {
  const { ins: exchange } = DailyTaskManager;
  const [first, second] = exchange.getUncompleteTask();
  exchange.record.arr_task![first!]!.isComplete = true;
  lay(exchange.getDemand(second!));
  return [];
}

/** The board of a new player has no room, so that something makes room for it. */
function lay(item: number): void {
  const cell = ComposeManager.inst.gridData!.flat()[0]!;
  Object.assign(cell, { itemID: item, lockType: LockType.free });
}
