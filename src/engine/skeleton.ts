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

/** Smaller than any time between two frames. */
const MOMENT = 1e-6;

export interface PlayOptions {
  /** Without end, unless false. */
  loop?: boolean;
  /** Milliseconds in the animation where it starts and ends; its own start and end unless told. */
  start?: number;
  end?: number;
}

/**
 * A figure with joints that plays animations. It stands with its origin between its feet, is turned round by a negative
 * scale, and takes other nodes as children, which lie above it. What is changed on one figure changes no other.
 */
export class Skeleton extends Container {
  /** 'label' (Label) when the animation passes one; 'stopped' when an animation that plays once has ended. */
  readonly events = new Dispatcher();
  /** In drawing order, the farthest first. */
  readonly slots: readonly Slot[];
  /** How fast time passes; 0 freezes the figure, also one that starts to play. */
  playbackRate = 1;
  private readonly bones: Bones;
  private readonly figure = new Container();
  private animation: Animation | undefined;
  private time = 0;
  private start = 0;
  private end = 0;
  private loops = false;
  /** Labels up to here have been told. */
  private told = 0;
  /** Another number after each start and stop, so that a step notices what its listeners did. */
  private plays = 0;
  /** For each slot the one right above which it is drawn now, or null for its own place. */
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

  /** Starts an animation, also one that plays already, and shows its first pose at once. */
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

  /** Stays as it stands. Nobody is told. */
  stop(): void {
    this.plays += 1;
    this.animation = undefined;
    clock.removeMover(this.step);
  }

  get isPlaying(): boolean {
    return this.animation !== undefined;
  }

  /** The figure's own size, whatever its scale and its pose: what it is placed by. */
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

  /** With everything that was put on it. */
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

  /** Tells the labels that were passed since the last time. */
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

  /** Nobody sees a figure in a hidden node, so it need not move there. */
  private isShown(): boolean {
    for (let node: Container | null = this; node; node = node.parent) if (!node.visible || !node.renderable) return false;
    return true;
  }

  /** Takes back what an earlier animation has moved and this one doesn't. */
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

  /** Brings everything to where the animation has it now. Touches only what differs from the last frame. */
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

  /** Brings the slots into the order in which they are drawn now. */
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
