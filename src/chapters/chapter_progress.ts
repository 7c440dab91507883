import { MDebug } from '../core/debug';
import { EnumItemId, EnumRedTip, EnumTaskJumpType, EnumWeakGuideIDType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { DataManager } from '../core/records';
import { RedDotManager } from '../core/red_dots';
import { ChapterConfig, type ChapterRow, type ChapterTaskRow } from '../core/tables/chapter_config';
import type { Rows } from '../core/tables/rows';
import { CommonManager } from '../items';
import { ChapterRecord } from './chapter_record';
import { ChapterRoles } from './chapter_roles';
import { houseReservations } from './house_reservations';
import { fillMissingFields, startTasks } from './stored_progress';

/** Task id that stands for the reward of a chapter. */
export const rewardTask = 99;
/** Key of the opening scene of the game. */
const firstStory = '1_1';

/** Keeps the progress in the story, and the open tasks. */
export class ChapterProgress {
  /** Whether the camera of the main screen is moving to a task. */
  static get jumpTasking(): boolean {
    return houseReservations.has('way');
  }

  readonly record = DataManager.inst.getDataRecorde<ChapterRecord>(ChapterRecord.key);
  chapterCfg!: ChapterRow;
  tasksCfg: readonly ChapterTaskRow[] = [];
  /** Ids of the open tasks for which the player has enough stars. */
  readonly canTriggerIdArr: number[] = [];
  private readonly roles = new ChapterRoles();

  init(): void {
    fillMissingFields(this.record);
    const played = this.record.hasFinishMainScrpiteID;
    if (played.length && !played.includes(firstStory)) played.push(firstStory);
    this.initChpaterCfg();
    this.compatibleWithTaskChange();
    this.updateCanTriggerIdArr();
    this.initChapterRole();
  }

  // Tables

  getMainChapterCfgById(chapter: number): ChapterRow | undefined {
    return ChapterConfig.ins.getMainChapterCfgById(chapter);
  }

  getAllChapterCfg(): Rows<ChapterRow> {
    return ChapterConfig.ins.getAllChapterCfg();
  }

  getAllChapterTaskById(chapter: number): readonly ChapterTaskRow[] | undefined {
    return ChapterConfig.ins.getAllChapterTaskById(chapter);
  }

  getChapterTaskById(chapter: number, task: number): ChapterTaskRow | undefined {
    return ChapterConfig.ins.getChapterTaskById(chapter, task);
  }

  getNowChapterTaskById(task: number): ChapterTaskRow | undefined {
    return this.tasksCfg.find((row) => row.id === task);
  }

  // Progress

  /** Returns 0 while tasks or the chapter's reward are left, 1 if the next chapter can be opened, and 2 after the last chapter. */
  checkTaskType(): 0 | 1 | 2 {
    if (!this.checkChapterFinish()) return 0;
    if (this.isMaxChapter() && this.record.hasGetNowChapterReward) return 2;
    return this.record.newChapterOpen ? 1 : 0;
  }

  isMaxChapter(): boolean {
    return this.record.mainChapterID >= ChapterConfig.ins.maxChpater;
  }

  /** Checks whether all tasks of the current chapter are done. */
  checkChapterFinish(): boolean {
    return this.record.chapterTaskIdArr.length >= this.tasksCfg.length;
  }

  isChapterEnd(): boolean {
    return this.isMaxChapter() && this.checkChapterFinish();
  }

  /** Checks whether a task is done. Task 99 is the chapter's reward. */
  getChpaterTaskHasFinish(chapter: number, task: number): boolean {
    const { mainChapterID, hasGetNowChapterReward, chapterTaskIdArr } = this.record;
    if (chapter !== mainChapterID) return chapter < mainChapterID;
    return task === rewardTask ? hasGetNowChapterReward : chapterTaskIdArr.includes(task);
  }

  /** Checks whether a task is done, by a key such as "1_12". */
  checkChpaterTaskHasFinishByStr(key: string | undefined): boolean {
    const [chapter, task] = (key ?? '').split('_').map((part) => Number.parseInt(part, 10));
    return chapter !== undefined && task !== undefined && this.getChpaterTaskHasFinish(chapter, task);
  }

  /** Checks whether all tasks of a chapter are done and its reward was claimed. */
  getChpaterAllTaskHasFinish(chapter: number): boolean {
    const { mainChapterID, hasGetNowChapterReward } = this.record;
    return chapter === mainChapterID ? this.checkChapterFinish() && hasGetNowChapterReward : chapter < mainChapterID;
  }

  /** Checks whether the wardrobe and the clothes shop are open. A task unlocks them. */
  isClothOpen(): boolean {
    return this.getChpaterTaskHasFinish(1, 12);
  }

  /** Returns the other ways to get stars that are open now. */
  getTaskJumpList(): EnumTaskJumpType[] {
    const jumps: EnumTaskJumpType[] = [];
    if (this.isClothOpen() && features.clothMall) jumps.push(EnumTaskJumpType.clothmall);
    if (features.piggyBank?.inEvent()) jumps.push(EnumTaskJumpType.piggy);
    return jumps;
  }

  // Scenes

  /** Returns the id of the default actions, which run in the house between two scenes of the story. */
  getCurScriptID(): number | undefined {
    const last = this.record.chapterTaskIdArr.at(-1);
    if (last === undefined) return this.chapterCfg.startdefaultscript;
    if (this.getChpaterAllTaskHasFinish(this.record.mainChapterID)) return this.chapterCfg.enddefaultscript;
    return this.getNowChapterTaskById(last)?.defaultscript;
  }

  /** Returns 1 if the next chapter can begin or this one has just begun, 2 while tasks are left, and 3 if the chapter's reward waits. */
  getScriptType(): 1 | 2 | 3 {
    if (!this.record.chapterTaskIdArr.length) return 1;
    if (!this.checkChapterFinish()) return 2;
    return this.record.hasGetNowChapterReward ? 1 : 3;
  }

  recordMainScpritFinish(chapter: number, story: number): void {
    const key = `${chapter}_${story}`;
    if (!this.checkMainScpirtFinish(key)) this.record.hasFinishMainScrpiteID.push(key);
  }

  /** Checks whether the player has seen a scene of the story. */
  checkMainScpirtFinish(key: string): boolean {
    return this.record.hasFinishMainScrpiteID.includes(key);
  }

  // Open tasks

  canPay(task: ChapterTaskRow): boolean {
    return CommonManager.ins.getCoinItemNumById(EnumItemId.Star) >= task.cost;
  }

  updateCanTriggerIdArr(): void {
    const payable = this.record.taskOpenIdArr.filter((id) => {
      const task = this.getNowChapterTaskById(id);
      return task && this.canPay(task) && !this.record.chapterTaskIdArr.includes(id);
    });
    this.canTriggerIdArr.splice(0, Number.POSITIVE_INFINITY, ...payable);
    this.checkChapterRed();
  }

  /** Checks whether a task, the chapter's reward or the next chapter is waiting. With `send`, also updates hints and red dots. */
  checkChapterRed(send = true): boolean {
    const chapterWaits = !this.isMaxChapter() && (this.checkChapterFinish() || this.record.newChapterOpen);
    const red = this.canTriggerIdArr.length > 0 || chapterWaits;
    if (!send) return red;
    if (red) features.guide?.checkGuide('TaskBtnRed');
    else features.guide?.completeWeakGuide(EnumWeakGuideIDType.MainTaskBtnClick, false);
    RedDotManager.ins.setStateByType(EnumRedTip.ChapterTask, red);
    EventManager.ins.emit(EventType.UPDATE_MENU_TASK_POP_RED);
    return red;
  }

  /** Opens all remaining tasks if none is open, so that every chapter can be completed. */
  compatibleWithTaskChange(): void {
    const { taskOpenIdArr, chapterTaskIdArr } = this.record;
    if (taskOpenIdArr.length) return;
    taskOpenIdArr.push(...this.tasksCfg.map((task) => task.id).filter((id) => !chapterTaskIdArr.includes(id)));
  }

  /** Opens the tasks that follow a task, unless they still need others. */
  protected openNextTasks(done: ChapterTaskRow): void {
    const { taskOpenIdArr, chapterTaskIdArr } = this.record;
    for (const id of done.next.map(Number)) {
      const task = this.getNowChapterTaskById(id);
      if (!task) MDebug.error(`task ${done.id} opens task ${id}, which chapter ${this.chapterCfg.id} lacks`);
      else if (taskOpenIdArr.includes(id) || chapterTaskIdArr.includes(id)) continue;
      else if ((task.condition ?? []).every((needed) => chapterTaskIdArr.includes(Number(needed)))) taskOpenIdArr.push(id);
    }
  }

  // Chapters

  /** Sets the current chapter, with no task done. */
  updateChapter(chapter: number): void {
    this.record.mainChapterID = chapter;
    this.initChpaterCfg();
    this.initFristTask();
    this.record.chapterTaskIdArr = [];
  }

  initChpaterCfg(): void {
    const { mainChapterID } = this.record;
    this.chapterCfg = this.getMainChapterCfgById(mainChapterID)!;
    this.tasksCfg = this.getAllChapterTaskById(mainChapterID)!;
  }

  initFristTask(): void {
    this.record.taskOpenIdArr = startTasks(this.tasksCfg);
  }

  // Characters

  /** Returns the characters who live in the house now. */
  getChapterRole(): readonly string[] {
    return this.roles.present;
  }

  /** Returns all characters who have ever lived in the house. */
  getChapterUnlockRole(): readonly string[] {
    return this.roles.met;
  }

  addChapterRole(role: string): void {
    this.roles.add(role);
  }

  delChapterRole(role: string): void {
    this.roles.remove(role);
  }

  initChapterRole(): void {
    const { mainChapterID, chapterTaskIdArr } = this.record;
    const last = chapterTaskIdArr.at(-1) ?? -1;
    const now = this.tasksCfg.filter((task) => task.id <= last).sort((a, b) => a.id - b.id);
    const earlier = Array.from({ length: mainChapterID - 1 }, (_, index) => this.getAllChapterTaskById(index + 1) ?? []);
    this.roles.begin([...earlier.flat(), ...now]);
  }

  protected followRoles(task: ChapterTaskRow): void {
    this.roles.follow(task);
  }

  // Pictures

  /** Resolves with the URL of a task's picture, and whether the task has its own picture. Other tasks show their furniture. */
  async getCurChapterTaskIcon(id: number): Promise<[url: string, isPicture: boolean]> {
    const task = this.getNowChapterTaskById(id);
    if (task?.picture) return [Global.ins.getItemIcon(task.picture), true];
    return [(await this.furnitureUrl(task)) ?? '', false];
  }

  private async furnitureUrl(task: ChapterTaskRow | undefined): Promise<string | undefined> {
    const { map } = features;
    if (task?.decorate === undefined || map?.curMapID === undefined) return undefined;
    const slot = map.getFurnitureByID(map.curMapID, task.decorate);
    const style = task.furniture === 0 ? slot?.itemID : task.furniture === 1 ? slot?.itemIDArr?.[0] : undefined;
    return style && map.getMapItemUrl(map.curMapID, style, slot?.grid);
  }
}
