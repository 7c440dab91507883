import { Dispatcher, type Listener } from '../engine/events';
import type { Component } from './component';
import type { ControllerDefinition } from './definition';

/** A switch of a component: each of its pages is another look. */
export class Controller {
  /** The page before the present one. */
  previousIndex = -1;
  /** @internal Buttons and lists that show which page is selected. */
  readonly followers: (() => void)[] = [];
  private selected: number;
  private events: Dispatcher | undefined;

  constructor(
    readonly parent: Component,
    private readonly definition: ControllerDefinition,
    private readonly index: number,
  ) {
    this.selected = definition.selected ?? 0;
  }

  get name(): string {
    return this.definition.name;
  }

  get pages(): readonly string[] {
    return this.definition.pages;
  }

  /** -1 while none is selected. */
  get selectedIndex(): number {
    return this.selected;
  }

  /** An index without a page selects the first. */
  set selectedIndex(index: number) {
    if (this.select(index)) this.events?.emit('change', this);
  }

  get selectedPage(): string {
    return this.definition.pages[this.selected] ?? '';
  }

  /** A name without a page selects the first. */
  set selectedPage(name: string) {
    this.selectedIndex = Math.max(this.definition.pages.indexOf(String(name)), 0);
  }

  hasPage(name: string): boolean {
    return this.definition.pages.includes(name);
  }

  /** Changes the page without a `change` event. */
  setSilently(page: number | string): void {
    this.select(typeof page === 'string' ? Math.max(this.definition.pages.indexOf(page), 0) : page);
  }

  /** `change` carries the controller. */
  on(event: 'change', caller: unknown, listener: Listener, args?: readonly unknown[]): void {
    this.events ??= new Dispatcher();
    this.events.on(event, caller, listener, args);
  }

  private select(wanted: number): boolean {
    const index = wanted === -1 || this.definition.pages[wanted] !== undefined ? wanted : 0;
    if (index === this.selected) return false;
    this.previousIndex = this.selected;
    this.selected = index;
    this.parent.turnPage(this.index);
    for (const follow of this.followers) follow();
    return true;
  }
}
