import type { ListChild } from './definition';

export type SelectMode = NonNullable<ListChild['select']>;

/** Which items of a list are selected. */
export class ListSelection {
  mode: SelectMode = 'single';
  private readonly chosen = new Set<number>();

  /** Index of the first selected item, -1 for none. */
  get index(): number {
    return this.chosen.size ? Math.min(...this.chosen) : -1;
  }

  get all(): number[] {
    return [...this.chosen].sort((a, b) => a - b);
  }

  has(index: number): boolean {
    return this.chosen.has(index);
  }

  add(index: number): void {
    if (this.mode === 'single') this.chosen.clear();
    if (index >= 0) this.chosen.add(index);
  }

  remove(index: number): void {
    this.chosen.delete(index);
  }

  clear(): void {
    this.chosen.clear();
  }

  /** Changes the selection after a tap on an item, as the mode says. */
  tap(index: number): void {
    if (this.mode === 'none') return;
    if (this.mode === 'toggle' && this.has(index)) this.remove(index);
    else this.add(index);
  }

  /** Deselects items that no longer exist. */
  limit(count: number): void {
    for (const index of this.chosen) if (index >= count) this.chosen.delete(index);
  }
}
