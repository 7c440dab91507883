import { MDebug } from '../core/debug';
import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import { SoundManager } from '../core/sound_manager';
import type { ChapterRow, ChapterTaskRow } from '../core/tables/chapter_config';
import { TempData } from '../core/temp_data';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, CurrencyUseSource, ItemManager, payReward, showReward } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { rewardTask } from './chapter_progress';
import { ChapterRecord } from './chapter_record';
import { closed, FollowUps } from './follow_ups';
import { actionsOf, type Next, playAtHome } from './home_scenes';
import { houseReservations } from './house_reservations';

/** Task id that makes the camera move to the first marker. */
const firstMarker = 10_000;
/** Task after which the sign-in screen opens for the first time. */
const taskBeforeSignIn = '1_3';
const kinds = { gems: EnumGemGetType.TASK_REWARD, gold: EnumGoldGetType.TASK_REWARD, energy: EnumEnergyGetType.TASK_REWARD };

/** Manages the chapters of the story. Stars pay for tasks, tasks pay rewards and open others, and the last task opens the next chapter. */
export class ChapterManager extends FollowUps {
  private static made: ChapterManager | undefined;

  static get ins(): ChapterManager {
    if (!ChapterManager.made) {
      ChapterManager.made = new ChapterManager();
      ChapterManager.made.init();
      DataManager.inst.renewed.on(ChapterRecord.key, ChapterManager.made, ChapterManager.made.init);
    }
    return ChapterManager.made;
  }

  /** Opens the task screen, or the screen for the end of the story. */
  openChpaterTaskPanel(): void {
    PanelManager.ins.openPanel('top', this.checkTaskType() === 2 ? 'NoChapterPanel' : 'TaskPanel');
  }

  // Tasks

  /** Pays for an open task. The stars fly first, and are taken when the task is done. */
  triggerTask(id: number): void {
    const task = this.getNowChapterTaskById(id);
    if (!task) {
      MDebug.error(`chapter ${this.chapterCfg.id} has no task ${id}`);
      return;
    }
    const closeDetails = (): void => PanelManager.ins.closePanel('TaskDetailsPanel');
    if (!this.isOpen(id) || !this.canPay(task)) {
      closeDetails();
      return;
    }
    SoundManager.ins.playSound('taskcomplete');
    const playsBehind = !task.decorate && !PanelManager.ins.isShowing('ComposePanel');
    emit(EventType.MAIN_TASK_STAR_FLY, task.cost, () => {
      closeDetails();
      if (!playsBehind) this.startMenuStory(task);
    });
    if (playsBehind) this.startMenuStory(task);
  }

  /** Plays the actions of a task on the main screen. The task is done when they end. */
  startMenuStory(task: ChapterTaskRow): void {
    const actions = actionsOf(task, this.record.mainChapterID);
    if (!actions.length) {
      this.finishTask(task);
      return;
    }
    // The task screen may still be loading, and would then open in front of the scene.
    PanelManager.ins.closePanel('TaskPanel', false);
    playAtHome(actions, () => {
      if (this.finishTask(task)) emit(EventType.TASK_COMPLETE, [this.keyOf(task.id + 1)]);
    });
  }

  /** Takes the price of a completed task, pays its rewards, and opens the tasks that follow. */
  getTaskReward(id: number, rewards: readonly string[], taskKey: string): void {
    const task = this.getNowChapterTaskById(id);
    if (!task) {
      MDebug.error(`chapter ${this.chapterCfg.id} has no task ${id}`);
      return;
    }
    followTutorial();
    this.grant(rewards);
    features.operation?.setMainStoryEvent(this.record.mainChapterID, id);
    this.record.taskOpenIdArr = this.record.taskOpenIdArr.filter((open) => open !== id);
    this.openNextTasks(task);
    this.compatibleWithTaskChange();
    // Removing the stars also updates the list of tasks that can be paid.
    ItemManager.inst.removeItem(EnumItemId.Star, task.cost);
    features.userEvents?.sendUseEvent(COMMON_ITEM.STAR, task.cost, CurrencyUseSource.maintask);
    emit(this.checkTaskType() === 0 ? EventType.UPDATE_CHAPTER_TASK : EventType.UPDATE_TASK_TYPE);
    features.sideTasks?.updateCurOpenBeanID();
    features.freeGifts?.triggerFreeGiftOpen();
    emit(EventType.TASK_UPDATE);
    features.piggyBank?.triggerEvent();
    this.openTaskReward(rewards, taskKey);
  }

  /** Shows the rewards, which were already paid, and then runs everything that follows a task. */
  openTaskReward(rewards: readonly string[], taskKey: string): void {
    TempData.ins.commonRewardCloseHandler = () => void this.followTask(taskKey);
    features.sdk?.playInterstitialAd(0);
    showRewards(rewards);
  }

  private isOpen(id: number): boolean {
    return this.record.taskOpenIdArr.includes(id) && !this.record.chapterTaskIdArr.includes(id);
  }

  private keyOf(task: number): string {
    return `${this.record.mainChapterID}_${task}`;
  }

  /** Completes a task. Returns false if the task isn't open or can't be paid. */
  private finishTask(task: ChapterTaskRow): boolean {
    if (!this.isOpen(task.id) || !this.canPay(task)) {
      MDebug.error(`task ${this.keyOf(task.id)} can't be paid`);
      return false;
    }
    const { mainChapterID, chapterTaskIdArr } = this.record;
    if (task.story) this.recordMainScpritFinish(mainChapterID, task.story);
    chapterTaskIdArr.push(task.id);
    this.followRoles(task);
    if (task.story || task.decorate) playAtHome([{ type: 3, id1: mainChapterID, id2: task.storyscript }]);
    this.getTaskReward(task.id, task.rewards, this.keyOf(task.id));
    return true;
  }

  private async followTask(taskKey: string): Promise<void> {
    await this.checkFuncOpen(taskKey);
    if (!(await this.afterGetTaskRewardCheckGuide(taskKey))) {
      this.cancelPop();
      return;
    }
    await this.checkLevelPanelOpen();
    emit(EventType.JUMP_TASK_MOVE_POP, this.record.taskOpenIdArr[0] ?? firstMarker);
    emit(EventType.CHPATER_FINISH_TRAN_START);
    if (taskKey === taskBeforeSignIn) await closed('mid', 'SignMainPanel');
    this.checkBpassAndGiftPop();
  }

  /** Plays the opening scene of the game, and then runs `done`. */
  playFirstStory(done?: Next): void {
    const { id, startstory, startstoryscript } = this.chapterCfg;
    playAtHome([{ type: 2, id1: id, id2: startstory }], () => {
      features.operation?.setMainStoryEvent(id, 0);
      if (startstory) this.recordMainScpritFinish(id, startstory);
      playAtHome([{ type: 3, id1: id, id2: startstoryscript }]);
      done?.();
    });
  }

  // The end of a chapter

  getChapterReward(): void {
    PanelManager.ins.closePanel('TaskPanel');
    const { id, endstory } = this.chapterCfg;
    if (endstory) playAtHome([{ type: 2, id1: id, id2: endstory }], () => this.afterGetChapterReward());
    else void this.dealChpaterRewardData();
  }

  afterGetChapterReward(): void {
    const { id, endstory, endstoryscript } = this.chapterCfg;
    if (endstory) this.recordMainScpritFinish(id, endstory);
    playAtHome([{ type: 3, id1: id, id2: endstoryscript }]);
    void this.dealChpaterRewardData();
    emit(EventType.CHECK_CLOTH_RED);
  }

  async dealChpaterRewardData(): Promise<void> {
    const { record, chapterCfg } = this;
    if (!this.checkChapterFinish() || record.hasGetNowChapterReward) {
      MDebug.error(`the reward of chapter ${chapterCfg.id} can't be claimed now`);
      return;
    }
    features.operation?.setMainStoryEvent(chapterCfg.id, rewardTask);
    if (features.guide?.curGuideSettingId === 20) features.guide.completeCurGuide();
    record.newChapterOpen = true;
    record.hasGetNowChapterReward = true;
    this.reportChapterChange();
    this.checkChapterRed();
    features.map?.updateCloud();
    if (chapterCfg.rewards.length) {
      this.grant(chapterCfg.rewards);
      await closed('top', 'ChapterRewardPanel');
      await showRewards(chapterCfg.rewards);
      features.sdk?.openReview();
      features.guide?.checkGuide('mainScript', `${chapterCfg.id}_${rewardTask}`);
      if (features.guide?.IsInGuide) return;
    } else MDebug.log(`chapter ${chapterCfg.id} has no reward`);
    this.checkBpassAndGiftPop(() => this.openChpaterTaskPanel());
    emit(EventType.JUMP_TASK_MOVE_POP, firstMarker);
  }

  // The next chapter

  async openNewChapter(): Promise<void> {
    PanelManager.ins.closePanel('TaskPanel');
    const reservation = houseReservations.begin('scene');
    const banner = closed('top', 'NewChapterPanel');
    // Clears the screen for the scene that follows.
    emit(EventType.COMPLETE_CHAPTER_ANI);
    await banner;
    const next = this.getMainChapterCfgById(this.record.mainChapterID + 1);
    if (next?.startstory) playAtHome([{ type: 2, id1: next.id, id2: next.startstory }], () => this.afterOpenNewChapter(next));
    else this.dealOpenNewChapterData(next);
    reservation.end();
  }

  afterOpenNewChapter(next: ChapterRow): void {
    if (next.startstory) this.recordMainScpritFinish(next.id, next.startstory);
    playAtHome([{ type: 3, id1: next.id, id2: next.startstoryscript }]);
    this.dealOpenNewChapterData(next);
  }

  dealOpenNewChapterData(next: ChapterRow | undefined): void {
    const { record } = this;
    if (next && record.newChapterOpen && next.id === record.mainChapterID + 1) {
      features.operation?.setMainStoryEvent(next.id, 0);
      if (features.guide && !features.guide.guideIsComplete(2)) features.guide.completeCurGuide();
      record.newChapterOpen = false;
      record.hasGetNowChapterReward = false;
      this.updateChapter(next.id);
      this.reportChapterChange();
      this.updateCanTriggerIdArr();
    } else MDebug.error(`the chapter after chapter ${record.mainChapterID} can't be opened now`);
    this.checkBpassAndGiftPop(() => this.openChpaterTaskPanel());
  }

  private reportChapterChange(): void {
    for (const event of [EventType.TASK_UPDATE, EventType.UPDATE_TASK_TYPE, EventType.CHANGE_CHAPTER_PRO]) emit(event);
  }

  /** Pays rewards. The counters change later, when the rewards are shown. */
  private grant(rewards: readonly string[]): void {
    payReward(CommonManager.ins.strToArr(rewards), { source: CurrencyAddSource.maintask, kinds, show: 'flights' });
  }
}

function emit(event: string, ...args: unknown[]): void {
  EventManager.ins.emit(event, ...args);
}

/** Shows rewards that were already paid. Resolves when the player has closed them. */
function showRewards(rewards: readonly string[]): Promise<void> {
  return new Promise((resolve) => showReward(CommonManager.ins.strToArr(rewards), { onClose: resolve }));
}

/** Completes the lessons about the first tasks, which end with these tasks. */
function followTutorial(): void {
  const { guide } = features;
  const setting = guide?.curGuideSettingId;
  if (!guide || (setting !== 2 && setting !== 3)) return;
  guide.completeCurGuide();
  if (setting === 2) guide.setRecordId(3, 21);
  else guide.completeGuide(3);
}
