import { DisplayNode } from '../../engine/display';
import type { UIObject } from '../../toolkit';
import { tileFile } from './look_files';
import { Tile } from './tile';

/** A look with its tiles. */
export class TiledPicture {
  readonly node = new DisplayNode();
  readonly tiles: readonly Tile[];

  constructor(
    readonly look: string,
    folder: string,
    /** x, y, width and height of one tile after the other. */
    places: readonly number[],
    corner: { x: number; y: number },
  ) {
    const count = places.length / 4;
    // Ground and bare rooms.
    const isBeneath = look.startsWith('ground/') || look.endsWith('/base');
    this.tiles = Array.from({ length: count }, (_, tile) => {
      const [left = 0, top = 0, width = 0, height = 0] = places.slice(4 * tile, 4 * tile + 4);
      const area = { left, top, right: left + width, bottom: top + height };
      return new Tile(folder + tileFile(look, tile, count), area, isBeneath, this.node, corner);
    });
  }

  destroy(): void {
    for (const tile of this.tiles) tile.release();
    this.node.destroy({ children: true });
  }
}

/** The place of a piece on the map, with the picture that it shows and the one that is to come. */
export class Frame {
  shown: TiledPicture | undefined;
  coming: TiledPicture | undefined;
  readonly corner: { x: number; y: number };
  private readonly node = new DisplayNode();
  private readonly size: { width: number; height: number };
  private waiting: (() => void)[] = [];

  constructor(readonly piece: UIObject) {
    this.corner = { x: piece.x, y: piece.y };
    this.size = { width: piece.width, height: piece.height };
    piece.node.addChild(this.node);
    piece.on('resize', this, this.stretch);
  }

  get pictures(): TiledPicture[] {
    return [this.shown, this.coming].filter((it) => it !== undefined);
  }

  /** The old picture stays until the new one is there. */
  expect(picture: TiledPicture): void {
    this.coming?.destroy();
    this.coming = picture;
    picture.node.visible = !this.shown;
    this.node.addChild(picture.node);
  }

  /** The one to come has all that can be seen of it. */
  change(): void {
    if (!this.coming) return;
    this.shown?.destroy();
    this.shown = this.coming;
    this.shown.node.visible = true;
    this.settle();
  }

  /** Goes on with what it shows. */
  stay(): void {
    this.coming?.destroy();
    this.settle();
  }

  clear(): void {
    this.shown?.destroy();
    this.shown = undefined;
    this.stay();
  }

  /** Answers when no picture is to come. */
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

  private stretch(): void {
    this.node.scale.set(this.piece.width / this.size.width, this.piece.height / this.size.height);
  }
}
