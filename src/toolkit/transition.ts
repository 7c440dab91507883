import { clock } from '../engine/clock';
import { ease } from '../engine/ease';
import { log } from '../engine/log';
import type { Component } from './component';
import { alongCurve } from './curve';
import type { KeyDefinition, KeyValue, TransitionDefinition } from './definition';
import type { UIObject } from './object';
import { settings } from './settings';
import { keyLength, keysInOrder } from './template';
import { type Numbers, switches, toNumbers, tracks } from './tracks';

/** State of one key while the transition plays. */
interface Step {
  readonly key: KeyDefinition;
  readonly target: UIObject;
  at: number;
  readonly length: number;
  start: Numbers | undefined;
  end: Numbers | undefined;
  /** Value of the target when the step began, which replaces values that the definition leaves out. */
  from: Numbers | undefined;
  /** Current value. The array is reused in every frame. */
  value: (number | null)[];
  begun: boolean;
  done: boolean;
}

/** All playing transitions, which the clock advances. */
const playing: Transition[] = [];

clock.addMover((milliseconds) => {
  let kept = 0;
  // Transitions that start during this loop are appended to the list. They take part with no time passed.
  for (let index = 0, before = playing.length; index < playing.length; index++) {
    const transition = playing[index]!;
    if (transition.step(index < before ? milliseconds : 0)) playing[kept++] = transition;
  }
  playing.length = kept;
});

/** A prepared animation of a component and its children. All times are milliseconds. */
export class Transition {
  /** Speed: 2 is twice as fast. Stays the same for later plays. */
  timeScale = 1;
  /** Number of times that the transition plays whenever its component appears; -1 for endless, 0 for none. */
  auto: number;
  private steps: Step[] | undefined;
  // Created on first use, because many transitions need neither hooks nor values.
  private hooks: Map<string, () => void> | undefined;
  private values: Map<string, KeyValue> | undefined;
  /** Original positions of targets with relative positions, and the last positions that this transition gave them. */
  private origins: Map<UIObject, { x: number; y: number; lastX: number; lastY: number }> | undefined;
  private active = false;
  private listed = false;
  private reversed = false;
  private time = 0;
  private timesLeft = 1;
  private length = 0;
  private from = 0;
  private to = 0;
  private onComplete: (() => void) | undefined;
  /** Changes with every start and stop, so that `advance` notices when a hook has started or stopped the transition. */
  private run = 0;

  constructor(
    readonly component: Component,
    private readonly definition: TransitionDefinition,
  ) {
    this.auto = definition.auto ?? 0;
  }

  get name(): string {
    return this.definition.name;
  }

  get playing(): boolean {
    return this.active;
  }

  /** Length of one play, including the transitions that it plays in children. */
  get duration(): number {
    this.steps ??= this.prepare(this.reversed);
    return this.length;
  }

  /**
   * Plays the transition from the start, even if it is already playing. With `times` -1, it repeats endlessly. `from` and `to` limit it to
   * a part of its time.
   */
  play(times = 1, delay = 0, onComplete?: () => void, from = 0, to = Number.POSITIVE_INFINITY): void {
    this.start(false, times, delay, onComplete, from, to);
  }

  playReverse(times = 1, delay = 0, onComplete?: () => void): void {
    this.start(true, times, delay, onComplete, 0, Number.POSITIVE_INFINITY);
  }

  /** Jumps to the end state or, without `toEnd`, stays as it is. The `onComplete` of `play` only runs if `runHandler` is set. */
  stop(toEnd = true, runHandler = false): void {
    if (!this.active) return;
    const { onComplete } = this;
    this.halt();
    for (const step of this.steps ?? []) {
      if (step.key.kind === 'transition') this.nested(step)?.stop(toEnd);
      else if (toEnd && !step.done) this.finish(step);
    }
    if (runHandler) onComplete?.();
  }

  /** Sets the function that runs whenever the transition passes a label. `stop` doesn't run the functions of labels that it skips. */
  setHook(label: string, hook: (() => void) | undefined): void {
    this.hooks ??= new Map();
    if (hook) this.hooks.set(label, hook);
    else this.hooks.delete(label);
  }

  /** Replaces the value of the key with this label, such as `(x, y)` for a position. Also applies to all later plays. */
  setValue(label: string, ...value: (number | null)[] | [string] | [boolean]): void {
    this.values ??= new Map();
    this.values.set(label, value.length === 1 && value[0] !== null ? value[0]! : (value as (number | null)[]));
    for (const step of this.steps ?? []) this.readValues(step);
  }

  /** @internal */
  playByItself(): void {
    if (this.auto && !this.active) this.play(this.auto);
  }

  /** @internal Called when the component shows again. */
  wake(): void {
    if (this.active) this.list();
  }

  /** @internal */
  dispose(): void {
    this.halt();
    this.hooks = undefined;
    this.steps = undefined;
  }

  /** @internal Advances the transition. Returns whether it must be advanced again in the next frame. */
  step(milliseconds: number): boolean {
    const idle = this.active && this.isIdle();
    if (idle) this.component.sleep(this);
    if (idle || !this.active) this.listed = false;
    else this.pass(milliseconds);
    return this.listed;
  }

  private pass(milliseconds: number): void {
    this.time += milliseconds * this.timeScale;
    if (this.time < this.from) return;
    try {
      if (this.advance() && this.time >= this.to) this.end();
    } catch (error) {
      log.error(`the transition ${this.component.resourceName}.${this.name} failed`, error);
      this.halt();
    }
    this.listed = this.active;
  }

  private start(reversed: boolean, times: number, delay: number, onComplete: (() => void) | undefined, from: number, to: number): void {
    if (this.component.disposed) return;
    this.run++;
    if (!this.steps || this.reversed !== reversed) this.steps = this.prepare(reversed);
    this.reversed = reversed;
    this.active = true;
    this.timesLeft = times || 1;
    this.from = from;
    this.to = Math.min(to, this.length);
    this.time = from - delay * this.timeScale;
    this.onComplete = onComplete;
    this.rewind();
    this.list();
    if (!delay) this.advance();
  }

  private halt(): void {
    this.run++;
    this.active = false;
    this.onComplete = undefined;
  }

  private list(): void {
    if (this.listed) return;
    this.listed = true;
    playing.push(this);
  }

  /** Whether the play is endless and its component hidden. It then pauses until the component shows again. */
  private isIdle(): boolean {
    return !this.component.showing && (this.timesLeft < 0 || this.to === Number.POSITIVE_INFINITY);
  }

  private prepare(reversed: boolean): Step[] {
    const steps = keysInOrder(this.definition).flatMap((key): Step[] => {
      const target = key.target ? this.component.getChild(key.target) : this.component;
      if (!target) return [];
      const length = key.kind === 'transition' ? this.nestedLength(key, target) : keyLength(key);
      return [{ key, target, at: key.at, length, start: undefined, end: undefined, from: undefined, value: [], begun: false, done: false }];
    });
    this.length = steps.reduce((longest, it) => Math.max(longest, it.at + it.length), 0);
    for (const step of steps) {
      this.readValues(step, reversed);
      if (reversed && Number.isFinite(this.length)) step.at = this.length - step.at - step.length;
    }
    return reversed ? steps.sort((a, b) => a.at - b.at) : steps;
  }

  private readValues(step: Step, reversed = this.reversed): void {
    const { kind, to, toLabel } = step.key;
    const start = toNumbers(kind, this.labelled(step));
    const end = toNumbers(kind, this.values?.get(toLabel ?? '') ?? to);
    const swap = reversed && end;
    step.start = swap ? end : start;
    step.end = swap ? start : end;
  }

  /** Sets animated properties to their start values, so that every play begins with the same picture. */
  private rewind(): void {
    const met = new Map<UIObject, Set<string>>();
    for (const step of this.steps!) {
      step.begun = false;
      step.done = false;
      const { key, target, start } = step;
      if (key.relative && key.kind === 'position') this.keepOrigin(target);
      const kinds = met.get(target) ?? new Set();
      if (!kinds.has(key.kind) && start && key.duration && tracks[key.kind] && step.at >= this.from) this.write(step, start);
      met.set(target, kinds.add(key.kind));
    }
  }

  /** Runs all steps that are due. Returns false if a hook has stopped or restarted the transition. */
  private advance(): boolean {
    const { run } = this;
    const time = Math.min(this.time, this.to);
    for (const step of this.steps!) {
      if (step.at > time) break;
      if (step.done) continue;
      if (!step.begun) {
        step.begun = true;
        this.begin(step);
        if (run !== this.run) return false;
      }
      const passed = time - step.at;
      if (passed < step.length) this.move(step, passed);
      else {
        this.finish(step);
        this.reach(step.key.toLabel, step);
        if (run !== this.run) return false;
      }
    }
    return true;
  }

  private end(): void {
    const length = this.to - this.from;
    if (this.timesLeft !== 1 && length > 0) {
      if (this.timesLeft > 0) this.timesLeft--;
      this.time = this.from + ((this.time - this.from) % length);
      this.rewind();
      this.advance();
      return;
    }
    const { onComplete } = this;
    this.halt();
    onComplete?.();
  }

  private begin(step: Step): void {
    const { kind } = step.key;
    const missed = step.at < this.from;
    step.from = tracks[kind]?.read(step.target);
    if (kind === 'sound' && !missed) settings.playSound(String(this.labelled(step)));
    if (kind === 'transition' && !missed) this.playNested(step);
    this.reach(step.key.label, step);
  }

  private reach(label: string | undefined, step: Step): void {
    if (label && step.at >= this.from) this.hooks?.get(label)?.();
  }

  private labelled({ key }: Step): KeyValue | undefined {
    return this.values?.get(key.label ?? '') ?? key.value;
  }

  private move(step: Step, passed: number): void {
    const { duration = 0, back, ease: easeName = 'quadOut' } = step.key;
    if (step.key.kind === 'shake') {
      this.shake(step, Number(this.labelled(step) ?? 4));
      return;
    }
    const way = Math.floor(passed / duration);
    const share = (passed % duration) / duration;
    this.moveTo(step, ease[easeName](back && way % 2 ? 1 - share : share));
  }

  private moveTo(step: Step, share: number): void {
    const { key, from } = step;
    const start = step.start ?? from;
    const end = step.end ?? from;
    if (!start || !end) return;
    if (key.path && share > 0 && share < 1) {
      const points = [start, ...(this.reversed ? [...key.path].reverse() : key.path), end];
      this.write(
        step,
        alongCurve(
          points.map(([x, y]) => [x ?? 0, y ?? 0]),
          share,
        ),
      );
      return;
    }
    const value = step.value;
    for (let part = 0; part < end.length; part++) {
      const begin = start[part] ?? from?.[part];
      const to = end[part] ?? (start[part] === null ? null : begin);
      value[part] = typeof begin === 'number' && typeof to === 'number' ? begin + (to - begin) * share : null;
    }
    this.write(step, value);
  }

  /** Puts the target into the state at the end of a step. */
  private finish(step: Step): void {
    step.done = true;
    const { kind, duration, repeat = 0, back } = step.key;
    if (!tracks[kind]) {
      const value = this.labelled(step);
      if (kind === 'shake') this.shake(step, 0);
      else if (value !== undefined) switches[kind]?.(step.target, value);
      return;
    }
    step.from ??= tracks[kind].read(step.target);
    if (duration && step.end) this.moveTo(step, back && repeat % 2 ? 0 : 1);
    else if (step.end ?? step.start) this.write(step, (step.end ?? step.start)!);
  }

  private write(step: Step, value: Numbers): void {
    const { key, target } = step;
    const origin = key.relative && key.kind === 'position' ? this.origins?.get(target) : undefined;
    if (!origin) {
      tracks[key.kind]!.write(target, value);
      return;
    }
    const [x, y] = value;
    target.setPosition(x === null || x === undefined ? target.x : origin.x + x, y === null || y === undefined ? target.y : origin.y + y);
    origin.lastX = target.x;
    origin.lastY = target.y;
  }

  /** Stores the position of a target as its origin, unless the target still stands where this transition has put it. */
  private keepOrigin(target: UIObject): void {
    this.origins ??= new Map();
    const origin = this.origins.get(target);
    if (origin && origin.lastX === target.x && origin.lastY === target.y) return;
    this.origins.set(target, { x: target.x, y: target.y, lastX: target.x, lastY: target.y });
  }

  /** Draws the target at a random offset of up to `strength` units. */
  private shake({ target }: Step, strength: number): void {
    target.displace((Math.random() * 2 - 1) * strength, (Math.random() * 2 - 1) * strength);
  }

  private nested({ key, target }: Pick<Step, 'key' | 'target'>): Transition | undefined {
    const [name = ''] = String(key.value).split('=');
    return (target as Component).getTransition?.(name);
  }

  private playNested(step: Step): void {
    const transition = this.nested(step);
    if (!transition) return;
    transition.timeScale = this.timeScale;
    if (this.reversed) transition.playReverse();
    else transition.play(timesOf(step.key));
  }

  private nestedLength(key: KeyDefinition, target: UIObject): number {
    const transition = this.nested({ key, target });
    const times = timesOf(key);
    return transition && transition !== this && times > 0 ? transition.duration * times : 0;
  }
}

/** `name=3` plays a nested transition three times, `name=-1` endlessly. */
function timesOf(key: KeyDefinition): number {
  return Number(String(key.value).split('=')[1] ?? 1);
}
