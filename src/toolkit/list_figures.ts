import { RenderLayer } from 'pixi.js';
import type { Component } from './component';
import type { List } from './list';
import { DisplayNode, Graphics } from './nodes';

/** Further than any list reaches. */
const far = 100_000;

/**
 * Draws figures of a list's items, and what lies behind them there, before all else of the items, and cuts the figures off together. For
 * the graphics chip an area of its own for each of them is more work than the whole list.
 */
export class ListFigures {
  private readonly grounds = new RenderLayer();
  private readonly figures = new RenderLayer();
  private shown: readonly Component[] = [];

  /** `bottom` is where the figures end, from the upper edge of the list. */
  constructor(list: List, bottom: number) {
    const [area, mask] = [new DisplayNode(), new Graphics().rect(-far, -far, 2 * far, far + bottom).fill('#ffffff')];
    area.addChild(this.figures);
    area.mask = mask;
    for (const [index, node] of [this.grounds, mask, area].entries()) list.setNodeIndex(node, index);
  }

  /** Only these are drawn here from now on, the first one in front; the others again in their items, each cut off by itself. */
  show(shown: readonly Component[]): void {
    const { figures, grounds, shown: before } = this;
    if (shown.length === before.length && shown.every((figure, index) => figure === before[index])) return;
    for (const layer of [grounds, figures]) layer.detach(...layer.renderLayerChildren);
    for (const figure of before) if (!figure.disposed && !shown.includes(figure)) figure.clipped = true;
    for (const figure of shown.toReversed()) {
      const { children } = figure.parent!;
      grounds.attach(...children.slice(0, children.indexOf(figure)).map(({ node }) => node));
      figures.attach(figure.node);
      figure.clipped = false;
    }
    this.shown = shown;
  }
}
