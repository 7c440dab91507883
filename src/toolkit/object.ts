import { timers, tweens } from '../engine/clock';
import { Dispatcher, type Listener } from '../engine/events';
import { colorFilter, setFilters } from '../engine/filters';
import type { Component } from './component';
import type { ChildDefinition } from './definition';
import type { DragBounds } from './drag';
import type { Group } from './group';
import type { DisplayNode } from './nodes';
import { Placed, toInner } from './placed';
import type { TouchType, UITouch } from './touch';

const GRAY = [0.3, 0.59, 0.11, 0, 0, 0.3, 0.59, 0.11, 0, 0, 0.3, 0.59, 0.11, 0, 0, 0, 0, 0, 1, 0];
const NO_FILTERS: readonly ColorFilter[] = [];
const TOUCHES = ['click', 'press', 'release', 'move', 'leave'];

/**
 * Base of everything on the screen. An object owns a display node and only draws into it once it shows. Private members of classes that
 * screens extend start with `#`, so that screens can use any name for their own members.
 */
export class UIObject extends Placed {
  parent: Component | undefined;
  /** @internal The loader that shows this component. It is not the parent. */
  host: UIObject | undefined;
  disposed = false;
  /** Whether a finger can drag the object. Emits `dragStart`, `dragMove` and `dragEnd`. */
  draggable = false;
  /** Whether a tap only closes a window. Such objects accept taps sooner after the window has opened. */
  closesWindow = false;
  /** Area in which the object can be dragged, in its parent's coordinates. */
  dragBounds: DragBounds | undefined;

  #events: Dispatcher | undefined;
  #name = '';
  #alpha = 1;
  #visible = true;
  #touchable = true;
  #grayed = false;
  #color = '#ffffff';
  #group: Group | undefined;
  #hiddenByPage = false;
  #sortingOrder = 0;
  #showing = false;
  #ownFilters = NO_FILTERS;

  // Look

  get alpha(): number {
    return this.#alpha;
  }

  set alpha(value: number) {
    this.#alpha = value;
    this.updateAlpha();
  }

  get visible(): boolean {
    return this.#visible;
  }

  set visible(value: boolean) {
    if (this.#visible === value) return;
    this.#visible = value;
    this.updateVisible();
  }

  /** Whether the object is on the stage and neither it nor a parent is hidden by code, a group or a controller page. */
  get showing(): boolean {
    return this.#showing;
  }

  /** While false, touches pass through the object and its children. */
  get touchable(): boolean {
    return this.#touchable;
  }

  set touchable(value: boolean) {
    this.#touchable = value;
  }

  get grayed(): boolean {
    return this.#grayed;
  }

  set grayed(value: boolean) {
    if (this.#grayed === value) return;
    this.#grayed = value;
    this.onGrayed();
  }

  /** While false, the object is grayed and ignores touches. */
  get enabled(): boolean {
    return !this.#grayed && this.#touchable;
  }

  set enabled(value: boolean) {
    this.grayed = !value;
    this.touchable = value;
  }

  /** #rrggbb, multiplied with everything that the object draws. */
  get color(): string {
    return this.#color;
  }

  set color(value: string) {
    this.#color = value;
    this.node.tint = value;
  }

  get filters(): readonly ColorFilter[] {
    return this.#ownFilters;
  }

  set filters(filters: readonly ColorFilter[] | null) {
    this.#ownFilters = filters ?? NO_FILTERS;
    this.updateFilters();
  }

  /** The text of a text field, the title of a button or label. Others have none. */
  get text(): string {
    return '';
  }

  set text(_value: string | number) {}

  /** Address of the picture of a loader, a button or a label. Others have none. */
  get icon(): string {
    return '';
  }

  set icon(_value: string) {}

  // Name, order and group

  get name(): string {
    return this.#name;
  }

  set name(value: string) {
    if (this.#name === value) return;
    this.#name = value;
    this.parent?.forgetNames();
  }

  /** Above 0, the object stays in front of all siblings with a lower order, even if they are added later. */
  get sortingOrder(): number {
    return this.#sortingOrder;
  }

  set sortingOrder(value: number) {
    if (this.#sortingOrder === value) return;
    this.#sortingOrder = value;
    this.parent?.addChild(this);
  }

  get group(): Group | undefined {
    return this.#group;
  }

  set group(group: Group | undefined) {
    this.#group?.members.delete(this);
    this.#group = group;
    group?.members.add(this);
    this.updateVisible();
    this.updateAlpha();
  }

  removeFromParent(): void {
    this.parent?.removeChild(this);
  }

  // Events

  /**
   * Adds a listener, which receives `args` first, then the arguments of the event. `press move release leave click wheel` pass the touch.
   */
  on(event: string, caller: unknown, listener: Listener, args?: readonly unknown[]): void {
    this.#events ??= new Dispatcher();
    this.#events.on(event, caller, listener, args);
  }

  once(event: string, caller: unknown, listener: Listener, args?: readonly unknown[]): void {
    this.#events ??= new Dispatcher();
    this.#events.once(event, caller, listener, args);
  }

  off(event: string, caller: unknown, listener: Listener): void {
    this.#events?.off(event, caller, listener);
  }

  /** Removes all listeners of an event, or of all events. */
  offAll(event?: string): void {
    this.#events?.offAll(event);
  }

  offCaller(caller: unknown): void {
    this.#events?.offCaller(caller);
  }

  hasListener(event: string): boolean {
    return this.#events?.hasListener(event) ?? false;
  }

  emit(event: string, ...args: unknown[]): boolean {
    return this.#events?.emit(event, ...args) ?? false;
  }

  /** Simulates a touch event: the object reacts, then its listeners and its parents receive the event. */
  fire(type: TouchType): void {
    touching.fire(this, type);
  }

  /** Removes the object from its parent and stops its timers, tweens and listeners. */
  dispose(): void {
    if (this.disposed) return;
    this.disposed = true;
    this.removeFromParent();
    this.setShowing(false);
    this.group = undefined;
    timers.clearAll(this);
    tweens.clear(this);
    this.#events?.offAll();
    this.node.mask = null;
    this.node.filters = null;
    // The object's own node is kept, so that code which still changes position or look afterwards does no harm.
    for (const node of this.node.removeChildren()) node.destroy({ children: true });
  }

  // Internal to the toolkit

  /** @internal Applies the definition, before the object is added to the children of its owner. */
  setUp(definition: ChildDefinition, _owner: Component): void {
    this.#name = definition.name;
    this.place(definition);
    if (definition.alpha !== undefined) this.alpha = definition.alpha;
    if (definition.hidden) this.visible = false;
    if (definition.untouchable) this.touchable = false;
    if (definition.grayed) this.grayed = true;
  }

  /** @internal */
  set hiddenByPage(value: boolean) {
    if (this.#hiddenByPage === value) return;
    this.#hiddenByPage = value;
    this.updateVisible();
  }

  /** @internal */
  updateVisible(): void {
    this.node.visible = this.#visible && !this.#hiddenByPage && (this.#group?.shown ?? true);
    this.setShowing(this.node.visible && this.isHostShowing());
  }

  /** @internal */
  updateAlpha(): void {
    this.node.alpha = this.#alpha * (this.#group?.fullAlpha ?? 1);
  }

  /** @internal */
  setShowing(showing: boolean): void {
    if (this.#showing === showing) return;
    this.#showing = showing;
    if (showing) this.onShow();
    else this.onHide();
  }

  /** @internal Returns the object that accepts a touch at a point in the parent's coordinates: this one, or one inside it. */
  hitTest(x: number, y: number): UIObject | undefined {
    if (!this.node.visible || !this.#touchable || this.#group?.touches === false) return undefined;
    const { node } = this;
    node.updateLocalTransform();
    const { a, b, c, d, tx, ty } = node.localTransform;
    const area = a * d - b * c;
    if (!area) return undefined;
    const [outX, outY] = [x - tx, y - ty];
    return this.hitLocal((d * outX - c * outY) / area, (a * outY - b * outX) / area);
  }

  /** @internal */
  hitLocal(x: number, y: number): UIObject | undefined {
    return this.covers(x, y) ? this : undefined;
  }

  /** @internal Whether the shape contains a point in the object's own coordinates. */
  covers(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this._width && y < this._height;
  }

  /** @internal Whether the object can be dragged or has listeners for touches. */
  listens(): boolean {
    return this.draggable || TOUCHES.some((type) => this.hasListener(type));
  }

  /** @internal Whether the shape contains a point in the parent's coordinates. */
  hitShape(x: number, y: number): boolean {
    const inner = toInner(this.node, x, y);
    return this.covers(inner.x, inner.y);
  }

  /** @internal Node that masks the parent when the object is its mask. */
  get maskNode(): DisplayNode | undefined {
    return this.node;
  }

  /** @internal Component in which a path continues: the object itself, or the component that a loader shows. */
  get inner(): Component | undefined {
    return undefined;
  }

  /** @internal Handles a touch event before the listeners receive it. */
  react(_touch: UITouch): void {}

  protected override sizeChanged(): void {
    this.parent?.onChildSize(this);
    this.emit('resize');
  }

  protected isHostShowing(): boolean {
    return (this.parent ?? this.host)?.showing ?? false;
  }

  /** Called when the object starts to show. Objects draw their content here. */
  protected onShow(): void {}

  protected onHide(): void {}

  protected onGrayed(): void {
    this.updateFilters();
  }

  protected updateFilters(gray = this.#grayed): void {
    setFilters(this.node, gray ? [...this.#ownFilters, colorFilter(GRAY)] : this.#ownFilters);
  }
}

export type ColorFilter = ReturnType<typeof colorFilter>;

/** Implementation of `UIObject.fire`. `touch.ts` sets it, because this module can't import `touch.ts`. */
export const touching = { fire: (_target: UIObject, _type: TouchType): void => {} };
