import { WaitFrame } from '../core/waiting';
import { timers, tweens } from '../engine/clock';
import type { DisplayNode } from '../engine/display';
import type { Listener } from '../engine/events';
import type { ColorFilter } from '../engine/filters';
import type { Skeleton } from '../engine/skeleton';
import type { Movable } from '../engine/tweens';
import type { UIObject } from '../toolkit';
import { ModelEffect } from './model_effect';
import { ModelManager } from './model_manager';
import { Outfit } from './outfit';
import { WardrobeManager } from './wardrobe_manager';
import { defaultCloth } from './wardrobe_record';

/**
 * A character on a screen. Calls have no effect before the skeleton has loaded, and after `Destroy`. Promises resolve in these cases too,
 * so that no caller waits forever.
 */
export class Model {
  roleID = '';
  /** Used by the map of the house: purpose of the character, idle animation, and number of the current walk. */
  state = 0;
  actionState = 'action_idle';
  autoKey: number | null = null;
  /** Bubbles above the character on the map. The map owns them, so `Destroy` only takes them off the screen. */
  dialogue: UIObject | undefined;
  expression: UIObject | undefined;
  /** Whether a dialogue shows the character as a black shape. */
  fillter = false;
  /** Name of the object that the player's character holds in a scene. */
  holds = '';

  /** Skeleton that is drawn. Other code may change its position, size and look. Undefined until it has loaded. */
  sk: Skeleton | undefined;
  private outfit: Outfit | undefined;
  private readonly _effect = new ModelEffect();
  private parent: DisplayNode | undefined;
  private currentAni: string | number = 0;
  private loading: Promise<boolean> | undefined;
  /** Number of calls of `Destroy`. A skeleton that was requested before the last one is discarded. */
  private lives = 0;
  /** Functions that resolve the promises of running animations and movements. */
  private readonly ends = new Set<() => void>();
  /** The one of these functions that belongs to an endless animation. */
  private endless: (() => void) | undefined;

  /** `npc` is false only for the player's character, who alone wears clothes. `_setEffect` shows her saved effect around her. */
  constructor(
    private readonly npc: boolean,
    private readonly _setEffect = false,
  ) {}

  /** Resolves with whether the character has loaded. The player's character is visible as soon as her saved outfit has loaded. */
  Load(path: string): Promise<boolean> {
    if (this.sk) return Promise.resolve(true);
    this.loading ??= this.load(path);
    return this.loading;
  }

  /** Puts the character into this node, in front of its other children. */
  Attach(parent: DisplayNode): void {
    this.parent = parent;
    this.enter();
  }

  Pos(x: number, y: number): void {
    this.sk?.position.set(x, y);
  }

  setScale(x: number, y: number): void {
    this.sk?.scale.set(x, y);
  }

  setVect(side: 'left' | 'right'): void {
    const { sk } = this;
    if (sk) sk.scaleX = Math.abs(sk.scaleX) * (side === 'left' ? -1 : 1);
  }

  setColor(filters: ColorFilter[]): void {
    if (this.sk) this.sk.filters = filters;
  }

  // Clothes

  /** Loads the pictures of a piece of clothing that may be put on in a moment. */
  prepareCloth(id: number): void {
    this.outfit?.prepare(id);
  }

  DressCloth(id: number): void {
    this.outfit?.dress(id);
  }

  /** Takes off a piece of clothing. With `deleteMap`, the default for its place on the body returns, whatever was worn there. */
  UnDressCloth(id: number, deleteMap = false): void {
    this.outfit?.undress(id, deleteMap);
  }

  UnDressAll(deleteMap = true): void {
    this.outfit?.undressAll(deleteMap);
  }

  /** Puts an object into the character's hand. This also works before the skeleton has loaded. */
  hold(thing = ''): void {
    this.holds = thing;
    this.outfit?.hold(thing);
  }

  updateEffect(id?: number): void {
    this._effect.Destroy();
    if (id) void this.addEffect(id);
  }

  // Movement

  /**
   * Resolves when the animation has run `loopTimes` times, even if `loop` then repeats it further. With -1, resolves when another animation
   * replaces it. `startTime` and `endTime` are milliseconds in the animation.
   */
  PlayAnimation(nameOrIndex: string | number, loop: boolean, loopTimes = 1, startTime = 0, endTime = 0): Promise<void> {
    const { sk } = this;
    if (!sk) return Promise.resolve();
    this.endless?.();
    this.currentAni = nameOrIndex;
    sk.play(nameOrIndex, { loop, start: startTime, end: endTime });
    return this.wait((end) => {
      if (loop && loopTimes === -1) this.endless = end;
      else timers.once(sk.duration(nameOrIndex) * loopTimes - startTime, end, end);
    });
  }

  /** Returns milliseconds, or 0 if there is no such animation. */
  GetAnimationDuration(nameOrIndex: string | number): number {
    return this.sk?.duration(nameOrIndex) ?? 0;
  }

  Stop(): void {
    this.sk?.stop();
    this.endless?.();
  }

  /** Freezes the character. Animations that are played afterwards only show the moment at which they start. */
  paused(): void {
    if (this.sk) this.sk.playbackRate = 0;
  }

  /** Calls the handler for each label that an animation passes, with the `name` of the label. */
  addEvent(caller: unknown, handler: Listener): void {
    this.sk?.events.on('label', caller, handler);
  }

  removeEvent(caller: unknown, handler: Listener): void {
    this.sk?.events.off('label', caller, handler);
  }

  DurationAlpha(alpha: number, duration: number): Promise<boolean> {
    return this.move({ alpha }, duration);
  }

  DurationScale(scaleX: number, scaleY: number, duration: number): Promise<boolean> {
    return this.move({ scaleX, scaleY }, duration);
  }

  /** Removes the character. Runs automatically when the node that contains it is destroyed. */
  Destroy(): void {
    const { sk } = this;
    this.sk = undefined;
    this.loading = undefined;
    this.lives += 1;
    for (const bubble of [this.dialogue, this.expression]) {
      if (!bubble) continue;
      bubble.removeFromParent();
      tweens.clear(bubble);
    }
    this.outfit?.destroy();
    this.outfit = undefined;
    this._effect.Destroy();
    this.fillter = false;
    timers.clearAll(this);
    if (sk) tweens.clear(sk);
    sk?.destroy();
    for (const end of this.ends) end();
  }

  private async load(path: string): Promise<boolean> {
    const { lives } = this;
    const sk = await new Promise<Skeleton | undefined>((resolve) => ModelManager.inst.createSk(path, resolve, () => resolve(undefined)));
    if (this.lives !== lives) {
      sk?.destroy();
      return false;
    }
    this.loading = undefined;
    if (!sk) return false;
    this.sk = sk;
    sk.once('destroyed', () => this.sk === sk && this.Destroy());
    if (!this.npc) this.dressAsSaved(sk);
    sk.play(this.currentAni);
    this.enter();
    await WaitFrame(2);
    this.enter();
    return this.sk === sk;
  }

  private enter(): void {
    const { parent, sk } = this;
    if (parent?.destroyed) this.Destroy();
    else if (sk) parent?.addChild(sk);
  }

  private dressAsSaved(sk: Skeleton): void {
    const { curEffect } = WardrobeManager.ins;
    const saved = WardrobeManager.ins.getCurrentCloth();
    this.outfit = new Outfit(sk);
    for (const id of [...Object.values(defaultCloth), ...Object.values(saved)]) this.outfit.dress(id);
    this.outfit.hold(this.holds);
    if (this._setEffect) this.updateEffect(curEffect);
  }

  private async addEffect(id: number): Promise<void> {
    if ((await this._effect.load(id)) && this._effect.sk) this.sk?.addChild(this._effect.sk);
  }

  private async move(to: Movable<Skeleton>, duration: number): Promise<boolean> {
    const { sk } = this;
    if (sk) await this.wait((end) => tweens.to(sk, to, duration, { beside: true, onComplete: end }));
    return true;
  }

  private wait(begin: (end: () => void) => void): Promise<void> {
    return new Promise((resolve) => {
      const end = (): void => {
        this.ends.delete(end);
        resolve();
      };
      this.ends.add(end);
      begin(end);
    });
  }
}
