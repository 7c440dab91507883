import { ComposeManager } from '../../board';
import { EnumDiamondType } from '../../core/analytics_enums';
import { MDebug } from '../../core/debug';
import { BUY_TYPE } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { randomArr } from '../../core/random';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import { CommonManager, CurrencyAddSource, CurrencyUseSource, ItemManager, LevelManager, onRenewal, payReward } from '../../items';
import type { DailyRecord, DailyTaskData } from './daily_record';
import './daily_record';
import { DailyTaskConfig } from './daily_task_config';

const daysOfHistory = 7;
/** Older saves that had reached this level keep the exchange, even if it opens later now. */
const firstLevel = 6;

/** Runs the daily exchange: each day the village wants six items, and gives a reward for each. */
export class DailyTaskManager {
  private static made: DailyTaskManager | undefined;

  static get ins(): DailyTaskManager {
    DailyTaskManager.made ??= new DailyTaskManager();
    return DailyTaskManager.made;
  }

  readonly tasksOfADay = 6;
  /** Price in gems for replacing a swap. */
  readonly changeCost = 5;
  readonly record = DataManager.inst.getDataRecorde<DailyRecord>('local_daily');
  /** Id of the swap that is being replaced, while the payment runs. */
  private changing: number | undefined;

  private constructor() {
    this.fill();
    onRenewal('local_daily', this, this.fill);
  }

  checkDailyFuncOpen(): boolean {
    return this.record.dailyFuncOpen === true || LevelManager.ins.level >= CommonManager.ins.DailyTasklimit;
  }

  // The swaps of the day

  getReward(id: number): number {
    return this.tasks[id]?.reward ?? 0;
  }

  getDemand(id: number): number {
    return DailyTaskConfig.ins.getTask(id)?.demand ?? 0;
  }

  getTaskComplete(id: number): boolean {
    return this.tasks[id]?.isComplete === true;
  }

  getProgress(): number {
    return Object.values(this.tasks).filter(({ isComplete }) => isComplete).length;
  }

  getUncompleteTask(): number[] {
    return this.ids().filter((id) => !this.getTaskComplete(id));
  }

  /** Returns the items that are still wanted. */
  getAvailableItems(): number[] {
    return this.getUncompleteTask().map((id) => this.getDemand(id));
  }

  /** Checks whether the wanted item is on the board. */
  checkRed(id: number): boolean {
    return ComposeManager.inst.haveItem(this.getDemand(id));
  }

  checkRedForMenu(): boolean {
    return this.getUncompleteTask().some((id) => this.checkRed(id));
  }

  /** Returns the swaps in the order of the list: possible ones first, completed ones last. */
  sortTask(): number[] {
    const ranks = new Map(this.ids().map((id) => [id, (this.getTaskComplete(id) ? 2 : 0) + (this.checkRed(id) ? 0 : 1)]));
    return [...ranks.keys()].sort((a, b) => ranks.get(a)! - ranks.get(b)! || a - b);
  }

  /** Hands in the wanted item, and pays the reward. Returns false if that is not possible. */
  completeTask(id: number): boolean {
    const task = this.tasks[id];
    if (!task || task.isComplete || this.changing === id || !ComposeManager.inst.deleteItemForDaily(this.getDemand(id))) {
      MDebug.log('操作失败!!!');
      return false;
    }
    task.isComplete = true;
    this.recordSucc(this.getDemand(id));
    payReward([[task.reward, 1]], { source: CurrencyAddSource.addItem });
    EventManager.ins.emit(EventType.UPDATE_DAILY_PROGRESS);
    EventManager.ins.emit(EventType.CHECK_DAILY_RED);
    return true;
  }

  /** Replaces a swap for gems. Resolves with the id of the new one, or with undefined if the player didn't pay. */
  async buyOtherTask(id: number): Promise<number | undefined> {
    if (this.changing !== undefined) return undefined;
    this.changing = id;
    try {
      const { changeCost: cost } = this;
      const { daily } = CurrencyUseSource;
      if (!(await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.DIAMOND, cost, null, null, undefined, '', daily))) return undefined;
      features.operation?.setDiamondEvent(EnumDiamondType.DAILYTASK, cost);
      return this.changeTask(id);
    } finally {
      this.changing = undefined;
    }
  }

  changeTask(id: number): number {
    const { tasks } = this;
    const [other = id] = randomArr(
      this.getKeys().filter((it) => !tasks[it]),
      1,
    );
    delete tasks[id];
    tasks[other] = this.draw(other);
    EventManager.ins.emit(EventType.CHECK_DAILY_RED);
    return other;
  }

  // The reward for all swaps

  getEncourage(): number {
    return DailyTaskConfig.ins.getEncourage();
  }

  getSumReward(): boolean {
    return this.record.m_receiveSumReward;
  }

  canGetSumReward(): boolean {
    return !this.getSumReward() && this.getProgress() >= this.tasksOfADay;
  }

  setSumReward(): void {
    if (!this.canGetSumReward()) return;
    this.record.m_receiveSumReward = true;
    features.operation?.setDailyTaskEvent();
    payReward([[this.getEncourage(), 1]], { source: CurrencyAddSource.addItem });
  }

  private get tasks(): Record<string, DailyTaskData> {
    return this.record.arr_task ?? {};
  }

  private ids(): number[] {
    return Object.keys(this.tasks).map(Number);
  }

  private getKeys(): number[] {
    return Object.keys(DailyTaskConfig.ins.getAllTask()).map(Number);
  }

  private recordSucc(item: number): void {
    const { succRecord: days } = this.record;
    const today = String(new Date(serverTime()).getDate());
    if (days.at(-1)?.split('_')[0] !== today) days.push(today);
    days[days.length - 1] += `_${item}`;
    if (days.length > daysOfHistory) days.shift();
  }

  /** Draws new swaps if the game starts on another weekday. They don't change while the game runs. */
  private fill(): void {
    const { record } = this;
    const today = new Date(serverTime()).getDay();
    if (!this.ids().length || record.m_day !== today) {
      const drawn = randomArr(this.getKeys(), this.tasksOfADay);
      record.m_day = today;
      record.arr_task = Object.fromEntries(drawn.map((id) => [id, this.draw(id)]));
      record.m_receiveSumReward = false;
    }
    record.dailyFuncOpen ??= LevelManager.ins.level >= firstLevel;
  }

  private draw(id: number): DailyTaskData {
    const [reward] = randomArr(DailyTaskConfig.ins.getTask(id)?.reward, 1);
    return { isComplete: false, reward: Number(reward), demand: this.getDemand(id) };
  }
}
