import { timers } from '../engine/clock';
import { log } from '../engine/log';
import { Button } from './button';
import { Component } from './component';
import type { Controller } from './controller';
import type { ListChild, ListItemDefinition } from './definition';
import { ItemPool } from './item_pool';
import { ListFrame } from './list_frame';
import { arrangeItems, type ItemSize } from './list_layout';
import { ListSelection } from './list_selection';
import type { UIObject } from './object';
import { packages } from './packages';
import { Scroller } from './scroller';
import type { UITouch } from './touch';

// Each renderer declares the class of its items, which depends on their address.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type ItemRenderer = (index: number, item: any) => void;
/** Returns the address of the component for an item. */
export type ItemProvider = (index: number) => string;

/**
 * Arranges components in rows, columns or grids. `numItems` sets their number and `itemRenderer` fills them. A virtual list only has
 * components for the items in view. Emits `clickItem` (item, index), `scroll` and `scrollEnd`.
 */
export class List extends ListFrame {
  itemRenderer: ItemRenderer | undefined;
  itemProvider: ItemProvider | undefined;
  /** Address of the component for items, unless `itemProvider` returns one. */
  defaultItem = '';
  readonly #selection = new ListSelection();
  #virtual = false;
  #count = 0;
  /** Virtual lists: size of each item. It is taken from the definition until the item has been rendered. */
  #sizes: ItemSize[] = [];
  /** Virtual lists: index of the item that each child shows. */
  #shownItems: number[] = [];
  readonly #pool = new ItemPool();
  #arranging = false;
  #renderAll = false;
  #controller: Controller | undefined;

  // Items

  get numItems(): number {
    return this.#virtual ? this.#count : this.numChildren;
  }

  /** Renders all items, even if their number stays the same. */
  set numItems(count: number) {
    this.#selection.limit(count);
    this.#count = count;
    if (this.#virtual) this.#measureItems();
    else this.#quietly(() => this.#fill(count));
    this.#renderAll = true;
    this.arrange();
  }

  get virtual(): boolean {
    return this.#virtual;
  }

  set virtual(value: boolean) {
    if (this.#virtual === value) return;
    const { numItems } = this;
    this.#virtual = value;
    this.removeAll();
    if (numItems) this.numItems = numItems;
  }

  /** Renders the existing items again, without creating new ones. */
  refresh(): void {
    this.children.forEach((item, index) => {
      this.#render(this.childIndexToItemIndex(index), item);
    });
  }

  /** Adds one item at the end, without calling the renderer. */
  addItem<T extends Component = Component>(address = this.defaultItem): T | undefined {
    const item = this.#pool.take(address);
    return item && (this.addChild(item) as T);
  }

  removeAll(): void {
    this.#selection.clear();
    for (const item of [...this.children]) this.#giveBack(item);
    this.#shownItems = [];
    this.#sizes = [];
    this.#count = 0;
  }

  /** Returns the component that shows an item. In a virtual list, items out of view have none. */
  getItem<T extends UIObject = Component>(index: number): T | undefined {
    return this.getChildAt<T>(this.itemIndexToChildIndex(index));
  }

  childIndexToItemIndex(index: number): number {
    return this.#virtual ? (this.#shownItems[index] ?? -1) : index;
  }

  itemIndexToChildIndex(index: number): number {
    return this.#virtual ? this.#shownItems.indexOf(index) : index;
  }

  // Selection

  /** -1 for none. */
  get selectedIndex(): number {
    return this.#selection.index;
  }

  set selectedIndex(index: number) {
    this.#selection.clear();
    this.#selection.add(index);
    this.#showSelection();
  }

  get selectedItems(): number[] {
    return this.#selection.all;
  }

  select(index: number, scroll = false): void {
    this.#selection.add(index);
    this.#showSelection();
    if (scroll) this.scrollToItem(index);
  }

  clearSelection(): void {
    this.#selection.clear();
    this.#showSelection();
  }

  // Scrolling

  /** Scrolls an item into view; `first` puts it at the top or the left, as far as the end of the content allows. */
  scrollToItem(index: number, animated = false, first = false): void {
    this.arrangeNow();
    const size = this.#virtual ? this.#sizes[index] : this.children[index];
    if (!size || !this.places) return;
    const { width, height } = size;
    this.scroller?.show({ x: this.places.x[index]!, y: this.places.y[index]!, width, height }, animated, first);
  }

  override dispose(): void {
    this.#pool.dispose();
    super.dispose();
  }

  // Internal to the toolkit

  /** @internal */
  override setUp(definition: ListChild, owner: Component): void {
    const { scroll, clipped, select = 'single', selects } = definition;
    this.defaultItem = definition.item ?? '';
    this.#selection.mode = select;
    this.#virtual = definition.virtual ?? false;
    super.setUp(definition, owner);
    this.open = !scroll;
    if (scroll) this.scroller = new Scroller(this, scroll);
    if (scroll || clipped) this.clipped = true;
    this.#controller = selects ? owner.getController(selects) : undefined;
    this.#controller?.followers.push(() => {
      this.selectedIndex = this.#controller!.selectedIndex;
    });
    for (const item of definition.items ?? []) this.#addDefined(item);
    if (definition.items?.length) this.arrange();
    if (this.#controller) this.selectedIndex = this.#controller.selectedIndex;
  }

  override get decidesSelection(): boolean {
    return this.#selection.mode !== 'none';
  }

  override itemAt(index: number): UIObject | undefined {
    return this.getItem(index);
  }

  override onChildSize(child: UIObject): void {
    if (this.#arranging) return;
    if (this.#virtual) this.#noteSize(this.childIndexToItemIndex(this.children.indexOf(child)), child);
    else timers.callLater(this, this.arrange);
  }

  override onScroll(): void {
    if (this.#virtual) this.#showInView();
  }

  override react(touch: UITouch): void {
    super.react(touch);
    if (touch.type !== 'click') return;
    let item: UIObject | undefined = touch.target;
    while (item && item.parent !== this) item = item.parent ?? item.host;
    if (item) this.#click(item);
  }

  protected override onChildrenChange(): void {
    if (!this.#arranging) timers.callLater(this, this.arrange);
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    if (this.numItems) timers.callLater(this, this.arrange);
  }

  #click(item: UIObject): void {
    const index = this.childIndexToItemIndex(this.children.indexOf(item));
    this.#selection.tap(index);
    this.#showSelection();
    if (this.#controller && this.selectedIndex >= 0) this.#controller.selectedIndex = this.selectedIndex;
    this.emit('clickItem', item, index);
  }

  /** Stores the size of a rendered item of a virtual list. A new size moves all items after it, so the list is arranged again. */
  #noteSize(index: number, { width, height }: ItemSize): void {
    const known = this.#sizes[index];
    if (!known || (known.width === width && known.height === height)) return;
    this.#sizes[index] = { width, height };
    timers.callLater(this, this.arrange);
  }

  #showSelection(): void {
    this.children.forEach((item, index) => {
      this.#markSelected(item, this.childIndexToItemIndex(index));
    });
  }

  #markSelected(item: UIObject, index: number): void {
    if (item instanceof Button && this.#selection.mode !== 'none') item.selected = this.#selection.has(index);
  }

  /** Creates and renders the items of a list that is not virtual. */
  #fill(count: number): void {
    for (let index = this.numChildren - 1; index >= count; index--) this.#giveBack(this.children[index]!);
    for (let index = 0; index < count; index++) {
      const address = this.#addressOf(index);
      let item = this.children[index] as Component | undefined;
      if (!item || !isMadeFrom(item, address)) {
        const next = this.#pool.take(address);
        if (!next) continue;
        this.addChildAt(next, index);
        if (item) this.#giveBack(item);
        item = next;
      }
      this.#render(index, item);
    }
  }

  #render(index: number, item: UIObject): void {
    this.#markSelected(item, index);
    try {
      this.itemRenderer?.(index, item);
    } catch (error) {
      log.error(`the renderer of the list ${this.name} failed`, error);
    }
  }

  #addressOf(index: number): string {
    return this.itemProvider?.(index) || this.defaultItem;
  }

  #giveBack(item: UIObject): void {
    this.removeChild(item);
    if (item instanceof Component) this.#pool.keep(item);
  }

  #addDefined({ address, title, icon, name }: ListItemDefinition): void {
    const item = this.addItem(address);
    if (!item) return;
    if (title !== undefined) item.text = title;
    if (icon !== undefined) item.icon = icon;
    if (name !== undefined) item.name = name;
  }

  #measureItems(): void {
    const sizes = new Map<string, ItemSize>();
    this.#sizes = Array.from({ length: this.#count }, (_, index) => {
      const address = this.#addressOf(index);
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
    if (this.arranger) {
      this.places = this.arranger(this.children);
      this.sortNodes();
      this.scroller?.onViewSize();
      return;
    }
    this.places = arrangeItems(this.#virtual ? this.#sizes : this.children, this, this.rules);
    const { x, y } = this.places;
    this.#quietly(() => {
      this.children.forEach((item, index) => {
        const at = this.childIndexToItemIndex(index);
        placeItem(item, x[at] ?? 0, y[at] ?? 0);
      });
    });
    this.sortNodes();
    if (this.#virtual) this.#showInView();
    this.scroller?.onViewSize();
  }

  /** Creates and renders items that have come into view, and returns those that have left it to the pool. */
  #showInView(): void {
    if (this.#arranging || !this.places) return;
    const renderAll = this.#renderAll;
    this.#renderAll = false;
    const showed = new Map(this.children.map((item, at) => [item, this.#shownItems[at]]));
    this.#quietly(() => this.#exchangeItems());
    let rendered = false;
    this.children.forEach((item, at) => {
      const index = this.#shownItems[at]!;
      if (!renderAll && showed.get(item) === index) return;
      this.#render(index, item);
      this.#noteSize(index, item);
      rendered = true;
    });
    if (rendered) this.sortNodes();
  }

  #exchangeItems(): void {
    const { x, y } = this.places!;
    const [left, top, right, bottom] = [this.scrollX, this.scrollY, this.scrollX + this.width, this.scrollY + this.height];
    const inView = ({ width, height }: ItemSize, index: number) =>
      x[index]! + width > left && x[index]! < right && y[index]! + height > top && y[index]! < bottom;
    const wanted = this.#sizes.flatMap((size, index) => (inView(size, index) ? [index] : []));
    const kept = new Map<number, UIObject>();
    for (const [at, item] of [...this.children].entries()) {
      const index = this.#shownItems[at] ?? -1;
      if (wanted.includes(index) && isMadeFrom(item as Component, this.#addressOf(index))) kept.set(index, item);
      else this.#giveBack(item);
    }
    this.#shownItems = [];
    for (const index of wanted) {
      const item = kept.get(index) ?? this.#pool.take(this.#addressOf(index));
      if (!item) continue;
      if (!kept.has(index)) this.addChildAt(item, this.#shownItems.length);
      this.#shownItems.push(index);
      placeItem(item, x[index]!, y[index]!);
    }
  }

  /** Runs `work` without arranging the list again for each item that it changes. */
  #quietly(work: () => void): void {
    this.#arranging = true;
    try {
      work();
    } finally {
      this.#arranging = false;
    }
  }
}

function placeItem(item: UIObject, x: number, y: number): void {
  if (item.anchored) item.setPosition(x + item.pivotX * item.width, y + item.pivotY * item.height);
  else item.setPosition(x, y);
}

function isMadeFrom(item: Component, address: string): boolean {
  return item.url === packages.getTemplate(address)?.url;
}
