import { Texture } from '../../engine/display';
import { loader } from '../../engine/loader';
import { sheets } from '../../engine/sheets';

/** The textures of the map's tiles. They are large, so each is given back as soon as nobody holds it. */
class TileTextures {
  /** What they take, all together. */
  bytes = 0;
  private readonly holders = new Map<string, number>();
  private readonly sizes = new Map<string, number>();
  private readonly drawn = new Map<string, Texture>();

  /** Answers nothing when it can't be had, or when it has been given back meanwhile. */
  async take(path: string): Promise<Texture | undefined> {
    this.holders.set(path, (this.holders.get(path) ?? 0) + 1);
    // Screens come first.
    await loader.load(path, { priority: 3 });
    const texture = loader.get<Texture>(path);
    if (!(texture instanceof Texture)) return undefined;
    if (!this.sizes.has(path)) {
      const { source } = texture;
      // Each tile has two sizes, and these are enough for every scale of the map.
      source.autoGenerateMipmaps = false;
      this.sizes.set(path, 4 * source.pixelWidth * source.pixelHeight);
      this.bytes += this.sizes.get(path)!;
    }
    if (this.holders.has(path)) return texture;
    this.close(path, texture);
    return undefined;
  }

  /** The part of a shared texture that a tile shows, once the picture is there. */
  draw(path: string): Texture {
    const texture = loader.get<Texture>(path)!;
    const bitmap: unknown = texture.source.resource;
    const drawn = this.drawn.get(path) ?? (isBitmap(bitmap) && sheets.add(bitmap));
    if (drawn) this.drawn.set(path, drawn);
    return drawn || texture;
  }

  giveBack(path: string): void {
    const left = (this.holders.get(path) ?? 0) - 1;
    if (left > 0) this.holders.set(path, left);
    else this.holders.delete(path);
    const texture = loader.get<Texture>(path);
    if (left <= 0 && texture) this.close(path, texture);
  }

  /** Frees the memory now, and not when the browser finds time for it. */
  private close(path: string, texture: Texture): void {
    this.bytes -= this.sizes.get(path) ?? 0;
    this.sizes.delete(path);
    const drawn = this.drawn.get(path);
    if (drawn) sheets.giveBack(drawn);
    this.drawn.delete(path);
    const bitmap: unknown = texture.source.resource;
    loader.unload([path]);
    texture.destroy(true);
    if (isBitmap(bitmap)) bitmap.close();
  }
}

const isBitmap = (it: unknown): it is ImageBitmap => typeof ImageBitmap !== 'undefined' && it instanceof ImageBitmap;

export const tileTextures = new TileTextures();
