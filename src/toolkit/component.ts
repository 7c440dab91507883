import { log } from '../engine/log';
import { Controller } from './controller';
import type { ChildDefinition, ComponentChild, ListChild } from './definition';
import type { Group } from './group';
import { bindMembers, type MemberNames } from './members';
import { DisplayNode, Graphics } from './nodes';
import { UIObject } from './object';
import { Pages } from './pages';
import { movePinned } from './pins';
import { extentOf, Scroller } from './scroller';
import type { Template } from './template';
import type { UITouch } from './touch';
import { Transition } from './transition';

/**
 * Creates children from their definitions. `creation.ts` sets `make`, because this module can't import the classes that extend `Component`.
 */
export const maker = {
  make(_definition: ChildDefinition): UIObject {
    throw new Error('import the toolkit through its index module');
  },
};

/** Contains other objects, controllers and transitions, and finds them by name. */
export class Component extends UIObject {
  /** Names of the parts that `construct` binds to members, in addition to those of base classes. */
  static readonly members?: MemberNames;

  /** Node that contains the nodes of the children: that of the component, or an inner one that scrolls or is clipped. */
  content: DisplayNode = this.node;
  scroller: Scroller | undefined;
  protected template: Template | undefined;
  readonly #list: UIObject[] = [];
  #controllers: readonly Controller[] = [];
  /** Created on first use, because most transitions never play. */
  readonly #transitions: (Transition | undefined)[] = [];
  #names: Map<string, UIObject> | undefined;
  /** Children from the definition, even if they have been moved or removed since. */
  #defined: readonly UIObject[] = [];
  /** Whether no child has been added, moved, removed or renamed since the component was built. */
  #pristine = false;
  #pages: Pages | undefined;
  #clip: Graphics | undefined;
  #mask: UIObject | undefined;
  #maskReversed = false;
  /** Lets touches pass where no child accepts them. */
  open = false;
  #ownLayer = false;
  /** Endless transitions that pause until the component shows again. */
  #sleeping: Set<Transition> | undefined;

  /** `ui://` + package id + item id; empty if the component does not come from a package. */
  get url(): string {
    return this.template?.url ?? '';
  }

  get packageName(): string {
    return this.template?.package ?? '';
  }

  get resourceName(): string {
    return this.template?.name ?? '';
  }

  /** Runs once, after all children have been built. Binds the parts that `members` names. */
  construct(): void {
    bindMembers(this);
  }

  // Children

  get children(): readonly UIObject[] {
    return this.#list;
  }

  get numChildren(): number {
    return this.#list.length;
  }

  getChild<T extends UIObject = UIObject>(name: string): T | undefined {
    if (this.#pristine) return this.#defined[this.template!.children.get(name) ?? -1] as T | undefined;
    if (!this.#names) {
      this.#names = new Map();
      for (const child of this.#list) if (child.name && !this.#names.has(child.name)) this.#names.set(child.name, child);
    }
    return this.#names.get(name) as T | undefined;
  }

  getChildAt<T extends UIObject = UIObject>(index: number): T | undefined {
    return this.#list[index] as T | undefined;
  }

  /** Finds an object by a path of names, such as `comp_order/list_goal:2/btn`; `:n` is item n of a list. */
  getChildByPath<T extends UIObject = UIObject>(path: string): T | undefined {
    let found: UIObject | undefined = this;
    for (const step of path.split('/')) {
      const [name = '', item] = step.split(':');
      const holder: Component | undefined = found?.inner;
      found = holder?.getChild(name);
      if (item !== undefined) found = found?.inner?.itemAt(Number(item));
    }
    return found as T | undefined;
  }

  getChildIndex(child: UIObject): number {
    return this.#list.indexOf(child);
  }

  /** Adds a child in front of the others, but behind children with a higher sorting order. */
  addChild<T extends UIObject>(child: T): T {
    return this.addChildAt(child, this.#list.length);
  }

  addChildAt<T extends UIObject>(child: T, index: number): T {
    if (child.parent === this) this.#list.splice(this.#list.indexOf(child), 1);
    else child.removeFromParent();
    const at = this.#indexFor(child, index);
    const next = this.#list[at];
    this.#list.splice(at, 0, child);
    child.parent = this;
    this.#nameAdded(child);
    if (next) this.content.addChildAt(child.node, this.#placeBefore(next.node, child.node));
    else this.content.addChild(child.node);
    child.updateVisible();
    this.onChildrenChange();
    return child;
  }

  removeChild(child: UIObject, dispose = false): void {
    const index = this.#list.indexOf(child);
    if (index < 0) return;
    this.#list.splice(index, 1);
    child.parent = undefined;
    this.forgetNames();
    child.node.removeFromParent();
    child.setShowing(false);
    this.onChildrenChange();
    if (dispose) child.dispose();
  }

  removeChildren(dispose = false): void {
    for (const child of [...this.#list].reverse()) this.removeChild(child, dispose);
  }

  setChildIndex(child: UIObject, index: number): void {
    if (child.parent === this) this.addChildAt(child, index);
  }

  // Foreign nodes among the children

  /**
   * Moves a child or a foreign node, such as a skeleton, to an index in the drawing order, and adds it if needed. Indexes past the end are
   * in front.
   */
  setNodeIndex(item: UIObject | DisplayNode, index = Number.POSITIVE_INFINITY): void {
    const node = item instanceof UIObject ? item.node : item;
    if (item instanceof UIObject && item.parent !== this) this.addChild(item);
    const last = this.content.children.length - (node.parent === this.content ? 1 : 0);
    this.content.addChildAt(node, Math.max(0, Math.min(index, last)));
    if (item instanceof UIObject) this.#orderAsDrawn();
  }

  /** Returns -1 if the component does not contain the object or node. */
  getNodeIndex(item: UIObject | DisplayNode): number {
    return this.content.children.indexOf(item instanceof UIObject ? item.node : item);
  }

  // Controllers and transitions

  getController(name: string): Controller | undefined {
    return this.#controllers[this.template?.controllers.get(name) ?? -1];
  }

  getTransition(name: string): Transition | undefined {
    return this.#transitionAt(this.template?.transitions.get(name) ?? -1);
  }

  /** Selects pages of controllers by the controllers' names. A string is the name of a page, a number its index. */
  setPages(pages: Record<string, string | number>): void {
    for (const name in pages) {
      const controller = this.getController(name);
      const page = pages[name]!;
      if (controller && typeof page === 'string') controller.selectedPage = page;
      else if (controller && typeof page === 'number') controller.selectedIndex = page;
    }
  }

  // Look

  /** Whether children are clipped at the edges of the component. */
  get clipped(): boolean {
    return this.#clip !== undefined;
  }

  set clipped(value: boolean) {
    if (value === this.clipped) return;
    if (value) {
      this.separateContent();
      this.#clip = new Graphics();
      this.node.addChild(this.#clip);
      this.content.mask = this.#clip;
      this.#drawClip();
    } else {
      this.content.mask = null;
      this.#clip?.destroy();
      this.#clip = undefined;
    }
  }

  /**
   * Whether the component is a render group: changes inside it then cost nothing outside, and the other way round. For screens and large
   * maps.
   */
  get layered(): boolean {
    return this.#ownLayer;
  }

  set layered(value: boolean) {
    if (this.#ownLayer === value) return;
    this.#ownLayer = value;
    if (value) this.node.enableRenderGroup();
    else this.node.disableRenderGroup();
  }

  override dispose(): void {
    if (this.disposed) return;
    this.scroller?.stop();
    for (const transition of this.#transitions) transition?.dispose();
    this.#pages?.stop();
    const children = this.#list.splice(0);
    const nodes = this.content.removeChildren();
    for (const child of children) {
      child.parent = undefined;
      child.dispose();
    }
    const own = new Set(children.map((it) => it.node));
    for (const node of nodes) if (!own.has(node)) node.destroy({ children: true });
    this.content = this.node;
    this.layered = false;
    super.dispose();
  }

  // Internal to the toolkit

  /** @internal Builds the component from its template: first the children, then `construct`. */
  build(template: Template): void {
    const { definition } = template;
    this.template = template;
    this.setSize(...definition.size);
    if (definition.pivot) this.setPivot(...definition.pivot, definition.anchored);
    this.open = definition.open ?? false;
    if (definition.scroll) this.scroller = new Scroller(this, definition.scroll);
    if (definition.scroll || definition.clipped) this.clipped = true;
    this.#controllers = definition.controllers?.map((it, index) => new Controller(this, it, index)) ?? [];
    for (const child of definition.children) this.#list.push(this.#make(child));
    if (this.#list.length) this.content.addChild(...this.#list.map((it) => it.node));
    this.#defined = [...this.#list];
    this.#pristine = true;
    for (const [child, group] of template.members) this.#defined[child]!.group = this.#defined[group] as Group;
    if (template.changes) this.#pages = new Pages(template, this.#controllers, this.#defined);
    if (definition.mask) this.setMask(this.getChild(definition.mask), definition.maskReversed);
    try {
      this.construct();
    } catch (error) {
      // The error must not prevent the parent from being built.
      log.error(`${template.package}/${template.name} could not be set up`, error);
    }
  }

  /** @internal */
  override setUp(definition: ComponentChild | ListChild, owner: Component): void {
    super.setUp(definition, owner);
    if (definition.type === 'component' && definition.pages) this.setPages(definition.pages);
  }

  /** Draws the component only inside the shape of a child or, if `reversed`, only outside of it. */
  setMask(mask: UIObject | undefined, reversed = false): void {
    this.#mask = mask;
    this.#maskReversed = reversed;
    if (this.showing) this.#updateMask();
  }

  override get inner(): Component {
    return this;
  }

  /** @internal Whether the component decides which of its buttons are selected, as lists do, and not the buttons themselves. */
  get decidesSelection(): boolean {
    return false;
  }

  /** @internal */
  hasTransition(name: string): boolean {
    return this.template?.transitions.has(name) ?? false;
  }

  /** @internal Returns the object that `:n` means in a path. */
  itemAt(index: number): UIObject | undefined {
    return this.#list[index];
  }

  /** @internal */
  forgetNames(): void {
    this.#names = undefined;
    this.#pristine = false;
  }

  /** @internal */
  turnPage(index: number): void {
    this.#pages?.turn(index);
  }

  /** @internal Called when the size of a child has changed. */
  onChildSize(_child: UIObject): void {}

  /** @internal */
  onScroll(): void {}

  /** @internal Returns the size of the content, measured from the top left corner. */
  measureContent(): { width: number; height: number } {
    return extentOf(this.#list);
  }

  /** @internal */
  sleep(transition: Transition): void {
    this.#sleeping ??= new Set();
    this.#sleeping.add(transition);
  }

  override hitLocal(x: number, y: number): UIObject | undefined {
    const inside = this.covers(x, y);
    if (this.#clip && !inside) return undefined;
    const { x: contentX, y: contentY } = this.content === this.node ? { x: 0, y: 0 } : this.content.position;
    const [innerX, innerY] = [x - contentX, y - contentY];
    if (this.#mask && this.#isMaskedOut(innerX, innerY)) return undefined;
    const hit = this.hitChildren(innerX, innerY);
    return hit ?? (inside && !this.open ? this : undefined);
  }

  override react(touch: UITouch): void {
    this.scroller?.react(touch);
  }

  /** Tests the children from front to back. */
  protected hitChildren(x: number, y: number, children = this.children): UIObject | undefined {
    for (let index = children.length - 1; index >= 0; index--) {
      const child = children[index]!;
      const hit = child === this.#mask ? undefined : child.hitTest(x, y);
      if (hit) return hit;
    }
    return undefined;
  }

  protected onChildrenChange(): void {}

  protected override onSize(oldWidth: number, oldHeight: number): void {
    if (this.#clip) this.#drawClip();
    for (const index of this.#defined.length ? this.template!.pinned : []) {
      movePinned(this.#defined[index]!, this.template!.definition.children[index]!.pin!, this.width - oldWidth, this.height - oldHeight);
    }
    this.scroller?.onViewSize();
  }

  protected override onShow(): void {
    for (const child of this.#list) child.setShowing(child.node.visible);
    if (this.#mask?.maskNode !== (this.node.mask ?? undefined)) this.#updateMask();
    for (const transition of this.#sleeping ?? []) transition.wake();
    this.#sleeping = undefined;
    for (const index of this.template?.auto ?? []) this.#transitionAt(index)?.playByItself();
  }

  protected override onHide(): void {
    for (const child of this.#list) child.setShowing(false);
  }

  /** Selects a page of the controller `grayed` if there is one. Otherwise a filter removes all colours. */
  protected override onGrayed(): void {
    const controller = this.getController('grayed');
    if (controller) controller.selectedIndex = this.grayed ? 1 : 0;
    else super.onGrayed();
  }

  protected override updateFilters(): void {
    super.updateFilters(this.grayed && !this.getController('grayed'));
  }

  /** Moves the children into an inner node that can be scrolled or clipped. */
  protected separateContent(): void {
    if (this.content !== this.node) return;
    const children = this.node.removeChildren();
    this.content = new DisplayNode();
    if (children.length) this.content.addChild(...children);
    this.node.addChild(this.content);
  }

  #make(definition: ChildDefinition): UIObject {
    const child = maker.make(definition);
    child.setUp(definition, this);
    child.parent = this;
    return child;
  }

  #transitionAt(index: number): Transition | undefined {
    const definition = this.template?.definition.transitions?.[index];
    if (definition) this.#transitions[index] ??= new Transition(this, definition);
    return this.#transitions[index];
  }

  #indexFor(child: UIObject, index: number): number {
    const order = child.sortingOrder;
    let from = this.#list.length;
    while (from > 0 && this.#list[from - 1]!.sortingOrder >= Math.max(order, 1)) from--;
    if (!order) return Math.max(0, Math.min(index, from));
    while (from < this.#list.length && this.#list[from]!.sortingOrder <= order) from++;
    return from;
  }

  /** Returns the index that puts a node directly behind `next`. It is one lower if the node is taken from a place before that. */
  #placeBefore(next: DisplayNode, node: DisplayNode): number {
    const { children } = this.content;
    const at = children.indexOf(next);
    const old = node.parent === this.content ? children.indexOf(node) : -1;
    return old >= 0 && old < at ? at - 1 : at;
  }

  #nameAdded(child: UIObject): void {
    this.#pristine = false;
    if (child.name && this.#names && !this.#names.has(child.name)) this.#names.set(child.name, child);
  }

  #orderAsDrawn(): void {
    const places = new Map(this.content.children.map((node, index) => [node, index]));
    this.#list.sort((a, b) => places.get(a.node)! - places.get(b.node)!);
  }

  #drawClip(): void {
    this.#clip?.clear().rect(0, 0, Math.max(this.width, 0), Math.max(this.height, 0)).fill('#ffffff');
  }

  #isMaskedOut(x: number, y: number): boolean {
    const inside = this.#mask!.hitShape(x, y);
    return inside === this.#maskReversed;
  }

  #updateMask(): void {
    const mask = this.#mask?.maskNode ?? null;
    const { node } = this;
    node.mask = null;
    if (mask) node.setMask({ mask, inverse: this.#maskReversed });
  }
}
