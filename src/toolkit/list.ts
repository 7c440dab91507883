import { timers } from '../engine/clock';
import { log } from '../engine/log';
import { Button } from './button';
import { Component } from './component';
import type { Controller } from './controller';
import type { ListChild, ListItemDefinition } from './definition';
import { ListFrame } from './list_frame';
import { type Arrangement, arrangeItems, type ItemSize } from './list_layout';
import { ListSelection, type SelectMode } from './list_selection';
import type { UIObject } from './object';
import { packages } from './packages';
import { Scroller } from './scroller';
import type { UITouch } from './touch';

// A renderer names the class of its items; which class that is, the item's address says.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type ItemRenderer = (index: number, item: any) => void;
/** Answers the address of the component for an item. */
export type ItemProvider = (index: number) => string;

/**
 * Rows, columns or grids of components. A renderer fills as many as `numItems` says; a virtual list has only those that
 * are in view. Tells `clickItem` (item, index), `scroll` and `scrollEnd`.
 */
export class List extends ListFrame {
  itemRenderer: ItemRenderer | undefined;
  itemProvider: ItemProvider | undefined;
  /** Address of the items, unless a provider names them. */
  defaultItem = '';
  private readonly selection = new ListSelection();
  private _virtual = false;
  private count = 0;
  private _order: NonNullable<ListChild['order']> = 'ascending';
  private apex = 0;
  /** Virtual lists: sizes by item, known from the definitions until an item has been rendered. */
  private sizes: ItemSize[] = [];
  private places: Arrangement | undefined;
  /** Virtual lists: index of the item that each child shows. */
  private shownItems: number[] = [];
  /** Items out of use, by address. */
  private readonly pool = new Map<string, Component[]>();
  private arranging = false;
  private renderAll = false;
  private controller: Controller | undefined;

  // Items

  get numItems(): number {
    return this._virtual ? this.count : this.numChildren;
  }

  /** Renders all items, also when there are as many as before. */
  set numItems(count: number) {
    this.selection.limit(count);
    this.count = count;
    if (this._virtual) this.measureItems();
    else this.fill(count);
    this.renderAll = true;
    this.arrange();
  }

  get virtual(): boolean {
    return this._virtual;
  }

  set virtual(value: boolean) {
    if (this._virtual === value) return;
    const { numItems } = this;
    this._virtual = value;
    this.removeAll();
    if (numItems) this.numItems = numItems;
  }

  /** Renders again what is there, without building anything anew. */
  refresh(): void {
    this.list.forEach((item, index) => {
      this.render(this.childIndexToItemIndex(index), item);
    });
  }

  /** Adds an item by hand, at the end; from the default address when none is given. */
  addItem<T extends Component = Component>(address = this.defaultItem): T | undefined {
    const item = this.take(address);
    return item && (this.addChild(item) as T);
  }

  removeItemAt(index: number): void {
    const item = this.list[index];
    if (item) this.giveBack(item);
  }

  removeAll(): void {
    this.selection.clear();
    for (const item of [...this.list]) this.giveBack(item);
    this.shownItems = [];
    this.sizes = [];
    this.count = 0;
  }

  /** The component that shows an item; none while a virtual list has it out of view. */
  getItem<T extends UIObject = Component>(index: number): T | undefined {
    return this.getChildAt<T>(this.itemIndexToChildIndex(index));
  }

  childIndexToItemIndex(index: number): number {
    return this._virtual ? (this.shownItems[index] ?? -1) : index;
  }

  itemIndexToChildIndex(index: number): number {
    return this._virtual ? this.shownItems.indexOf(index) : index;
  }

  // Selection

  get selectMode(): SelectMode {
    return this.selection.mode;
  }

  set selectMode(mode: SelectMode) {
    this.selection.mode = mode;
  }

  /** -1 for none. */
  get selectedIndex(): number {
    return this.selection.index;
  }

  set selectedIndex(index: number) {
    this.selection.clear();
    this.selection.add(index);
    this.showSelection();
  }

  get selectedItems(): number[] {
    return this.selection.all;
  }

  select(index: number, scroll = false): void {
    this.selection.add(index);
    this.showSelection();
    if (scroll) this.scrollToItem(index);
  }

  deselect(index: number): void {
    this.selection.remove(index);
    this.showSelection();
  }

  clearSelection(): void {
    this.selection.clear();
    this.showSelection();
  }

  // Scrolling

  /** Brings an item into view; `first` puts it at the top or the left, as far as the end allows. */
  scrollToItem(index: number, animated = false, first = false): void {
    this.arrangeNow();
    const size = this._virtual ? this.sizes[index] : this.list[index];
    if (!size || !this.places) return;
    const { width, height } = size;
    this.scroller?.show({ x: this.places.x[index]!, y: this.places.y[index]!, width, height }, animated, first);
  }

  // Layout

  /** Which items are drawn in front: the later, the earlier, or those nearer to the apex. */
  get order(): NonNullable<ListChild['order']> {
    return this._order;
  }

  set order(value: NonNullable<ListChild['order']>) {
    this._order = value;
    this.sortNodes();
  }

  /** Index of the item that stands in front in the order `arch`. */
  get apexIndex(): number {
    return this.apex;
  }

  set apexIndex(index: number) {
    this.apex = index;
    this.sortNodes();
  }

  /** With the margins; tells how large the list must be to show everything. */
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

  /** Puts the items in their places now, not at the end of the frame. */
  arrangeNow(): void {
    if (timers.isArmed(this, this.arrange)) this.arrange();
  }

  override dispose(): void {
    for (const items of this.pool.values()) for (const item of items) item.dispose();
    this.pool.clear();
    super.dispose();
  }

  // For the toolkit

  /** @internal */
  override setUp(definition: ListChild, owner: Component): void {
    const { gap = [0, 0], scroll, clipped, select = 'single', selects } = definition;
    this.rules = {
      layout: definition.layout,
      perLine: definition.perLine ?? 0,
      columnGap: gap[0],
      lineGap: gap[1],
      margin: definition.margin ?? [0, 0, 0, 0],
      align: definition.align ?? 'left',
      valign: definition.valign ?? 'top',
    };
    this.defaultItem = definition.item ?? '';
    this.selection.mode = select;
    this._virtual = definition.virtual ?? false;
    this._order = definition.order ?? 'ascending';
    super.setUp(definition, owner);
    this.open = !scroll;
    if (scroll) this.scroller = new Scroller(this, scroll);
    if (scroll || clipped) this.clipped = true;
    this.controller = selects ? owner.getController(selects) : undefined;
    this.controller?.followers.push(() => {
      this.selectedIndex = this.controller!.selectedIndex;
    });
    for (const item of definition.items ?? []) this.addDefined(item);
    if (definition.items?.length) this.arrange();
    if (this.controller) this.selectedIndex = this.controller.selectedIndex;
  }

  override itemAt(index: number): UIObject | undefined {
    return this.getItem(index);
  }

  override onChildSize(child: UIObject): void {
    if (this.arranging) return;
    if (this._virtual) {
      const index = this.childIndexToItemIndex(this.list.indexOf(child));
      if (index >= 0) this.sizes[index] = { width: child.width, height: child.height };
    }
    timers.callLater(this, this.arrange);
  }

  override onScroll(): void {
    if (this._virtual) this.showInView();
  }

  override measureContent(): ItemSize {
    return { width: this.contentWidth, height: this.contentHeight };
  }

  override react(touch: UITouch): void {
    super.react(touch);
    if (touch.type !== 'click') return;
    let item: UIObject | undefined = touch.target;
    while (item && item.parent !== this) item = item.parent ?? item.host;
    if (item) this.click(item);
  }

  protected override onChildrenChange(): void {
    if (!this.arranging) timers.callLater(this, this.arrange);
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    if (this.numItems) timers.callLater(this, this.arrange);
  }

  private click(item: UIObject): void {
    const index = this.childIndexToItemIndex(this.list.indexOf(item));
    this.selection.tap(index);
    this.showSelection();
    if (this.controller && this.selectedIndex >= 0) this.controller.selectedIndex = this.selectedIndex;
    this.emit('clickItem', item, index);
  }

  private showSelection(): void {
    this.list.forEach((item, index) => {
      this.markSelected(item, this.childIndexToItemIndex(index));
    });
  }

  private markSelected(item: UIObject, index: number): void {
    if (item instanceof Button && this.selection.mode !== 'none') item.selected = this.selection.has(index);
  }

  /** The children of a plain list: one for each item. */
  private fill(count: number): void {
    this.arranging = true;
    for (let index = this.numChildren - 1; index >= count; index--) this.giveBack(this.list[index]!);
    for (let index = 0; index < count; index++) {
      const address = this.addressOf(index);
      let item = this.list[index] as Component | undefined;
      if (!item || !isMadeFrom(item, address)) {
        const next = this.take(address);
        if (!next) continue;
        this.addChildAt(next, index);
        if (item) this.giveBack(item);
        item = next;
      }
      this.render(index, item);
    }
    this.arranging = false;
  }

  private render(index: number, item: UIObject): void {
    this.markSelected(item, index);
    try {
      this.itemRenderer?.(index, item);
    } catch (error) {
      log.error(`the renderer of the list ${this.name} failed`, error);
    }
  }

  private addressOf(index: number): string {
    return this.itemProvider?.(index) || this.defaultItem;
  }

  private take(address: string): Component | undefined {
    const item = this.pool.get(packages.getTemplate(address)?.url ?? '')?.pop();
    if (!item) {
      const made = packages.createFromUrl(address);
      if (made instanceof Button) made.driven = this.selection.mode !== 'none';
      return made;
    }
    item.visible = true;
    item.alpha = 1;
    item.setScale(1);
    return item;
  }

  private giveBack(item: UIObject): void {
    this.removeChild(item);
    if (!(item instanceof Component)) return;
    const items = this.pool.get(item.url) ?? [];
    this.pool.set(item.url, items);
    items.push(item);
  }

  private addDefined({ address, title, icon, name }: ListItemDefinition): void {
    const item = this.addItem(address);
    if (!item) return;
    if (title !== undefined) item.text = title;
    if (icon !== undefined) item.icon = icon;
    if (name !== undefined) item.name = name;
  }

  private measureItems(): void {
    const sizes = new Map<string, ItemSize>();
    this.sizes = Array.from({ length: this.count }, (_, index) => {
      const address = this.addressOf(index);
      let size = sizes.get(address);
      if (!size) {
        const [width = 0, height = 0] = packages.getTemplate(address)?.definition.size ?? [];
        size = { width, height };
        sizes.set(address, size);
      }
      return size;
    });
  }

  protected override arrange(): void {
    timers.clear(this, this.arrange);
    this.places = arrangeItems(this._virtual ? this.sizes : this.list, this, this.rules);
    const { x, y } = this.places;
    this.arranging = true;
    this.list.forEach((item, index) => {
      const at = this.childIndexToItemIndex(index);
      placeItem(item, x[at] ?? 0, y[at] ?? 0);
    });
    this.arranging = false;
    this.sortNodes();
    if (this._virtual) this.showInView();
    this.scroller?.onViewSize();
  }

  /** Builds and fills what has come into view, and takes back what has left it. */
  private showInView(): void {
    if (this.arranging || !this.places) return;
    const { renderAll } = this;
    this.renderAll = false;
    this.arranging = true;
    const { x, y } = this.places;
    const [left, top] = [this.scrollX, this.scrollY];
    const inView = (index: number) => {
      const { width, height } = this.sizes[index]!;
      return x[index]! + width > left && x[index]! < left + this.width && y[index]! + height > top && y[index]! < top + this.height;
    };
    const kept = new Map<number, Component>();
    this.shownItems.forEach((index, at) => {
      const item = this.list[at] as Component;
      if (index < this.count && inView(index) && isMadeFrom(item, this.addressOf(index))) kept.set(index, item);
    });
    const stays = new Set<UIObject>(kept.values());
    for (const item of [...this.list]) if (!stays.has(item)) this.giveBack(item);
    const shown: number[] = [];
    const fresh: [index: number, item: Component][] = [];
    for (let index = 0; index < this.count; index++) {
      if (!inView(index)) continue;
      let item = kept.get(index);
      if (!item) {
        item = this.take(this.addressOf(index));
        if (!item) continue;
        this.addChildAt(item, shown.length);
        fresh.push([index, item]);
      } else if (renderAll) fresh.push([index, item]);
      shown.push(index);
      placeItem(item, x[index]!, y[index]!);
    }
    this.shownItems = shown;
    this.arranging = false;
    // Rendering may change sizes, and so ask for another layout.
    for (const [index, item] of fresh) this.render(index, item);
    if (fresh.length) this.sortNodes();
  }

  private sortNodes(): void {
    if (this._order === 'ascending' || this.numChildren < 2) return;
    const distance = (index: number) => (this._order === 'arch' ? Math.abs(this.childIndexToItemIndex(index) - this.apex) : index);
    const nodes = this.list.map((item, index) => ({ node: item.node, distance: distance(index) }));
    nodes.sort((a, b) => b.distance - a.distance);
    this.content.addChild(...nodes.map((it) => it.node));
  }
}

function placeItem(item: UIObject, x: number, y: number): void {
  if (item.anchored) item.setPosition(x + item.pivotX * item.width, y + item.pivotY * item.height);
  else item.setPosition(x, y);
}

function isMadeFrom(item: Component, address: string): boolean {
  return item.url === packages.getTemplate(address)?.url;
}
