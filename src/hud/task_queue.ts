import { ChapterManager, type Next, type TaskAction } from '../chapters';
import { houseReservations, type Occasion, type Reservation } from '../chapters/house_reservations';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { TempData } from '../core/temp_data';
import { WaitFrame } from '../core/waiting';
import { timers } from '../engine/clock';
import { changeTime, MapManager, ScriptMainConfig, type SlotRow } from '../home';
import { type ScriptPlayer, scriptState } from '../stories';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';
import type { TaskCamera } from './task_camera';

/** Milliseconds that the camera takes to a piece that is placed automatically. */
const toPiece = 1000;
/** Milliseconds between the last action and the return of the buttons. */
const rest = 1000;
/** Steps of the first tutorial that take place in the bedroom. */
const bedroomSteps = [5, 6];
const firstMarker = 10_000;
/** Maximum milliseconds that a scene waits for the pictures of its first view. */
const picturePatience = 1000;
/** Milliseconds after which the player sees that a scene is still loading. */
const unnoticed = 1000;

/**
 * Plays the actions of tasks on the map one after the other, and then calls their handler. Nothing else happens in the house meanwhile. When
 * the screen closes, the remaining actions wait until it opens again.
 */
export class TaskQueue {
  private waiting: TaskAction[] = [];
  private current: TaskAction | undefined;
  private done: Next | undefined;
  private reservation: Reservation | undefined;
  /** Whether the camera was sent to a task since the default actions started. */
  private isLed = false;
  /** Whether the screen was closed before all actions were over. */
  private isInterrupted = false;
  /** Number of the current job. After an `await`, code stops if the number has changed. */
  private jobs = 0;

  constructor(
    private readonly menu: MenuPanel,
    private readonly player: ScriptPlayer,
    private readonly camera: TaskCamera,
  ) {}

  get isPlaying(): boolean {
    return this.current !== undefined || this.waiting.length > 0 || this.done !== undefined;
  }

  /** Plays actions in place of those that are still waiting. */
  play(actions: readonly TaskAction[], done?: Next): void {
    const [first] = actions;
    if (first?.type === 3) {
      if (this.isInterrupted) this.taskAction();
      else if (!this.isPlaying) void this.defaultAction(first);
      return;
    }
    this.waiting = [...actions];
    if (done) this.done = done;
    this.taskAction();
  }

  /** Called when the screen opens. Restarts interrupted actions, or else starts the default actions. */
  resume(): void {
    if (this.isPlaying) this.taskAction();
    else void this.defaultAction();
  }

  /** Restarts the default actions after a change of language, so that characters speak the new one. */
  restartDefaultActions(): void {
    const [, scene] = MapManager.inst.getDefaultScript();
    if (scene !== undefined && !this.isPlaying) void this.defaultAction();
  }

  /** Interrupts the actions when the screen closes. */
  suspend(): void {
    timers.clearAll(this);
    this.release();
    this.jobs += 1;
    this.isInterrupted = this.isPlaying;
    if (this.current) this.waiting.unshift(this.current);
    this.current = undefined;
  }

  /** Plays the actions that run in the house between two scenes of the story. If there are none, the residents start idle acts. */
  async defaultAction({ id1, id2 }: Partial<TaskAction> = {}): Promise<void> {
    const { inst: map } = MapManager;
    this.jobs += 1;
    this.isLed = false;
    const { jobs } = this;
    this.player.quiet();
    await ScriptMainConfig.ins.load(id1 ?? ChapterManager.ins.record.mainChapterID);
    if (jobs !== this.jobs) return;
    const isUsual = id1 === undefined && id2 === undefined;
    const [chapter, scene, actions] = isUsual || (id1 && id2) ? map.getDefaultScript(id1, id2) : [];
    if (!actions && !this.isLed) this.camera.PosTaskPop(ChapterManager.ins.record.taskOpenIdArr[0] ?? firstMarker);
    if (TempData.ins.GuideNeedMoveCamera) {
      TempData.ins.GuideNeedMoveCamera = false;
      await this.camera.jumpToBedRoom();
    }
    if (!actions) await ScriptMainConfig.ins.load('idle');
    if (jobs !== this.jobs) return;
    if (actions) this.player.showMapCtrl(`2_${chapter}_${scene}_5`, actions, undefined, false, scriptState.between);
    else map.playAIAction();
  }

  /** Starts the next action, or ends the queue. */
  private taskAction(): void {
    this.isInterrupted = false;
    this.jobs += 1;
    this.current = this.waiting.shift();
    if (!this.current) {
      timers.once(1, this, this.end);
      return;
    }
    this.camera.stop();
    this.player.quiet();
    this.player.clearStage();
    timers.clear(this, this.release);
    this.take('scene');
    MapManager.inst.destroyRole(-1);
    if (this.current.type === 1) void this.decorate(this.current);
    else void this.tell(this.current);
  }

  private async tell({ type, id1 = 0, id2 = 0 }: TaskAction): Promise<void> {
    const { jobs } = this;
    await withLoadingScreen(ScriptMainConfig.ins.load(type === 2 ? id1 : 'errands'));
    if (jobs !== this.jobs) return;
    const { inst: map } = MapManager;
    const actions = type === 2 ? map.getScriptCfgByCharacterID(id1, id2) : map.getSideScriptCfgByCharacterID(id1, id2);
    if (!actions) MDebug.error(`there is no scene ${type}_${id1}_${id2}`);
    const { isPictured } = map;
    this.player.lookAhead(actions ?? []);
    // The current view stays until the first view of the scene has its pictures.
    if (isPictured) await map.whenPictured(picturePatience);
    if (jobs !== this.jobs) return;
    // If the scene can't be played, its changes to the house still apply.
    const changes = type === 2 ? ScriptMainConfig.ins.getChangesByCID(id1).get(id2) : undefined;
    this.player.showMapCtrl(`${type}_${id1}_${id2}_4`, actions ?? changes ?? [], () => this.taskAction(), true);
  }

  // Furniture

  private async decorate({ id1 = 0, id2 }: TaskAction): Promise<void> {
    const { inst: map } = MapManager;
    const { jobs } = this;
    const slot = map.getFurnitureByID(map.curMapID, id1);
    if (!slot) MDebug.error(`there is no furniture ${id1}`);
    const isChosen = id2 !== 2 && slot?.itemIDArr?.length;
    const time = slot && (await (isChosen ? this.letChoose(slot) : this.putUp(slot)));
    if (jobs !== this.jobs) return;
    // The action is done, even if the screen closes before the player sees the result.
    this.current = undefined;
    timers.once(time ?? 1, this, this.taskAction);
  }

  /** Lets the player choose a style, and asks again after any interruption. Returns the milliseconds that the change takes. */
  private async letChoose(slot: SlotRow): Promise<number> {
    const { jobs } = this;
    while (!(await this.menu.m_comp_map.choose(slot, 'newPiece', true)) && jobs === this.jobs) await WaitFrame(1);
    return changeTime(MapManager.inst.membersOf(slot), 'player');
  }

  private async putUp(slot: SlotRow): Promise<number> {
    const { inst: map } = MapManager;
    const { jobs } = this;
    const { id, ui_name, itemIDArr, grid, gridArr, coordinate } = slot;
    const members = [...new Set([slot, ...map.membersOf(slot)])];
    const time = changeTime(members, 'task');
    const [x, y] = (coordinate ?? []).map(Number);
    if (x !== undefined && y !== undefined) await map.moveCameraToPos(this.menu.m_comp_map.m_comp_map, x, y, toPiece, true);
    if (jobs !== this.jobs) return time;
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [itemIDArr?.[0] ?? '', ui_name, grid, gridArr, id, true]);
    for (const member of members) {
      if (member.itemIDArr) {
        map.updateTaskUnlockUI(map.curMapID, member.ui_name);
        map.addUnlockUI(member.id, 0);
      } else map.addHideUI(map.curMapID, member.ui_name);
    }
    const last = members.at(-1)!;
    if (last.itemIDArr) EventManager.ins.emit(EventType.FURNITURE_ADD_CLICK, [last.ui_name]);
    return time;
  }

  // The end of the queue

  /** Shows the buttons again immediately, because the player is led to a task. */
  giveWay(): void {
    this.isLed = true;
    if (timers.isArmed(this, this.release)) this.release();
  }

  private take(occasion: Occasion): void {
    const { reservation } = this;
    if (reservation?.occasion === occasion) return;
    this.reservation = houseReservations.begin(occasion);
    reservation?.end();
  }

  private release(): void {
    timers.clear(this, this.release);
    this.reservation?.end();
    this.reservation = undefined;
  }

  private async end(): Promise<void> {
    const { guide } = features;
    const isLesson = guide?.IsInGuide === true && bedroomSteps.includes(guide.record.curStepId ?? 0);
    if (isLesson) await this.camera.jumpToBedRoom();
    const { done } = this;
    this.done = undefined;
    timers.once(rest, this, this.release);
    if (!done) return;
    // Changes that `done` makes are hidden, because the screen is covered.
    PanelManager.ins.showTransition(0, 1, () => {
      if (this.reservation) this.take('rest');
      done();
      PanelManager.ins.showTransition(0, 2);
    });
  }
}

/** Waits for `work`, and shows the loading screen if that takes longer than a moment. */
async function withLoadingScreen(work: Promise<unknown>): Promise<void> {
  const owner = {};
  let isLoadingShown = false;
  timers.once(unnoticed, owner, () => {
    isLoadingShown = true;
    PanelManager.ins.showLoading(undefined, false);
  });
  await work;
  timers.clearAll(owner);
  if (isLoadingShown) PanelManager.ins.hideLoading();
}
