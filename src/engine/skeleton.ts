import { AlphaFilter, Container, type DestroyOptions, type Filter } from 'pixi.js';
import { clock } from './clock';
import { Dispatcher } from './events';
import { log } from './log';
import { Bones, POSE_SIZE } from './skeleton_bones';
import { Slot } from './skeleton_slot';
import { type Animation, type Label, SkeletonTemplate } from './skeleton_template';
import { stage } from './stage';

export type { Label, Slot };
export { SkeletonTemplate };

/** Milliseconds that are subtracted from a start time, so that a label at the very start counts as passed. */
const MOMENT = 1e-6;

export interface PlayOptions {
  /** Repeats the animation until it is stopped or replaced; true by default. */
  loop?: boolean;
  /** Milliseconds in the animation at which playing starts and ends. By default, the whole animation plays. */
  start?: number;
  end?: number;
}

/**
 * A figure with bones that plays animations. Its origin is between its feet, a negative `scaleX` turns it round, and nodes that are added
 * to it are drawn above it. Changes to one figure don't affect others.
 */
export class Skeleton extends Container {
  /** 'label' (Label) when an animation passes a label; 'stopped' when an animation that plays once has ended. */
  readonly events = new Dispatcher();
  /** In the drawing order of the figure at rest, the farthest first. */
  readonly slots: readonly Slot[];
  /** Speed of animations; 0 freezes the figure, even if another animation starts. */
  playbackRate = 1;
  private readonly bones: Bones;
  private readonly figure = new Container();
  private animation: Animation | undefined;
  private time = 0;
  private start = 0;
  private end = 0;
  private loops = false;
  /** Time in the animation up to which labels have been reported. */
  private told = 0;
  /** Counts starts and stops, so that `step` notices when a listener has started or stopped an animation. */
  private plays = 0;
  /** For each slot the name of the slot right above which it is drawn, or null for its own place in the order. */
  private readonly above: (string | null)[];
  private isDisordered = false;
  private opacity = 1;
  private colors: readonly Filter[] = [];
  private fade: AlphaFilter | undefined;

  constructor(readonly template: SkeletonTemplate) {
    super();
    this.bones = new Bones(template);
    this.slots = template.data.slots.map((_, index) => new Slot(template, index, this.bones));
    this.addChild(this.figure);
    this.above = this.slots.map(() => null);
    this.arrange();
  }

  slot(name: string): Slot | undefined {
    return this.slots[this.template.slotIndex(name)];
  }

  /** In milliseconds; 0 when there is no such animation. */
  duration(nameOrIndex: string | number): number {
    return this.template.duration(nameOrIndex);
  }

  /** Starts an animation, even if it is playing already, and shows its first pose at once. */
  play(nameOrIndex: string | number, { loop = true, start = 0, end = 0 }: PlayOptions = {}): void {
    const animation = this.template.animation(nameOrIndex);
    if (!animation) log.warn(`there is no animation "${nameOrIndex}"`);
    if (!animation || this.destroyed) return;
    this.plays += 1;
    this.animation = animation;
    this.end = end > 0 ? Math.min(end, animation.duration) : animation.duration;
    this.start = Math.min(Math.max(start, 0), this.end);
    this.loops = loop;
    this.time = this.start;
    this.told = this.start - MOMENT;
    this.rest(animation);
    this.show(animation);
    clock.addMover(this.step);
  }

  /** Stops the animation in its current pose, without a 'stopped' event. */
  stop(): void {
    this.plays += 1;
    this.animation = undefined;
    clock.removeMover(this.step);
  }

  get isPlaying(): boolean {
    return this.animation !== undefined;
  }

  /** The template's width, whatever the scale and the pose. Screens use it to place the figure. */
  override get width(): number {
    return this.template.width;
  }

  override set width(width: number) {
    this.scale.x = (Math.sign(this.scale.x) * width) / this.template.width;
  }

  override get height(): number {
    return this.template.height;
  }

  override set height(height: number) {
    this.scale.y = height / this.template.height;
  }

  get scaleX(): number {
    return this.scale.x;
  }

  set scaleX(scale: number) {
    this.scale.x = scale;
  }

  get scaleY(): number {
    return this.scale.y;
  }

  set scaleY(scale: number) {
    this.scale.y = scale;
  }

  /** Fades the figure as a whole, so that its parts don't show through each other. */
  override get alpha(): number {
    return this.opacity;
  }

  override set alpha(alpha: number) {
    if (this.opacity === alpha) return;
    this.opacity = alpha;
    super.alpha = alpha > 0 ? 1 : 0;
    if (alpha > 0 && alpha < 1) {
      this.fade ??= new AlphaFilter({ alpha, resolution: 'inherit', antialias: 'inherit' });
      this.fade.alpha = alpha;
    }
    this.filter();
    stage.redraw();
  }

  override get filters(): readonly Filter[] {
    return this.colors;
  }

  override set filters(filters: Filter | Filter[] | null | undefined) {
    this.colors = filters ? [filters].flat() : [];
    this.filter();
  }

  /** Also destroys the nodes that were added to the figure. */
  override destroy(options: DestroyOptions = {}): void {
    if (this.destroyed) return;
    this.stop();
    this.events.offAll();
    for (const slot of this.slots) slot.destroy();
    super.destroy(typeof options === 'object' ? { ...options, children: true } : options);
  }

  private filter(): void {
    const fade = this.opacity > 0 && this.opacity < 1 ? this.fade : undefined;
    const filters = fade ? [...this.colors, fade] : [...this.colors];
    super.filters = filters.length ? filters : null;
  }

  private readonly step = (milliseconds: number): void => {
    const { animation, plays, start, end, loops } = this;
    const passed = milliseconds * this.playbackRate;
    const isHeld = loops && start === end;
    if (!animation || passed <= 0 || isHeld) return;
    const time = this.time + passed;
    const hasEnded = time >= end && !loops;
    this.time = Math.min(time, end);
    this.tell(animation);
    if (time >= end && loops && this.plays === plays) {
      this.time = start + ((time - start) % (end - start));
      this.told = start - MOMENT;
      this.tell(animation);
    }
    if (this.plays !== plays) return;
    if (hasEnded || this.isShown()) this.show(animation);
    if (!hasEnded) return;
    this.stop();
    this.events.emit('stopped');
  };

  /** Reports the labels that were passed since the last call. */
  private tell({ labels }: Animation): void {
    const { told, time, plays } = this;
    this.told = time;
    for (let index = 0; index < labels.length; index++) {
      const label = labels[index]!;
      if (label.time <= told || label.time > time) continue;
      this.events.emit('label', label);
      if (this.plays !== plays) return;
    }
  }

  /** Checks whether the figure and all its parents are visible. Hidden figures are not animated. */
  private isShown(): boolean {
    for (let node: Container | null = this; node; node = node.parent) if (!node.visible || !node.renderable) return false;
    return true;
  }

  /** Resets everything that this animation doesn't control to its value at rest. */
  private rest(animation: Animation): void {
    const { rest, data } = this.template;
    const { numbers, pictures, alphas, orders } = animation;
    for (let at = 0; at < rest.length; at++) {
      if (!numbers.some((it) => it.at === at)) this.bones.set(Math.floor(at / POSE_SIZE), at, rest[at]!);
    }
    for (const [index, slot] of this.slots.entries()) {
      if (!pictures.some((it) => it.slot === index)) slot.picture = data.slots[index]!.picture ?? null;
      if (!alphas.some((it) => it.slot === index)) slot.alpha = data.slots[index]!.alpha ?? 1;
      if (!orders.some((it) => it.slot === index)) this.putAbove(index, null);
    }
  }

  /** Applies the animation's values at the current time. Updates only nodes that have changed since the last frame. */
  private show({ numbers, alphas, pictures, orders }: Animation): void {
    const { bones, slots, time } = this;
    for (let index = 0; index < numbers.length; index++) {
      const { bone, at, track } = numbers[index]!;
      bones.set(bone, at, track.at(time));
    }
    for (let index = 0; index < pictures.length; index++) {
      const { slot, track } = pictures[index]!;
      slots[slot]!.picture = track.at(time, this.template.data.slots[slot]!.picture ?? null);
    }
    for (let index = 0; index < alphas.length; index++) {
      const { slot, track } = alphas[index]!;
      slots[slot]!.alpha = track.at(time);
    }
    for (let index = 0; index < orders.length; index++) {
      const { slot, track } = orders[index]!;
      this.putAbove(slot, track.at(time, null));
    }
    if (this.isDisordered) this.arrange();
    if (!bones.update()) return;
    for (let index = 0; index < slots.length; index++) {
      const slot = slots[index]!;
      if (slot.bends || bones.moved[slot.bone]) slot.move();
    }
  }

  private putAbove(slot: number, name: string | null): void {
    if (this.above[slot] === name) return;
    this.above[slot] = name;
    this.isDisordered = true;
  }

  /** Sorts the nodes of the slots into the current drawing order. */
  private arrange(): void {
    const { slots, above } = this;
    const sorted = slots.filter((_, index) => above[index] === null);
    for (const [index, slot] of slots.entries()) {
      if (above[index] === null) continue;
      const below = sorted.findIndex((it) => it.name === above[index]);
      sorted.splice(below < 0 ? sorted.length : below + 1, 0, slot);
    }
    for (const slot of sorted) this.figure.addChild(slot.node);
    this.isDisordered = false;
  }
}
