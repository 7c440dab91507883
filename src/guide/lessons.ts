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
import { cakeErrand } from '../core/tables/side_task_config';
import { UINodeConfig, type UINodeRow } from '../core/tables/ui_node_config';
import { TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { UserManager } from '../items';
import { GameLoopManager } from '../platform';
import { SideTaskManager } from '../tasks';
import { PanelManager } from '../ui/panel_manager';
import { checkCond, stepsOf } from './conditions';
import { completeGuide, guideIsComplete, setRecordId, settingOf, waiting } from './guide_progress';
import { guide } from './guide_state';
import { triggers } from './guide_triggers';
import { beginWeakGuide, checkHint } from './weak_guides';

/** Lessons that chapters complete, when the player has done what the last step asks for. */
const endedByChapters: readonly (number | undefined)[] = [2, 3, 20];
/** Step that is saved while the opening scene plays, before the first step of the lesson that follows. */
const duringStory = 5;
const dailyShelf = 1;
/** Milliseconds after which a lesson is given up if its panel has not loaded. */
const loadPatience = 20_000;
const lessonOnProducers = 5;
/** Lessons about an empty producer, a bubble and a locked parcel. */
const lessonsOnWaits: readonly (number | undefined)[] = [lessonOnProducers, 6, 7];
/** Triggers of these lessons. The last one fires whenever the board opens. */
const boardTriggers: readonly string[] = ['FristMotherPropCD', 'FristBubble', 'FirstBox', 'merge_mainTask'];
/** Scene of the errand for the cake. It belongs to the lesson about errands. */
const cakeScene = 1;

/** Last step for which the player was led back to its screen. */
let lostStep: number | undefined;

// Starting

export function checkGuide(trigger: string, ...told: unknown[]): void {
  for (const setting of waiting.get(trigger) ?? []) {
    if (guideIsComplete(setting.id) || !checkCond(setting.conditionType, told)) continue;
    if (setting.guideType === 1) {
      if (!checkHint(setting, told)) return;
    } else if (guide.IsInGuide) MDebug.log('当前正在引导中：', guide.curGuideSettingId);
    else start(trigger, setting);
  }
  if (boardTriggers.includes(trigger)) timers.callLater(guide, resumeBoard);
  if (trigger === triggers.Type_1) checkMissed();
}

/** Repeats the triggers of the last task and of the level. The game may have been closed between a reward and its trigger. */
function checkMissed(): void {
  const { mainChapterID, chapterTaskIdArr } = ChapterManager.ins.record;
  if (!guide.IsInGuide && chapterTaskIdArr.length) checkGuide(triggers.Type_3, `${mainChapterID}_${chapterTaskIdArr.at(-1)}`);
  if (!guide.IsInGuide) checkGuide(triggers.Type_6);
}

/** Restarts timers on the board that were paused for a lesson, if no lesson starts or the lesson is over. */
function resumeBoard(): void {
  if (guide.IsInGuide && lessonsOnWaits.includes(guide.curGuideSettingId)) return;
  const { inst: board } = ComposeManager;
  for (const cell of (board.gridData ?? []).flat()) {
    const hasStock = (cell.recoverExtraData?.capacity ?? 0) > 0;
    // A producer stays paused while it has stock, because its lesson starts when it is empty.
    if (cell.pause && (!hasStock || guideIsComplete(lessonOnProducers))) board.setPause(cell, false);
  }
}

function start(trigger: string, setting: GuideSettingRow): void {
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
    beginGuide(setting);
    return;
  }
  setRecordId(setting.id, duringStory);
  guide.IsInGuide = true;
  ChapterManager.ins.playFirstStory(() => beginGuide(setting));
}

export function beginGuide(setting: GuideSettingRow): void {
  const steps = stepsOf(setting);
  if (!steps.length) {
    MDebug.error('引导的步骤错误，startIndex:', ...setting.steps);
    return;
  }
  if (setting.guideType === 1) {
    beginWeakGuide(setting);
    return;
  }
  GameLoopManager.inst.Hide();
  guide.curGuideSettingId = setting.id;
  // Saved now, because the panel may take long to load.
  if (!steps[0]!.recordId) setRecordId(setting.id, steps[0]!.id);
  changeState(true);
  openRunner(steps, setting.id);
}

// Continuing after a restart

/** Continues the saved lesson. Returns its id, or -1 if there is nothing to continue. */
export function checkContinueGuide(): number {
  const { curSettingId: id, curStepId } = guide.record;
  const setting = id === undefined ? undefined : settingOf(id);
  if (id === undefined || !setting || guide.IsInGuide || guideIsComplete(id)) return -1;
  const goOn = (): void => continueGuide(setting, curStepId ?? Number(setting.steps[0]));
  const followsStory = setting.conditionType?.some((condition) => condition.startsWith('gameTimes'));
  if (followsStory && !ChapterManager.ins.checkMainScpirtFinish('1_1')) {
    guide.IsInGuide = true;
    ChapterManager.ins.playFirstStory(goOn);
  } else goOn();
  MDebug.log('继续引导，settingId:', id, curStepId);
  return id;
}

export function continueGuide(setting: GuideSettingRow, from: number): void {
  const last = Number(setting.steps[1]);
  if (from > last) {
    MDebug.log('引导的步骤错误，startIndex:', from, last);
    setRecordId(undefined, undefined);
    if (guide.IsInGuide) changeState(false);
    return;
  }
  const steps = stepsOf(setting, from);
  const next = steps.find(({ ui }) => ui !== undefined);
  guide.curGuideSettingId = setting.id;
  if (next) continueGuideAndOpenGuidePanel(UINodeConfig.ins.getUiBeanById(next.ui!), setting, steps);
  else {
    MDebug.log(`the tutorial ${setting.id} has nothing more to show after step ${from}`);
    completeCurGuide();
  }
}

/** Opens the screen that a step needs, and then the lesson. */
export function continueGuideAndOpenGuidePanel(node: UINodeRow | undefined, { id }: GuideSettingRow, steps: readonly GuideStepRow[]): void {
  const run = (): void => openRunner(steps, id);
  const open = (layer: UINodeRow['layer'], panel: string, onOpenHandler: () => void, ...panelData: unknown[]): void =>
    PanelManager.ins.openPanel(layer, panel as PanelId, { panelData, onOpenHandler });
  const { panelId, layer = 'stage' } = node ?? {};
  changeState(true);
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

/** Continues the lesson as after a restart, because the player has left the screen of a step. Tries this only once for the same step. */
export function leadBack(step: number, makeWay: () => void): void {
  if (lostStep === step) return;
  lostStep = step;
  guide.IsInGuide = false;
  makeWay();
  if (checkContinueGuide() !== -1) return;
  changeState(false);
  resumeBoard();
}

/** Closes the lesson for a scene in the house, and then continues it with the next step. */
export function playErrandScene(makeWay: () => void): void {
  guide.IsInGuide = false;
  makeWay();
  const goOn = (): void => {
    guide.record.curStepId! += 1;
    checkContinueGuide();
  };
  playAtHome([{ type: 4, id1: cakeErrand, id2: cakeScene }], () => SideTaskManager.ins.playDefaultStory(goOn));
}

function openRunner(steps: readonly GuideStepRow[], id: number): void {
  const onCloseHandler = (): void => onRunnerClosed(id);
  // The panel may open after `checkRunner` has given it up.
  const onOpenHandler = (): void => {
    if (!guide.IsInGuide && guide.curGuideSettingId === id) changeState(true);
  };
  PanelManager.ins.openPanel('guide', 'GuidePanel', { panelData: [steps, id], onOpenHandler, onCloseHandler });
}

/** Gives up a lesson whose panel has not loaded, for example without a network. It is offered again when the game starts next time. */
function checkRunner(id: number): void {
  if (PanelManager.ins.isShowing('GuidePanel')) return;
  PanelManager.ins.closePanel('GuidePanel', false);
  onRunnerClosed(id);
}

/** Ends a lesson whose panel was closed too early, because a running lesson blocks the rest of the game. */
function onRunnerClosed(id: number): void {
  if (!guide.IsInGuide || guide.curGuideSettingId !== id) return;
  changeState(false);
  resumeBoard();
}

// Ending

export function completeCurGuide(): void {
  completeGuide(guide.curGuideSettingId);
  guide.curGuideSettingId = undefined;
  setRecordId(undefined, undefined);
  changeState(false);
  resumeBoard();
  if (GameLoopManager.inst.showBtn) GameLoopManager.inst.Show();
}

/** Ends a lesson after its last step, or because it can't continue. */
export function endSteps(id: number): void {
  // The chapter has already completed this lesson, and another one may have begun.
  if (guide.curGuideSettingId !== id) return;
  if (endedByChapters.includes(id)) changeState(false);
  else completeCurGuide();
}

function changeState(isInGuide: boolean): void {
  guide.IsInGuide = isInGuide;
  if (isInGuide) timers.once(loadPatience, guide, checkRunner, [guide.curGuideSettingId]);
  EventManager.ins.emit(EventType.GUIDE_STATE_CHANGE);
  if (!isInGuide) EventManager.ins.emit(EventType.GUIDE_END);
}
