import { ImageSource, type TextureSource } from 'pixi.js';
import { bitmapReader } from './bitmap_reader';
import { readBitmap } from './bitmaps';
import { download } from './download';

/** How files are read on this host. Each of them fails when the file isn't there or isn't what it should be. */
export interface Files {
  /** `packed` files may be smaller than the text in them: few servers pack what isn't called JSON. */
  json(url: string, packed?: boolean): Promise<unknown>;
  /**
   * `scale` is how many pixels of the file make one unit of the stage. With a `share`, so much of its width and height is kept in memory,
   * and the picture is read where it disturbs no movement.
   */
  picture(url: string, scale: number, share?: number): Promise<TextureSource>;
  font(family: string, url: string): Promise<void>;
}

/** How packed files begin. Nothing else that the game reads does. */
export const gzipMark = 0x1f;

export const webFiles: Files = {
  json: (url, packed) => download(url, async (response) => (packed ? await unpacked(response) : response).json()),
  picture: async (url, scale, share) => {
    const resource = await (share ? bitmapReader.read(url, share) : readBitmap(url));
    // Pictures are often shown much smaller than they are: people on the map, icons in lists.
    const resolution = scale * (share ?? 1);
    return new ImageSource({ resource, resolution, alphaMode: 'premultiply-alpha-on-upload', autoGenerateMipmaps: true });
  },
  font: async (family, url) => {
    document.fonts.add(await new FontFace(family, `url("${url}")`).load());
  },
};

async function unpacked(response: Response): Promise<Response> {
  const content = await response.blob();
  const [first] = new Uint8Array(await content.slice(0, 1).arrayBuffer());
  return new Response(first === gzipMark ? content.stream().pipeThrough(new DecompressionStream('gzip')) : content);
}
