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
/** Who played before the exchange had a level of its own has had it from here on. */
const firstLevel = 6;

/** The exchange: each day the village wants six things, and gives something for each. */
export class DailyTaskManager {
  private static made: DailyTaskManager | undefined;

  static get ins(): DailyTaskManager {
    DailyTaskManager.made ??= new DailyTaskManager();
    return DailyTaskManager.made;
  }

  readonly tasksOfADay = 6;
  /** In gems. */
  readonly changeCost = 5;
  readonly record = DataManager.inst.getDataRecorde<DailyRecord>('local_daily');
  /** The swap for which another one is being paid. */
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

  /** Items that are still wanted. */
  getAvailableItems(): number[] {
    return this.getUncompleteTask().map((id) => this.getDemand(id));
  }

  /** What is wanted lies on the board. */
  checkRed(id: number): boolean {
    return ComposeManager.inst.haveItem(this.getDemand(id));
  }

  checkRedForMenu(): boolean {
    return this.getUncompleteTask().some((id) => this.checkRed(id));
  }

  /** Those that can be done come first, and those that are done last. */
  sortTask(): number[] {
    const ranks = new Map(this.ids().map((id) => [id, (this.getTaskComplete(id) ? 2 : 0) + (this.checkRed(id) ? 0 : 1)]));
    return [...ranks.keys()].sort((a, b) => ranks.get(a)! - ranks.get(b)! || a - b);
  }

  /** Hands in what is wanted, and pays for it. Answers false where there is nothing to hand in. */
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

  /** Another swap in place of this one, for gems. Answers which; nothing when it was not paid. */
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

  // The reward for all of them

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

  /** The start of the game brings new swaps when it is another weekday; while the game runs they stay. */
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
