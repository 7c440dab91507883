import { ComposeManager, EnumSellRecord } from '../../board';
import { ChapterManager } from '../../chapters';
import { type Next, playAtHome } from '../../chapters/home_scenes';
import { EnumGemGetType } from '../../core/analytics_enums';
import { MDebug } from '../../core/debug';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { DataManager } from '../../core/records';
import { rowsOf } from '../../core/tables/rows';
import { SideTaskConfig, type SideTaskGroupRow, type SideTaskRow } from '../../core/tables/side_task_config';
import { CommonManager, CurrencyAddSource, LevelManager, onRenewal, payReward } from '../../items';
import { OrderManager } from '../../orders';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import type { SideTaskRecord } from './side_task_record';
import './side_task_record';

/** States of the button on the main screen: no errand, a new errand, one that can be completed, and one under way. */
const [nothing, offered, ready, underWay] = [0, 1, 2, 3];

/** Types of `TaskAction` for the default actions between scenes, and for the scene of an errand. */
const [usualScene, errandScene] = [3, 4] as const;

/** Manages errands: characters ask for one item after the other, independently of the story. */
export class SideTaskManager {
  private static made: SideTaskManager | undefined;

  static get ins(): SideTaskManager {
    if (!SideTaskManager.made) {
      // Code that runs when errands open asks for the manager, so it must exist before.
      SideTaskManager.made = new SideTaskManager();
      SideTaskManager.made.updateCurOpenBeanID();
    }
    return SideTaskManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<SideTaskRecord>('local_sideTask');

  private constructor() {
    this.fill();
    onRenewal('local_sideTask', this, this.fill, this.updateCurOpenBeanID);
  }

  // Tables

  getSideTaskTotalBeanById(errand: number): SideTaskGroupRow | undefined {
    return SideTaskConfig.ins.getSideTaskTotalBeanById(errand);
  }

  getAllSideTaskBeanById(errand: number): readonly SideTaskRow[] {
    return SideTaskConfig.ins.getAllSideTaskBeanById(errand) ?? [];
  }

  getSideTaskBeanById(errand: number, task: number): SideTaskRow | undefined {
    return SideTaskConfig.ins.getSideTaskBeanById(errand, task);
  }

  getAllSideTaskOrderId(): string[] {
    return Object.keys(SideTaskConfig.ins.config);
  }

  // Progress

  getCurSideTaskBeanByBeanId(errand: number): SideTaskRow | undefined {
    return this.getSideTaskBeanById(errand, this.record.curTaskIDByBeanID[errand] ?? 0);
  }

  /** Returns the accepted errands, the oldest first. They are shown among the orders. */
  getActivatingSideTaskID(): readonly number[] {
    return this.record.activatingSideTaskID;
  }

  getNoActivateOpenSideTaskID(): number[] {
    return this.record.curOpenBeanIDArr.filter((errand) => !this.isUnderWay(errand));
  }

  checkHasNoActivateOpenSideTask(): boolean {
    return this.getNoActivateOpenSideTaskID().length > 0;
  }

  /** Checks whether everything that the errand wants now is on the board. */
  checkSideTaskComplete(errand: number): boolean {
    const targets = this.getCurSideTaskBeanByBeanId(errand)?.target.map(Number) ?? [];
    return targets.length > 0 && ComposeManager.inst.checkOrderItemInBoard(targets).length === targets.length;
  }

  getHasCompleteSideOrder(): number | undefined {
    return this.record.activatingSideTaskID.find((errand) => this.checkSideTaskComplete(errand));
  }

  getTaskHasCompleteByBeanIDAndTaskID(errand: number, task: number): boolean {
    return this.record.completeID.includes(errand) || (this.record.curTaskIDByBeanID[errand] ?? 0) > task;
  }

  getEnterType(): number {
    if (!this.record.curOpenBeanIDArr.length) return nothing;
    if (this.checkHasNoActivateOpenSideTask()) return offered;
    return this.getHasCompleteSideOrder() === undefined ? underWay : ready;
  }

  updateSideTaskEnter(): void {
    EventManager.ins.emit(EventType.UPDATE_SIDETASK_ENTER, this.getEnterType());
  }

  // Opening and accepting errands

  updateCurOpenBeanID(): void {
    const { curOpenBeanIDArr: open, completeID } = this.record;
    EventManager.ins.emit(EventType.CHECK_SHOP_OPEN_FUN, ChapterManager.ins.getChpaterTaskHasFinish(1, 4));
    for (const { id, condition, direct } of rowsOf(SideTaskConfig.ins.config)) {
      if (open.includes(id) || completeID.includes(id) || !this.getTaskBeanHasUnLock(condition)) continue;
      open.push(id);
      features.operation?.setSideTaskEvent(id, '00');
      if (direct) this.activateSideTaskOrder(id, false);
    }
    this.updateSideTaskEnter();
  }

  /** Checks a condition: "1:12" for a completed task of a chapter, "lv:10" for the player's level, "991" for another completed errand. */
  getTaskBeanHasUnLock(condition: string): boolean {
    const [first = '', second] = condition.split(':');
    if (second === undefined) return this.record.completeID.includes(Number(first));
    if (first === 'lv') return LevelManager.ins.level >= Number(second);
    return ChapterManager.ins.getChpaterTaskHasFinish(Number(first), Number(second));
  }

  /** Plays the scene of an errand, and then accepts it. */
  startActivateSideTaskOrder(errand: number): void {
    if (!this.getNoActivateOpenSideTaskID().includes(errand)) {
      MDebug.log('激活支线任务订单错误,id为 ', errand);
      return;
    }
    this.tell(errand, this.getSideTaskTotalBeanById(errand)?.script, () => this.activateSideTaskOrder(errand));
  }

  /** Adds an errand to the orders. */
  activateSideTaskOrder(errand: number, openTaskUI = true): void {
    if (!this.isUnderWay(errand)) {
      features.operation?.setSideTaskEvent(errand, '11');
      this.record.activatingSideTaskID.push(errand);
      OrderManager.ins.updateOrderArr();
    }
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
    this.updateSideTaskEnter();
    if (openTaskUI) PanelManager.ins.openPanel('top', 'SideTaskPanel', { panelData: [errand] });
  }

  /** Restarts the default actions of the story in the house. Runs `complete` immediately. */
  playDefaultStory(complete: Next): void {
    const chapters = ChapterManager.ins;
    const scene = chapters.getCurScriptID();
    if (scene !== undefined) playAtHome([{ type: usualScene, id1: chapters.record.mainChapterID, id2: scene }]);
    complete();
  }

  // Completing tasks of errands

  getSideTaskReward(errand: number): void {
    const task = this.getCurSideTaskBeanByBeanId(errand);
    if (!task || !this.isUnderWay(errand) || !this.checkSideTaskComplete(errand)) {
      MDebug.log('该支线任务未完成 id为', errand);
      return;
    }
    PanelManager.ins.closePanel('SideTaskPanel');
    this.tell(errand, task.script, () => this.settlement(errand, task.id));
  }

  /** Takes the wanted items and pays the reward, unless the task was already completed. */
  settlement(errand: number, taskId: number): void {
    const task = this.getCurSideTaskBeanByBeanId(errand);
    if (task?.id !== taskId || !this.isUnderWay(errand)) return;
    const board = ComposeManager.inst;
    for (const cell of board.findGridDataById(task.target, true)) board.sellGridData(cell, EnumSellRecord.destorySideItem);
    features.operation?.setSideTaskEvent(errand, String(task.id));
    this.goOn(errand, task);
    payReward(CommonManager.ins.strToArr(task.reward), { source: CurrencyAddSource.order, kinds: { gems: EnumGemGetType.SUB_REWARD } });
    OrderManager.ins.updateOrderList();
    this.updateSideTaskEnter();
  }

  // Clothes

  /** Opens the errand that pays with one of these boxes: the last errand with the first box that any errand has. */
  jumpSideTaskByClothId(boxes: readonly number[]): void {
    const errands = rowsOf(SideTaskConfig.ins.config).filter(({ id }) => this.isUnderWay(id));
    for (const box of boxes) {
      const errand = errands.findLast(({ id }) =>
        Object.values(SideTaskConfig.ins.sideTaskBox[id] ?? {}).some((paid) => paid.includes(box)),
      );
      if (!errand) continue;
      PanelManager.ins.openPanel('top', 'SideTaskPanel', { panelData: [errand.id] });
      return;
    }
    TipsManager.ins.showBuoyancyTips('lang_eventTips2');
  }

  private isUnderWay(errand: number): boolean {
    return this.record.activatingSideTaskID.includes(errand);
  }

  /** Plays a scene of the errand, if there is one, and then runs `next`. */
  private tell(errand: number, scene: number | undefined, next: Next): void {
    if (scene) playAtHome([{ type: errandScene, id1: errand, id2: scene }], () => this.playDefaultStory(next));
    else next();
  }

  private goOn(errand: number, { id }: SideTaskRow): void {
    const { record } = this;
    if (id < (this.getAllSideTaskBeanById(errand).at(-1)?.id ?? 0)) {
      record.curTaskIDByBeanID[errand] = id + 1;
      return;
    }
    record.curOpenBeanIDArr = record.curOpenBeanIDArr.filter((it) => it !== errand);
    record.activatingSideTaskID = record.activatingSideTaskID.filter((it) => it !== errand);
    record.completeID.push(errand);
    OrderManager.ins.updateOrderArr();
  }

  private fill(): void {
    const { curTaskIDByBeanID: current } = this.record;
    for (const id of this.getAllSideTaskOrderId()) current[id] ??= this.getAllSideTaskBeanById(Number(id))[0]?.id ?? 1;
  }
}
