import { BpassManager } from '../battle_pass';
import { ComposeManager } from '../board';
import { ChapterManager } from '../chapters';
import { playAtHome } from '../chapters/home_scenes';
import { HandbookManager } from '../collection';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import type { GuideSettingRow, GuideStepRow } from '../core/tables/guide_config';
import { UINodeConfig, type UINodeRow } from '../core/tables/ui_node_config';
import { TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { UserManager } from '../items';
import { GameLoopManager } from '../platform';
import { SideTaskManager } from '../tasks';
import { PanelManager } from '../ui/panel_manager';
import { checkCond, isBuilt, stepsOf } from './conditions';
import { WeakGuides } from './weak_guides';

/** Noted as done only when the chapter has got what their last step asks for. */
const endedByChapters: readonly (number | undefined)[] = [2, 3, 20];
/** Before the first step of the tutorial that follows the opening story. */
const duringStory = 5;
const dailyShelf = 1;
/** Milliseconds after which a lesson that has not loaded is given up. */
const loadPatience = 20_000;
const lessonOnProducers = 5;
/** About an empty producer, a bubble, and a locked parcel. */
const lessonsOnWaits: readonly (number | undefined)[] = [lessonOnProducers, 6, 7];
/** With these they begin. The last one comes whenever the board opens. */
const boardTriggers: readonly string[] = ['FristMotherPropCD', 'FristBubble', 'FirstBox', 'merge_mainTask'];
/** The errand whose scene belongs to the lesson about errands. */
const [firstErrand, firstScene] = [995, 1];

/** Starts the tutorials, goes on with them after a restart, and notes which are done. */
export class GuideManager extends WeakGuides {
  private static made: GuideManager | undefined;

  static get ins(): GuideManager {
    GuideManager.made ??= new GuideManager();
    return GuideManager.made;
  }

  private _curGuideSettingId: number | undefined;
  /** The last step whose screen the player had left. */
  private lostStep: number | undefined;

  /** The tutorial that runs. Those that chapters end keep it until then. */
  get curGuideSettingId(): number | undefined {
    return this._curGuideSettingId;
  }

  // Starting

  checkGuide(trigger: string, ...told: unknown[]): void {
    for (const setting of this.waiting.get(trigger) ?? []) {
      if (this.guideIsComplete(setting.id) || !checkCond(setting.conditionType, told)) continue;
      if (setting.guideType === 1) {
        if (!this.checkHint(setting, told)) return;
      } else if (this.IsInGuide) MDebug.log('当前正在引导中：', this._curGuideSettingId);
      else if (!isBuilt(setting)) MDebug.log(`the tutorial ${setting.id} leads to what the game does not have yet`);
      else this.start(trigger, setting);
    }
    if (boardTriggers.includes(trigger)) timers.callLater(this, this.resumeBoard);
    if (trigger === GuideManager.Type_1) this.checkMissed();
  }

  /** The last task and the level tell of themselves once, after their reward. Until then the page may have been closed. */
  private checkMissed(): void {
    const { mainChapterID, chapterTaskIdArr } = ChapterManager.ins.record;
    if (!this.IsInGuide && chapterTaskIdArr.length) this.checkGuide(GuideManager.Type_3, `${mainChapterID}_${chapterTaskIdArr.at(-1)}`);
    if (!this.IsInGuide) this.checkGuide(GuideManager.Type_6);
  }

  /** Things on the board whose time stands still until they have been explained go on when no lesson comes, or it is over. */
  private resumeBoard(): void {
    if (this.IsInGuide && lessonsOnWaits.includes(this._curGuideSettingId)) return;
    const { inst: board } = ComposeManager;
    for (const cell of (board.gridData ?? []).flat()) {
      const hasStock = (cell.recoverExtraData?.capacity ?? 0) > 0;
      // A producer is explained when it is empty.
      if (cell.pause && (!hasStock || this.guideIsComplete(lessonOnProducers))) board.setPause(cell, false);
    }
  }

  private start(trigger: string, setting: GuideSettingRow): void {
    const { record } = UserManager.ins;
    if (trigger === 'bpassGuide') {
      const step = Number(setting.conditionType![0]!.split(':')[1]);
      if (BpassManager.ins.getGuideStep() !== step) return;
    } else if (trigger === 'FirstReward') {
      // Another lesson may be about to explain the same screen.
      if (record.hasFristReward || PanelManager.ins.isShowing('GuidePanel')) return;
      record.hasFristReward = 1;
    } else if (trigger === 'FristExtraReward') {
      if (!record.fristOrderReward) return;
      record.fristOrderReward = false;
    } else if (trigger === 'FristFunReward') {
      if (!record.fristFunReward) return;
      record.fristFunReward = false;
    }
    MDebug.log('开始引导，settingId:', setting.id);
    if (trigger !== 'gameTimes') {
      this.beginGuide(setting);
      return;
    }
    this.setRecordId(setting.id, duringStory);
    this.IsInGuide = true;
    ChapterManager.ins.playFirstStory(() => this.beginGuide(setting));
  }

  beginGuide(setting: GuideSettingRow): void {
    const steps = stepsOf(setting);
    if (!steps.length) {
      MDebug.error('引导的步骤错误，startIndex:', ...setting.steps);
      return;
    }
    if (setting.guideType === 1) {
      this.beginWeakGuide(setting);
      return;
    }
    GameLoopManager.inst.Hide();
    this._curGuideSettingId = setting.id;
    // It may be long in coming.
    if (!steps[0]!.recordId) this.setRecordId(setting.id, steps[0]!.id);
    this.changeState(true);
    this.openRunner(steps, setting.id);
  }

  // Going on after a restart

  /** -1 when there is nothing to go on with. */
  checkContinueGuide(): number {
    const { curSettingId: id, curStepId } = this.record;
    const setting = id === undefined ? undefined : this.settingOf(id);
    if (id === undefined || !setting || this.IsInGuide || this.guideIsComplete(id) || !isBuilt(setting)) return -1;
    const goOn = (): void => this.continueGuide(setting, curStepId ?? Number(setting.steps[0]));
    const followsStory = setting.conditionType?.some((condition) => condition.startsWith('gameTimes'));
    if (followsStory && !ChapterManager.ins.checkMainScpirtFinish('1_1')) {
      this.IsInGuide = true;
      ChapterManager.ins.playFirstStory(goOn);
    } else goOn();
    MDebug.log('继续引导，settingId:', id, curStepId);
    return id;
  }

  continueGuide(setting: GuideSettingRow, from: number): void {
    const steps = stepsOf(setting, from);
    const next = steps.find(({ ui }) => ui !== undefined);
    this._curGuideSettingId = setting.id;
    if (next) this.continueGuideAndOpenGuidePanel(UINodeConfig.ins.getUiBeanById(next.ui!), setting, steps);
    else {
      MDebug.log(`the tutorial ${setting.id} has nothing more to show after step ${from}`);
      this.completeCurGuide();
    }
  }

  /** Opens what the step is about, and then the tutorial. */
  continueGuideAndOpenGuidePanel(node: UINodeRow | undefined, { id }: GuideSettingRow, steps: readonly GuideStepRow[]): void {
    const run = (): void => this.openRunner(steps, id);
    const open = (layer: UINodeRow['layer'], panel: string, onOpenHandler: () => void, ...panelData: unknown[]): void =>
      PanelManager.ins.openPanel(layer, panel as PanelId, { panelData, onOpenHandler });
    const { panelId, layer = 'stage' } = node ?? {};
    this.changeState(true);
    switch (panelId) {
      case undefined:
      case 'MenuPanel':
        TempData.ins.GuideNeedMoveCamera = !ChapterManager.ins.record.chapterTaskIdArr.length;
        if (!panelId || PanelManager.ins.isShowing('MenuPanel')) run();
        else open('stage', 'MenuPanel', run);
        return;
      case 'LimitTaskPanel':
        run();
        return;
      case 'ComposeBag':
        open('stage', 'ComposePanel', () => open(layer, panelId, run));
        return;
      case 'ShopPanel':
        open('stage', 'ComposePanel', () => {
          features.store?.jumpShopPanel(dailyShelf, true);
          run();
        });
        return;
      case 'HandbookDetailsPanel':
        open(layer, panelId, run, HandbookManager.ins.getItemList()[0]);
        return;
      case 'TaskDetailsPanel': {
        const { ins: chapters } = ChapterManager;
        const task = chapters.getNowChapterTaskById(chapters.record.taskOpenIdArr[0] ?? -1);
        if (task) open(layer, panelId, run, task);
        else run();
        return;
      }
      case 'BundlesPanel':
        open(layer, panelId, run, 1);
        return;
      default:
        open(layer, panelId, run);
    }
  }

  /** The player has left the screen that a step is about. The lesson goes on as after a restart, but tries that only once. */
  leadBack(step: number, makeWay: () => void): void {
    if (this.lostStep === step) return;
    this.lostStep = step;
    this.IsInGuide = false;
    makeWay();
    if (this.checkContinueGuide() !== -1) return;
    this.changeState(false);
    this.resumeBoard();
  }

  /** A lesson makes way for a scene in the house, and goes on with its next step. */
  tellErrand(makeWay: () => void): void {
    this.IsInGuide = false;
    makeWay();
    const goOn = (): void => {
      this.record.curStepId! += 1;
      this.checkContinueGuide();
    };
    playAtHome([{ type: 4, id1: firstErrand, id2: firstScene }], () => SideTaskManager.ins.playDefaultStory(goOn));
  }

  private openRunner(steps: readonly GuideStepRow[], id: number): void {
    const onCloseHandler = (): void => this.onRunnerClosed(id);
    // The player may have let it load once more after it was given up.
    const onOpenHandler = (): void => {
      if (!this.IsInGuide && this._curGuideSettingId === id) this.changeState(true);
    };
    PanelManager.ins.openPanel('guide', 'GuidePanel', { panelData: [steps, id], onOpenHandler, onCloseHandler });
  }

  /** Without a network the lesson doesn't come, and is kept for the next start. */
  private checkRunner(id: number): void {
    if (PanelManager.ins.isShowing('GuidePanel')) return;
    PanelManager.ins.closePanel('GuidePanel', false);
    this.onRunnerClosed(id);
  }

  /** Closed before its end, it must not hold back the rest of the game. */
  private onRunnerClosed(id: number): void {
    if (!this.IsInGuide || this._curGuideSettingId !== id) return;
    this.changeState(false);
    this.resumeBoard();
  }

  // Ending

  completeCurGuide(): void {
    this.completeGuide(this._curGuideSettingId);
    this._curGuideSettingId = undefined;
    this.setRecordId(undefined, undefined);
    this.changeState(false);
    this.resumeBoard();
    if (GameLoopManager.inst.showBtn) GameLoopManager.inst.Show();
  }

  /** All steps of a tutorial have been shown, or it can't go on. */
  endSteps(id: number): void {
    // The chapter has ended it already, and another may have begun.
    if (this._curGuideSettingId !== id) return;
    if (endedByChapters.includes(id)) this.changeState(false);
    else this.completeCurGuide();
  }

  private changeState(isInGuide: boolean): void {
    this.IsInGuide = isInGuide;
    if (isInGuide) timers.once(loadPatience, this, this.checkRunner, [this._curGuideSettingId]);
    EventManager.ins.emit(EventType.GUIDE_STATE_CHANGE);
    if (!isInGuide) EventManager.ins.emit(EventType.GUIDE_END);
  }
}
