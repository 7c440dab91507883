import { ColorMatrixFilter, type Filter } from 'pixi.js';
import type { DisplayNode } from './display';
import { stage } from './stage';

/**
 * Changes the colours of a node with everything in it. Many nodes may share one: it belongs to none of them, so it
 * outlives the nodes that carry it.
 */
class ColorFilter extends ColorMatrixFilter {
  override destroy(): void {}
}

export type { ColorFilter };

const made = new Map<string, ColorFilter>();

/**
 * The filter for a matrix of 4 rows (red, green, blue, alpha) by 5 columns (the shares of red, green, blue and alpha, and
 * what is added, from 0 to 1). The same numbers answer the same filter.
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

/** Puts filters on a node, or takes all of them off. */
export function setFilters(node: DisplayNode, filters: readonly Filter[] | null): void {
  if (!filters?.length && !node.filters?.length) return;
  node.filters = filters?.length ? [...filters] : null;
  stage.redraw();
}
