import { UI_GuidePanel } from '@views/Guide';
import { ComposeManager } from '../board';
import { gridViews } from '../board_view/grid_views';
import { isFree } from '../chapters/free_screen';
import { MDebug } from '../core/debug';
import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId, PanelLayer } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import type { GuideStepRow } from '../core/tables/guide_config';
import { type CellRef, TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { CoinManager } from '../festivals/coin_manager';
import type { UITouch } from '../toolkit';
import { fillStage } from '../ui/full_screen';
import { PanelManager } from '../ui/panel_manager';
import { panelOf, panelsOf } from './conditions';
import { GuideManager } from './guide_manager';
import { MergeFinger } from './merge_finger';
import { Speaker } from './speaker';
import { placeHole } from './spotlight';
import { chooseCell, findMerge, findTarget, type Merge, readFunction, type Target } from './target';
import { UINodeManager } from './ui_node_manager';

/** Milliseconds after which a lesson ends if its screen, or the target on that screen, doesn't appear. */
const patience = { screen: 20_000, target: 3000 } as const;
/**
 * Milliseconds for which taps are blocked while the target or its screen is missing. After that, the player is led back to a missing
 * screen.
 */
const usualWait = 2500;
const [nothing, target, anywhere] = [0, 1, 2];
const noHand = 4;
const [lessonOnOffers, lessonOnPark] = [27, 28];
/** Step after which a scene plays in the house. */
const stepBeforeScene = 166;
/** Number of taps on a cell without an effect after which the lesson continues anyway. */
const mostRefusals = 3;

/** Leads the player through a lesson. Only the target of the current step is bright and accepts taps. */
export class GuidePanel extends UI_GuidePanel {
  private steps: GuideStepRow[] = [];
  private setting = 0;
  private next: [steps: readonly GuideStepRow[], setting: number] | undefined;
  private step: GuideStepRow | undefined;
  private merge: Merge | undefined;
  private target: Target | undefined;
  private isPaused = false;
  /** Milliseconds that the finger must stay on the target. Undefined if a tap is enough. */
  private pressTime: number | undefined;
  private isShown = false;
  private canClick = false;
  private refusals = 0;
  /** Panels that the lesson leads through. */
  private panels: readonly PanelId[] = [];
  private lacks: keyof typeof patience | undefined;
  /** Whether all taps are blocked, because the target is about to appear. */
  private blocksTaps = false;
  private speaker!: Speaker;
  private finger!: MergeFinger;

  override init(): void {
    this.speaker = new Speaker(this);
    this.finger = new MergeFinger(this);
    for (const area of [this.m_graph_clickAll, this.m_graph_clickMask]) {
      area.on('press', this, this.onPress);
      area.on('release', this, this.onLift);
      area.on('leave', this, this.onLift);
      area.on('click', this, this.onClick);
    }
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.GUIDE_START_NEXT, this, this.onCellTapped);
    EventManager.ins.addNotice(EventType.GUIDE_COMPOSE_OR_BAG, this, this.completeGuideByCompose);
  }

  override setData(steps: readonly GuideStepRow[] = [], setting = 0): void {
    this.steps = [...steps];
    this.setting = setting;
    this.panels = panelsOf(setting);
  }

  /** Stores the next lesson, because it can begin before this one has closed. */
  override onUpdateData(steps: readonly GuideStepRow[], setting: number): void {
    this.next = [steps, setting];
  }

  override onOpen(): void {
    this.startNextStep();
    timers.frameLoop(1, this, this.follow);
  }

  override clearData(): void {
    this.clearStep();
    this.speaker.leave();
    this.step = undefined;
    this.next = undefined;
    this.steps = [];
  }

  override onResize(): void {
    fillStage(this);
    // The hand must drag between the new positions of the cells. The bright area follows by itself.
    if (this.merge && this.isShown) this.hideStep();
  }

  // Steps

  private startNextStep(): void {
    this.clearStep();
    this.step = this.steps.shift();
    if (!this.step) {
      this.endGuide();
      return;
    }
    const { id, startfunction = [] } = this.step;
    features.operation?.setGuideEvent(id);
    const functions = startfunction.map(readFunction);
    const merging = functions.find(([type]) => type === 'moveProp');
    if (merging) {
      const merge = findMerge(merging[1]);
      if (merge === 'done') {
        this.startNextStep();
        return;
      }
      if (!merge) {
        this.fail('there is nothing to merge');
        return;
      }
      this.merge = merge;
      const allows = (cell: CellRef, takes: boolean): boolean => ComposeManager.inst.checkSameItem(cell, takes ? merge.onto : merge.from);
      TempData.ins.lesson = { wantsTap: false, allows };
    }
    for (const [type, argument] of functions) this.specialFunc(type, argument);
    // Blocks taps until the next frame shows the target.
    this.m_graph_clickAll.touchable = true;
    if (!this.leadsElsewhere()) this.saveStep();
    this.speaker.say(this.step);
  }

  /** Checks whether a restart continues with another lesson. Such a step is saved only when it shows, as its screen may fail to open. */
  private leadsElsewhere(): boolean {
    return this.step?.recordId?.includes('_') === true && !this.step.recordId.startsWith(`${this.setting}_`);
  }

  private saveStep(): void {
    const { id, recordId = String(id) } = this.step!;
    const [step = id, setting = this.setting] = recordId.split('_').map(Number).reverse();
    GuideManager.ins.setRecordId(setting, step);
  }

  private specialFunc(type: string, argument: string): void {
    const [layer, panel] = argument.split('-') as [PanelLayer, PanelId];
    const actions: Readonly<Record<string, () => void>> = {
      openPanel: () => PanelManager.ins.isShowing(panel) || PanelManager.ins.openPanel(layer, panel),
      closePanel: () => PanelManager.ins.isShowing(argument as PanelId) && PanelManager.ins.closePanel(argument as PanelId, false),
      timer: () => {
        this.isPaused = true;
        this.m_ctrl_hideGuide.selectedIndex = 1;
        timers.once(Number(argument), this, this.onTimer);
      },
      canPress: () => {
        this.pressTime = Number(argument) || undefined;
      },
      autoNextStepTimer: () => timers.once(Number(argument), this, this.onAutoNext),
      hideUi: () => this.showNodes(argument, false),
      showUi: () => this.showNodes(argument, true),
      completeGuide: () => GuideManager.ins.completeGuide(Number(argument)),
      changeWardrobeType: () => EventManager.ins.emit(EventType.CHANGE_CLOTHES_TYPE, Number(argument)),
    };
    actions[type]?.();
  }

  private showNodes(ids: string, visible: boolean): void {
    for (const id of ids.split(',')) {
      const node = UINodeManager.ins.getUINodeById(id);
      if (node) node.visible = visible;
    }
  }

  private onTimer(): void {
    this.isPaused = false;
    this.m_ctrl_hideGuide.selectedIndex = 0;
  }

  private onAutoNext(): void {
    if (!this.merge && !this.pressTime) this.endStep();
  }

  private clearStep(): void {
    for (const timer of [this.endStep, this.allowClick, this.onTimer, this.onAutoNext]) timers.clear(this, timer);
    this.finger.clear();
    this.onTimer();
    this.hideStep();
    this.await(undefined);
    this.merge = undefined;
    this.pressTime = undefined;
    this.refusals = 0;
    TempData.ins.lesson = undefined;
    EventManager.ins.emit(EventType.UPDATE_GRIDE_DRAGABLE);
  }

  private endStep(): void {
    if (this.isPaused || !this.step) return;
    for (const text of this.step.function ?? []) this.specialFunc(...readFunction(text));
    const { curStepId } = GuideManager.ins.record;
    if (curStepId === 6) EventManager.ins.emit(EventType.TASK_UPDATE);
    if (curStepId === stepBeforeScene && this.steps.length) GuideManager.ins.playErrandScene(() => this.close());
    else this.startNextStep();
  }

  private endLater(): void {
    this.canClick = false;
    timers.frameOnce(1, this, this.endStep);
  }

  private fail(why: string): void {
    MDebug.warn(`the tutorial ${this.setting} ends at step ${this.step?.id}: ${why}`);
    this.endGuide();
  }

  private endGuide(): void {
    this.clearStep();
    this.step = undefined;
    const { setting, next } = this;
    GuideManager.ins.endSteps(setting);
    if (next) {
      this.next = undefined;
      this.setData(...next);
      this.startNextStep();
      return;
    }
    this.close();
    if (setting === lessonOnPark) GuideManager.ins.checkGuide('bpassGuide');
    // When the player closes the offers, the screen of the festival opens.
    if (setting === lessonOnOffers) CoinManager.inst.guidePop = CoinManager.inst.unlockAndInTime;
  }

  // Showing a step

  /** Runs every frame, because the target may move, appear late or disappear. */
  private follow(): void {
    const { step } = this;
    if (!step) return;
    const panel = panelOf(step);
    if (!isFree(this.panels)) {
      this.await(undefined);
      this.hideStep();
    } else if (panel && !PanelManager.ins.getPanelById(panel)?.isOpen) {
      this.await('screen');
      this.hideStep(true);
    } else if (step.ui === undefined) this.reveal(anywhere);
    else {
      const found = findTarget(step, true);
      this.await(found ? undefined : 'target');
      if (!found) this.hideStep(true);
      else {
        this.target = found;
        placeHole(this, step, found, this.merge);
        this.reveal(target);
      }
    }
  }

  private await(what: keyof typeof patience | undefined): void {
    if (what === this.lacks) return;
    if (what === 'screen' && this.lacks === 'target') {
      this.fail('the player has left where its target was not');
      return;
    }
    this.lacks = what;
    timers.clear(this, this.fail);
    if (what) timers.once(patience[what], this, this.fail, [`its ${what} is not there`]);
    timers.clear(this, this.giveUpWaiting);
    this.blocksTaps = what !== undefined;
    if (what) timers.once(usualWait, this, this.giveUpWaiting);
  }

  private giveUpWaiting(): void {
    this.blocksTaps = false;
    if (this.lacks === 'screen') GuideManager.ins.leadBack(this.step!.id, () => this.close());
  }

  private reveal(page: number): void {
    if (this.isShown) return;
    const { clickScale = 100, delayClick = 0, handType = 0, uiTips } = this.step!;
    this.isShown = true;
    this.alpha = 1;
    this.m_ctrl_showClick.selectedIndex = page;
    if (this.leadsElsewhere()) this.saveStep();
    this.m_ctrl_showTips.selectedIndex = uiTips ? 1 : 0;
    this.m_txt_tips.text = uiTips ? LangManager.ins.getConfigById(uiTips) : '';
    const hand = page === target ? this.m_comp_hand : this.m_comp_hand1;
    hand.m_ctrl_type.selectedIndex = handType;
    hand.setMCScale(clickScale / 100);
    this.m_comp_hand.m_comp_click.visible = !this.merge;
    if (handType !== noHand && !this.merge) hand.getTransition(`t${handType}`)?.play(-1);
    // During a merge, no area catches touches, because the player drags the items on the board.
    const needsHole = page === target && this.tapsThrough;
    this.m_graph_clickAll.touchable = !this.merge && !needsHole;
    this.m_graph_clickMask.touchable = !this.merge && needsHole;
    if (this.merge) this.finger.play(this.merge);
    else timers.once(delayClick, this, this.allowClick);
    const cell = this.target?.cell;
    const view = gridViews.getCompByData(cell);
    if (!cell || !view || !this.tapsThrough) return;
    TempData.ins.lesson = { wantsTap: true, allows: () => true };
    chooseCell(view);
  }

  /** Hides the step. With `isWaiting`, also blocks taps, so that a hasty player doesn't do by chance what the lesson is about to show. */
  private hideStep(isWaiting = false): void {
    this.isShown = false;
    this.canClick = false;
    this.target = undefined;
    this.alpha = 0;
    this.m_ctrl_showClick.selectedIndex = nothing;
    this.m_graph_clickAll.touchable = isWaiting && this.blocksTaps;
    this.m_graph_clickMask.touchable = false;
    timers.clear(this, this.allowClick);
    for (const hand of [this.m_comp_hand, this.m_comp_hand1]) for (const type of [0, 1, 2, 3]) hand.getTransition(`t${type}`)?.stop();
  }

  private allowClick(): void {
    this.canClick = true;
  }

  // Taps

  /** Checks whether a tap also has its usual effect on the target. */
  private get tapsThrough(): boolean {
    return this.step?.ui !== undefined && this.step.lockClick !== 2;
  }

  private onPress(touch: UITouch): void {
    if (!this.canClick) return;
    if (this.pressTime) timers.once(this.pressTime, this, this.endStep);
    if (!this.target || this.step?.lockClick !== 1) return;
    if (this.target.cell) this.target.object.emit('press', touch);
    else this.target.object.fire('press');
  }

  private onLift(): void {
    if (!this.pressTime) return;
    timers.clear(this, this.endStep);
    if (this.target && !this.target.cell) this.target.object.fire('release');
  }

  private onClick(): void {
    if (!this.canClick || !this.step || this.pressTime) return;
    const { lockClick } = this.step;
    if (!this.target || lockClick !== 1) {
      SoundManager.ins.playSound('click');
      this.endLater();
    } else if (this.target.cell) {
      // The board reports an accepted tap before this event, so it has ignored this tap.
      this.refusals += 1;
      if (this.refusals >= mostRefusals) this.endLater();
    } else {
      const { object } = this.target;
      this.endLater();
      object.fire('release');
      object.fire('click');
    }
  }

  private onCellTapped(): void {
    this.endLater();
  }

  completeGuideByCompose(item: number): void {
    if (this.merge && (item === EnumParticularItem.bag || item === this.merge.result)) this.endLater();
  }
}
