import { MDebug } from '../core/debug';
import { EventManager, stopListening } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import { SoundManager } from '../core/sound_manager';
import { timers, tweens } from '../engine/clock';
import { Component, root, type UIObject } from '../toolkit';
import { AnimationManager } from './animation_manager';
import type { PanelEffect } from './panel_args';
import type { PanelInfo } from './panel_info';
import { type Action, run } from './run';

/**
 * Base of all screens and pop-ups. An opening calls `loadUrl`, `onResize`, `removeEvents`, `addEvents`, `setData` and `onOpen`. A closing
 * calls `clearData`, `onClose`, `releaseRes` and `removeEvents`.
 */
export class MPanel extends Component {
  /** Set by the panel manager. */
  panelInfo!: PanelInfo;
  defOpenEffectHandler: PanelEffect | undefined;
  defCloseEffectHandler: PanelEffect | undefined;
  #isOpen = false;
  /** Whether a tap has started to close the panel. */
  #leaving = false;
  /** Counts openings and closings, so that a load that finishes late notices that its opening is over. */
  #turn = 0;

  /** Whether the panel has received its data and shows them. */
  get isOpen(): boolean {
    return this.#isOpen;
  }

  /** Whether a tap has started to close the panel. Opening the panel then starts a new showing instead of an update. */
  get isLeaving(): boolean {
    return this.#leaving;
  }

  // Hooks

  /** Runs once, after the panel has been created. */
  init(): void {}

  /** Adds listeners. Those on event hubs are removed automatically when the panel closes. */
  addEvents(): void {}

  /** Removes all other listeners that `addEvents` has added. */
  removeEvents(): void {}

  onOpen(): void {}

  onClose(): void {}

  /** Receives the data of an opening. */
  setData(..._data: unknown[]): void {}

  clearData(): void {}

  /** Receives the data of an opening while the panel is on the screen. If it isn't open yet, the latest data wait until it is. */
  updateData(...data: unknown[]): void {
    if (this.#isOpen) {
      this.onUpdateData(...data);
      return;
    }
    MDebug.log('重复打开面板,等待面板打开完毕');
    timers.frameLoop(1, this, this.#updateWhenOpen, data);
  }

  /** Receives the data of an opening while the panel is already open. */
  onUpdateData(..._data: unknown[]): void {}

  /** Releases the resources that `loadUrl` has loaded. */
  releaseRes(): void {}

  /** Loads the resources that the panel needs before it opens. */
  async loadUrl(): Promise<boolean> {
    return true;
  }

  /** Runs at each opening, and when the size of the stage changes. */
  onResize(): void {
    const { width, height } = Global.ins.stageSize;
    this.setPosition(Math.trunc(width - this.width) >> 1, Math.trunc(height - this.height) >> 1);
  }

  // Closing

  /** Closes the panel without the sound and the animation of `clickClose`. By default, reopens the panel that this one had replaced. */
  close(openLastPanel = true, isDispose = false): void {
    EventManager.ins.emit(EventType.CLOSE_PANEL, this.panelInfo, openLastPanel, isDispose);
  }

  /** Closes the panel after a tap. Until it has closed, further taps have no effect on it or on anything behind it. */
  clickClose(manualCloseMusic = true, closeAnimation = false, isPlayBgEffect = true): void {
    this.#leave(manualCloseMusic, closeAnimation ? this : undefined, isPlayBgEffect);
  }

  /** Like `clickClose`, but only shrinks `comp` instead of the whole panel. */
  clickClose1(manualCloseMusic = true, closeAnimation = false, comp: Component = this): void {
    this.#leave(manualCloseMusic, closeAnimation ? comp : undefined, true);
  }

  /** Closes the panel when one of these objects is tapped. Only `part` of the panel shrinks. */
  closeOnTap(ways: readonly UIObject[], part: Component = this): void {
    for (const way of ways) way.on('click', this, () => this.clickClose1(true, true, part));
  }

  /** Makes an object the back button of the panel. By default, a tap doesn't reopen the panel that this one had replaced. */
  leaveOnTap(arrow: UIObject, leave: Action = () => this.close(false)): void {
    arrow.closesWindow = true;
    arrow.on('click', this, leave);
  }

  /** Runs the handler of a dialog's button while the dialog still shows, and then closes it, unless the handler has opened it again. */
  answer(handler: Action | null | undefined, leave: Action = () => this.close()): void {
    const turn = this.#turn;
    this.#leaving = true;
    run(handler);
    if (turn === this.#turn) leave();
  }

  closeMusic(): void {
    SoundManager.ins.playSound(Global.ins.soundPathDir('close'));
  }

  /** @internal A panel that fills the safe area also takes the touches on notches and system bars. Otherwise they would reach what lies behind the panel. */
  override covers(x: number, y: number): boolean {
    const { safeWidth, safeHeight } = Global.ins;
    return super.covers(x, y) || (this.width >= safeWidth && this.height >= safeHeight);
  }

  /** @internal */
  override hitTest(x: number, y: number): UIObject | undefined {
    const hit = super.hitTest(x, y);
    return hit && this.#leaving ? root : hit;
  }

  // For the panel manager

  /** @internal */
  show(showHandler: Action, ...data: unknown[]): void {
    this.#turn += 1;
    // A render group keeps changes in this panel from affecting others. `hide` ends it, because the renderer would keep its data.
    this.layered = true;
    // The closing animation may have left the panel smaller.
    this.setScale(1);
    void this.#openWhenLoaded(this.#turn, showHandler, data);
    run(() => this.onResize());
  }

  /** @internal */
  hide(): void {
    this.#turn += 1;
    run(() => this.clearData());
    run(() => this.onClose());
    run(() => this.releaseRes());
    this.#isOpen = false;
    this.#leaving = false;
    tweens.clear(this);
    timers.clearAll(this);
    run(() => this.removeEvents());
    stopListening(this);
    this.layered = false;
  }

  async #openWhenLoaded(turn: number, showHandler: Action, data: unknown[]): Promise<void> {
    try {
      await this.loadUrl();
    } catch (error) {
      MDebug.error(`${this.panelInfo.id} opens without some of its resources`, error);
    }
    if (turn !== this.#turn) return;
    EventManager.ins.addNotice(EventType.RESIZE, this, this.onResize);
    run(() => this.removeEvents());
    run(() => this.addEvents());
    run(() => this.setData(...data));
    run(() => this.onOpen());
    run(showHandler);
    this.#isOpen = turn === this.#turn;
  }

  #updateWhenOpen(...data: unknown[]): void {
    if (!this.#isOpen) return;
    timers.clear(this, this.#updateWhenOpen);
    this.onUpdateData(...data);
  }

  #leave(withSound: boolean, shrinking: Component | undefined, withBackground: boolean): void {
    const turn = this.#turn;
    this.#leaving = true;
    root.touches.endTap();
    if (withSound) this.closeMusic();
    const close = (): void => {
      if (turn === this.#turn) this.close();
    };
    if (shrinking) AnimationManager.ins.showOutScaleEffect(shrinking, close, withBackground);
    else close();
  }
}
