import { timers } from '../engine/clock';
import { Component } from './component';
import type { ListChild } from './definition';
import type { Arrangement, ItemSize, ListRules } from './list_layout';
import type { UIObject } from './object';

type Order = NonNullable<ListChild['order']>;

/** Moves items to their places, at once or animated, and returns those places. */
export type Arranger = (items: readonly UIObject[]) => Arrangement;

/** Base of `List`: layout, drawing order and scroll position. */
export abstract class ListFrame extends Component {
  protected rules!: ListRules;
  /** Positions of the items. Undefined before the first layout. */
  protected places: Arrangement | undefined;
  /** Replaces the layout by `rules`. Virtual lists don't support it. */
  arranger: Arranger | undefined;
  #order: Order = 'ascending';
  #apex = 0;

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

  /** Space around the items: left, top, right, bottom. A change takes effect at the end of the frame. */
  get margin(): ListRules['margin'] {
    return this.rules.margin;
  }

  set margin(margin: ListRules['margin']) {
    this.rules = { ...this.rules, margin };
    timers.callLater(this, this.arrange);
  }

  /** Which items are drawn in front: later ones, earlier ones, or those nearer to the apex. */
  get order(): Order {
    return this.#order;
  }

  set order(value: Order) {
    if (value === this.#order) return;
    this.#order = value;
    if (value === 'ascending') this.content.addChild(...this.children.map((item) => item.node));
    else this.sortNodes();
  }

  /** Index of the item that is drawn in front in the order `arch`. */
  get apexIndex(): number {
    return this.#apex;
  }

  set apexIndex(index: number) {
    this.#apex = index;
    this.sortNodes();
  }

  /** Width that the list needs to show all items, including the margins. */
  get contentWidth(): number {
    this.arrangeNow();
    return this.places?.width ?? 0;
  }

  get contentHeight(): number {
    this.arrangeNow();
    return this.places?.height ?? 0;
  }

  /** Makes the list as high or as wide as its items need. */
  resizeToFit(): void {
    if (this.rules.layout === 'row' || this.rules.layout === 'gridDown') this.width = this.contentWidth;
    else this.height = this.contentHeight;
  }

  /** Runs a pending layout now, not at the end of the frame. */
  arrangeNow(): void {
    if (timers.isArmed(this, this.arrange)) this.arrange();
  }

  abstract childIndexToItemIndex(index: number): number;

  // Internal to the toolkit

  /** @internal */
  override setUp(definition: ListChild, owner: Component): void {
    const { layout, perLine = 0, gap = [0, 0], margin = [0, 0, 0, 0], align = 'left', valign = 'top' } = definition;
    this.rules = { layout, perLine, columnGap: gap[0], lineGap: gap[1], margin, align, valign };
    this.#order = definition.order ?? 'ascending';
    super.setUp(definition, owner);
  }

  override measureContent(): ItemSize {
    return { width: this.contentWidth, height: this.contentHeight };
  }

  protected override hitChildren(x: number, y: number): UIObject | undefined {
    if (this.#order === 'ascending') return super.hitChildren(x, y);
    const drawn = [...this.children].sort((a, b) => this.getNodeIndex(a) - this.getNodeIndex(b));
    return super.hitChildren(x, y, drawn);
  }

  protected abstract arrange(): void;

  protected sortNodes(): void {
    if (this.#order === 'ascending' || this.numChildren < 2) return;
    const distance = (index: number) => (this.#order === 'arch' ? Math.abs(this.childIndexToItemIndex(index) - this.#apex) : index);
    const nodes = this.children.map((item, index) => ({ node: item.node, distance: distance(index) }));
    nodes.sort((a, b) => b.distance - a.distance);
    this.content.addChild(...nodes.map((it) => it.node));
  }
}
