import type { Component } from './component';
import type { ControllerDefinition } from './definition';

/** Switches a component between pages, which show, hide and change its children. */
export class Controller {
  /** Index of the page that was selected before the current one. */
  previousIndex = -1;
  /** @internal Callbacks of buttons and lists that show which page is selected. */
  readonly followers: (() => void)[] = [];
  private selected: number;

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

  /** An index out of range selects the first page. -1 selects none. */
  set selectedIndex(wanted: number) {
    const index = wanted === -1 || this.definition.pages[wanted] !== undefined ? wanted : 0;
    if (index === this.selected) return;
    this.previousIndex = this.selected;
    this.selected = index;
    this.parent.turnPage(this.index);
    for (const follow of this.followers) follow();
  }

  get selectedPage(): string {
    return this.definition.pages[this.selected] ?? '';
  }

  /** An unknown name selects the first page. */
  set selectedPage(name: string) {
    this.selectedIndex = Math.max(this.definition.pages.indexOf(String(name)), 0);
  }

  hasPage(name: string): boolean {
    return this.definition.pages.includes(name);
  }
}
