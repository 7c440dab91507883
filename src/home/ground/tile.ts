import { Sprite, type Texture } from '../../engine/display';
import { loader } from '../../engine/loader';
import type { Area } from '../layers/map_view_area';
import type { TiledPicture } from './frame';
import { tileTextures } from './tile_textures';

/** As large as the map, or half as large. */
export type TileSize = 'whole' | 'half';

/** A part of a picture of the map. It has a texture only while somebody may see it. */
export class Tile {
  /** The size that is needed now; none when nobody sees it. */
  wanted: TileSize | undefined;
  /** From the middle of the view, in pixels of the map. */
  distance = 0;
  private sprite: Sprite | undefined;
  private shown = '';
  /** What it waits for, and then the texture until a frame has time for it. */
  private awaited = '';
  private texture: Texture | undefined;
  /** It did not come last time. */
  private failed = false;

  constructor(
    private readonly file: string,
    /** On the map. */
    readonly area: Area,
    /** Mostly lies under other pictures. */
    readonly isBeneath: boolean,
    private readonly picture: TiledPicture,
  ) {}

  /** As a whole one. */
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

  /** Of what it shows or waits for. */
  get heldBytes(): number {
    const path = this.shown || this.awaited;
    return path ? this.bytesAs(path.endsWith('#half') ? 'half' : 'whole') : 0;
  }

  /** There is something to see, or nothing that is worth waiting for. */
  get isSettled(): boolean {
    return this.shown !== '' || this.failed;
  }

  get lacks(): boolean {
    const path = this.wantedPath;
    return path !== '' && path !== this.awaited && path !== this.shown && !(this.failed && loader.unknown.has(path));
  }

  /** Answers whether there is something to admit. What it shows already stays until then. */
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

  /** Its own name for the file keeps the texture apart from that of lists, which show the same picture. */
  private get wantedPath(): string {
    return this.wanted ? `${this.file}#${this.wanted}` : '';
  }
}
