import { ColorMatrixFilter, type Filter } from 'pixi.js';
import type { DisplayNode } from './display';
import { stage } from './stage';

/** Changes the colours of a node and its children. Many nodes may share one filter, so destroying a node must not destroy it. */
class ColorFilter extends ColorMatrixFilter {
  override destroy(): void {}
}

export type { ColorFilter };

const made = new Map<string, ColorFilter>();

/**
 * Returns the filter for a colour matrix of 4 rows (red, green, blue, alpha) by 5 columns (factors for red, green, blue and alpha, and an
 * offset from 0 to 1). Equal matrices share one filter.
 */
export function colorFilter(matrix: readonly number[]): ColorFilter {
  const key = matrix.join();
  let filter = made.get(key);
  if (!filter) {
    filter = new ColorFilter({ resolution: 'inherit', antialias: 'inherit' });
    filter.matrix = [...matrix] as ColorMatrixFilter['matrix'];
    made.set(key, filter);
  }
  return filter;
}

/** Sets the filters of a node, or removes all of them. */
export function setFilters(node: DisplayNode, filters: readonly Filter[] | null): void {
  if (!filters?.length && !node.filters?.length) return;
  node.filters = filters?.length ? [...filters] : null;
  stage.redraw();
}
