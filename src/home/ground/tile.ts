import { Sprite, type Texture } from '../../engine/display';
import { loader } from '../../engine/loader';
import type { Area } from '../layers/map_view_area';
import type { TiledPicture } from './frame';
import { tileTextures } from './tile_textures';

/** Resolution of a tile's texture, compared to the map. */
export type TileSize = 'whole' | 'half';

/** A part of a picture on the map. Its texture is loaded and released as the view moves. */
export class Tile {
  /** The size that is needed now. Undefined if the tile is out of view. */
  wanted: TileSize | undefined;
  /** Map pixels from the middle of the view. */
  distance = 0;
  private sprite: Sprite | undefined;
  private shown = '';
  /** Path of the texture that is loading or has loaded but isn't shown yet, and the texture itself once it has loaded. */
  private awaited = '';
  private texture: Texture | undefined;
  /** Whether the last attempt to load the texture failed. */
  private failed = false;

  constructor(
    private readonly file: string,
    /** In map pixels. */
    readonly area: Area,
    /** Whether most of the tile is covered by other pictures. */
    readonly isBeneath: boolean,
    private readonly picture: TiledPicture,
  ) {}

  /** Bytes of the texture in full size. */
  get bytes(): number {
    const { left, top, right, bottom } = this.area;
    return 4 * (right - left) * (bottom - top);
  }

  get isHeld(): boolean {
    return this.shown !== '' || this.awaited !== '';
  }

  bytesAs(size: TileSize): number {
    return size === 'half' ? this.bytes / 4 : this.bytes;
  }

  /** Bytes of the texture that is shown or loading. */
  get heldBytes(): number {
    const path = this.shown || this.awaited;
    return path ? this.bytesAs(path.endsWith('#half') ? 'half' : 'whole') : 0;
  }

  /** Whether the tile shows a texture or has failed to load one. */
  get isSettled(): boolean {
    return this.shown !== '' || this.failed;
  }

  get lacks(): boolean {
    const path = this.wantedPath;
    return path !== '' && path !== this.awaited && path !== this.shown && !(this.failed && loader.unknown.has(path));
  }

  /** Loads the texture in the wanted size. Returns whether it is ready for `admit`; the old texture stays visible until then. */
  async load(): Promise<boolean> {
    this.forget();
    const path = this.wantedPath;
    this.awaited = path;
    const texture = await tileTextures.take(path);
    if (this.awaited !== path) return false;
    this.texture = texture;
    this.failed = !texture;
    if (!texture) this.forget();
    return this.texture !== undefined;
  }

  admit(): void {
    const { texture, awaited } = this;
    if (!texture) return;
    this.texture = undefined;
    this.awaited = '';
    this.hide();
    this.sprite = new Sprite(tileTextures.draw(awaited));
    this.picture.add(this.sprite, this.area);
    this.shown = awaited;
  }

  release(): void {
    this.wanted = undefined;
    this.forget();
    this.hide();
    this.failed = false;
  }

  private forget(): void {
    if (this.awaited) tileTextures.giveBack(this.awaited);
    this.awaited = '';
    this.texture = undefined;
  }

  private hide(): void {
    if (!this.shown) return;
    if (this.sprite) this.picture.remove(this.sprite);
    this.sprite = undefined;
    tileTextures.giveBack(this.shown);
    this.shown = '';
  }

  /** Path of the wanted texture. The suffix keeps it apart from the texture that lists load from the same file. */
  private get wantedPath(): string {
    return this.wanted ? `${this.file}#${this.wanted}` : '';
  }
}
