import type { FillDefinition } from './definition';
import { fillShape } from './fill';
import { type DisplayNode, Mesh, MeshGeometry, NineSliceSprite, Sprite } from './nodes';
import type { Picture } from './packages';

/** Draws a picture in an area of a node: stretched, with edges that keep their size, or partly filled. */
export class PicturePart {
  private shape: Sprite | NineSliceSprite | Mesh | undefined;

  constructor(
    private readonly node: DisplayNode,
    readonly picture: Picture,
    private fill: FillDefinition | undefined,
  ) {}

  get sprite(): DisplayNode | undefined {
    return this.shape;
  }

  place(x: number, y: number, width: number, height: number): void {
    this.shape ??= this.node.addChildAt(this.createShape(), 0);
    this.shape.position.set(x, y);
    if (this.shape instanceof Mesh) this.shape.scale.set(width, height);
    else this.shape.setSize(width, height);
  }

  /** Answers whether it must be placed again. */
  setFill(fill: FillDefinition | undefined): boolean {
    const kept = this.fill !== undefined && fill !== undefined;
    this.fill = fill;
    if (kept && this.shape instanceof Mesh) {
      this.shape.geometry.destroy();
      this.shape.geometry = geometryOf(fill);
      return false;
    }
    if (kept && !this.shape) return false;
    this.destroy();
    return true;
  }

  destroy(): void {
    if (this.shape instanceof Mesh) this.shape.geometry.destroy();
    this.shape?.destroy();
    this.shape = undefined;
  }

  private createShape(): Sprite | NineSliceSprite | Mesh {
    const { texture, slice } = this.picture;
    if (this.fill) return new Mesh({ geometry: geometryOf(this.fill), texture });
    if (!slice) return new Sprite(texture);
    const [leftWidth, topHeight, rightWidth, bottomHeight] = slice;
    return new NineSliceSprite({ texture, leftWidth, topHeight, rightWidth, bottomHeight });
  }
}

/** A fan of triangles around the first point of the fill's shape. */
function geometryOf(fill: FillDefinition): MeshGeometry {
  const points = new Float32Array(fillShape(fill).flat());
  const triangles: number[] = [];
  for (let last = 2; last < points.length / 2; last++) triangles.push(0, last - 1, last);
  // A mesh wants at least one triangle: one without an area draws nothing.
  if (!triangles.length)
    return new MeshGeometry({ positions: new Float32Array(6), uvs: new Float32Array(6), indices: new Uint32Array([0, 1, 2]) });
  return new MeshGeometry({ positions: points, uvs: points.slice(), indices: new Uint32Array(triangles) });
}
