import { Texture } from '../../engine/display';
import { loader } from '../../engine/loader';
import { sheets } from '../../engine/sheets';

/** Textures of the map's tiles. They are large, so each is destroyed as soon as no tile uses it. */
class TileTextures {
  /** Total size of the loaded textures. */
  bytes = 0;
  private readonly holders = new Map<string, number>();
  private readonly sizes = new Map<string, number>();
  private readonly drawn = new Map<string, Texture>();

  /** Loads a texture and counts its user. Returns undefined if it can't be loaded or was given back in the meantime. */
  async take(path: string): Promise<Texture | undefined> {
    this.holders.set(path, (this.holders.get(path) ?? 0) + 1);
    // Pictures of screens have priority.
    await loader.load(path, { priority: 3 });
    const texture = loader.get<Texture>(path);
    if (!(texture instanceof Texture)) return undefined;
    if (!this.sizes.has(path)) {
      const { source } = texture;
      // Each tile has files in two sizes, which is enough for every scale of the map.
      source.autoGenerateMipmaps = false;
      this.sizes.set(path, 4 * source.pixelWidth * source.pixelHeight);
      this.bytes += this.sizes.get(path)!;
    }
    if (this.holders.has(path)) return texture;
    this.close(path, texture);
    return undefined;
  }

  /** Returns the texture that a loaded tile draws: a part of a shared texture, if the picture is small enough. */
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

  /** Frees the memory immediately instead of waiting for the garbage collector. */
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
