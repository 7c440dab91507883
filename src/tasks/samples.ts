import { ComposeManager, LockType } from '../board';
import type { Sample } from '../inspect/samples';
import { SideTaskManager } from './errands/side_task_manager';
import { DailyTaskManager } from './exchange/daily_task_manager';

export const samples: Readonly<Record<string, Sample>> = {
  SideTaskPanel: { data: errands },
  DailyTaskPanel: { data: halfADay },
};

/** Accepts errands, one of which can be completed with an item on the board. */
function errands(): [number] {
  const tasks = SideTaskManager.ins;
  for (const errand of [991, 992]) {
    if (!tasks.record.curOpenBeanIDArr.includes(errand)) tasks.record.curOpenBeanIDArr.push(errand);
    tasks.activateSideTaskOrder(errand, false);
  }
  lay(200_804);
  return [991];
}

/** Completes one swap, and makes another one possible. */
function halfADay(): [] {
  const { ins: exchange } = DailyTaskManager;
  const [first, second] = exchange.getUncompleteTask();
  exchange.record.arr_task![first!]!.isComplete = true;
  lay(exchange.getDemand(second!));
  return [];
}

/** Replaces the content of the first cell, because the board of a new player is full. */
function lay(item: number): void {
  const cell = ComposeManager.inst.gridData!.flat()[0]!;
  Object.assign(cell, { itemID: item, lockType: LockType.free });
}
