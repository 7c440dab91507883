import type { Component } from './component';
import type { ControllerDefinition } from './definition';

/** A switch of a component: each of its pages is another look. */
export class Controller {
  /** The page before the present one. */
  previousIndex = -1;
  /** @internal Buttons and lists that show which page is selected. */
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

  /** An index without a page selects the first. */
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

  /** A name without a page selects the first. */
  set selectedPage(name: string) {
    this.selectedIndex = Math.max(this.definition.pages.indexOf(String(name)), 0);
  }

  hasPage(name: string): boolean {
    return this.definition.pages.includes(name);
  }
}
