import type { Component, UIObject } from '../../toolkit';
import { type Area, cellsOf } from './map_view_area';

/** Shows the children of a large layer in the cells that are in view. Children that leave the view are hidden by the next `sweep`. */
export class VisibleCells {
  /** Children by the keys of the cells that they touch. */
  private readonly posMap = new Map<string, UIObject[]>();
  private shown: readonly string[] = [];
  private left = new Set<string>();

  constructor(private readonly layer: Component) {}

  /** Assigns the children to cells. Must be repeated when the size of the stage changes, because that is the size of a cell. */
  build(children: readonly UIObject[]): void {
    const { shown } = this;
    this.posMap.clear();
    for (const child of children) for (const key of cellsOf(this.boxOf(child))) this.cellOf(key).push(child);
    this.shown = [];
    this.left = new Set(this.posMap.keys());
    this.show(shown);
  }

  remove(child: UIObject | undefined): void {
    for (const cell of child ? this.posMap.values() : []) {
      const place = cell.indexOf(child!);
      if (place >= 0) cell.splice(place, 1);
    }
  }

  /** Immediately shows the children in cells that come into view. */
  show(keys: readonly string[]): void {
    if (keys === this.shown) return;
    for (const key of this.shown) if (!keys.includes(key)) this.left.add(key);
    for (const key of keys) if (!this.shown.includes(key)) this.setVisible(key, true);
    this.shown = keys;
  }

  /** Hides the children that have left the view since the last call. */
  sweep(): void {
    for (const key of this.left) if (!this.shown.includes(key)) this.setVisible(key, false);
    this.left.clear();
    for (const key of this.shown) this.setVisible(key, true);
  }

  private setVisible(key: string, visible: boolean): void {
    for (const child of this.posMap.get(key) ?? []) child.visible = visible;
  }

  private cellOf(key: string): UIObject[] {
    const known = this.posMap.get(key);
    if (known) return known;
    const made: UIObject[] = [];
    this.posMap.set(key, made);
    return made;
  }

  private boxOf(child: UIObject): Area {
    const corners = [0, 1].flatMap((x) => [0, 1].map((y) => child.localTo(this.layer, x * child.width, y * child.height)));
    const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
    return { left: Math.min(...xs), top: Math.min(...ys), right: Math.max(...xs), bottom: Math.max(...ys) };
  }
}
