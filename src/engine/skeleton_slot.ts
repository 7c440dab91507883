import { type Container, Mesh, MeshGeometry, Sprite, type Texture } from 'pixi.js';
import type { Bones } from './skeleton_bones';
import type { SkeletonMesh, SkeletonPicture } from './skeleton_data';
import type { SkeletonTemplate } from './skeleton_template';

/** A sprite that the slot places by writing its matrix. The renderer must not recompute the matrix from position and scale. */
class PlacedSprite extends Sprite {
  override updateLocalTransform(): void {}
}

class PlacedMesh extends Mesh {
  override updateLocalTransform(): void {}
}

/**
 * For each point of a mesh the bones that move it: for each bone its index, its weight, and x and y of the point in the bone's coordinates.
 */
type Pulls = Float64Array[];

/** A place for one picture on one figure. Draws the texture that was put in, else the slot's own picture, which animations can change. */
export class Slot {
  readonly name: string;
  readonly bone: number;
  /** Node that draws the slot now: the sprite or the mesh. */
  node: Container;
  private readonly sprite = new PlacedSprite();
  private mesh: PlacedMesh | undefined;
  private pulls: Pulls | undefined;
  private own: string | null;
  private put: { texture: Texture; place: SkeletonPicture | undefined } | undefined;
  private isHidden: boolean;
  private left = 0;
  private top = 0;
  private size = 1;

  constructor(
    private readonly template: SkeletonTemplate,
    index: number,
    private readonly bones: Bones,
  ) {
    const data = template.data.slots[index]!;
    this.name = data.name;
    this.bone = template.boneIndex(data.bone);
    this.own = data.picture ?? null;
    this.isHidden = data.hidden ?? false;
    this.node = this.sprite;
    this.alpha = data.alpha ?? 1;
    this.refresh();
  }

  /** Draws nothing while true, whatever picture the slot has. */
  get hidden(): boolean {
    return this.isHidden;
  }

  set hidden(hidden: boolean) {
    if (this.isHidden === hidden) return;
    this.isHidden = hidden;
    this.refresh();
  }

  get alpha(): number {
    return this.node.alpha;
  }

  set alpha(alpha: number) {
    if (this.node.alpha !== alpha) this.node.alpha = alpha;
  }

  /** Name of the slot's own picture, which is drawn unless a texture was put in. */
  get picture(): string | null {
    return this.own;
  }

  set picture(name: string | null) {
    if (this.own === name) return;
    this.own = name;
    if (!this.put) this.refresh();
  }

  /** Texture that `replace` has put in, if any. */
  get replacement(): Texture | null {
    return this.put?.texture ?? null;
  }

  /**
   * Draws a texture instead of the slot's own picture, until `reset`. `place` gives its position, directly or as a name in the skeleton's
   * `pictures`. Without a position the texture is centred on the slot's own picture.
   */
  replace(texture: Texture, place?: string | SkeletonPicture): void {
    this.put = { texture, place: typeof place === 'string' ? this.template.picture(place) : place };
    this.refresh();
  }

  /** Draws the slot's own picture again. */
  reset(): void {
    if (!this.put) return;
    this.put = undefined;
    this.refresh();
  }

  /** Moves the picture to where its bones are now. */
  move(): void {
    if (!this.node.visible) return;
    if (this.pulls) this.bend(this.pulls);
    else this.place();
  }

  get bends(): boolean {
    return this.pulls !== undefined;
  }

  destroy(): void {
    this.sprite.destroy();
    this.dropMesh();
  }

  private place(): void {
    const { matrices } = this.bones;
    const at = this.bone * 6;
    const { left, top, size } = this;
    const a = matrices[at]!;
    const b = matrices[at + 1]!;
    const c = matrices[at + 2]!;
    const d = matrices[at + 3]!;
    const x = a * left + c * top + matrices[at + 4]!;
    const y = b * left + d * top + matrices[at + 5]!;
    this.node.localTransform.set(a * size, b * size, c * size, d * size, x, y);
    this.node._onUpdate();
  }

  /** Updates the texture, its visibility and its position. */
  private refresh(): void {
    const texture = this.put?.texture ?? (this.own === null ? undefined : this.template.texture(this.own));
    const own = this.own === null ? undefined : this.template.picture(this.own);
    const shows = texture !== undefined && !this.isHidden;
    if (shows) {
      const place = this.put ? (this.put.place ?? this.centred(texture, own)) : own!;
      if (place.mesh) this.showMesh(texture, place, place.mesh);
      else this.showImage(texture, place);
    }
    if (this.node.visible !== shows) this.node.visible = shows;
    this.move();
  }

  private showImage(texture: Texture, { left, top }: SkeletonPicture): void {
    this.take(this.sprite);
    this.dropMesh();
    this.sprite.texture = texture;
    this.size = this.unit(texture);
    this.left = left;
    this.top = top;
  }

  private showMesh(texture: Texture, { left, top }: SkeletonPicture, { points, triangles, weights }: SkeletonMesh): void {
    const old = this.mesh;
    const unit = this.unit(texture);
    const uvs = points.map((it, index) => (index % 2 ? (it - top) / (texture.height * unit) : (it - left) / (texture.width * unit)));
    const geometry = new MeshGeometry({
      positions: new Float32Array(points),
      uvs: new Float32Array(uvs),
      indices: new Uint32Array(triangles),
    });
    this.mesh = new PlacedMesh({ geometry, texture });
    this.pulls = weights && this.pullsOf(points, weights);
    this.take(this.mesh);
    old?.geometry.destroy();
    old?.destroy();
    this.size = 1;
    this.left = 0;
    this.top = 0;
  }

  private dropMesh(): void {
    this.mesh?.geometry.destroy();
    this.mesh?.destroy();
    this.mesh = undefined;
    this.pulls = undefined;
  }

  /** Draws this node from now on, at the same place in the drawing order. */
  private take(node: Container): void {
    const old = this.node;
    if (old === node) return;
    node.alpha = old.alpha;
    node.visible = old.visible;
    old.parent?.addChildAt(node, old.parent.getChildIndex(old));
    old.parent?.removeChild(old);
    this.node = node;
  }

  /** Returns the units of the figure per unit of the texture. Textures from their own files have one unit per pixel. */
  private unit(texture: Texture): number {
    return texture.source.resolution / this.template.scale;
  }

  private centred(texture: Texture, own: SkeletonPicture | undefined): SkeletonPicture {
    const [, , width = 0, height = 0] = own?.frame ?? [];
    const unit = this.unit(texture);
    const { scale } = this.template;
    return {
      left: (own?.left ?? 0) + (width / scale - texture.width * unit) / 2,
      top: (own?.top ?? 0) + (height / scale - texture.height * unit) / 2,
    };
  }

  /** Computes where each point lies in the coordinates of its bones while the figure is at rest. */
  private pullsOf(points: readonly number[], weights: readonly Record<string, number>[]): Pulls {
    const rest = this.template.bonesAtRest();
    return weights.map((shares, index) => {
      const x = rest.x(this.bone, points[index * 2]!, points[index * 2 + 1]!);
      const y = rest.y(this.bone, points[index * 2]!, points[index * 2 + 1]!);
      return Float64Array.from(
        Object.entries(shares).flatMap(([name, share]) => {
          const bone = this.template.boneIndex(name);
          return [bone, share, ...rest.inside(bone, x, y)];
        }),
      );
    });
  }

  /** Moves each point to the weighted mean of the places that its bones give it. */
  private bend(pulls: Pulls): void {
    const { bones, mesh } = this;
    const buffer = mesh!.geometry.getBuffer('aPosition');
    const positions = buffer.data as Float32Array;
    for (let point = 0; point < pulls.length; point++) {
      const pull = pulls[point]!;
      let x = 0;
      let y = 0;
      for (let at = 0; at < pull.length; at += 4) {
        const bone = pull[at]!;
        const share = pull[at + 1]!;
        x += share * bones.x(bone, pull[at + 2]!, pull[at + 3]!);
        y += share * bones.y(bone, pull[at + 2]!, pull[at + 3]!);
      }
      positions[point * 2] = x;
      positions[point * 2 + 1] = y;
    }
    buffer.update();
  }
}
