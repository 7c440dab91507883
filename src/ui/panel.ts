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

/** Base of all screens and pop-ups. Its hooks are called for it, in the order in which they stand here. */
export class MPanel extends Component {
  /** Given by the panel manager. */
  panelInfo!: PanelInfo;
  defOpenEffectHandler: PanelEffect | undefined;
  defCloseEffectHandler: PanelEffect | undefined;
  #isOpen = false;
  /** A tap has closed it, and it is on its way out. */
  #leaving = false;
  /** Counts showings and hidings, so that a load that ends late notices that its showing is over. */
  #turn = 0;

  /** Whether it has been given its data and shows it. */
  get isOpen(): boolean {
    return this.#isOpen;
  }

  /** Whether a tap has ended it. Who opens it then gets a new showing. */
  get isLeaving(): boolean {
    return this.#leaving;
  }

  // Hooks

  /** Once, after it has been made. */
  init(): void {}

  /** What it listens to on the hubs of events is forgotten when it hides. */
  addEvents(): void {}

  /** Ends what else `addEvents` has begun. */
  removeEvents(): void {}

  onOpen(): void {}

  onClose(): void {}

  /** What an opening brings along. */
  setData(..._data: unknown[]): void {}

  clearData(): void {}

  /** An opening that finds the panel showing. While it is still on its way to open, the latest data wait for that. */
  updateData(...data: unknown[]): void {
    if (this.#isOpen) {
      this.onUpdateData(...data);
      return;
    }
    MDebug.log('重复打开面板,等待面板打开完毕');
    timers.frameLoop(1, this, this.#updateWhenOpen, data);
  }

  /** What an opening brings along that finds the panel showing already. */
  onUpdateData(..._data: unknown[]): void {}

  /** Lets go of what `loadUrl` has loaded. */
  releaseRes(): void {}

  /** What must be there before it opens. */
  async loadUrl(): Promise<boolean> {
    return true;
  }

  /** At each opening and whenever the stage has another size. */
  onResize(): void {
    const { width, height } = Global.ins.stageSize;
    this.setPosition(Math.trunc(width - this.width) >> 1, Math.trunc(height - this.height) >> 1);
  }

  // Closing

  /** Closes at once and without a sound. The panel whose place it took comes back. */
  close(openLastPanel = true, isDispose = false): void {
    EventManager.ins.emit(EventType.CLOSE_PANEL, this.panelInfo, openLastPanel, isDispose);
  }

  /** For buttons. Only the first tap counts: what is tapped while the panel leaves reaches nothing, here or behind it. */
  clickClose(manualCloseMusic = true, closeAnimation = false, isPlayBgEffect = true): void {
    this.#leave(manualCloseMusic, closeAnimation ? this : undefined, isPlayBgEffect);
  }

  /** The same, but only a part of the panel shrinks away. */
  clickClose1(manualCloseMusic = true, closeAnimation = false, comp: Component = this): void {
    this.#leave(manualCloseMusic, closeAnimation ? comp : undefined, true);
  }

  /** A tap on any of these closes it, and it, or only a part of it, shrinks away. */
  closeOnTap(ways: readonly UIObject[], part: Component = this): void {
    for (const way of ways) way.on('click', this, () => this.clickClose1(true, true, part));
  }

  /** The arrow back to where the player has come from. */
  leaveOnTap(arrow: UIObject, leave: Action = () => this.close(false)): void {
    arrow.leadsOut = true;
    arrow.on('click', this, leave);
  }

  /** For windows that ask: the answer runs while they still show, and may ask the next question in the same window. */
  answer(handler: Action | null | undefined, leave: Action = () => this.close()): void {
    const turn = this.#turn;
    this.#leaving = true;
    run(handler);
    if (turn === this.#turn) leave();
  }

  closeMusic(): void {
    SoundManager.ins.playSound(Global.ins.soundPathDir('close'));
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
    // What changes in one panel is then no matter for the others. Closed, it would only keep what the renderer has made of it.
    this.layered = true;
    // The last closing may have left it small.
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
      MDebug.error(`${this.panelInfo.id} opens without all that it needs`, error);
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
