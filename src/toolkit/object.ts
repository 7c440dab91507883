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
 * Everything that stands on a screen. It owns a display node, and draws into it only once it shows. What is private in a
 * class that screens extend has a `#`, so that they may use any name for their own.
 */
export class UIObject extends Placed {
  parent: Component | undefined;
  /** @internal The loader that shows it, which is no parent. */
  host: UIObject | undefined;
  disposed = false;
  /** Drags with the finger: `dragStart`, `dragMove` and `dragEnd` tell of it. */
  draggable = false;
  /** A tap on it only takes a window away. */
  leadsOut = false;
  /** Where it may be dragged to, in its parent's coordinates. */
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

  /** Whether it really shows: on the stage, and neither it nor what holds it is hidden, by code, group or page. */
  get showing(): boolean {
    return this.#showing;
  }

  /** While false, touches go through it and everything in it. */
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

  /** Grayed and untouchable while false. */
  get enabled(): boolean {
    return !this.#grayed && this.#touchable;
  }

  set enabled(value: boolean) {
    this.grayed = !value;
    this.touchable = value;
  }

  /** #rrggbb, multiplied with all that it draws. */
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

  // Belonging

  get name(): string {
    return this.#name;
  }

  set name(value: string) {
    if (this.#name === value) return;
    this.#name = value;
    this.parent?.forgetNames();
  }

  /** Above 0 it stands in front of all siblings with a lower order, however late these come. */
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

  /** `press move release leave click wheel` carry the touch; others what their sender says. The listener gets `args` first. */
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

  /** Does as if a finger had done it to this object: it reacts, its listeners hear it, and so do its parents. */
  fire(type: TouchType): void {
    touching.fire(this, type);
  }

  /** Takes its timers, tweens and listeners with it. */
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
    // Its own node stays, so that whoever comes late with a new place or look does no harm.
    for (const node of this.node.removeChildren()) node.destroy({ children: true });
  }

  // For the toolkit

  /** @internal Takes what its definition says, before it is among its owner's children. */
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

  /** @internal Who takes a touch at a point in the parent's coordinates. */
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

  /** @internal Whether its shape has a point of its own coordinates. */
  covers(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this._width && y < this._height;
  }

  /** @internal Whether somebody waits for its touches. */
  listens(): boolean {
    return this.draggable || TOUCHES.some((type) => this.hasListener(type));
  }

  /** @internal Whether its shape has a point of its parent's coordinates. */
  hitShape(x: number, y: number): boolean {
    const inner = toInner(this.node, x, y);
    return this.covers(inner.x, inner.y);
  }

  /** @internal What cuts off its parent when it is the mask. */
  get maskNode(): DisplayNode | undefined {
    return this.node;
  }

  /** @internal The component that a path leads on into: itself, or the one that a loader shows. */
  get inner(): Component | undefined {
    return undefined;
  }

  /** @internal What the object itself does on a touch, before its listeners hear it. */
  react(_touch: UITouch): void {}

  protected override sizeChanged(): void {
    this.parent?.onChildSize(this);
    this.emit('resize');
  }

  protected isHostShowing(): boolean {
    return (this.parent ?? this.host)?.showing ?? false;
  }

  /** It begins to show: time to draw. */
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

/** How an object is touched by code; the touch module enters itself here. */
export const touching = { fire: (_target: UIObject, _type: TouchType): void => {} };
