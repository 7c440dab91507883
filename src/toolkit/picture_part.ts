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

  /** Returns whether `place` must be called again. */
  setFill(fill: FillDefinition): boolean {
    const kept = this.fill !== undefined;
    this.fill = fill;
    if (kept && this.shape instanceof Mesh) {
      // Updates the buffers of the existing geometry. With a new geometry, the renderer would keep the old positions in the atlas.
      const points = fan(fill);
      this.shape.geometry.positions = points;
      this.shape.geometry.uvs = points.slice();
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

/** Largest number of points in a fill shape: the centre, four corners, and the start and end of the outline. */
const mostPoints = 7;
/** Indices of a triangle fan around the first point. */
const triangles = Array.from({ length: mostPoints - 2 }, (_, index) => [0, index + 1, index + 2]).flat();

function geometryOf(fill: FillDefinition): MeshGeometry {
  const points = fan(fill);
  return new MeshGeometry({ positions: points, uvs: points.slice(), indices: new Uint32Array(triangles) });
}

/** Returns the points of a fill shape, always the same number. Unused points repeat the last one and draw nothing. */
function fan(fill: FillDefinition): Float32Array<ArrayBuffer> {
  const shape = fillShape(fill);
  const last = shape.at(-1) ?? [0, 0];
  return new Float32Array(Array.from({ length: mostPoints }, (_, index) => shape[index] ?? last).flat());
}
