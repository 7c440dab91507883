import { timers } from '../engine/clock';
import { Component } from './component';
import type { ListRules } from './list_layout';

/** The rules by which a list lays out its items, and how far it is scrolled. A change holds at the end of the frame. */
export abstract class ListFrame extends Component {
  protected rules: ListRules = {
    layout: 'column',
    perLine: 0,
    columnGap: 0,
    lineGap: 0,
    margin: [0, 0, 0, 0],
    align: 'left',
    valign: 'top',
  };

  /** How far the content is scrolled. */
  get scrollX(): number {
    return this.scroller?.x ?? 0;
  }

  set scrollX(value: number) {
    this.scroller?.scrollTo(value, this.scrollY);
  }

  get scrollY(): number {
    return this.scroller?.y ?? 0;
  }

  set scrollY(value: number) {
    this.scroller?.scrollTo(this.scrollX, value);
  }

  /** Whether a finger can scroll it. */
  get scrollable(): boolean {
    return this.scroller?.enabled ?? false;
  }

  set scrollable(value: boolean) {
    if (this.scroller) this.scroller.enabled = value;
  }

  get columnGap(): number {
    return this.rules.columnGap;
  }

  set columnGap(value: number) {
    this.#change({ columnGap: value });
  }

  get lineGap(): number {
    return this.rules.lineGap;
  }

  set lineGap(value: number) {
    this.#change({ lineGap: value });
  }

  get perLine(): number {
    return this.rules.perLine;
  }

  set perLine(value: number) {
    this.#change({ perLine: value });
  }

  /** Room around the items: left, top, right, bottom. */
  get margin(): ListRules['margin'] {
    return this.rules.margin;
  }

  set margin(value: ListRules['margin']) {
    this.#change({ margin: value });
  }

  get align(): ListRules['align'] {
    return this.rules.align;
  }

  set align(value: ListRules['align']) {
    this.#change({ align: value });
  }

  get valign(): ListRules['valign'] {
    return this.rules.valign;
  }

  set valign(value: ListRules['valign']) {
    this.#change({ valign: value });
  }

  get layout(): ListRules['layout'] {
    return this.rules.layout;
  }

  set layout(value: ListRules['layout']) {
    this.#change({ layout: value });
  }

  protected abstract arrange(): void;

  #change(rules: Partial<ListRules>): void {
    this.rules = { ...this.rules, ...rules };
    timers.callLater(this, this.arrange);
  }
}
