import { RenderLayer } from 'pixi.js';
import type { Component } from './component';
import type { List } from './list';
import { DisplayNode, Graphics } from './nodes';

/** Longer than any list, in units. */
const far = 100_000;

/**
 * Draws the figures of a list's items, and the nodes behind those figures, behind everything else in the items. One mask clips all figures
 * together, because a mask for each figure costs the graphics chip more than the rest of the list.
 */
export class ListFigures {
  private readonly grounds = new RenderLayer();
  private readonly figures = new RenderLayer();
  private shown: readonly Component[] = [];

  /** `bottom` is the distance from the top of the list at which the figures are cut off. */
  constructor(list: List, bottom: number) {
    const [area, mask] = [new DisplayNode(), new Graphics().rect(-far, -far, 2 * far, far + bottom).fill('#ffffff')];
    area.addChild(this.figures);
    area.mask = mask;
    for (const [index, node] of [this.grounds, mask, area].entries()) list.setNodeIndex(node, index);
  }

  /** Sets the figures that are drawn here, the first one in front. All others are drawn in their items again, each with its own mask. */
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
