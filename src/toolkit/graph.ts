import type { Component } from './component';
import type { GraphChild } from './definition';
import { type DisplayNode, Graphics, Sprite, Texture } from './nodes';
import { UIObject } from './object';

/** A coloured shape, or an area that only takes touches. */
export class Graph extends UIObject {
  private shape: Omit<GraphChild, 'x' | 'y' | 'width' | 'height' | 'name' | 'type'> = { shape: 'rect' };
  private drawn: Graphics | Sprite | undefined;
  /** Whether the graph is used as a mask. A mask is drawn even without a colour. */
  private isMask = false;

  override get color(): string {
    return this.shape.color ?? '';
  }

  override set color(color: string) {
    this.shape = { ...this.shape, color, shape: this.shape.shape === 'none' ? 'rect' : this.shape.shape };
    this.redraw();
  }

  override get maskNode(): DisplayNode | undefined {
    if (!this.isMask) {
      this.isMask = true;
      this.redraw();
    }
    return this.node;
  }

  override dispose(): void {
    this.drawn?.destroy();
    super.dispose();
  }

  /** @internal */
  override setUp(definition: GraphChild, owner: Component): void {
    this.shape = definition;
    super.setUp(definition, owner);
  }

  override covers(x: number, y: number): boolean {
    if (!super.covers(x, y)) return false;
    const { shape, points = [] } = this.shape;
    if (shape === 'ellipse') return (x / this.width - 0.5) ** 2 + (y / this.height - 0.5) ** 2 <= 0.25;
    return shape === 'polygon' ? isInPolygon(points, x, y) : true;
  }

  protected override onShow(): void {
    if (!this.drawn) this.draw();
  }

  protected override onSize(): void {
    if (this.drawn instanceof Sprite) this.drawn.setSize(this.width, this.height);
    else if (this.drawn) this.redraw();
  }

  private redraw(): void {
    this.drawn?.destroy();
    this.drawn = undefined;
    if (this.showing || this.isMask) this.draw();
  }

  private draw(): void {
    const { shape, color = this.isMask ? '#ffffff' : undefined, line, lineWidth = 0, radius = 0, points = [] } = this.shape;
    const { width, height } = this;
    if (shape === 'none' || !(width > 0 && height > 0)) return;
    // A plain rectangle is a tinted white pixel, because the renderer draws sprites together with other pictures.
    if (shape === 'rect' && !radius && !line && color?.length !== 9) {
      if (!color) return;
      this.drawn = new Sprite({ texture: Texture.WHITE, tint: color, width, height });
    } else {
      const graphics = new Graphics();
      if (shape === 'ellipse') graphics.ellipse(width / 2, height / 2, width / 2, height / 2);
      else if (shape === 'polygon') graphics.poly(points);
      else if (radius) graphics.roundRect(0, 0, width, height, radius);
      else graphics.rect(0, 0, width, height);
      if (color) graphics.fill(color);
      if (line && lineWidth) graphics.stroke({ color: line, width: lineWidth, alignment: 1 });
      this.drawn = graphics;
    }
    this.node.addChildAt(this.drawn, 0);
  }
}

function isInPolygon(points: readonly number[], x: number, y: number): boolean {
  let inside = false;
  for (let i = 0, j = points.length - 2; i < points.length; j = i, i += 2) {
    const [fromX, fromY, toX, toY] = [points[i]!, points[i + 1]!, points[j]!, points[j + 1]!];
    if (fromY > y !== toY > y && x < ((toX - fromX) * (y - fromY)) / (toY - fromY) + fromX) inside = !inside;
  }
  return inside;
}
