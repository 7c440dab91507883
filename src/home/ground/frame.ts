import { DisplayNode, type Sprite } from '../../engine/display';
import type { UIObject } from '../../toolkit';
import type { Area } from '../layers/map_view_area';
import { tileFile } from './look_files';
import { Tile } from './tile';

/** The picture of a look, made of tiles. */
export class TiledPicture {
  readonly tiles: readonly Tile[];
  /** Contains the visible tiles. Most pictures have none, because most of the map is out of view. */
  private node: DisplayNode | undefined;

  constructor(
    readonly look: string,
    folder: string,
    /** x, y, width and height of each tile, one tile after the other. */
    places: readonly number[],
    private readonly frame: Frame,
  ) {
    const count = places.length / 4;
    // The ground and the rooms without furniture.
    const isBeneath = look.startsWith('ground/') || look.endsWith('/base');
    this.tiles = Array.from({ length: count }, (_, tile) => {
      const [left = 0, top = 0, width = 0, height = 0] = places.slice(4 * tile, 4 * tile + 4);
      const area = { left, top, right: left + width, bottom: top + height };
      return new Tile(folder + tileFile(look, tile, count), area, isBeneath, this);
    });
  }

  /** Shows the sprite of a tile at its place on the map. */
  add(sprite: Sprite, { left, top, right, bottom }: Area): void {
    const { piece, corner } = this.frame;
    this.node ??= piece.node.addChild(new DisplayNode());
    this.node.addChild(sprite);
    sprite.position.set(left - corner.x, top - corner.y);
    sprite.setSize(right - left, bottom - top);
    this.arrange();
  }

  remove(sprite: Sprite): void {
    sprite.destroy();
    if (this.node?.children.length) return;
    this.node?.destroy();
    this.node = undefined;
  }

  arrange(): void {
    if (!this.node) return;
    const { shown, stretch } = this.frame;
    this.node.visible = !shown || shown === this;
    this.node.scale.set(stretch.x, stretch.y);
  }

  destroy(): void {
    for (const tile of this.tiles) tile.release();
  }
}

/** A piece on the map, with the picture that it shows and the next one while that loads. */
export class Frame {
  shown: TiledPicture | undefined;
  coming: TiledPicture | undefined;
  readonly corner: { x: number; y: number };
  private readonly size: { width: number; height: number };
  private waiting: (() => void)[] = [];

  constructor(readonly piece: UIObject) {
    this.corner = { x: piece.x, y: piece.y };
    this.size = { width: piece.width, height: piece.height };
    piece.on('resize', this, this.arrange);
  }

  get pictures(): TiledPicture[] {
    return [this.shown, this.coming].filter((it) => it !== undefined);
  }

  /** Size of the piece relative to its pictures. */
  get stretch(): { x: number; y: number } {
    return { x: this.piece.width / this.size.width, y: this.piece.height / this.size.height };
  }

  /** Sets the next picture. The old one stays until the visible tiles of the new one have loaded. */
  expect(picture: TiledPicture): void {
    this.coming?.destroy();
    this.coming = picture;
  }

  /** Shows the next picture. Its visible tiles must have loaded. */
  change(): void {
    if (!this.coming) return;
    this.shown?.destroy();
    this.shown = this.coming;
    this.shown.arrange();
    this.settle();
  }

  /** Discards the next picture and keeps the current one. */
  stay(): void {
    this.coming?.destroy();
    this.settle();
  }

  clear(): void {
    this.shown?.destroy();
    this.shown = undefined;
    this.stay();
  }

  /** Resolves when no next picture is loading. */
  ready(): Promise<void> {
    return new Promise((resolve) => {
      if (this.coming) this.waiting.push(resolve);
      else resolve();
    });
  }

  private settle(): void {
    this.coming = undefined;
    for (const resolve of this.waiting.splice(0)) resolve();
  }

  private arrange(): void {
    for (const picture of this.pictures) picture.arrange();
  }
}
