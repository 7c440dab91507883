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

  /** Room around the items: left, top, right, bottom. */
  get margin(): ListRules['margin'] {
    return this.rules.margin;
  }

  set margin(value: ListRules['margin']) {
    this.#change({ margin: value });
  }

  protected abstract arrange(): void;

  #change(rules: Partial<ListRules>): void {
    this.rules = { ...this.rules, ...rules };
    timers.callLater(this, this.arrange);
  }
}
