import { tweens } from '../engine/clock';
import type { EaseName } from '../engine/ease';
import { Component } from './component';
import type { ComponentChild, ProgressDefinition } from './definition';
import { Loader } from './loader';
import type { UIObject } from './object';
import { Picture } from './picture';
import type { Template } from './template';

/**
 * Shows a value as a bar. The child `bar` grows horizontally, `bar_v` vertically. The child `title` shows the value as text, in the format
 * that the definition sets.
 */
export class ProgressBar extends Component {
  protected progress: ProgressDefinition = {};
  #min = 0;
  #max = 100;
  #value = 0;
  /** Positions and sizes of the bars when they are full. */
  readonly #full = new Map<string, { x: number; y: number; width: number; height: number }>();

  get min(): number {
    return this.#min;
  }

  set min(value: number) {
    this.#min = value;
    this.update();
  }

  get max(): number {
    return this.#max;
  }

  set max(value: number) {
    this.#max = value;
    this.update();
  }

  /** May lie outside of `min` and `max`. The bar is then empty or full. */
  get value(): number {
    return this.#value;
  }

  set value(value: number) {
    this.#value = value;
    this.update();
  }

  /** Filled share of the bar, from 0 to 1. */
  get share(): number {
    const range = this.#max - this.#min;
    return range > 0 ? Math.max(0, Math.min((this.#value - this.#min) / range, 1)) : 0;
  }

  tweenValue(value: number, duration: number, onComplete?: () => void, ease: EaseName = 'linear'): void {
    tweens.to<ProgressBar>(this, { value }, duration, { ease, ...(onComplete && { onComplete }) });
  }

  /** @internal */
  override build(template: Template): void {
    this.progress = template.definition.progress ?? {};
    this.#max = this.progress.max ?? 100;
    this.#value = this.progress.value ?? 0;
    super.build(template);
  }

  /** @internal */
  override setUp(definition: ComponentChild, owner: Component): void {
    super.setUp(definition, owner);
    if (definition.max !== undefined) this.max = definition.max;
    if (definition.value !== undefined) this.value = definition.value;
  }

  override construct(): void {
    this.#measureBars();
    this.update();
    super.construct();
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    for (const bar of this.#full.values()) {
      bar.width += this.width - oldWidth;
      bar.height += this.height - oldHeight;
    }
    if (this.#full.size) this.update();
  }

  protected update(): void {
    const { share } = this;
    const { reversed = false } = this.progress;
    for (const [name, full] of this.#full) {
      const bar = this.getChild(name);
      if (!bar) continue;
      if (isFillable(bar)) bar.fillAmount = share;
      else if (name === 'bar') {
        bar.setSize(full.width * share, full.height);
        bar.x = reversed ? full.x + full.width * (1 - share) : full.x;
      } else {
        bar.setSize(full.width, full.height * share);
        bar.y = reversed ? full.y + full.height * (1 - share) : full.y;
      }
    }
    const { title = 'none' } = this.progress;
    const text = title === 'none' ? undefined : this.getChild('title');
    if (text) text.text = this.#describe(share);
  }

  /** Position and size of the bar when it is full. */
  protected get fullBar(): { x: number; y: number; width: number; height: number } | undefined {
    return this.#full.get('bar_v') ?? this.#full.get('bar');
  }

  #measureBars(): void {
    for (const name of ['bar', 'bar_v']) {
      const bar = this.getChild(name);
      if (bar) this.#full.set(name, { x: bar.x, y: bar.y, width: bar.width, height: bar.height });
    }
  }

  #describe(share: number): string {
    const value = Math.round(this.#value);
    switch (this.progress.title) {
      case 'valueAndMax':
        return `${value}/${this.#max}`;
      case 'value':
        return String(value);
      case 'max':
        return String(this.#max);
      default:
        return `${Math.floor(share * 100)}%`;
    }
  }
}

/** Whether the bar shows its value by a fill amount and keeps its size. */
function isFillable(bar: UIObject): bar is Picture | Loader {
  return bar instanceof Loader || (bar instanceof Picture && bar.isFilled);
}
